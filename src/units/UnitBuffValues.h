#pragma once

#include "engine/core/Colour.h"
#include "gamedata/OriginalGameData_UnitState.h"

#include <optional>

// Stats that a soldier has from his stance, unless a buff says otherwise: each is a column of the stance's row.
#define STANCE_STATS(STAT)                                                                                             \
    STAT(addEffect_Time)                                                                                               \
    STAT(resetRush)                                                                                                    \
    STAT(stunTime)                                                                                                     \
    STAT(knockbackDistance)                                                                                            \
    STAT(sufferKnockbackWeight)                                                                                        \
    STAT(attackAdd)                                                                                                    \
    STAT(attackMul)                                                                                                    \
    STAT(ignoreStatusEffectDamage_Status)                                                                              \
    STAT(statusEffect)                                                                                                 \
    STAT(statusEffect_overlapping)                                                                                     \
    STAT(attackAngle)                                                                                                  \
    STAT(attackAngleRange)                                                                                             \
    STAT(attackAngle_attackAdd)                                                                                        \
    STAT(attackAngle_attackMul)                                                                                        \
    STAT(attackAngle_StunTime)                                                                                         \
    STAT(attackAngle_Knockback)                                                                                        \
    STAT(attackAngle_splashResetRush)                                                                                  \
    STAT(attackAngle_splashResetShield)                                                                                \
    STAT(attackAngle_IgnoreStatusEffectDamage_Status)                                                                  \
    STAT(attackAngle_StatusEffect)                                                                                     \
    STAT(attackAngle_StatusEffect_Time)                                                                                \
    STAT(attackAngle_StatusEffect_overlapping)                                                                         \
    STAT(addEffect_IgnoreStatusEffectDamage_Status)                                                                    \
    STAT(addEffect_StatusEffect)                                                                                       \
    STAT(addEffect_StatusEffect_Time)                                                                                  \
    STAT(addEffect_StatusEffect_overlapping)                                                                           \
    STAT(addEffect_Damage)                                                                                             \
    STAT(addEffect_knockbackDistance)                                                                                  \
    STAT(addEffect_stunTime)

// What the buffs on a soldier make of his stats in this step. A stat that no buff touches is absent.
struct UnitBuffValues
{
#define BUFF_VALUE(name) std::optional<decltype(OriginalGameData_UnitState::name)> unitBuff_##name;
    STANCE_STATS(BUFF_VALUE)
#undef BUFF_VALUE
    std::optional<int> unitBuff_armor, unitBuff_minDamage;
    std::optional<float> unitBuff_moveSpeed, unitBuff_attackSpeed, unitBuff_statusEffect_Time;
    std::optional<int> unitBuff_callLightingCount_Min, unitBuff_callLightingCount_Max;
    std::optional<bool> unitBuff_immune_Stun;
    std::optional<Colour> unitBuff_attackAngle_RangeColor;
};
