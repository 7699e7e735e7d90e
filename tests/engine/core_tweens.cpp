/*
 * Steps a Host frame by frame and checks on which frame tweens and delayed calls run their
 * callbacks, and what ends them early. Five frames make 0.1 seconds here, and the frame counts in
 * the tests rest on that. The tween tests gather their numbers in one shared list, which has to be
 * cleared before it is counted. The easing curves are checked apart from this, as plain functions
 * without a Host.
 */
#include "engine/Notes.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

std::vector<float> values;
void Keep(float value) { values.push_back(value); }

TEST(Tweens, LeadFromStartToTheExactEndThenComplete)
{
    for (Easing easing : {Easing::Linear, Easing::EaseOutElastic, Easing::EaseInExpo})
    {
        Host host;
        values.clear();
        TweenOptions options;
        options.easing = easing;
        options.delay = 0.1f;
        int completions = 0;
        TweenHandle tween;
        // By the time this runs the end value has been delivered and the handle no longer counts
        // as running. The handle is declared before the callback so that it can be captured by
        // reference.
        options.done = [&] {
            ++completions;
            EXPECT_FALSE(tween.IsRunning());
            EXPECT_EQ(values.back(), 0.3f);
        };
        tween = Tween(1, 0.3f, 0.1f, Keep, options);
        // Four frames are 0.08 seconds, still within the delay of 0.1.
        host.Step(4);
        EXPECT_TRUE(values.empty());
        // Frames 5 to 9 give a value each, beginning with the start value as the delay runs out.
        host.Step(5);
        EXPECT_EQ(values.size(), 5u);
        EXPECT_NEAR(values.front(), 1, 1e-3f);
        EXPECT_EQ(completions, 0);
        // Frame 10 brings exactly 0.3 and the completion; the four frames after it must add
        // nothing.
        host.Step(5);
        EXPECT_EQ(values.size(), 6u);
        EXPECT_EQ(completions, 1);
    }
}

TEST(Tweens, DelayedCallsWaitForTheirTimeAndNeverRunInsideTheCall)
{
    Host host;
    int calls = 0, chained = 0;
    TweenOptions free, real;
    real.realTime = true;
    // Even without a delay the call waits for the next frame, and so does one made from inside
    // another. A call that renews itself therefore can't hold up a frame.
    DelayedCall(0, [&] {
        ++calls;
        DelayedCall(0, [&] { ++chained; });
    });
    EXPECT_EQ(calls, 0);
    host.Step();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(chained, 0);
    host.Step();
    EXPECT_EQ(chained, 1);

    DelayedCall(0.1f, [&] { ++calls; });
    host.Step(4);
    EXPECT_EQ(calls, 1);
    host.Step();
    EXPECT_EQ(calls, 2);

    // While time stands still only the call in real time comes through, which makes 3. The other
    // two wait, even the one without a delay, and add 10 each once time runs again: 23.
    SetTimeScale(0);
    DelayedCall(
        0.1f, [&] { calls += 10; }, free);
    DelayedCall(
        0, [&] { calls += 10; }, free);
    DelayedCall(
        0.1f, [&] { ++calls; }, real);
    host.Step(10);
    EXPECT_EQ(calls, 3);
    SetTimeScale(1);
    host.Step(5);
    EXPECT_EQ(calls, 23);
}

TEST(Tweens, EndWithTheirOwnerAndOnRequestWithoutCompletion)
{
    Host host;
    // The child is there to show that despawning an object also ends the tweens of what lies below
    // it.
    RegisterTemplate("tweened", [](Object& root) { Object::Create("part", &root); });
    int completions = 0;
    auto start = [&](Object* owner) {
        TweenOptions options;
        options.owner = owner;
        options.done = [&] { ++completions; };
        return Tween(0, 1, 0.1f, Keep, options);
    };
    Object* destroyed = Object::Create("a");
    Object* cancelled = Object::Create("b");
    Object* pooled = Spawn("Pool", "tweened", nullptr);
    start(destroyed);
    start(cancelled);
    start(pooled);
    start(pooled->Child("part"));
    TweenHandle byHandle = start(nullptr);
    TweenHandle finished = start(nullptr);
    // Two of the five frames a tween lasts, so the ones below are ended midway.
    host.Step(2);
    destroyed->Destroy();
    host.Step();
    CancelTweens(cancelled);
    Despawn(pooled);
    EXPECT_EQ(Spawn("Pool", "tweened", nullptr), pooled); // used again, it is somebody else
    byHandle.Cancel();
    EXPECT_FALSE(byHandle.IsRunning());
    values.clear();
    // Delivers the end value 1 and the completion at once; the second call finds nothing left to
    // finish.
    finished.FinishEarly();
    finished.FinishEarly();
    EXPECT_EQ(values, std::vector<float>{1});
    EXPECT_EQ(completions, 1);
    // Twice the length of a tween: one that had survived would have added values and completions
    // by now.
    host.Step(10);
    EXPECT_EQ(values.size(), 1u);
    EXPECT_EQ(completions, 1);

    start(nullptr);
    start(cancelled);
    // Delayed calls are in the same list, so cancelling everything must drop this one too.
    DelayedCall(0, [&] { ++completions; });
    CancelAllTweens();
    host.Step(10);
    EXPECT_EQ(completions, 1);
}

