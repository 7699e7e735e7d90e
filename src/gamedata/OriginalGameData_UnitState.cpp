/*
 * Maps the columns of a stance row, then checks and completes it. A row belongs to a soldier kind
 * and a stance together, so neither alone can be the key; Init joins them through GetKey, and a
 * lookup can build the same text from the two parts without having the row. Init reads unitID,
 * state and the colour texts, so the columns must be filled first.
 */
#include "gamedata/OriginalGameData_UnitState.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_UnitState::columns()
{
    using Row = OriginalGameData_UnitState;
    static const Columns all = {
        TRIMMED(unitID, animSkinName, text, floatingText, DamageText, attackAngle_RangeColor, addEffect_RangeColor,
                addEffect_FloatingText, sound_attackReadys, sound_attacks, sound_shields, sound_shields2,
                sound_shields3, sound_shields4, sound_addEffectStarts),
        AS_WRITTEN(animsacle, DamageBreakTime, projectileHitSizeAdd, armorAdd, armorMul, armorDamageMulAdd,
                   minDamageAdd, minDamageMul, attackAdd, attackMul, attackSpeedAdd, attackSpeedMul, rangeAdd, rangeMul,
                   range2Add, range2Mul, moveSpeedAdd, moveSpeedMul, flipX, moveSpeed_CurveStartTime,
                   moveSpeed_CurveTimeLength, sufferKnockbackWeight, knockbackDistance, knockbackSufferResist,
                   resetRush, resetShield, stunTime, statusEffect_Time, attackAngle, attackAngleRange,
                   attackAngle_attackAdd, attackAngle_attackMul, attackAngle_Knockback,
                   attackAngle_KnockbackSufferResist, attackAngle_StunTime, attackAngle_splashResetRush,
                   attackAngle_splashResetShield, attackAngle_StatusEffect_Time, addEffect_Time,
                   projectileParryingCheckRange, projectileParryingRange, addEffect_CheckRange, addEffect_Range,
                   view_AddEffect_Time, view_AddEffect_Time2, addEffect_Condition_NoAttackTimeCheck, addEffect_Damage,
                   addEffect_knockbackDistance, addEffect_knockbackSufferResist, addEffect_resetRush,
                   addEffect_resetShield, addEffect_stunTime, addEffect_StatusEffect_Time, selectShieldSound),
        MEMBERS(state, moveSpeed_CurveEase, ignoreStatusEffectDamage_Status, statusEffect, statusEffect_overlapping,
                attackAngle_IgnoreStatusEffectDamage_Status, attackAngle_StatusEffect,
                attackAngle_StatusEffect_overlapping, addEffect_Condition_EnemyState, addEffect_EnemySetState,
                addEffect_ChangeState, addEffect_IgnoreStatusEffectDamage_Status, addEffect_StatusEffect,
                addEffect_StatusEffect_overlapping, attackSoundOption)};
    return all;
}

void OriginalGameData_UnitState::Init()
{
    // MAX is a value of the enum but no stance a row may name. The check comes first, so a
    // rejected row gets neither colours nor a key.
    if (state == eUnitState_Type::MAX)
        throw CellError{"enum_state", "MAX is no stance"};
    // The two value_ members start as Colour{0, 0, 0, 0} and take their colour here; the texts
    // stay as loaded.
    value_attackAngle_RangeColor = ColourCell("attackAngle_RangeColor", attackAngle_RangeColor);
    value_addEffect_RangeColor = ColourCell("addEffect_RangeColor", addEffect_RangeColor);
    mKey = GetKey(unitID, state);
}

std::string OriginalGameData_UnitState::GetKey(std::string_view unitID, eUnitState_Type state)
{
    // A unit "guard" with a stance named NONE gives "guard_NONE". The view is copied into a string
    // first, because + cannot join a string_view and a literal.
    return std::string(unitID) + "_" + std::string(NameOf(state));
}
