/*
 * Lets each soldier whose training costs powder and brings a buff fight the same battle twice,
 * untrained and trained, and expects a gain in armour, harm done or distance thrown. StrengthOf
 * builds a stage with small tables of its own for each fight, while the list of soldiers comes
 * from the real game data.
 */
#include "battle/BattleStage.h"
#include "enemies/Enemy.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

struct Strength
{
    int armour = 0, hurt = 0; // in some seconds
    float thrown = 0;         // all the ways that he has pushed his foes
};

// Of a soldier who fights against two foes side by side
Strength StrengthOf(const std::string& id, bool isTrained)
{
    constexpr int kHealth = 1000, kSeconds = 20;
    const Vec3 places[] = {{60, 0}, {60, 55}};
    BattleStage stage;
    stage.PutRows("StageTable", R"({"id": "yard", "stageTimes": [0], "wave1List": ["posts"], "allowRain": true})");
    stage.PutRows("StageSpawnInfoTable", R"({"id": "posts", "enemyID": "Post", "x": 60, "y": 0},
                                            {"id": "posts", "enemyID": "Post", "x": 60, "y": 55})");
    stage.PutRows("EnemyTable", R"({"id": "Post", "prefab": "Enemy", "animSkeleton": "raider", "hp": 1000, "size": 40,
                                    "projectileHitSize": 40})");
    stage.PutRows("EnemyStateTable", R"({"enemyID": "Post", "enum_state": "DEFAULT"})");
    UserDataManager& run = stage.StartRun({id});
    // Both get the powder, so the training is the one difference between the two fights.
    run.SetPowder(1000);
    EXPECT_TRUE(!isTrained || run.unitList[0]->UpgradeUnit());
    Explore().weather = eWeather::RAIN; // some count on it
    EXPECT_TRUE(stage.StartFight("yard"));
    Strength strength{.armour = stage.battle->battleUnitList[0]->armor()};
    // 20 * 50 makes 1000 steps. Each post is healed after each step, so a fall from 1000 to 970
    // adds 30, and the next step starts from 1000 again.
    for (int step = 0; step < kSeconds * 50; ++step, stage.host->Step())
        for (std::size_t i : {0, 1})
        {
            Enemy& post = *stage.battle->enemyList.at(i);
            strength.hurt += kHealth - post.hp;
            post.hp = kHealth;
            // A push is measured when it has ended, as the whole way from the post's place, not
            // bit by bit.
            if (post.isKnockBack())
                continue;
            strength.thrown += (post.object->LocalPosition() - places[i]).Length();
            post.object->SetLocalPosition(places[i]);
        }
    return strength;
}

} // namespace

// Somebody pays for it, and looks whether he was right to.
TEST(Training, CanBeSeenInAFight)
{
    constexpr float kSeen = 1.12f; // times as much as before
    std::vector<std::string> soldiers;
    GameDataManager::Instance().AllLoadGameDataTable(true);
    for (const auto& [id, row] : GameDataManager::Instance().unitDict)
        if (row->upgradeCostPowder > 0 && !row->upgrade_defaultBuff.empty())
            soldiers.push_back(id);
    EXPECT_GE(soldiers.size(), 10u);
    for (const std::string& id : soldiers)
    {
        const Strength before = StrengthOf(id, false), after = StrengthOf(id, true);
        // One of the three is enough: armour 3 has to become 5, or 500 hurt has to become 560.
        EXPECT_TRUE(after.armour >= before.armour + 2 || static_cast<float>(after.hurt) >= before.hurt * kSeen ||
                    after.thrown >= before.thrown * kSeen)
            << id << " hurt " << before.hurt << ", now " << after.hurt << ", threw " << before.thrown << ", now "
            << after.thrown;
    }
}
