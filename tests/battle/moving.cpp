#include "enemies/EnemyField.h"

#include "engine/agents/Agent.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>
#include <map>
#include <random>

// How fighters get to each other. Each of these was lost once, and won again.
class Moving : public EnemyField
{
protected:
    static constexpr int kUnbeatable = 1'000'000'000;

    Moving() // the figures of the game's own foes are tuned for fights, not for this
    {
        const Stances pushes{{"DEFAULT", R"("knockbackDistance": 40)"}};
        PutFoe("raider",
               R"("size_collider1": 59, "range": 84, "range2": 104, "moveSpeed": 64, "disperseTarget": true,
                  "attack": 9, "attackSpeed": 2, "anim_AttackTiming": 0.5, "minWaitAttackTime": 0.45,
                  "AttackReady_Move_WaitFrame": 2, "AttackReady_Move_WaitTime": 0.45)",
               pushes);
        PutFoe("ambusher",
               R"("size_collider1": 59, "range": 70, "range2": 84, "moveSpeed": 130, "archerFirstTargeting": true,
                  "attack": 11, "attackSpeed": 1.3, "anim_AttackTiming": 0.5, "minWaitAttackTime": 0.3,
                  "AttackReady_Move_WaitFrame": 6, "AttackReady_Move_WaitTime": 0.3)");
    }

    Unit& Stand(std::size_t number, Vec2 place)
    {
        Unit& unit = *battle->battleUnitList.at(number);
        unit.object->SetLocalPosition(place);
        unit.hp = kUnbeatable;
        return unit;
    }
    void Send(std::string_view id, const std::vector<Vec2>& places)
    {
        for (const Vec2 place : places)
            Put(id, place.x, place.y).hp = kUnbeatable;
    }
    int CountStrikers(float seconds)
    {
        std::vector<int> before;
        std::ranges::transform(battle->enemyList, std::back_inserter(before), &Enemy::attackCount);
        Seconds(seconds);
        int strikers = 0;
        for (std::size_t i = 0; i < before.size(); ++i)
            strikers += battle->enemyList[i]->attackCount > before[i];
        return strikers;
    }
};

// Where each of them ends up changes with every step: many starts count, not one.
TEST_F(Moving, AsManyStrikeHimAsFindAPlace)
{
    constexpr int kStarts = 16;
    constexpr float kFar = 30'000;
    Begin();
    const Ground ground = battle->BattleGround();
    const Vec2 low = ground.low, high = ground.high;
    struct Case
    {
        const char* where;
        Vec2 soldier;
        const char* foe;
        int foes;
        float side;    // of him, from which they come
        double strike; // on average
    };
    std::mt19937 random;
    const auto between = [&](float least, float most) {
        return least + static_cast<float>(random() % 1000) / 1000 * (most - least);
    };
    double all = 0;
    for (const Case& it :
         {Case{"in the middle", {}, "raider", 8, 1, 7}, Case{"at the left side", {low.x, 0}, "raider", 8, 1, 6.25},
          Case{"at the right side", {high.x, 0}, "raider", 8, -1, 6.25},
          Case{"at the lower side", {0, low.y}, "raider", 8, 1, 5.25},
          Case{"at the upper side", {0, high.y}, "raider", 8, 1, 5},
          Case{"in the lower corner", ground.Nearest(low), "raider", 8, 1, 3.5},
          Case{"in the upper corner", {low.x, high.y}, "raider", 8, 1, 3.5},
          Case{"from behind", {low.x + 60, 0}, "ambusher", 3, -1, 2.75}})
    {
        int strikers = 0;
        for (int start = 0; start < kStarts; ++start)
        {
            Stand(0, it.soldier);
            for (int i = 0; i < it.foes; ++i)
            {
                const float away = between(140, 340);
                Send(it.foe, {{it.soldier.x + it.side * away, between(low.y, high.y)}});
            }
            Seconds(10);
            strikers += CountStrikers(4);
            while (battle->enemyList.size() > 1)
                battle->enemyList.back()->Kill(true, true, false);
            battle->enemyList.front()->object->SetLocalPosition({kFar, 0});
        }
        const double average = static_cast<double>(strikers) / kStarts;
        EXPECT_GE(average, it.strike) << it.where;
        all += average;
    }
    EXPECT_GE(all, 41) << "at all places together";
}

