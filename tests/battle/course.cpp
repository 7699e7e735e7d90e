#include "battle/BattleFixture.h"

#include "battle/FollowUnitAndEnemy.h"
#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"

#include <algorithm>
#include <cmath>

// The course of a battle: how it begins, its waves, and each of its ends.

class BattleCourse : public BattleFixture
{
protected:
    void RainHide(bool hide) override { isRainHidden = hide; }
    bool IsLanternOut() const override { return isLanternOut; }
    bool isRainHidden = false, isLanternOut = false;
};

TEST_F(BattleCourse, AFightIsWonOrLostAndHandedOverOnce)
{
    StartRun({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    ASSERT_TRUE(StartFight("moor_01"));
    EXPECT_EQ(battle->battleUnitList.size(), 3u);
    EXPECT_FALSE(battle->enemyList.empty());
    ASSERT_TRUE(StepToEnd());
    host->Step(20);
    ASSERT_EQ(outcomes.size(), 1u);
    const Outcome& end = outcomes[0];
    EXPECT_EQ(end.left.size() + end.fled.size() + end.fallen.size() + end.lost.size(), 3u);
    EXPECT_FALSE(battle->object->IsActive());
    EXPECT_EQ(PoolInUse("Pool"), 0);
}

// Whoever leads without a light of his own holds the band's lantern, and the next takes it when he falls.
TEST_F(BattleCourse, NoBandFightsInTheDark)
{
    auto litUnit = [this]() -> std::string {
        if (!battle->bandLight || !battle->bandLight->object->IsActive())
            return "";
        for (const Unit* unit : battle->battleUnitList)
            if (std::abs(unit->object->Position().x + battle->bandLight->addPos.x -
                         battle->bandLight->object->Position().x) < 1)
                return unit->object->Child("lantern")->IsActive() ? unit->originalUnitDataID : "without a lantern";
        return "nobody";
    };
    auto fall = [this](std::string_view id) {
        (*std::ranges::find(battle->battleUnitList, id, &Unit::originalUnitDataID))->Die();
        Seconds(0.2f);
    };
    StartRun({"Unit_Captain", "Unit_Fritz", "Unit_Edda"});
    ASSERT_TRUE(StartFight("moor_01"));
    EXPECT_EQ(litUnit(), "") << "the captain has a lantern";
    fall("Unit_Captain");
    EXPECT_EQ(litUnit(), "Unit_Fritz");
    fall("Unit_Fritz");
    EXPECT_EQ(litUnit(), "Unit_Edda");
    ASSERT_TRUE(StepToEnd());
    host->Step(20);
    ASSERT_TRUE(StartFight("moor_01"));
    EXPECT_EQ(litUnit(), "");
}

TEST_F(BattleCourse, AStoryMayPutTheLanternOut)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Fritz"});
    for (const bool isOut : {true, false})
    {
        isLanternOut = isOut;
        ASSERT_TRUE(StartFight("calm"));
        EXPECT_EQ(PoolInUse("BattleMask") == 0, isOut);
        battle->battleUnitList.back()->Die();
        Seconds(0.2f);
        EXPECT_EQ(PoolInUse("BattleMask") == 0, isOut) << "nobody lights it again";
    }
}

TEST_F(BattleCourse, WhoIsStruckIsInThePicture)
{
    StartRun({"Unit_Captain", "Unit_Joseph", "Unit_Hammer", "Unit_Ivan", "Unit_Ulrich", "Unit_Swordsman",
              "Unit_Swordsman", "Unit_Archer"}); // they get as far as they may go
    ASSERT_TRUE(StartFight("village_02"));
    constexpr float kEdge = 360, kBody = 40; // of the canvas; of a raider with his arms
    int seen = 0, cutOff = 0;
    while (outcomes.empty())
    {
        host->Step(5);
        for (const Unit* unit : battle->battleUnitList)
            if (unit->type() == eUnit_Type::MILITIA && unit->meetTarget && unit->target)
            {
                const float x = battle->camera_Unit->ToCanvas(unit->target->object->Position()).x;
                (std::abs(x) + kBody > kEdge ? cutOff : seen)++;
            }
    }
    EXPECT_GT(seen, 100);
    EXPECT_LT(cutOff, seen / 50);
}

TEST_F(BattleCourse, TheSecondBattleStartsCleanWhileTheFirstStillLeaves)
{
    PutRows("StageTable", R"({"id": "cave", "stageTimes": [0], "wave1List": ["far"], "allowRain": false},
                             {"id": "calm", "stageTimes": [0], "wave1List": ["far"], "allowRain": true})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain"});
    ASSERT_TRUE(StartFight("cave"));
    EXPECT_TRUE(isRainHidden);
    battle->slowPlay = battle->RequestCheckUnitWarning = true;
    battle->RequestEnemyParrying(*battle->battleUnitList[0]);
    host->Step();
    ASSERT_FALSE(battle->IsAbleParraying());
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);

    // The run controller goes on at once, as when one site holds two battles.
    struct NextBattle : Component
    {
        Routine Run(GameProcess* battle, UserDataManager* run)
        {
            co_await NextFrame();
            battle->object->SetActive(true);
            battle->PreStartStage();
            co_await NextFrame();
            battle->StartBattle("calm", true, run->unitList, true);
        }
    };
    NextBattle& next = Object::Create("next")->Add<NextBattle>();
    onEnd = [&] {
        onEnd = {};
        next.StartRoutine(next.Run(battle, run.get()));
    };
    battle->OnClick_Clear();
    ASSERT_TRUE(StepToEnd(5));
    ASSERT_TRUE(host->StepUntil([this] { return battle->object->IsActive() && !battle->pause(); }, 10));
    EXPECT_FALSE(battle->slowPlay || battle->RequestCheckUnitWarning || isRainHidden);
    EXPECT_TRUE(battle->IsAbleParraying());
    EXPECT_EQ(battle->battleUnitList[0]->state, eUnitState_Type::DEFAULT);
    EXPECT_EQ(battle->enemyList.size(), 1u);
    EXPECT_EQ(PoolInUse("Pool"), 2);
    battle->OnClick_Clear();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST_F(BattleCourse, WavesComeByTimeAndWalkInHoweverSlow)
{
    PutRows("StageTable", R"({"id": "waves", "stageTimes": [2, 4], "nextWave_MinViewTime": 1,
                              "wave1List": ["far"], "wave2List": ["slow"], "wave3List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000},
                                      {"id": "slow", "enemyID": "Enemy_Snail", "x": 250},
                                      {"id": "slow", "enemyID": "Enemy_Snail", "x": 300})");
    PutRows("EnemyTable", R"({"id": "Enemy_Snail", "prefab": "Enemy", "hp": 50, "moveSpeed": 0, "size": 40})");
    PutRows("EnemyStateTable", R"({"enemyID": "Enemy_Snail", "enum_state": "DEFAULT"})");
    StartRun({"Unit_Captain"});
    ASSERT_TRUE(StartFight("waves"));

    std::vector<float> times;
    for (int wave = 2; wave <= 7; ++wave) // from the sixth on nobody comes, but the clock goes on
    {
        ASSERT_TRUE(host->StepUntil([&] { return battle->currentWave == wave; }, 10));
        times.push_back(battle->playBatteTime);
        EXPECT_TRUE(battle->pause());
        ASSERT_TRUE(host->StepUntil([&] { return !battle->pause(); }, 20));
        if (wave == 2)
        {
            EXPECT_EQ(battle->enemyList.at(1)->object->LocalPosition().x, 250);
            EXPECT_EQ(battle->enemyList.at(2)->object->LocalPosition().x, 300);
        }
    }
    for (std::size_t i = 0; i < times.size(); ++i)
        EXPECT_NEAR(times[i], 2 + 4 * static_cast<float>(i), 0.021f);
}

TEST_F(BattleCourse, BetweenWavesTheMilitiaStepsBackButNotBehindItsPlace)
{
    PutRows("StageTable", R"({"id": "waves", "stageTimes": [2, 0], "nextWave_backMoveX_Hero": 100,
                              "nextWave_backMinX_BattleSlot": -90, "wave1List": ["far"], "wave2List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    run->SetBattleSlotUnitAndCallCount("swordman", 1);
    ASSERT_TRUE(StartFight("waves"));
    battle->SpawnUnit("swordman");
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 10));
    struct Way
    {
        const char* unit;
        float ahead, left; // of his place: before the scene and after it
    };
    const Way ways[] = {
        {"Unit_Captain", 60, 0}, {"Unit_Swordsman", 150, 50}, {"Unit_Archer", 100, 100}, {"Unit_Militia", 60, 20}};
    std::vector<float> homes;
    for (const Way& way : ways)
    {
        Unit& unit = **std::ranges::find(battle->battleUnitList, way.unit, &Unit::originalUnitDataID);
        homes.push_back(unit.lastSetPos.x);
        unit.Stop(true);
        unit.object->SetLocalX(homes.back() + way.ahead);
    }
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewNextWaveDirection; }, 5));
    ASSERT_TRUE(host->StepUntil([this] { return !battle->viewNextWaveDirection; }, 20));
    for (std::size_t i = 0; i < std::size(ways); ++i)
    {
        const Unit& unit = **std::ranges::find(battle->battleUnitList, ways[i].unit, &Unit::originalUnitDataID);
        EXPECT_NEAR(unit.object->LocalPosition().x, homes[i] + ways[i].left, 0.1f) << ways[i].unit;
    }
}

