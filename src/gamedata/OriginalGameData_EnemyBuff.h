#pragma once

#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

NAMED_ENUM(eEnemyBuff_changeValueName, attackBarrier_Range, attackBarrier_Damage, attackBarrier_Knockback,
           attackBarrier_StunTime, attack, armor, minDamage, attackSpeed_LastMul, moveSpeed_LastMul, attack_LastMul,
           armor_LastMul, stunTime_LastMul, fireTime_LastMul, absorb_arrowthunder_counterAttackTime,
           absorb_arrowthunder_counterProjectileID, absorb_arrowfire_counterAttackTime,
           absorb_arrowfire_counterProjectileID)

// A timed change of an enemy. Entry i of the change lists belongs together.
struct OriginalGameData_EnemyBuff : iOriginalGameData
{
    std::string id, name;
    bool debuffView = false;
    std::string alwaysText, text;
    bool endCondition_ParentDead = false;
    eEnemyState_Type conditionUnitState = eEnemyState_Type::ALL;

    // What it changes: stat, rule, number or text
    std::vector<eEnemyBuff_changeValueName> value_ChangeValueNameList;      // column changeValueNames
    std::vector<eUnitBuff_changeValueOverlap> value_ChangeValueOverlapList; // column changeValueOverlaps
    std::vector<float> changeValue;
    std::vector<std::string> changeStrValue;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
