#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "projectiles/ProjectileFixture.h"

#include <algorithm>
#include <map>
#include <utility>

// Soldiers called from battle slots, and the scene in which they arrive.

class Calls : public ProjectileFixture
{
protected:
    // Two men wait in a slot. `columns` say how they arrive, `row` what they are.
    void BeginWithSlot(const std::string& columns, const std::string& row = "", std::vector<Vec2> foes = {{200, 0}})
    {
        PutRows("BattleSlotTable", R"({"id": "Slot", "unitID": "Helper", "maxCount": 2, "coolTime": 5,
                                       "posList": [-100, 0, -100, 50])" +
                                       columns + "}");
        PutRows("UnitTable", R"({"id": "Helper", "prefab": "Unit", "animSkeleton": "swordsman", "hp": 100, "size": 20,
                                 "range": 30, "attack": 10, "attackSpeed": 0.5, "moveSpeed": 100)" +
                                 row + "}");
        PutRows("UnitStateTable",
                R"({"unitID": "Helper", "enum_state": "DEFAULT"}, {"unitID": "Helper", "enum_state": "RUSH"},
                   {"unitID": "Helper", "enum_state": "SHIELD", "moveSpeedMul": 0})");
        Begin(R"({"id": "Shot", "speed": 100, "guidedProjectile": true})", {{0, 0}}, foes);
    }
    void BeforeFight() override
    {
        run->AddBattleSlotUnitAndCallCount("Slot", 2);
        if (hasShieldBearer)
        {
            run->unitList.push_back(std::make_shared<PlayData_Unit>("Unit_Joseph"));
            run->unitList.back()->militiaPos = true;
        }
    }
    bool hasShieldBearer = false;

    bool IsSceneOver() const { return !battle->viewSpawnUnitDirection && !battle->pause(); }
    // Seconds until the battle goes on
    float SceneTime()
    {
        int frames = 0;
        for (; !IsSceneOver() && frames < 30 * 50; ++frames)
            host->Step();
        return static_cast<float>(frames) / 50;
    }
};

TEST_F(Calls, GatheredSoldiersComeOnceOthersWithEachCall)
{
    BeginWithSlot("");
    EXPECT_EQ(battle->ableSpawnUnitCountSlot("Slot"), 2);
    run->battleSlotDict["Slot"]->waitCoolTime = 0;
    battle->SpawnUnit("Slot");
    EXPECT_EQ(battle->liveCountSpawnedUnit("Slot"), 2);
    EXPECT_EQ(battle->ableSpawnUnitCountSlot("Slot"), 0);
    EXPECT_EQ(run->battleSlotDict["Slot"]->waitCoolTime, 5);
    EXPECT_FALSE(battle->viewSpawnUnitDirection) << "no scene was asked for";
    battle->SpawnUnit("Slot");
    EXPECT_EQ(battle->liveCountSpawnedUnit("Slot"), 2);
}

TEST_F(Calls, ASlotOfCallsIsGoneAfterTheLast)
{
    BeginWithSlot(R"(, "accumulate": false)");
    battle->SpawnUnit("Slot");
    EXPECT_EQ(battle->liveCountSpawnedUnit("Slot"), 2);
    EXPECT_TRUE(run->battleSlotDict.contains("Slot"));
    battle->SpawnUnit("Slot");
    battle->SpawnUnit("Slot");
    EXPECT_EQ(battle->liveCountSpawnedUnit("Slot"), 4);
    EXPECT_FALSE(run->battleSlotDict.contains("Slot"));
}

// Everybody else stands still, but what soldiers have shot flies on. Then all is as it was.
TEST_F(Calls, TheFieldHoldsItsBreathWhileTheyArrive)
{
    BeginWithSlot(R"(, "stopSpawnDirection_Time": 1, "direcitonMoveScale": 2)");
    const Colour colour = foe().GetOverlayColor();
    Arrow& ours = *battle->CreateProjectile(man(), foe(), "Shot");
    Arrow& theirs = *battle->CreateProjectile(foe(), man(), "Shot");
    const Vec3 ourPlace = ours.object->LocalPosition(), theirPlace = theirs.object->LocalPosition();
    battle->SpawnUnit("Slot");
    Seconds(0.5f);
    EXPECT_TRUE(battle->pause());
    EXPECT_NEAR(ours.object->LocalPosition().x, ourPlace.x + 50, 6);
    EXPECT_EQ(theirs.object->LocalPosition(), theirPlace);
    EXPECT_NEAR(battle->battleUnitList.back()->object->LocalPosition().x, -100 + 0.5f * 200, 10) << "they walk on";
    EXPECT_NEAR(SceneTime(), 0.5f + 0.4f, 0.1f);
    EXPECT_EQ(foe().GetOverlayColor(), colour);
    for (const Unit* unit : battle->battleUnitList)
        EXPECT_EQ(unit->otherMoveSpeedScale, 1);
}

