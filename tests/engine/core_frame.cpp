#include "engine/Notes.h"
#include "engine/core/World.h"

#include <gtest/gtest.h>

namespace {

class Stepping : public Noting
{
public:
    void Update() override { NoteHook("update"); }
    void FixedUpdate() override { NoteHook("fixed"); }
    Routine coRun()
    {
        co_await NextFrame();
        NoteHook("routine");
    }
};

TEST(Frame, RunsItsStagesInOrder)
{
    RegisterScene("next", [] { Make("b"); });
    Host host;
    World::Get().hooks.inputSteps.push_back({"test", [] { Note("input"); }});
    World::Get().hooks.draw = [] { Note("draw"); };
    auto& a = Make<Stepping>("a");
    a.StartRoutine(a.coRun());
    DelayedCall(0, [] { Note("call"); });
    Object* ends = Make("ends").object;
    ends->Destroy();
    LoadScene("next");
    TakeNotes();
    host.Step();
    EXPECT_EQ(TakeNotes(), "input start:a start:ends fixed:a update:a routine:a call disable:ends destroy:ends draw "
                           "disable:a destroy:a create:b enable:b ");
}

struct FramesCase
{
    float scale, frameLength;
    int frames, fixedSteps;
};

TEST(Frame, TimeScaleChangesHowManyFixedStepsRunButNotTheirLength)
{
    for (auto [scale, frameLength, frames, fixedSteps] : std::initializer_list<FramesCase>{
             {1, 0.02f, 50, 50},
             {1, 1 / 60.0f, 60, 50},
             {1, 0.05f, 2, 5},
             {0.5f, 0.02f, 50, 25},
             {0.05f, 0.02f, 100, 5},
             {2, 0.02f, 10, 20},
             {0, 0.02f, 50, 0},
             {1, 3.0f, 1, 12}, // counts as 0.25 s
         })
    {
        Host host;
        int steps = 0, updates = 0;
        auto& doing = Make<Doing>("a");
        doing.onFixedUpdate = [&] {
            ++steps;
            EXPECT_EQ(DeltaTime(), kFixedStep);
        };
        doing.onUpdate = [&, scale = scale, length = frameLength] {
            ++updates;
            EXPECT_FLOAT_EQ(DeltaTime(), std::min(length, 0.25f) * scale);
            EXPECT_FLOAT_EQ(UnscaledFrameTime(), std::min(length, 0.25f));
        };
        SetTimeScale(scale);
        host.Step(frames, frameLength);
        EXPECT_EQ(steps, fixedSteps) << "scale " << scale << ", frames of " << frameLength;
        EXPECT_EQ(updates, frames);
        EXPECT_NEAR(RealTime(), frames * frameLength, 1e-4);
    }
}

TEST(Frame, AFixedStepThatStopsTimeIsTheLast)
{
    Host host;
    int steps = 0;
    Make<Doing>("a").onFixedUpdate = [&] {
        ++steps;
        SetTimeScale(0);
    };
    host.Step(3, 0.1f);
    EXPECT_EQ(steps, 1);
}

class Late : public Stepping
{};
class Early : public Stepping
{
public:
    static constexpr int kStepOrder = StepOrder::runController, kStartOrder = StartOrder::runController;
};
class EarlyWindow : public Stepping
{
public:
    static constexpr int kStepOrder = StepOrder::window, kStartOrder = StartOrder::window;
};

TEST(Frame, StepsRunByClassThenByCreationAndStartsInAnOrderOfTheirOwn)
{
    Host host;
    Object* first = Make<Late>("rest1").object;
    Make<EarlyWindow>("window");
    Make<Early>("run");
    TakeNotes();
    host.Step(1, 0.001f);
    EXPECT_EQ(TakeNotes(), "start:window start:run start:rest1 update:run update:window update:rest1 ");

    Make<Late>("rest2");
    first->SetActive(false);
    first->SetActive(true); // keeps its place
    TakeNotes();
    host.Step(1, 0.001f);
    EXPECT_EQ(TakeNotes(), "start:rest2 update:run update:window update:rest1 update:rest2 ");
}

TEST(Frame, EveryDueStartRunsEvenIfAnEarlierOneSwitchedItsObjectOff)
{
    Host host;
    auto& first = Make<Doing>("first");
    auto& second = Make<Stepping>("second");
    auto& never = Make<Stepping>("off before");
    never.object->SetActive(false);
    auto& third = Make<Noting>("third");
    first.onStart = [&] {
        third.object->SetActive(false);
        third.object->SetActive(true);
        second.object->SetActive(false);
        Make<Stepping>("made");
    };
    TakeNotes();
    host.Step();
    EXPECT_EQ(TakeNotes(), "disable:third enable:third disable:second create:made enable:made start:second start:third "
                           "start:made fixed:made update:made ");
    second.object->SetActive(true);
    never.object->SetActive(true);
    TakeNotes();
    host.Step(1, 0.001f);
    EXPECT_EQ(TakeNotes(), "start:off before update:second update:off before update:made ");
}

TEST(Frame, WhatAStepSwitchesOffOrOn)
{
    Host host;
    auto& a = Make<Doing>("a");
    auto& b = Make<Stepping>("b");
    host.Step();
    a.onUpdate = [&] { b.object->SetActive(!b.object->IsActive()); };
    TakeNotes();
    host.Step(1, 0.001f);
    EXPECT_EQ(TakeNotes(), "disable:b "); // passed over at once
    host.Step(1, 0.001f);
    EXPECT_EQ(TakeNotes(), "enable:b "); // and stepped from the next frame on
}

class Failing : public Noting
{
public:
    std::string hook;
    void Try(std::string_view now)
    {
        if (hook == now)
            throw std::runtime_error("broken " + hook);
    }
    void OnStart() override { Try("OnStart"); }
    void Update() override { Try("Update"); }
    void FixedUpdate() override { Try("FixedUpdate"); }
    void OnDisable() override { Try("OnDisable"); }
    void OnDestroy() override { Try("OnDestroy"); }
    void OnFocus(bool) override { Try("OnFocus"); }
    bool OnBackKey() override
    {
        Try("OnBackKey");
        return false;
    }
    Routine coFail()
    {
        co_await NextFrame();
        Try("A routine");
    }
};

TEST(Frame, AThrowingHookIsLoggedWithItsPathAndTheFrameGoesOn)
{
    for (const char* hook :
         {"OnStart", "Update", "FixedUpdate", "OnDisable", "OnDestroy", "OnFocus", "OnBackKey", "A routine", "A tween"})
    {
        Host host;
        LogCapture log;
        Object* window = Object::Create("window");
        auto& failing = Make<Failing>("failing", window);
        failing.hook = hook;
        failing.StartRoutine(failing.coFail());
        auto& next = Make<Stepping>("next", window);
        TweenOptions owned;
        owned.owner = failing.object;
        Tween(
            0, 1, 0, [&](float) { failing.Try("A tween"); }, owned);
        host.Focus(false);
        host.Key("Escape");
        host.Step(1);
        host.Step(1);
        failing.object->Destroy();
        host.Step(1);
        EXPECT_GT(log.Count("window/failing: " + std::string(hook)), 0) << log.Text();
        TakeNotes();
        host.Step(1, 0.001f);
        EXPECT_EQ(TakeNotes(), "update:next ");
        EXPECT_TRUE(next.IsRunning());
    }
}

// A small game that draws, moves and spawns: everything that could make two runs differ.
std::string PlayGame(std::uint64_t seed)
{
    static const bool isRegistered = [] {
        RegisterTemplate("spark", [](Object& root) { root.Add<Noting>(); });
        return true;
    }();
    EXPECT_TRUE(isRegistered);
    Host::Options options;
    options.seed = seed;
    Host host(options);
    std::string game;
    auto& player = Make<Doing>("player");
    player.onFixedUpdate = [&] {
        Object* spark = Spawn("Effect", "spark", player.object);
        game += ToText(spark->Id()) + ":" + ToText(RandomInt(0, 1000)) + ":" + ToText(LookRandom().Float01()) + " ";
        if (RandomInt(0, 3) > 0)
            DelayedCall(RandomFloat(0, 0.1f), [spark = Ref(spark)] { Despawn(spark.Get()); });
    };
    for (int i = 0; i < 40; ++i)
        host.Step(1, i % 3 == 0 ? 0.03f : 0.016f);
    return game + ToText(PoolInUse("Effect")) + ToText(GameTime());
}

TEST(Frame, TheSameSeedAndFramesGiveTheSameGameAlsoAsTheSecondOfAProcess)
{
    std::string first = PlayGame(7);
    EXPECT_EQ(PlayGame(7), first);
    EXPECT_NE(PlayGame(8), first);
}

} // namespace
