#pragma once

#include "gamedata/OriginalGameData_Projectile.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/RowValues.h"

#include <optional>

// A projectile, seen through the run's upgrades.
struct UserData_Projectile
{
    explicit UserData_Projectile(std::string_view id);

    // With the upgrades
    int parryingDamageAdd() const;
    float parryingRadius() const;
    float parryingKnockback() const;
    float parryingStunTime() const;

    // As the row has them
    ROW_VALUES(originalData, id, prefab, value_waitTime, speed, guidedProjectile, guidedProjectile_nochangeTargetPos,
               casterAttackMul, condition_noShield, damageAdd, ignoreArmor, knockBack, knockbackSufferResist, resetRush,
               resetShield, stunTime, ignoreStatusEffectDamage_Status, statusEffect, statusEffect_Time,
               statusEffect_overlapping, splashCasterAttackMul, splashDamageAdd, splashRadius, splashKnockback,
               splashKnockbackSufferResist, splashStunTime, splashResetRush, splashResetShield,
               splashIgnoreStatusEffectDamage_Status, splashStatusEffect, splashStatusEffect_Time,
               splashStatusEffect_overlapping, value_callLighting, throwObject, waitShotMotion, parrying_AddCheckTime,
               moveTypeAfterParrying, parrying_OnlyLandHit, parryingMoveSpeed, parryingMaxDistance,
               parryingCasterAttackMul, parryingIgnoreArmor, parryingKnockbackSufferResist, parryingResetRush,
               parryingResetShield, parryingIgnoreStatusEffectDamage_Status, parryingStatusEffect,
               parryingStatusEffect_Time, parryingStatusEffect_overlapping, vals)

    TableRow<OriginalGameData_Projectile> originalData; // never null

    void ReprocessValue() { upgraded = {}; } // after a change of the upgrades

private:
    static constexpr eUpgrade_Type kUpgrades = eUpgrade_Type::PROJECTILE;
    struct Upgraded
    {
        std::optional<int> parryingDamageAdd;
        std::optional<float> parryingRadius, parryingKnockback, parryingStunTime;
    };
    mutable Upgraded upgraded;
};
