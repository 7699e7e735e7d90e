#pragma once

#include "gamedata/OriginalGameData_UnitSkill.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/RowValues.h"

#include <optional>

// A soldier's skill, seen through the run's upgrades.
struct UserData_UnitSkill
{
    explicit UserData_UnitSkill(std::string_view id);

    // With the upgrades
    int damage() const;
    float stunTime() const;
    float statusEffect_Time() const;
    int splashDamage() const;
    float splashRadius() const;
    float splashStunTime() const;
    int heal() const;
    float heal2() const;
    float splashStatusEffect_Time() const;

    // As the row has them
    ROW_VALUES(originalData, id, name, floatingText, waitCoolTime, executeTiming, coditionType, coditionVal, targetType,
               targetType2, targetMaxCount, projectilePrefab, attackProjectileSpeed, guidedProjectile, knockBack,
               knockbackSufferResist, resetRush, resetShield, ignoreStatusEffectDamage_Status, statusEffect,
               statusEffect_overlapping, splashAngle, splashKnockback, splashKnockbackSufferResist, splashResetRush,
               splashResetShield, splashColor, ignoreArmor, splashIgnoreStatusEffectDamage_Status, splashStatusEffect,
               splashStatusEffect_overlapping, delayTime1, delayTime2, delayTime_Process, buffs, bufftimes,
               viewbufftime, showAttachmentsSlot, attachBoneAndEffect, viewEffect_ExecuteUnitSkill,
               changeAnimations_AbleSkill)
    const std::string& key() const { return originalData->id; }

    TableRow<OriginalGameData_UnitSkill> originalData; // never null

    void ReprocessValue() { upgraded = {}; } // after a change of the upgrades

private:
    static constexpr eUpgrade_Type kUpgrades = eUpgrade_Type::UNITSKILL;
    struct Upgraded
    {
        std::optional<int> damage, splashDamage, heal;
        std::optional<float> stunTime, statusEffect_Time, splashRadius, splashStunTime, heal2, splashStatusEffect_Time;
    };
    mutable Upgraded upgraded;
};