TEST(Tweens, MayChangeTheListFromWithin)
{
    Host host;
    int completions = 0, updates = 0;
    TweenHandle finishing, cancelling;
    TweenOptions options;
    options.done = [&] { ++completions; };
    // Too long to be stored inside the string object itself, so a closure that was moved or freed
    // while running would show as a wrong size.
    std::string longEnoughToBeMoved(100, 'x');
    finishing = Tween(
        0, 1, 1,
        [&, longEnoughToBeMoved](float) {
            // Enough new entries to make a growing list move its contents while this closure is
            // still running.
            for (int i = 0; i < 100; ++i)
                DelayedCall(5, [] {});
            // Calls this same closure again with the end value. The inner call gets here too and
            // must find the tween finished, or the two would call each other without end.
            finishing.FinishEarly();
            EXPECT_EQ(longEnoughToBeMoved.size(), 100u);
            ++updates;
        },
        options);
    cancelling = Tween(
        0, 1, 1, [&](float) { cancelling.Cancel(); }, options);
    host.Step();
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(updates, 2); // the start, and the end value at once
    EXPECT_FALSE(finishing.IsRunning() || cancelling.IsRunning());
    // Clears the list from inside one of its own entries; the completion count must stay at 1.
    Tween(
        0, 1, 1, [&](float) { CancelAllTweens(); }, options);
    host.Step(2);
    EXPECT_EQ(completions, 1);
}

struct EaseCase
{
    Easing easing;
    float quarter, half;
};

TEST(Easing, FollowsTheUsualEquations)
{
    using enum Easing;
    // The values belong to a way from 0 to 1: EaseInQuad at a quarter is 0.25 * 0.25 = 0.0625.
    // Back, elastic and spring curves leave that range on purpose.
    const EaseCase cases[] = {
        {EaseInQuad, 0.0625f, 0.25f},
        {EaseOutQuad, 0.4375f, 0.75f},
        {EaseInOutQuad, 0.125f, 0.5f},
        {EaseInCubic, 0.015625f, 0.125f},
        {EaseOutCubic, 0.578125f, 0.875f},
        {EaseInOutCubic, 0.0625f, 0.5f},
        {EaseInQuart, 0.00390625f, 0.0625f},
        {EaseOutQuint, 0.762695f, 0.96875f},
        {EaseInSine, 0.0761205f, 0.292893f},
        {EaseOutSine, 0.382683f, 0.707107f},
        {EaseInOutSine, 0.146447f, 0.5f},
        {EaseInExpo, 0.00552427f, 0.03125f},
        {EaseInCirc, 0.0317542f, 0.133975f},
        {EaseOutCirc, 0.661438f, 0.866025f},
        {Linear, 0.25f, 0.5f},
        {EaseInBounce, 0.0273438f, 0.234375f},
        {EaseOutBounce, 0.472656f, 0.765625f},
        {EaseInOutBounce, 0.117188f, 0.5f},
        {EaseInBack, -0.0641366f, -0.0876975f},
        {EaseInOutBack, -0.0996818f, 0.5f},
        {EaseOutElastic, 0.911612f, 1.015625f},
        {Spring, 0.663337f, 1.051016f},
    };
    for (const EaseCase& expected : cases)
    {
        EXPECT_NEAR(Ease(expected.easing, 0, 1, 0.25f), expected.quarter, 1e-5f) << NameOf(expected.easing);
        EXPECT_NEAR(Ease(expected.easing, 0, 1, 0.5f), expected.half, 1e-5f) << NameOf(expected.easing);
    }
    // The margin is for curves that don't quite meet their ends: 2^(10(t - 1)), which fits the
    // EaseInExpo values above, is 1/1024 at 0, or about 0.0098 over a range of 10.
    for (const auto& [name, easing] : EnumNames<Easing>::list)
    {
        EXPECT_NEAR(Ease(easing, 10, 20, 0), 10, 0.011f) << name;
        EXPECT_NEAR(Ease(easing, 10, 20, 1), 20, 0.011f) << name;
        // Square roots, as in the circular curves, would give NaN out here if left unguarded.
        for (float beyond : {-3.0f, 1.5f})
            EXPECT_TRUE(std::isfinite(Ease(easing, 0, 1, beyond))) << name;
    }
    EXPECT_EQ(Ease(Linear, 10, 20, -1), 10);
    EXPECT_EQ(Ease(EaseInCubic, 0, 1, -2), -8); // only Linear keeps within its ends
}

} // namespace
