#pragma once

#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/RowValues.h"

#include <optional>

// A skill of the player, seen through the run's upgrades.
struct UserData_Skill
{
    explicit UserData_Skill(std::string_view id);

    // With the upgrades
    float startCoolTime() const;
    float coolTime() const;
    int start_count() const;
    int damage() const;
    float stunTime() const;
    int splashDamage() const;
    float splashRadius() const;
    float splashStunTime() const;
    int heal() const;
    float heal2() const;
    float statusEffect_Time() const;
    float splashStatusEffect_Time() const;
    MinMax value_callLighting() const;

    // As the row has them
    ROW_VALUES(originalData, id, name, sprite, range, casterUnitType, projectilePrefab, attackProjectileSpeed,
               guidedProjectile, guidedProjectile_nochangeTargetPos, enemyTarget, costPowder, nextstage_resetcount,
               nextstage_addcount, knockBack, knockbackSufferResist, resetRush, resetShield, splashKnockback,
               splashKnockbackSufferResist, splashResetRush, splashResetShield, ignoreArmor,
               ignoreStatusEffectDamage_Status, statusEffect, statusEffect_overlapping,
               splashIgnoreStatusEffectDamage_Status, splashStatusEffect, splashStatusEffect_overlapping)
    const std::string& key() const { return originalData->id; }

    TableRow<OriginalGameData_Skill> originalData; // never null

    void ReprocessValue() { upgraded = {}; } // after a change of the upgrades

private:
    static constexpr eUpgrade_Type kUpgrades = eUpgrade_Type::SKILL;
    struct Upgraded
    {
        std::optional<float> startCoolTime, coolTime, stunTime, splashRadius, splashStunTime, heal2;
        std::optional<float> statusEffect_Time, splashStatusEffect_Time;
        std::optional<int> start_count, damage, splashDamage, heal;
        std::optional<MinMax> value_callLighting;
    };
    mutable Upgraded upgraded;
};
