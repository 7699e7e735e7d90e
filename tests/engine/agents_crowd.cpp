#include "engine/agents/Agent.h"
#include "engine/agents/Steering.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

constexpr Vec2 kLow{-360, -350}, kHigh{360, 350};

// Fighters who ask for their step and take it, one after the other, as in a battle.
class Crowd : public testing::Test
{
protected:
    struct Fighter
    {
        Agent* agent = nullptr;
        bool walks = false;
        Vec3 lastStep;
        float path = 0; // of the last second
        Vec3 before;
        float radius = 0;

        Vec2 At() const { return agent->object->Position().XY(); }
    };

    Crowd() { SetAgentField({kLow, kHigh}); }

    Fighter& Add(Vec2 place, float radius = 22)
    {
        Agent& agent = Object::Create("fighter")->Add<Agent>();
        agent.object->SetPosition(place);
        agent.SetRadius(radius);
        return fighters.emplace_back(Fighter{&agent, false, {}, 0, place, radius});
    }
    Fighter& AddWalker(Vec2 place, Vec2 goal, float speed = 100)
    {
        Fighter& fighter = Add(place);
        fighter.agent->SetGoal(goal, speed, speed);
        fighter.walks = true;
        return fighter;
    }

    // Some actors save work: they ask for every n-th step only and repeat it in between.
    void Run(float seconds, int askEvery = 1)
    {
        int steps = static_cast<int>(seconds / kFixedStep + 0.5f);
        for (int step = 0; step < steps; ++step, host.Step())
            for (std::size_t i = 0; i < fighters.size(); ++i)
            {
                Fighter& fighter = fighters[i];
                if (step % 50 == 0)
                {
                    fighter.path = 0;
                    fighter.before = fighter.agent->object->Position();
                }
                if (!fighter.walks)
                    continue;
                if ((step + static_cast<int>(i)) % askEvery == 0)
                    fighter.lastStep = fighter.agent->Delta(kFixedStep);
                fighter.agent->object->SetPosition(fighter.agent->object->Position() + fighter.lastStep);
                fighter.path += fighter.lastStep.Length();
            }
    }

    float DeepestOverlap() const
    {
        float deepest = 0;
        for (std::size_t i = 0; i < fighters.size(); ++i)
            for (std::size_t j = 0; j < i; ++j)
                deepest = std::max(deepest, fighters[i].radius + fighters[j].radius -
                                                (fighters[i].At() - fighters[j].At()).Length());
        return deepest;
    }
    // The longest way that somebody walked in the last second without getting anywhere.
    float Jitter() const
    {
        float worst = 0;
        for (const Fighter& fighter : fighters)
            worst = std::max(worst, fighter.path - 2 * (fighter.agent->object->Position() - fighter.before).Length());
        return worst;
    }
    void ExpectAllInside() const
    {
        for (const Fighter& fighter : fighters)
        {
            if (!fighter.walks)
                continue;
            EXPECT_TRUE(fighter.At().x >= kLow.x - 0.1f && fighter.At().x <= kHigh.x + 0.1f) << fighter.At().x;
            EXPECT_TRUE(fighter.At().y >= kLow.y - 0.1f && fighter.At().y <= kHigh.y + 0.1f) << fighter.At().y;
        }
    }

    Host host;
    std::vector<Fighter> fighters;
};

TEST_F(Crowd, AStepEndsAtTheGoal)
{
    Agent& agent = *AddWalker({0, 0}, {3, 0}).agent;
    EXPECT_FLOAT_EQ(agent.Delta(0.02f).x, 2);
    Run(0.1f);
    EXPECT_EQ(fighters[0].At(), (Vec2{3, 0}));
    EXPECT_EQ(agent.Delta(0.02f), Vec3());
    agent.SetGoal({100, 0}, 0, 0);
    EXPECT_EQ(agent.Delta(0.02f), Vec3()) << "without speed it stands";
}