// Who is led outside round others treads on the spot there.
TEST_F(Moving, NobodyLeavesTheFieldNorPressesAgainstItsSide)
{
    constexpr int kSoon = 25; // steps
    Begin({"Unit_Swordsman", "Unit_Swordsman"});
    const float side = battle->battleGround_minX;
    Stand(0, {-292, 181});
    Stand(1, {-323, 49});
    Send("raider",
         {{-273, -278}, {-172, 167}, {-302, -126}, {-330, -254}, {-213, 201}, {-227, -66}, {-188, -89}, {-271, -83}});
    std::map<const Enemy*, int> pressed;
    for (int step = 0; step < 400; ++step)
    {
        std::map<const Enemy*, Vec3> before;
        for (const Enemy* enemy : battle->enemyList)
            before[enemy] = enemy->object->LocalPosition();
        host->Step();
        for (const Enemy* enemy : battle->enemyList)
        {
            const Vec3 place = enemy->object->LocalPosition();
            ASSERT_GE(place.x, side);
            const bool stands = place.x < side + 0.5f && !enemy->meetTarget && (place - before[enemy]).Length() < 0.2f;
            pressed[enemy] = stands ? pressed[enemy] + 1 : 0;
            ASSERT_LE(pressed[enemy], kSoon) << "in step " << step;
        }
    }
}

// The battle sends some of them on to others again and again.
TEST_F(Moving, WhomAFoeHasMetHeStrikesFirst)
{
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    for (std::size_t i = 0; i < 3; ++i)
        Stand(i, {0, 200 * (static_cast<float>(i) - 1)});
    Send("raider", {{110, -70}, {110, 0}, {110, 70}, {170, -70}, {170, 0}});
    struct Meeting
    {
        const Unit* unit = nullptr;
        int blows = 0;
    };
    std::map<const Enemy*, Meeting> last;
    for (int step = 0; step < 700; ++step, host->Step())
        for (const Enemy* enemy : battle->enemyList)
        {
            const Unit* unit = enemy->target.Get();
            Meeting& meeting = last[enemy];
            ASSERT_FALSE(meeting.unit && unit != meeting.unit && enemy->attackCount == meeting.blows)
                << "in step " << step;
            meeting = {enemy->meetTarget ? unit : nullptr, enemy->attackCount};
        }
    EXPECT_EQ(CountStrikers(4), 5);
}

TEST_F(Moving, WhoIsEngagedTurnsToNobodyElseForAPush)
{
    Begin({"Unit_Archer"});
    Unit& archer = Stand(0, {-100, 0});
    archer.Stop(false);
    Send("raider", {{-40, 0}, {200, 0}});
    ASSERT_TRUE(host->StepUntil([&] { return archer.state == eUnitState_Type::DEFAULT_NEARBY; }, 3));
    Enemy& raider = *battle->enemyList.at(1);
    for (int push = 0; push < 5; ++push)
    {
        raider.KnockBackAndStun({40, 0}, 0, 1);
        for (int step = 0; step < 20; ++step, host->Step())
            ASSERT_EQ(archer.target.Get(), &raider) << "push " << push << ", step " << step;
    }
}