TEST_F(BattleCourse, AnEmptyFieldWaitsForSoldiersInSlotsAndCanBeLeft)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain"});
    run->SetBattleSlotUnitAndCallCount("swordman", 3);
    ASSERT_TRUE(StartFight("calm"));
    EXPECT_EQ(battle->waitBattleUnitList["swordman"].size(), 3u);
    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 1));

    // Time stands still for all but the slots: else nobody could be called in.
    PlayData_BattleSlot& slot = *run->battleSlotDict["swordman"];
    slot.waitCoolTime = 1;
    float time = battle->playBatteTime;
    host->Step(60);
    EXPECT_EQ(slot.waitCoolTime, 0);
    EXPECT_EQ(battle->playBatteTime, time);

    battle->OnClick_Unit0Retreat();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_FALSE(outcomes[0].win);
    EXPECT_EQ(outcomes[0].lost, std::vector<std::string>{"Unit_Captain:0"});
    EXPECT_EQ(slot.mUnitCount, 3); // who was not called stays with the run
}

TEST_F(BattleCourse, SupportArchersShootOnceAndAreNobodysLoss)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["near"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "near", "enemyID": "Enemy_Raider", "x": 250})");
    StartRun({"Unit_Captain"});
    StartBattle("calm");
    battle->RequestSupportArrow("Unit_VolleyArcher", 3, 2);
    ASSERT_TRUE(host->StepUntil([this] { return battle->battleUnitList.size() == 7; }, 1));
    std::vector<float> heights;
    for (Unit* unit : battle->supportUnitList)
        heights.push_back(unit->object->LocalPosition().y);
    EXPECT_EQ(heights, (std::vector<float>{0, 0, 30, 30, -60, -60}));
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 10));
    ASSERT_EQ(battle->battleUnitList.size(), 1u);
    battle->battleUnitList[0]->Stop(true); // he strikes nobody
    EXPECT_EQ(battle->arrowList.size(), 6u);
    host->Step(100);
    EXPECT_LT(battle->enemyList.at(0)->hp, battle->enemyList.at(0)->maxHP());
    battle->OnClick_Clear();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(outcomes[0].left.size(), 1u);
    EXPECT_TRUE(outcomes[0].fallen.empty());
}