TEST_F(Crowd, WhoIsAvoided)
{
    struct Case
    {
        const char* what;
        float walkerRadius, otherRadius;
        unsigned mask, otherLayer;
        bool isOn, isAvoided;
    };
    const Case cases[] = {
        {"one in the way", 22, 22, 1, 1, true, true},
        {"another layer", 22, 22, 1, 1u << 29, true, false},
        {"no mask", 22, 22, 0, 1, true, false},
        {"one of several layers", 22, 22, 6, 4, true, true},
        {"other without radius", 22, 0, 1, 1, true, false},
        {"walker without radius", 0, 22, 1, 1, true, false},
        {"switched off", 22, 22, 1, 1, false, false},
    };
    for (const Case& test : cases)
    {
        for (Fighter& fighter : fighters)
            fighter.agent->object->Destroy();
        host.Step();
        fighters.clear();
        Agent& other = *Add({0, 5}, test.otherRadius).agent;
        other.layer = test.otherLayer;
        other.SetEnabled(test.isOn);
        Agent& walker = *AddWalker({-100, 0}, {100, 0}).agent;
        walker.SetRadius(test.walkerRadius);
        walker.collidesWith = test.mask;
        float nearest = 1000;
        for (int i = 0; i < 150; ++i)
        {
            Run(kFixedStep);
            nearest = std::min(nearest, (fighters[0].At() - fighters[1].At()).Length());
        }
        EXPECT_EQ(fighters[1].At(), (Vec2{100, 0})) << test.what;
        EXPECT_EQ(nearest > 43, test.isAvoided) << test.what << " " << nearest;
    }
}

TEST_F(Crowd, AWideOneIsSeenFromFarAway)
{
    AddWalker({-340, 0}, {340, 0});
    Add({0, 10}, 150);
    float nearest = 1000;
    for (int i = 0; i < 60; ++i, Run(0.1f))
        nearest = std::min(nearest, (fighters[0].At() - fighters[1].At()).Length());
    EXPECT_NEAR(nearest, 172, 1);
}

TEST_F(Crowd, KeepsMoreRoomInDepth)
{
    SetAgentField({kLow, kHigh}, 1.5f);
    Add({0, 5});
    AddWalker({-200, 0}, {200, 0});
    float apart = 0, fastest = 0;
    for (int i = 0; i < 250; ++i)
    {
        const Vec2 before = fighters[1].At();
        Run(kFixedStep);
        const Vec2 now = fighters[1].At();
        fastest = std::max(fastest, (now - before).Length());
        if (std::abs(now.x) < 2)
            apart = std::abs(now.y - 5);
    }
    EXPECT_EQ(fighters[1].At(), (Vec2{200, 0}));
    EXPECT_GT(apart, 1.5f * 43);
    EXPECT_LE(fastest, 100 * kFixedStep + 0.01f) << "nobody is faster in depth";
}

TEST_F(Crowd, SeesOthersWhereTheyAreNow)
{
    Agent& walker = *AddWalker({0, 0}, {300, 0}).agent;
    Object* field = Object::Create("field");
    Agent& other = *Add({-300, 0}).agent;
    other.object->SetParent(field, true);
    EXPECT_FLOAT_EQ(walker.Delta(0.02f).x, 2);
    field->SetPosition({344.5f, 0}); // moves the other with it, to where they nearly touch
    EXPECT_LT(walker.Delta(0.02f).x, 0.6f);
}

TEST_F(Crowd, HigherPriorityYieldsLess)
{
    AddWalker({-200, 0}, {200, 0}).agent->priority = 0.9f;
    AddWalker({200, 0}, {-200, 0}).agent->priority = 0.33f;
    float aside[2] = {0, 0};
    for (int i = 0; i < 250; ++i)
    {
        Run(kFixedStep);
        for (int k = 0; k < 2; ++k)
            aside[k] = std::max(aside[k], std::fabs(fighters[static_cast<std::size_t>(k)].At().y));
    }
    EXPECT_LT(aside[0] * 2, aside[1]);
    EXPECT_EQ(fighters[0].At(), (Vec2{200, 0}));
    EXPECT_EQ(fighters[1].At(), (Vec2{-200, 0}));
}