TEST_F(Moving, AChargeGetsThroughItsOwnRanksToTheFoe)
{
    Begin({"Unit_Captain", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    Unit& captain = Stand(0, {-250, 0});
    for (std::size_t i = 1; i < 5; ++i)
        Stand(i, {-200, 62 * (static_cast<float>(i) - 2.5f)});
    Send("Enemy_Shieldwall", {{100, -93}, {100, -31}, {100, 31}, {100, 93}});
    captain.Stop(false);
    captain.SetState(eUnitState_Type::RUSH, true);
    EXPECT_TRUE(host->StepUntil([&] { return captain.state != eUnitState_Type::RUSH; }, 3));
}

// They shuffle out of each other, but don't run from their foes.
TEST_F(Moving, WhoNeverWalksMakesRoomOnTheSpot)
{
    Begin({"Unit_Priest", "Unit_Merchant"});
    const Vec2 place{-100, 0};
    std::vector<const Unit*> helpers;
    for (std::size_t i = 0; i < 2; ++i)
    {
        helpers.push_back(&Stand(i, place));
        battle->battleUnitList[i]->Stop(false);
    }
    Send("raider", {{100, -93}, {100, -31}, {100, 31}, {100, 93}});
    Seconds(6);
    EXPECT_GT((helpers[0]->object->LocalPosition() - helpers[1]->object->LocalPosition()).Length(), 15);
    for (const Unit* helper : helpers)
        EXPECT_LT((helper->object->LocalPosition() - place).Length(), 30);
    EXPECT_EQ(CountStrikers(4), 4);
}

// On the ground that leads as far as anywhere, but some ways are seen to be longer.
TEST_F(Moving, WhoMakesRoomInAFightIsNotSeenToWalk)
{
    Begin({"Unit_Swordsman", "Unit_Swordsman"});
    Stand(1, {-250, -150});
    for (const Vec2 apart : {Vec2{10, 0}, {7, 7}, {0, 10}, {-7, 7}})
    {
        Stand(0, {});
        Enemy &one = Put("Enemy_Assassin", 70), &other = Put("Enemy_Assassin", 70 + apart.x, apart.y);
        for (Enemy* foe : {&one, &other})
            foe->hp = kUnbeatable;
        Seconds(0.1f);
        for (int step = 0; step < 60; ++step, host->Step())
            for (const Enemy* foe : {&one, &other})
                ASSERT_NE(foe->anim2->Animation(), "Move_LowerBody")
                    << apart.x << "," << apart.y << " in step " << step;
        for (Enemy* foe : {&one, &other})
            foe->Kill(true, true, false);
    }
}

// Where the soldiers can see it and reach it.
TEST_F(Moving, AFoeComesOntoTheFieldBeforeItFights)
{
    PutFoe("swordsman", R"("range": 250, "moveSpeed": 50)");
    PutFoe("archer", R"("enum_type": "ARCHER", "range": 250, "moveSpeed": 50)");
    PutFoe("rooted", R"("enum_type": "ARCHER", "range": 250, "moveSpeed": 0)");
    Begin();
    const float side = battle->battleGround_maxX;
    Stand(0, {side - 100, 0});
    for (const char* id : {"swordsman", "archer"})
    {
        const Enemy& foe = Put(id, side + 60);
        ASSERT_TRUE(host->StepUntil([&] { return foe.meetTarget; }, 5)) << id;
        EXPECT_LE(foe.object->LocalPosition().x, side) << id;
    }
    const Enemy& rooted = Put("rooted", side + 60);
    EXPECT_TRUE(host->StepUntil([&] { return rooted.meetTarget; }, 5)) << "it shoots from where it stands";
}

TEST_F(Moving, OnesWayLeadsRoundWhomNoHitMoves)
{
    PutFoe("rock", R"("moveSpeed": 0, "size_collider1": 40)", {{"DEFAULT", R"("sufferKnockbackWeight": 0)"}});
    PutFoe("walker", R"("moveSpeed": 60, "range": 20, "size_collider1": 40)");
    Begin();
    Stand(0, {-200, 0});
    Enemy& rock = Put("rock");
    const Enemy& walker = Put("walker", 150, 2);
    rock.KnockBackAndStun({100, 0}, 0, 1);
    float nearest = 150;
    for (int step = 0; step < 250; ++step, host->Step())
        nearest = std::min(nearest, (walker.object->LocalPosition() - rock.object->LocalPosition()).Length());
    EXPECT_GT(nearest, 25);
}

// After a charge, say: they would all go to the one place that is nearest to him.
TEST_F(Moving, WhomNobodyCanReachYetTheyAwaitSideBySide)
{
    PutFoe("waits", R"("moveSpeed": 0)");
    Begin(std::vector<std::string>(5, "Unit_Swordsman"));
    const float side = battle->battleGround_maxX;
    for (std::size_t i = 0; i < 5; ++i)
        Stand(i, {side - static_cast<float>(i), 0}).Stop(false);
    Put("waits", side + 200);
    Seconds(12);
    const Vec3 first = battle->battleUnitList[0]->object->LocalPosition();
    for (std::size_t i = 1; i < 5; ++i)
        EXPECT_GT((battle->battleUnitList[i]->object->LocalPosition() - first).Length(), 30);
}

// Else many about one foe are a heap in which nobody tells who is who.
TEST_F(Moving, WhoComesLaterStrikesFromASecondRow)
{
    PutFoe("calm", R"("moveSpeed": 0)", {{"DEFAULT", R"("sufferKnockbackWeight": 0)"}});
    Begin(std::vector<std::string>(4, "Unit_Swordsman"));
    Enemy& foe = Put("calm", 100);
    foe.hp = kUnbeatable;
    for (std::size_t i = 0; i < 4; ++i)
        Stand(i, {-50 - 60 * static_cast<float>(i), 0}).Stop(false);
    Seconds(10);
    const auto isInFront = [&](const Unit* unit) {
        return foe.GetDistance(unit->object->LocalPosition()) <= unit->range();
    };
    EXPECT_EQ(std::ranges::count_if(battle->battleUnitList, isInFront), 1);
    EXPECT_TRUE(std::ranges::all_of(battle->battleUnitList, &Unit::meetTarget));
}

// However the blows of the first push their foe about
TEST_F(Moving, WhoStandsInASecondRowStrikesAtOnceAndGoesOnStriking)
{
    constexpr float kTwoBlows = 3.2f;
    PutFoe("pushed", R"("moveSpeed": 64, "range": 84, "attackSpeed": 2)");
    Begin(std::vector<std::string>(4, "Unit_Swordsman"));
    Put("pushed", 100).hp = kUnbeatable;
    for (std::size_t i = 0; i < 4; ++i)
        Stand(i, {-20 - 30 * static_cast<float>(i), 60 * static_cast<float>(i % 3) - 60}).Stop(false);
    std::vector<float> pauses(4);
    for (int step = 0; step < 1000; ++step, host->Step())
        for (std::size_t i = 0; i < 4; ++i)
        {
            pauses[i] = battle->battleUnitList[i]->attackTargetThisFrame ? 0 : pauses[i] + kFixedStep;
            ASSERT_LT(pauses[i], kTwoBlows) << "soldier " << i << " in step " << step;
        }
}

// Both are as near, now the one and now the other a little more.
TEST_F(Moving, WhoIsEngagedByTwoStaysWithOne)
{
    PutFoe("calm", R"("moveSpeed": 0, "range": 84, "attackSpeed": 2)");
    Begin({"Unit_Archer"});
    Unit& archer = Stand(0, {});
    archer.Stop(false);
    Enemy* const foes[] = {&Put("calm", -70), &Put("calm", 70)};
    Seconds(0.5f);
    const Enemy* chosen = archer.target.Get();
    ASSERT_EQ(archer.state, eUnitState_Type::DEFAULT_NEARBY);
    for (int i = 0; i < 100; ++i, host->Step())
    {
        foes[i % 2]->object->SetLocalX(i % 2 == 0 ? -69 : 69);
        foes[1 - i % 2]->object->SetLocalX(i % 2 == 0 ? 71 : -71);
        ASSERT_EQ(archer.target, chosen) << "in step " << i;
    }
}

TEST_F(Moving, WhoFightsLooksWhereOneSeesHisFoe)
{
    Begin();
    Unit& unit = Stand(0, {});
    unit.Stop(false);
    const Enemy& behind = Put("Enemy_Raider", -25, 90); // and so far back that one sees him on the right
    Seconds(1);
    EXPECT_FALSE(unit.flipX);
    EXPECT_TRUE(behind.flipX);
}

TEST_F(Moving, NobodyIsPushedOffTheField)
{
    Begin();
    Unit& unit = Stand(0, battle->BattleGround().Nearest(battle->BattleGround().low));
    unit.Stop(false);
    unit.KnockBackAndStun({-400, -400}, 0, 1);
    for (int step = 0; step < 20; ++step, host->Step())
        ASSERT_TRUE(battle->BattleGround().Holds(unit.object->LocalPosition().XY())) << "in step " << step;
}

TEST_F(Moving, AllOfAGreatFoeStaysInThePicture)
{
    PutRows("StageTable", R"({"id": "wide", "stageTimes": [0], "wave1List": ["far"], "battleGroundMinX": -300})");
    StartRun({"Unit_Captain"});
    ASSERT_TRUE(StartFight("wide"));
    const Vec2 low = battle->BattleGround().low, high = battle->BattleGround().high;
    Stand(0, low).Stop(true);
    const Enemy& giant = Put("Enemy_Giant");
    giant.object->SetLocalPosition({low.x + 8, high.y});
    Seconds(8);
    EXPECT_LT(giant.object->Position().y, high.y) << "he goes to his man";
    EXPECT_GE(giant.object->Position().x - giant.size() / 2, battle->camera_Unit->Left());
}

TEST_F(Moving, WhoStandsOutsideRunsInAlsoBehindHisShield)
{
    Begin();
    const float side = battle->BattleGround().low.x;
    Unit& unit = Stand(0, {side - 200, 0});
    unit.Stop(false);
    unit.SetState(eUnitState_Type::SHIELD, true);
    Seconds(2);
    EXPECT_GE(unit.object->LocalPosition().x, side);
}

TEST_F(Moving, FightersKeepMoreRoomInDepthThanSideBySide)
{
    Begin({"Unit_Priest", "Unit_Priest"});
    const auto room = [this](Vec2 apart) {
        const Unit &one = Stand(0, {}), &other = Stand(1, apart);
        for (Unit* unit : battle->battleUnitList)
            unit->Stop(false);
        Seconds(6);
        return (one.object->LocalPosition() - other.object->LocalPosition()).Length();
    };
    EXPECT_GT(room({0, 5}), 1.1f * room({5, 0}));
}

// Fighters keep room between them, more of it in depth. Whose weapon is shorter stands idle beside his man.
TEST_F(Moving, WhoeverTouchesSomebodyCanStrikeHim)
{
    Begin();
    const OriginalGameData_Unit& soldier = *GameDataManager::Instance().GetUnitData("Unit_Swordsman", true);
    for (const auto& [id, foe] : GameDataManager::Instance().enemyDict)
        if (foe->type == eEnemy_Type::MILITIA)
        {
            const float apart = (foe->size_collider1 + soldier.size_collider2) / 2 * kRoomInDepth;
            EXPECT_GE(std::max(foe->range, foe->range2), apart - soldier.size / 2) << id;
            EXPECT_GE(std::max(soldier.range, soldier.range2), apart - foe->size / 2) << id;
        }
}