TEST_F(Calls, WhoArrivesIsSeenAlsoWhenTheBattleIsWonMeanwhile)
{
    BeginWithSlot(R"(, "stopSpawnDirection_Time": 1)");
    battle->SpawnUnit("Slot");
    Seconds(0.1f);
    battle->OnClick_Clear();
    host->Step(2);
    for (const Unit* unit : battle->battleUnitList)
        EXPECT_EQ(unit->anim2->Alpha(), 1) << unit->originalUnitDataID;
}

// Whom the scene stops in the middle of something ends that when it is over.
TEST_F(Calls, NoRelicIsSpentWhileOthersArrive)
{
    BeginWithSlot(R"(, "stopSpawnDirection_Time": 0.4)");
    run->AddRelic("Relic_EmberHorn", false, true);
    battle->SpawnUnit("Slot");
    host->Step(3);
    EXPECT_FALSE(battle->UseRelic("Relic_EmberHorn"));
    ASSERT_TRUE(host->StepUntil([this] { return IsSceneOver(); }, 3));
    EXPECT_TRUE(battle->UseRelic("Relic_EmberHorn"));
    EXPECT_GT(battle->battleUnitList.size(), 3u);
}

TEST_F(Calls, WhoWasParryingLowersHisArm)
{
    hasShieldBearer = true;
    BeginWithSlot(R"(, "stopSpawnDirection_Time": 0.2)");
    Unit& soldier = **std::ranges::find(battle->battleUnitList, "Unit_Joseph", &Unit::originalUnitDataID);
    foe().object->SetLocalPosition(soldier.object->LocalPosition() + Vec3(30, 0));
    foe().SetState(eEnemyState_Type::RUSH);
    soldier.SetState(eUnitState_Type::SHIELD, true);
    Seconds(0.1f);
    EXPECT_EQ(soldier.anim2->Animation(), "Parrying");
    battle->SpawnUnit("Slot");
    Seconds(3);
    EXPECT_TRUE(IsSceneOver());
    EXPECT_EQ(soldier.anim2->Animation(), "Shield");
}

// What others began for them nobody would end.
TEST_F(Calls, WhoTakesNoOrdersFightsOnWhileTheShieldsAreUp)
{
    BeginWithSlot("", R"(, "ableActionControl": false, "startRush_IgnoreUserInput": true)", {{-60, 0}});
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    battle->SpawnUnit("Slot");
    const Unit& guard = *battle->battleUnitList.back();
    EXPECT_EQ(guard.state, eUnitState_Type::RUSH);
    Seconds(2);
    EXPECT_EQ(guard.state, eUnitState_Type::DEFAULT);
}

TEST_F(Calls, AChargeThatIsHeldUpGoesThrough)
{
    BeginWithSlot("", R"(, "startRush": true, "size_collider2": 30)");
    for (float y = battle->battleGround_minY; y <= battle->battleGround_maxY; y += 20)
    {
        Agent& post = Object::Create("post", battle->BattleGroundParent)->Add<Agent>();
        post.object->SetLocalPosition({50, y});
        post.SetRadius(20);
    }
    battle->SpawnUnit("Slot");
    EXPECT_TRUE(host->StepUntil([this] { return foe().hp < 1000; }, 10));
}

// Wherever the foes are, who is called stands where he can be seen, and goes on from there on foot.
struct FoesAt
{
    const char* name;
    std::vector<Vec2> foes;
};
class CallPlaces : public Calls, public testing::WithParamInterface<FoesAt>
{};

TEST_P(CallPlaces, AreOnTheGround)
{
    BeginWithSlot(R"(, "enum_standardPosX": "X_AUTO", "stopSpawnDirection_Time": 0.4)", "", GetParam().foes);
    battle->SpawnUnit("Slot");
    host->Step(2);
    std::vector<Vec3> before;
    for (int step = 0; step < 100; ++step, host->Step())
        for (std::size_t i = 1; i < battle->battleUnitList.size(); ++i)
        {
            const Vec3 place = battle->battleUnitList[i]->object->LocalPosition();
            ASSERT_TRUE(battle->battleGround_minX <= place.x && place.x <= battle->battleGround_maxX) << place.x;
            ASSERT_TRUE(battle->battleGround_minY <= place.y && place.y <= battle->battleGround_maxY) << place.y;
            if (before.size() < i)
                before.push_back(place);
            ASSERT_LE((place - std::exchange(before[i - 1], place)).Length(), 2 * 2.01f) << "in step " << step;
        }
}
INSTANTIATE_TEST_SUITE_P(, CallPlaces,
                         testing::Values(FoesAt{"FoesAtTheLeftEdge", {{-290, 0}, {-280, 60}}},
                                         FoesAt{"FoesInTheMiddle", {{0, 20}}}, FoesAt{"FoesStillOnTheirWay", {}}),
                         [](const auto& info) { return std::string(info.param.name); });

