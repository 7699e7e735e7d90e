#pragma once

#include "battle/BattleFixture.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"

// A quiet field: one soldier who does nothing far to the left, one foe far outside, and whom a test puts there.
class EnemyField : public BattleFixture
{
protected:
    EnemyField()
    {
        PutRows("StageTable", R"({"id": "field", "stageTimes": [0], "wave1List": ["far"]})");
        PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 30000})");
    }

    // A foe that has only what a test gives it, with its stances.
    using Stances = std::vector<std::pair<std::string, std::string>>;
    void PutFoe(const std::string& id, const std::string& columns = "", const Stances& stances = {{"DEFAULT", ""}})
    {
        auto add = [](std::string& rows, const std::string& row, const std::string& more) {
            rows += (rows.empty() ? "{" : ",{") + row + (more.empty() ? "" : ", " + more) + "}";
        };
        add(foes, R"("id": ")" + id + R"(", "prefab": "Enemy", "animSkeleton": "raider", "hp": 100, "size": 40)",
            columns);
        for (const auto& [stance, changes] : stances)
            add(stanceRows,
                R"("enemyID": ")" + id + R"(", "enum_state": ")" + stance + R"(", "animSkinName": "default")", changes);
    }

    void Begin(const std::vector<std::string>& party = {"Unit_Captain"}, std::string_view stage = "field")
    {
        if (!foes.empty())
        {
            PutRows("EnemyTable", foes);
            PutRows("EnemyStateTable", stanceRows);
        }
        StartRun(party);
        ASSERT_TRUE(StartFight(stage));
        for (Unit* unit : battle->battleUnitList)
            unit->Stop(true);
    }

    Enemy& Put(std::string_view id, float x = 0, float y = 0, const std::vector<std::string>& stance = {})
    {
        OriginalGameData_StageSpawnInfo place;
        place.enemyID = id;
        place.x = x;
        place.y = y;
        place.startState = stance;
        auto* enemy = Spawn("Pool", "Enemy", battle->BattleGroundParent)->Get<Enemy>();
        enemy->Init(place);
        battle->enemyList.push_back(enemy);
        return *enemy;
    }

private:
    std::string foes, stanceRows;
};
