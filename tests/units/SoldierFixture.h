#pragma once

#include "battle/BattleFixture.h"
#include "enemies/Enemy.h"

#include <string>

// Soldiers of plain numbers. Foes stand where a test puts them; without any, one is far away and never comes.
class SoldierFixture : public BattleFixture
{
protected:
    // `row` and `stance` add columns to those of Unit_Test: R"(, "moveSpeed": 60)".
    Unit& Begin(const std::string& row = "", const std::string& stance = "", const std::string& foes = kFar)
    {
        PutRows("StageTable", R"({"id": "field", "stageTimes": [0], "wave1List": ["foes"]})");
        PutRows("StageSpawnInfoTable", foes);
        PutRows("EnemyTable", R"({"id": "Enemy_Still", "prefab": "Enemy", "animSkeleton": "raider", "hp": 500,
                                  "size": 40})");
        PutRows("EnemyStateTable", R"({"enemyID": "Enemy_Still", "enum_state": "DEFAULT"})");
        PutRows("UnitTable", R"({"id": "Unit_Test", "prefab": "Unit", "animSkeleton": "swordsman", "hp": 100,
                                 "armor": 3, "armorDamageMul": 0.25, "minDamage": 1, "attack": 10, "attackSpeed": 1,
                                 "range": 40, "size": 40)" +
                                 row + "}");
        std::string states =
            R"({"unitID": "Unit_Test", "enum_state": "DEFAULT", "animSkinName": "default")" + stance + "}";
        for (const char* state : {"SHIELD", "RUSH", "BACK"})
            states +=
                R"(, {"unitID": "Unit_Test", "animSkinName": "default", "enum_state": ")" + std::string(state) + "\"}";
        PutRows("UnitStateTable", states);
        StartRun({"Unit_Test"});
        EXPECT_TRUE(StartFight("field"));
        return *battle->battleUnitList.at(0);
    }
    static std::string FoeAt(float x, float y)
    {
        return R"({"id": "foes", "enemyID": "Enemy_Still", "x": )" + std::to_string(x) + R"(, "y": )" +
               std::to_string(y) + "}";
    }
    static inline const std::string kFar = FoeAt(3000, 0);
};