struct Arrival
{
    const char* name;
    const char* columns;
    const char* row = "";
    float earliest = 0.4f, latest = 5;
};
class CallScenes : public Calls, public testing::WithParamInterface<Arrival>
{};

TEST_P(CallScenes, Ends)
{
    BeginWithSlot(GetParam().columns, GetParam().row, {{60, 0}, {60, 50}});
    battle->SpawnUnit("Slot");
    EXPECT_TRUE(battle->viewSpawnUnitDirection);
    const float time = SceneTime();
    EXPECT_GE(time, GetParam().earliest);
    EXPECT_LE(time, GetParam().latest);
    EXPECT_TRUE(IsSceneOver());
}
INSTANTIATE_TEST_SUITE_P(
    , CallScenes,
    testing::Values(Arrival{"TheyHaveStruck", R"(, "enum_standardPosX": "X_AUTO", "stopSpawnDirection_attack": true)"},
                    Arrival{"NobodyRushes", R"(, "stopSpawnDirection_noRush": true)", R"(, "startRush": true)"},
                    Arrival{"AllHaveFallen", R"(, "enum_standardPosX": "X_AUTO", "stopSpawnDirection_AllDead": true)",
                            R"(, "onlyOnceAttackLife": true)"},
                    Arrival{"ThePartyHasCome", R"(, "stopSpawnDirection_MeetUnitX": -500)"},
                    Arrival{"NobodyCanStrike", R"(, "stopSpawnDirection_attack": true)", R"(, "attackSpeed": 0)", 15,
                            25}),
    [](const auto& info) { return std::string(info.param.name); });

// Each finds a place of his own between those who fight already, and keeps one. Whom a push has thrown onto another
// gets off him.
TEST_F(BattleFixture, CalledSoldiersHideNobody)
{
    constexpr float kHidden = 25, kDepth = 1.35f; // side by side; one behind the other it takes more
    constexpr int kSoon = 50;                     // steps
    StartRun({"Unit_Captain", "Unit_Fritz", "Unit_Hanne", "Unit_Edda", "Unit_Lars"});
    run->AddBattleSlotUnitAndCallCount("swordman", 4);
    ASSERT_TRUE(StartFight("moor_01"));
    Seconds(4);
    battle->SpawnUnit("swordman");
    ASSERT_EQ(battle->battleUnitList.size(), 9u);
    Seconds(1);
    std::map<std::pair<const Unit*, const Unit*>, int> hidden; // for how many steps
    for (int step = 0; step < 600; ++step, host->Step())
        for (const Unit* unit : battle->battleUnitList)
            for (const Unit* other : battle->battleUnitList)
            {
                const Vec3 way = unit->object->LocalPosition() - other->object->LocalPosition();
                const bool isHidden = unit != other && Vec2(way.x, way.y / kDepth).Length() <= kHidden;
                int& steps = hidden[{unit, other}];
                steps = isHidden ? steps + 1 : 0;
                ASSERT_LE(steps, kSoon) << "in step " << step << ": " << unit->originalUnitDataID << " and "
                                        << other->originalUnitDataID;
            }
}

TEST_F(BattleFixture, WhoeverIsCalledHurtsTheFoes)
{
    StartRun({"Unit_Captain"});
    run->AddBattleSlotUnitAndCallCount("swordman", 4);
    run->AddBattleSlotUnitAndCallCount("people", 4);
    run->AddRelic("Relic_EmberHorn", false, true);
    run->AddRelic("Relic_GraveBeetle", false, true);
    const auto health = [this] {
        int sum = 0;
        for (const Enemy* enemy : battle->enemyList)
            sum += enemy->hp;
        return sum;
    };
    for (const std::string call : {"swordman", "people", "Relic_EmberHorn", "Relic_GraveBeetle"})
    {
        SCOPED_TRACE(call);
        ASSERT_TRUE(StartFight("moor_01"));
        battle->battleUnitList[0]->Stop(true);
        Seconds(4); // until foes are in sight
        const int before = health();
        if (!battle->UseRelic(call))
            battle->SpawnUnit(call);
        Seconds(6);
        EXPECT_LT(health(), before);
        battle->OnClick_Clear();
        ASSERT_TRUE(StepToEnd(5));
        host->Step(10);
    }
}
