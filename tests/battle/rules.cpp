#include "battle/BattleFixture.h"

#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"

#include <algorithm>
#include <set>

// Who fights whom, what the weather does, and orders.

class BattleRules : public BattleFixture
{
protected:
    // Fighters as wide as a point, whom a test puts where it wants them.
    void StartWith(const std::vector<std::string>& soldiers, const std::vector<std::string>& foes,
                   const std::string& stageColumns = "")
    {
        PutRows("StageTable", R"({"id": "field", "stageTimes": [0], "wave1List": ["foes"])" + stageColumns + "}");
        std::string rows;
        for (const std::string& foe : foes)
            rows += (rows.empty() ? "" : ", ") + (R"({"id": "foes", "enemyID": ")" + foe + R"(", "x": 3000})");
        PutRows("StageSpawnInfoTable", rows);
        PutRows("EnemyTable", R"({"id": "Foe", "prefab": "Enemy", "hp": 1000, "attackSpeed": 5, "disperseTarget": true},
                                 {"id": "Chief", "prefab": "Enemy", "hp": 100, "highpriorityArrowTarget": true})");
        PutRows("EnemyStateTable", R"({"enemyID": "Foe", "enum_state": "DEFAULT"},
                                      {"enemyID": "Chief", "enum_state": "DEFAULT"})");
        PutRows("UnitTable", R"({"id": "Bow", "prefab": "Unit", "hp": 100, "attack": 60, "enum_type": "ARCHER",
                                 "disperseTarget": true},
                                {"id": "Healer", "prefab": "Unit", "hp": 100, "enum_type": "MAGICIAN"},
                                {"id": "Sword", "prefab": "Unit", "hp": 100})");
        PutRows("UnitStateTable",
                R"({"unitID": "Bow", "enum_state": "DEFAULT"}, {"unitID": "Sword", "enum_state": "DEFAULT"},
                                     {"unitID": "Healer", "enum_state": "DEFAULT"},
                                     {"unitID": "Sword", "enum_state": "SHIELD"})");
        StartRun(soldiers);
        StartFight("field");
        // In the order in which the test names them
        std::ranges::reverse(battle->battleUnitList);
        for (Unit* unit : battle->battleUnitList)
            unit->target = nullptr;
        for (Enemy* enemy : battle->enemyList)
            enemy->target = nullptr, enemy->spawnScreenOut = false;
    }
    void Place(const std::vector<Vec3>& soldiers, const std::vector<Vec3>& foes)
    {
        for (std::size_t i = 0; i < soldiers.size(); ++i)
            battle->battleUnitList.at(i)->object->SetLocalPosition(soldiers[i]);
        for (std::size_t i = 0; i < foes.size(); ++i)
            battle->enemyList.at(i)->object->SetLocalPosition(foes[i]);
    }
    // Places in the other list; -1: nobody
    std::vector<long> AimsOfSoldiers() const { return AimsIn(battle->battleUnitList, battle->enemyList); }
    std::vector<long> AimsOfFoes() const { return AimsIn(battle->enemyList, battle->battleUnitList); }

private:
    static std::vector<long> AimsIn(const auto& list, const auto& others)
    {
        std::vector<long> aims;
        for (const auto* actor : list)
        {
            auto target = std::ranges::find(others, actor->disperseTarget.Get());
            aims.push_back(target == others.end() ? -1 : target - others.begin());
        }
        return aims;
    }
};

using Aims = std::vector<long>;

TEST_F(BattleRules, ArchersSpreadOverFoesAndGatherOnThoseWhoMatter)
{
    StartWith({"Bow", "Bow", "Bow", "Sword"}, {"Foe", "Foe", "Chief"});
    const std::vector<Vec3> soldiers = {{0, 10}, {0, 0}, {0, -10}, {50, 0}};

    Place(soldiers, {{100, 0}, {150, -100}, {200, 50}}); // the first is the nearest to all of them
    battle->ProcessDisperseTarget_Unit(false);
    EXPECT_EQ(AimsOfSoldiers(), (Aims{2, 0, 1, -1}));

    Place(soldiers, {{400, 50}, {400, -50}, {100, 0}}); // two bring the chief down
    battle->ProcessDisperseTarget_Unit(false);
    EXPECT_EQ(AimsOfSoldiers(), (Aims{2, 2, 1, -1}));

    for (Enemy* enemy : battle->enemyList)
        enemy->spawnScreenOut = true;
    battle->ProcessDisperseTarget_Unit(false);
    EXPECT_EQ(AimsOfSoldiers(), (Aims{-1, -1, -1, -1}));
    battle->ProcessDisperseTarget_Unit(true);
    EXPECT_EQ(AimsOfSoldiers(), (Aims{2, 2, 1, -1}));
}