TEST_F(Crowd, TwoCrowdsThatMeetFlowPastEachOther)
{
    for (float gap : {60.0f, 50.0f, 46.0f})
    {
        fighters.clear();
        for (int i = 0; i < 120; ++i)
        {
            float side = i % 2 ? 1.0f : -1.0f, column = static_cast<float>(i / 20),
                  row = static_cast<float>(i / 2 % 10);
            Vec2 place{side * (60 + gap * column), gap * (row - 4.5f)};
            AddWalker(place, {-side * 350, place.y});
        }
        int through = 0;
        for (int second = 0; second < 15 && through < 120; ++second)
        {
            Run(1);
            ExpectAllInside();
            through = 0;
            for (std::size_t i = 0; i < fighters.size(); ++i)
                through += i % 2 ? fighters[i].At().x < -40 : fighters[i].At().x > 40;
        }
        EXPECT_EQ(through, 120) << "at a gap of " << gap;
        for (Fighter& fighter : fighters)
            fighter.agent->object->Destroy();
        host.Step();
    }
}

TEST_F(Crowd, NobodyGetsThroughALineAndAllComeToRest)
{
    for (int askEvery : {1, 5, 11})
    {
        fighters.clear();
        for (int i = 0; i < 17; ++i)
            Add({0, -352 + 44.0f * static_cast<float>(i)});
        for (int i = 0; i < 40; ++i)
        {
            Vec2 place{-100 - 50 * static_cast<float>(i / 8), 50 * (static_cast<float>(i % 8) - 3.5f)};
            AddWalker(place, {250, place.y}, 60 + 10 * static_cast<float>(i % 15));
        }
        Run(15, askEvery);
        for (const Fighter& fighter : fighters)
            EXPECT_LT(fighter.At().x, 0.1f);
        EXPECT_LT(Jitter(), 2) << "asking every " << askEvery;
        EXPECT_LT(DeepestOverlap(), 0.5f + 0.7f * static_cast<float>(askEvery - 1)) << "asking every " << askEvery;
        if (askEvery == 1)
            ExpectAllInside();
        for (Fighter& fighter : fighters)
            fighter.agent->object->Destroy();
        host.Step();
    }
}

TEST_F(Crowd, WhoHasWaitedLongGoesOnOnceHeCan)
{
    const auto waiting = [&] {
        for (int i = 0; i < 17; ++i)
            Add({0, -352 + 44.0f * static_cast<float>(i)});
        AddWalker({-60, 0}, {250, 0});
        Run(5.1f);
        EXPECT_EQ(fighters.back().lastStep, Vec3());
    };
    waiting();
    fighters.back().agent->SetGoal({-250, 0}, 100, 100);
    Run(kFixedStep);
    EXPECT_LT(fighters.back().lastStep.x, 0) << "called back, he obeys at once";

    for (const Fighter& fighter : fighters)
        fighter.agent->object->Destroy();
    host.Step();
    fighters.clear();
    waiting();
    for (int i = 0; i < 17; ++i)
        fighters[static_cast<std::size_t>(i)].agent->SetRadius(0);
    Run(0.2f);
    EXPECT_GT(fighters.back().lastStep.x, 0) << "the way is free";
}

TEST_F(Crowd, TheGroundHoldsThoseOnItAndLetsOthersIn)
{
    AddWalker({0, 0}, {500, 100});
    AddWalker({-460, -100}, {300, -100});
    Add({-380, -102});
    for (int i = 0; i < 100; ++i, Run(0.1f))
        ASSERT_TRUE(fighters[0].At().x <= kHigh.x && fighters[1].At().x >= -460);
    EXPECT_NEAR((fighters[0].At() - Vec2{kHigh.x, 100}).Length(), 0, 1) << "as near to its goal as it can";
    EXPECT_EQ(fighters[1].At(), (Vec2{300, -100}));
}

TEST_F(Crowd, ALineLetsItsOwnPartyThrough)
{
    for (int i = 0; i < 17; ++i)
        Add({0, -352 + 44.0f * static_cast<float>(i)}).agent->party = 1;
    for (int i = 0; i < 10; ++i)
    {
        Vec2 place{-100 - 50 * static_cast<float>(i / 5), 100 * static_cast<float>(i % 5 - 2)};
        AddWalker(place, {250, place.y}).agent->party = 1 + i % 2;
    }
    Run(12);
    for (std::size_t k = 17; k < fighters.size(); ++k)
        EXPECT_EQ(fighters[k].At().x > 200, fighters[k].agent->party == 1) << k;
}

