#pragma once

#include "battle/BattleFixture.h"
#include "enemies/Enemy.h"
#include "projectiles/Arrow.h"

// Soldiers and foes who stand where a test puts them and do nothing by themselves. One more foe far away keeps the
// battle going.
class ProjectileFixture : public BattleFixture
{
protected:
    // `rows` are of the projectile table.
    void Begin(const std::string& rows, const std::vector<Vec2>& men, const std::vector<Vec2>& foes)
    {
        PutRows("ProjectileTable", rows);
        PutRows("StageTable", R"({"id": "field", "stageTimes": [0], "wave1List": ["foes"], "allowRain": true})");
        std::string spawns;
        for (Vec2 at : foes)
            spawns += R"({"id": "foes", "enemyID": "Foe", "x": )" + std::to_string(at.x) + R"(, "y": )" +
                      std::to_string(at.y) + "}, ";
        PutRows("StageSpawnInfoTable", spawns + R"({"id": "foes", "enemyID": "Foe", "x": 3000})");
        PutRows("EnemyTable", R"({"id": "Foe", "prefab": "Enemy", "animSkeleton": "raider", "hp": 1000, "attack": 37,
                                  "size": 20, "projectileHitSize": 20})");
        PutRows("EnemyStateTable", R"({"enemyID": "Foe", "enum_state": "DEFAULT"},
                                      {"enemyID": "Foe", "enum_state": "SHIELD"},
                                      {"enemyID": "Foe", "enum_state": "RUSH"})");
        PutRows("UnitTable", R"({"id": "Man", "prefab": "Unit", "animSkeleton": "swordsman", "hp": 1000, "attack": 37,
                                 "size": 20, "projectileHitSize": 20})");
        PutRows("UnitStateTable", R"({"unitID": "Man", "enum_state": "DEFAULT", "projectileParryingRange": 60,
                                      "addEffect_Range": 100, "addEffect_Damage": 5},
                                     {"unitID": "Man", "enum_state": "SHIELD", "projectileParryingRange": 60},
                                     {"unitID": "Man", "enum_state": "BACK"})");
        StartRun(std::vector<std::string>(men.size(), "Man"));
        BeforeFight();
        ASSERT_TRUE(StartFight("field"));
        for (std::size_t i = 0; i < men.size(); ++i)
            man(i).object->SetLocalPosition(men[i]);
        for (std::size_t i = 0; i < foes.size(); ++i)
            foe(i).object->SetLocalPosition(foes[i]);
    }

    virtual void BeforeFight() {} // the run is there

    Unit& man(std::size_t i = 0) { return *battle->battleUnitList.at(i); }
    Enemy& foe(std::size_t i = 0) { return *battle->enemyList.at(i); }
    std::vector<int> LostByMen() const { return Lost(battle->battleUnitList); }
    std::vector<int> LostByFoes() const { return Lost(battle->enemyList); } // without the one far away

    bool StepUntilClear(float longest = 5)
    {
        bool isClear = host->StepUntil([this] { return battle->arrowList.empty(); }, longest);
        host->Step(); // foes take their damage in their next step
        return isClear;
    }

private:
    static std::vector<int> Lost(const auto& fighters)
    {
        std::vector<int> lost;
        for (const auto* fighter : fighters)
            if (fighter->object->LocalPosition().x < 2000)
                lost.push_back(1000 - fighter->hp);
        return lost;
    }
};

using Losses = std::vector<int>;