TEST_F(BattleRules, FoesSpreadOverMilitiaThenOverArchersThenOverHelpers)
{
    StartWith({"Sword", "Sword", "Sword", "Bow", "Healer"}, {"Foe", "Foe", "Foe", "Foe"});
    const std::vector<Vec3> soldiers = {{0, 100}, {0, 0}, {0, -100}, {-50, 0}};
    const std::vector<Vec3> foes = {{200, 150}, {200, 50}, {200, -50}, {200, -150}};
    auto fall = [this](std::size_t soldier) { battle->battleUnitList[soldier]->hp = 0; };

    Place(soldiers, foes);
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{0, 1, 1, 2})); // who is left over goes to the middle

    // Whoever is busy keeps his aim, wherever he is; the others take the nearest.
    battle->enemyList[0]->target = battle->enemyList[1]->target = battle->battleUnitList[2];
    Place(soldiers, {{200, -150}, {200, -150}, {200, -50}, {200, -150}});
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{0, 1, 1, 2}));

    fall(0), fall(1);
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{2, 2, 2, 2}));
    fall(2);
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{3, 3, 3, 3}));
    fall(3);
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{4, 4, 4, 4})); // else the fight would never end
    fall(4);
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), (Aims{-1, -1, -1, -1}));
}

// A charge takes no breath to choose anew: it would stand where he fell, for ever.
TEST_F(BattleRules, WhoeverRanAtTheFallenTurnsToTheLiving)
{
    StartWith({"Sword", "Sword", "Sword"}, {"Foe"});
    Place({{100, 0}, {0, 0}, {0, -100}}, {{200, 0}});
    Enemy& foe = *battle->enemyList[0];
    foe.target = foe.disperseTarget = battle->battleUnitList[0];
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), Aims{0});
    battle->battleUnitList[0]->hp = 0;
    battle->ProcessDisperseTarget_Enemy();
    EXPECT_EQ(AimsOfFoes(), Aims{1});
}

TEST_F(BattleRules, WhoHuntsArchersTurnsToOthersWhenTheyFlee)
{
    PutRows("EnemyTable", R"({"id": "Hunter", "prefab": "Enemy", "hp": 1000, "archerFirstTargeting": true})");
    PutRows("EnemyStateTable", R"({"enemyID": "Hunter", "enum_state": "DEFAULT"})");
    StartWith({"Sword", "Bow"}, {"Hunter"});
    Place({{0, 0}, {-200, 0}}, {{200, 0}});
    Unit* sword = battle->battleUnitList[0];
    Unit* bow = battle->battleUnitList[1];
    const Enemy& hunter = *battle->enemyList[0];
    host->Step(5);
    EXPECT_EQ(hunter.target, bow);
    bow->SetBackAction(true);
    host->Step(5);
    EXPECT_EQ(hunter.target, sword);
}

TEST_F(BattleRules, AFreeCameraGoesWhereTheFightersAre)
{
    StartWith({"Sword"}, {"Foe"});
    battle->battleUnitList[0]->Stop(true);
    Place({{0, 0}}, {{1000, 0}});
    const Vec3 before = battle->camera_Unit->object->LocalPosition();
    const float size = battle->camera_Unit->size;
    host->Step(5);
    EXPECT_EQ(battle->camera_Unit->size, size);

    battle->cameraLock = false;
    host->Step(25);
    const float way = battle->camera_Unit->object->LocalPosition().x - before.x;
    EXPECT_NEAR(way, 100, 10); // 200 in a second
    EXPECT_NEAR(battle->camera_Unit->size, size + 100, 10);
    Seconds(5);
    const float edge = battle->camera_Unit->object->LocalPosition().x + battle->camera_Unit->size * 9 / 16;
    EXPECT_GT(edge, battle->enemyList[0]->object->LocalPosition().x);
}

