#include "engine/Notes.h"

#include <gtest/gtest.h>
#include <memory>

namespace {

class Runner : public Component
{
public:
    RoutineHandle handle;
    int ended = 0;

    Routine coWait(RoutineWait wait)
    {
        co_await wait;
        ++ended;
    }
    Routine coCount(std::string name)
    {
        for (int i = 0;; ++i)
        {
            Note(name + ToText(i));
            co_await NextFrame();
        }
    }
    Routine coSwitchOff()
    {
        co_await NextFrame();
        object->SetActive(false);
        Note("still here");
        co_await NextFrame();
        Note("never");
    }
    Routine coStopItself()
    {
        co_await NextFrame();
        StopRoutines();
        Note("finishes");
        co_await NextFrame();
        Note("never");
    }
    Routine coReadStep()
    {
        EXPECT_EQ(DeltaTime(), kFixedStep);
        co_await NextFrame();
        EXPECT_FLOAT_EQ(DeltaTime(), 0.1f);
        ++ended;
    }
    Routine coHold(std::shared_ptr<int> token)
    {
        struct Large
        {
            int* value;
            char more[64];
        } large{token.get(), {}};
        co_await Until([&] { return *token > 0; });
        co_await While([large] { return *large.value < 2; });
        ++ended;
    }
};

struct WaitCase
{
    const char* name;
    RoutineWait wait;
    int frames; // of 0.02 s until it goes on; 0: inside the call
};

TEST(Routines, WaitForFramesTimeAndConditions)
{
    int answersLeft = 0;
    const WaitCase cases[] = {
        {"next frame", NextFrame(), 1},
        {"3 frames", Frames(3), 3},
        {"no frame", Frames(0), 0},
        {"0.1 s", Seconds(0.1f), 5},
        {"0.11 s", Seconds(0.11f), 6},
        {"60 s", Seconds(60), 3000},
        {"0 s", Seconds(0), 1},
        {"real 0.1 s", RealSeconds(0.1f), 5},
        {"true", Until([] { return true; }), 0},
        {"later true", Until([&] { return answersLeft-- == 0; }), 4},
        {"while false", While([] { return false; }), 0},
        {"no routine", Ended({}), 0},
    };
    for (const WaitCase& wait : cases)
    {
        Host host;
        answersLeft = 4;
        auto& runner = Make<Runner>("runner");
        RoutineHandle handle = runner.StartRoutine(runner.coWait(wait.wait));
        int frames = 0;
        for (; runner.ended == 0 && frames < 4000; ++frames)
        {
            EXPECT_FALSE(handle.IsDone());
            host.Step();
        }
        EXPECT_EQ(frames, wait.frames) << wait.name;
        EXPECT_TRUE(handle.IsDone());
    }
}

TEST(Routines, NeverGoOnInTheFrameThatBeganTheirWait)
{
    Host host;
    auto& runner = Make<Runner>("runner");
    bool isTested = false;
    runner.object->Add<Doing>().onUpdate = [&] {
        if (FrameCount() > 1)
            return;
        runner.StartRoutine(runner.coWait(NextFrame()));
        runner.StartRoutine(runner.coWait(Seconds(0)));
        runner.StartRoutine(runner.coWait(Until([&] { return std::exchange(isTested, true); })));
    };
    host.Step();
    EXPECT_EQ(runner.ended, 0);
    host.Step();
    EXPECT_EQ(runner.ended, 3);
}

TEST(Routines, ScaledWaitsStandStillWhileTimeDoes)
{
    Host host;
    auto& runner = Make<Runner>("runner");
    SetTimeScale(0);
    runner.StartRoutine(runner.coWait(Seconds(0.02f)));
    runner.StartRoutine(runner.coWait(Seconds(0)));
    host.Step(10);
    EXPECT_EQ(runner.ended, 0);
    runner.StartRoutine(runner.coWait(RealSeconds(0.02f)));
    host.Step(2);
    EXPECT_EQ(runner.ended, 1);
    SetTimeScale(0.5f);
    host.Step();
    EXPECT_EQ(runner.ended, 2);
    host.Step();
    EXPECT_EQ(runner.ended, 3);
}

TEST(Routines, ResumeInTheOrderOfTheirStart)
{
    Host host;
    auto& a = Make<Runner>("a");
    auto& b = Make<Runner>("b");
    TakeNotes();
    b.StartRoutine(b.coCount("b"));
    a.StartRoutine(a.coCount("a"));
    RoutineHandle stopped = b.StartRoutine(b.coCount("c"));
    host.Step();
    stopped.Stop();
    b.StartRoutine(b.coCount("d"));
    host.Step();
    EXPECT_EQ(TakeNotes(), "b0 a0 c0 b1 a1 c1 d0 b2 a2 d1 ");
}

TEST(Routines, EndWithTheirObjectButFinishTheRunningSegment)
{
    Host host;
    auto& runner = Make<Runner>("runner");
    RoutineHandle switching = runner.StartRoutine(runner.coSwitchOff());
    RoutineHandle other = runner.StartRoutine(runner.coCount("other"));
    TakeNotes();
    host.Step(3);
    EXPECT_EQ(TakeNotes(), "still here ");
    EXPECT_TRUE(switching.IsDone() && other.IsDone());

    LogCapture log;
    EXPECT_TRUE(runner.StartRoutine(runner.coCount("refused")).IsDone());
    EXPECT_EQ(log.Count("runner: a routine"), 1);
    runner.object->SetActive(true);
    host.Step(3);
    EXPECT_EQ(TakeNotes(), ""); // nothing comes back by itself

    runner.StartRoutine(runner.coStopItself());
    host.Step(3);
    EXPECT_EQ(TakeNotes(), "finishes ");

    int tests = 0;
    runner.StartRoutine(runner.coWait(Until([&] {
        if (++tests == 2)
            runner.StopRoutines();
        return tests == 2;
    })));
    host.Step(3);
    EXPECT_EQ(tests, 2);
    EXPECT_EQ(runner.ended, 0);

    runner.StartRoutine(runner.coCount("x"));
    runner.object->Destroy();
    host.Step(3);
    EXPECT_EQ(TakeNotes(), "x0 x1 ");
}

TEST(Routines, WaitForEachOther)
{
    Host host;
    auto& runner = Make<Runner>("runner");
    RoutineHandle first = runner.StartRoutine(runner.coWait(Frames(3)));
    runner.StartRoutine(runner.coWait(Ended(first)));
    RoutineHandle endless = runner.StartRoutine(runner.coCount("endless"));
    runner.StartRoutine(runner.coWait(Ended(endless)));
    host.Step(2);
    EXPECT_EQ(runner.ended, 0);
    host.Step();
    EXPECT_EQ(runner.ended, 2);
    endless.Stop();
    host.Step();
    EXPECT_EQ(runner.ended, 3);
}

TEST(Routines, TheFirstSegmentRunsInsideTheStartAndSeesItsStep)
{
    Host host;
    auto& runner = Make<Runner>("runner");
    auto& doing = runner.object->Add<Doing>();
    doing.onFixedUpdate = [&] {
        runner.StartRoutine(runner.coReadStep());
        doing.SetEnabled(false);
    };
    host.Step(2, 0.1f);
    EXPECT_EQ(runner.ended, 1);
}

TEST(Routines, LetGoOfWhatTheyHold)
{
    auto token = std::make_shared<int>(0);
    {
        Host host;
        auto& runner = Make<Runner>("runner");
        runner.StartRoutine(runner.coHold(token));
        runner.StartRoutine(runner.coHold(token));
        host.Step();
        *token = 2;
        host.Step();
        EXPECT_EQ(runner.ended, 2);
        EXPECT_EQ(token.use_count(), 1);
        *token = 0;
        runner.StartRoutine(runner.coHold(token));
        EXPECT_GT(token.use_count(), 1);
    }
    EXPECT_EQ(token.use_count(), 1); // the end of the game ends them too
}

} // namespace
