#pragma once

#include "gamedata/RowModel.h"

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