TEST_F(BattleRules, WindRisesAndCalmsAndOnlyWhereTheStageLetsItIn)
{
    StartWith({"Sword"}, {"Foe"}, R"(, "allowWind": true)");
    auto data = std::make_shared<OriginalGameData_PlayerData>(*run->playerData);
    data->windWeather_StrongWind_Period = 10;
    data->windWeather_StrongWind_Time = 4;
    run->playerData = data;
    EXPECT_FALSE(battle->wind());
    Explore().weather = eWeather::WIND;
    EXPECT_TRUE(battle->wind());
    EXPECT_FALSE(battle->rain());

    const float start = battle->playBatteTime;
    for (float change : {10.0f, 14.0f, 30.0f, 34.0f})
    {
        const bool before = battle->strongWind();
        ASSERT_TRUE(host->StepUntil([&] { return battle->strongWind() != before; }, 20));
        EXPECT_NEAR(battle->playBatteTime - start, change, 0.05f);
    }
    Explore().hideWeather = true;
    EXPECT_FALSE(battle->wind());
}

TEST_F(BattleRules, FireSpreadsWithTheWind)
{
    StartWith({"Sword"}, {"Foe", "Foe", "Foe"}, R"(, "allowWind": true)");
    auto data = std::make_shared<OriginalGameData_PlayerData>(*run->playerData);
    data->windWeather_SpreadPeriod = 0.5f;
    data->windWeather_SpreadRange = 60;
    data->windWeather_FireTime = 5;
    run->playerData = data;
    Place({{-200, 0}}, {{100, 0}, {150, 0}, {50, 0}});
    const std::vector<Enemy*>& foes = battle->enemyList;
    foes[0]->AddStatusEffect(eStatusEffect::FIRE, 5, eStatusEffect_Overlapping::MAX, false);
    Seconds(0.7f);
    EXPECT_FALSE(foes[1]->isStatusEffect(eStatusEffect::FIRE)) << "without wind";
    Explore().weather = eWeather::WIND;
    Seconds(0.7f);
    EXPECT_TRUE(foes[1]->isStatusEffect(eStatusEffect::FIRE));
    EXPECT_FALSE(foes[2]->isStatusEffect(eStatusEffect::FIRE)) << "it stands upwind";
}

// Each that a stage sends can be seen for a while, and a shield raised when it is near meets it before it strikes.
TEST_F(BattleRules, EveryChargeCanBeAnswered)
{
    GameDataManager::Instance().AllLoadGameDataTable(true);
    std::set<std::string> foes;
    for (const auto& [id, spawn] : GameDataManager::Instance().stageSpawnInfoDict)
        if (std::ranges::count(spawn->startState, "RUSH") > 0)
            foes.insert(spawn->enemyID);
    ASSERT_FALSE(foes.empty());
    std::string stages, spawns;
    for (const std::string& foe : foes)
    {
        const char* comma = stages.empty() ? "" : ", ";
        stages += Format(R"({0}{{"id": "{1}", "stageTimes": [0], "wave1List": ["{1}"]}})", comma, foe);
        spawns += Format(R"({0}{{"id": "{1}", "enemyID": "{1}", "x": 340, "startState": ["RUSH"]}})", comma, foe);
    }
    PutRows("StageTable", stages);
    PutRows("StageSpawnInfoTable", spawns);
    for (const std::string& foe : foes)
    {
        SCOPED_TRACE(foe);
        StartRun({"Unit_Swordsman"});
        ASSERT_TRUE(StartFight(foe));
        const Unit& soldier = *battle->battleUnitList.front();
        const int unhurt = soldier.hp;
        float seen = 0, near = 0; // seconds before it strikes
        for (; soldier.hp == unhurt && seen < 20; seen += kFixedStep)
        {
            near += soldier.GetParryingAbleAndDis(true, false) != kNotSet ? kFixedStep : 0;
            host->Step();
        }
        EXPECT_GT(seen, 1);
        EXPECT_GT(near, 0.35f);
        battle->object->Destroy();
        host->Step();
    }
}