// At the field's side there is no other way round him.
TEST_F(Crowd, WhoWaitsLetsHisOwnPastBesideHim)
{
    const auto stepPast = [](bool isOfHisOwn) {
        constexpr float kLong = 2;
        Walker walker;
        walker.goalDistance = 160;
        walker.radius = 29;
        walker.speed = walker.maximumSpeed = 64;
        walker.held = kLong;
        walker.edges = {{{0, 1}, 0}};
        std::vector<Other> others{{{9, -45}, {}, {1, 0}, 2 * walker.radius, 1, kLong, isOfHisOwn}};
        return ChooseStep(walker, others, kFixedStep).x;
    };
    EXPECT_GT(stepPast(true), 0.5f);
    EXPECT_LT(stepPast(false), 0.1f);
}

TEST_F(Crowd, SurroundsATargetAndStands)
{
    Add({100, 0});
    for (int i = 0; i < 40; ++i)
        AddWalker({-100 - 50 * static_cast<float>(i / 8), 50 * (static_cast<float>(i % 8) - 3.5f)}, {100, 0});
    Run(15);
    EXPECT_LT(Jitter(), 2);
    EXPECT_LT(DeepestOverlap(), 0.5f);
    int touching = 0;
    for (const Fighter& fighter : fighters)
        touching += (fighter.At() - Vec2{100, 0}).Length() < 50;
    EXPECT_GE(touching, 1 + 5) << "they come at it from all sides";
}

// Before those who close its way it would go up and down, half a step each time.
TEST_F(Crowd, WhoFindsNoWayStandsAndWaits)
{
    struct Case
    {
        std::vector<Vec2> others;
        float from, to;
    };
    for (const Case& it : {Case{{{32.5f, 116.1f}, {-24.6f, 41.6f}, {-11, -30.7f}, {-27.9f, 100.1f}}, -3.8f, -3.6f},
                           Case{{{-12.2f, -41.1f}, {47.9f, 43}, {-2.4f, -115}, {-24.4f, 25.6f}}, -111.9f, 37.8f},
                           Case{{{-21.6f, 76.1f}, {3.2f, 43.6f}, {-22.3f, 7.9f}, {24.7f, -9.2f}}, -50, 40.2f}})
    {
        SetAgentField({{-300, -170}, {235, 140}}, 1.35f);
        for (const Vec2 place : it.others)
            Add(place, 29).agent->party = 1;
        Fighter& walker = AddWalker({130, it.from}, {-60, it.to}, 60);
        walker.agent->SetRadius(29);
        walker.agent->party = 1;
        int turns = 0;
        Vec3 last;
        for (int step = 0; step < 400; ++step)
        {
            Run(kFixedStep);
            const Vec3 now = walker.lastStep;
            turns += now.x * last.x + now.y * last.y < 0;
            last = now == Vec3() ? last : now;
        }
        EXPECT_LT(turns, 25) << "in eight seconds";
        for (const Fighter& fighter : fighters)
            fighter.agent->object->Destroy();
        host.Step();
        fighters.clear();
    }
}

TEST_F(Crowd, ThoseWhoStandInEachOtherPart)
{
    for (int i = 0; i < 10; ++i)
        AddWalker({static_cast<float>(i % 3), static_cast<float>(i / 3)}, {300, 0});
    Run(kFixedStep);
    for (const Fighter& fighter : fighters)
        EXPECT_LE(fighter.lastStep.Length(), 2.001f) << "nobody is thrown out";
    Run(3);
    EXPECT_LT(DeepestOverlap(), 1);
}

TEST_F(Crowd, TheSameFieldGivesTheSameSteps)
{
    std::vector<Vec2> first;
    for (int run = 0; run < 2; ++run)
    {
        for (Fighter& fighter : fighters)
            fighter.agent->object->Destroy();
        host.Step();
        fighters.clear();
        for (int i = 0; i < 60; ++i)
            AddWalker({static_cast<float>(i * 37 % 600 - 300), static_cast<float>(i * 53 % 600 - 300)},
                      {static_cast<float>(i * 71 % 600 - 300), static_cast<float>(i * 29 % 600 - 300)});
        Run(4);
        for (std::size_t i = 0; i < fighters.size(); ++i)
            if (run == 0)
                first.push_back(fighters[i].At());
            else
                EXPECT_TRUE(fighters[i].At().x == first[i].x && fighters[i].At().y == first[i].y);
    }
}

} // namespace