// To the last hit, whatever was fought before.
TEST_F(BattleCourse, TheSameSeedGivesTheSameBattle)
{
    StartRun({"Unit_Captain", "Unit_Swordsman", "Unit_Hammer", "Unit_Archer", "Unit_Noel", "Unit_Archer"});
    auto fight = [this](const char* stage, std::uint64_t seed) {
        std::string trace;
        auto note = [&](int id, int hp, const Object& object) {
            const Vec3 place = object.LocalPosition();
            trace += Format("{0}:{1} {2} {3}\n", id, hp, place.x, place.y);
        };
        EXPECT_TRUE(StartFight(stage, seed));
        for (std::size_t ends = outcomes.size(); outcomes.size() == ends && trace.size() < 10'000'000; host->Step(10))
        {
            for (const Unit* unit : battle->battleUnitList)
                note(unit->uniqueInstanceID, unit->hp, *unit->object);
            for (const Enemy* enemy : battle->enemyList)
                note(-enemy->uniqueInstanceID, enemy->hp, *enemy->object);
        }
        host->Step(10);
        return trace;
    };
    const std::string first = fight("moor_01", 7);
    EXPECT_NE(fight("moor_02", 8), first);
    const std::string again = fight("moor_01", 7);
    const auto differs = std::ranges::mismatch(first, again).in1 - first.begin();
    EXPECT_TRUE(first == again) << "from " << differs << " of " << first.size() << " on: "
                                << first.substr(static_cast<std::size_t>(std::max<long>(differs - 60, 0)), 120);
}

