#include "enemies/EnemyField.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "projectiles/Arrow.h"

#include <algorithm>
#include <map>
#include <sstream>

// Shots that follow each other: whom they are aimed at, and when.

class EnemyVolleys : public EnemyField
{
protected:
    // Soldiers stand in a row to the left of the foe, the nearest first; "0 2" are shots at the first and the third.
    void PlaceSoldiers()
    {
        float x = -60;
        for (Unit* unit : battle->battleUnitList)
            unit->object->SetLocalPosition({x -= 60, 0});
        while (!battle->arrowList.empty()) // what is still in the air would push them
            battle->arrowList.front()->Kill(true);
    }
    std::string ShotsWithin(int frames)
    {
        std::string shots;
        auto flying = [this] { return std::vector<Ref<Arrow>>(battle->arrowList.begin(), battle->arrowList.end()); };
        std::vector<Ref<Arrow>> known = flying(); // of this flight: the pool gives them again
        for (int i = 0; i < frames; ++i)
        {
            host->Step();
            for (Arrow* arrow : battle->arrowList)
                if (std::ranges::count(known, arrow) == 0 && arrow->target_Unit)
                {
                    const auto place = std::ranges::find(battle->battleUnitList, arrow->target_Unit.Get());
                    shots += (shots.empty() ? "" : " ") + std::to_string(place - battle->battleUnitList.begin());
                }
            known = flying();
        }
        return shots;
    }
};

TEST_F(EnemyVolleys, FollowUpShotsFindTheirTargets)
{
    const std::string archer = R"("type": 1, "projectile": "FoeArrow", "attackSpeed": 20, "attackSpeed_First": 0.1, )";
    PutFoe("burst", archer + R"("range": 900, "projectile_ContinuityCount": 3, "projectile_ContinuityTerm": 0.1)");
    PutFoe("spread", archer + R"("range": 900, "projectile_TargetCount": 4, "projectile_TargetCountTerm": 0.1)");
    PutFoe("salvo", archer + R"("range": 900, "projectile_TargetCount": 3)");
    PutFoe("short", archer + R"("range": 190, "projectile_TargetCount": 4, "projectile_TargetCountTerm": 0.1)");
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    for (const auto& [id, shots] : {std::pair{"burst", "0 0 0"}, std::pair{"spread", "0 3 2 1"},
                                    std::pair{"salvo", "0 3 2"}, std::pair{"short", "0 1"}})
    {
        PlaceSoldiers();
        Enemy& enemy = Put(id);
        EXPECT_EQ(ShotsWithin(30), shots) << id;
        enemy.Kill(true, true, false);
    }

    PlaceSoldiers();
    Enemy& held = Put("burst");
    EXPECT_EQ(ShotsWithin(7), "0");
    battle->viewSpawnUnitDirection = true;
    EXPECT_EQ(ShotsWithin(30), "") << "a pause holds up the rest";
    battle->viewSpawnUnitDirection = false;
    EXPECT_EQ(ShotsWithin(7), "0");
    held.Kill(true, true, false);
    EXPECT_EQ(ShotsWithin(30), "") << "and death ends it";
}

TEST_F(EnemyVolleys, ItsFirstShotsAreThoseOfTheList)
{
    PutFoe("archer", R"("type": 1, "range": 900, "projectile": "FoeArrow", "attackSpeed": 0.2, "waitFirstAttack": true,
        "projecttile_First": ["FoeSpit", "FoeAxe"], "projecttile_First_AttackSpeed": [0.1, 0.4])");
    Begin();
    PlaceSoldiers();
    Enemy& archer = Put("archer");
    std::vector<std::string> shots;
    std::vector<int> frames;
    for (int frame = 1; shots.size() < 3 && frame < 100; ++frame)
    {
        const int before = archer.attackCount;
        host->Step();
        if (archer.attackCount > before)
        {
            shots.push_back(archer.lastShotArrow->originalData->id);
            frames.push_back(frame);
        }
    }
    EXPECT_EQ(shots, (std::vector<std::string>{"FoeSpit", "FoeAxe", "FoeArrow"}));
    ASSERT_EQ(frames.size(), 3u);
    EXPECT_NEAR(frames[1] - frames[0], 20, 1);
    EXPECT_NEAR(frames[2] - frames[1], 10, 1);
}

// Fire arrows that it swallows come back.
TEST_F(EnemyVolleys, WhatItSwallowsItThrowsBack)
{
    PutFoe("eater");
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    PlaceSoldiers();
    Enemy& eater = Put("eater");
    eater.AddAbsorb(true, false);
    EXPECT_EQ(ShotsWithin(80), "") << "not without the buff";
    eater.AddBuff(nullptr, &eater, "FoeBuff_Swallow", 20);
    eater.AddAbsorb(true, false);
    eater.AddAbsorb(true, false);
    EXPECT_EQ(ShotsWithin(50), "");
    EXPECT_EQ(ShotsWithin(30), "0 1") << "after 1.2 seconds, at the nearest";
}

// Whoever it leaves badly hurt must have time to go back.
TEST_F(EnemyVolleys, OfASkillStrikeNobodyTwiceAtOnce)
{
    constexpr int kLongest = 300, kTimeToGoBack = 45;
    GameDataManager::Instance().AllLoadGameDataTable(true);
    std::vector<std::string> skills;
    for (const auto& [id, row] : GameDataManager::Instance().enemySkillDict)
        if (!row->projectileID.empty())
        {
            skills.push_back(id);
            PutFoe(id);
            PutRows("EnemyActionPatternTable",
                    R"({"EnemyID": ")" + id + R"(", "executeSkillList_Order": [")" + id + R"(", "99", "0"]})");
        }
    EXPECT_GE(skills.size(), 9u);
    Begin({"Unit_Swordsman", "Unit_Archer", "Unit_Archer"});
    for (const std::string& id : skills)
    {
        SCOPED_TRACE(id);
        PlaceSoldiers();
        Enemy& enemy = Put(id);
        std::map<std::string, int> lastShots; // at each
        for (int frame = 0; frame < kLongest; ++frame)
        {
            for (Unit* unit : battle->battleUnitList)
                unit->hp = unit->maxHP();
            std::istringstream shots(ShotsWithin(1));
            for (std::string target; shots >> target; lastShots[target] = frame)
                EXPECT_GE(frame - (lastShots.contains(target) ? lastShots[target] : -kLongest), kTimeToGoBack);
        }
        EXPECT_FALSE(lastShots.empty());
        enemy.Kill(true, true, false);
    }
}

// Behind the front row no shield would catch it.
TEST_F(EnemyVolleys, BeginBeforeWhomTheFoeFights)
{
    constexpr float kHalfASoldier = 20;
    Begin();
    for (const auto& [id, row] : GameDataManager::Instance().enemyDict)
    {
        Enemy& enemy = Put(id);
        EXPECT_LT(enemy.object->LocalPosition().x - enemy.arrowStart().x, enemy.range() + kHalfASoldier) << id;
        enemy.Kill(true, true, false);
    }
}