TEST_F(BattleCourse, EveryStageOfTheGameComesToAnEnd)
{
    LogCapture log;
    StartRun(
        {"Unit_Captain", "Unit_Swordsman", "Unit_Hammer", "Unit_Joseph", "Unit_Archer", "Unit_Noel", "Unit_Archer"});
    // Nobody leaves the field but by a retreat, and nobody gets lost.
    auto isInPlace = [this](const auto* fighter, float right) {
        constexpr float kStep = 5;
        const Vec3 place = fighter->object->LocalPosition();
        return place.x <= right + kStep && place.y <= battle->battleGround_maxY + kStep &&
               place.y >= battle->battleGround_minY - kStep && std::isfinite(place.x + place.y + place.z);
    };
    auto whoIsAway = [&]() -> std::string {
        constexpr float kEntrance = 400; // just out of the picture, where some make room for others who come in
        for (const Unit* unit : battle->battleUnitList)
            if (!isInPlace(unit, unit->backAction ? kFarthest : battle->battleGround_maxX))
                return Format("{0} at {1}, {2}", unit->originalUnitDataID, unit->object->LocalPosition().x,
                              unit->object->LocalPosition().y);
        // A wave that comes as the last soldier falls stays where it was.
        const bool comeIn = !battle->viewNextWaveDirection && !battle->viewEndDirection;
        for (const Enemy* enemy : battle->enemyList)
            if (!isInPlace(enemy, enemy->spawnScreenOut || !comeIn ? kFarthest : kEntrance))
                return Format("{0} at {1}, {2}", enemy->originalEnemyDataID, enemy->object->LocalPosition().x,
                              enemy->object->LocalPosition().y);
        return "";
    };
    for (const auto& [id, stage] : GameDataManager::Instance().stageDict)
    {
        SCOPED_TRACE(id);
        ASSERT_TRUE(StartFight(id));
        const std::size_t ends = outcomes.size();
        ASSERT_TRUE(host->StepUntil(
            [&] {
                EXPECT_EQ(whoIsAway(), "");
                return outcomes.size() > ends;
            },
            400));
        host->Step(3);
        EXPECT_EQ(PoolInUse("Pool"), 0);
    }
    EXPECT_EQ(log.Count("error"), 0) << log.Text();
}
