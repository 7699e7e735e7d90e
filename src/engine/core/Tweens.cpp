/*
 * Steps timed value changes and delayed calls. Starting one appends a record under a fresh serial,
 * and the handle carries just that serial, so a request through it first has to find the record.
 * Advance goes over the records once a frame and takes each through its updates to its completion.
 * Ending a record only marks it. Marked ones are erased at the end of a round, when no callback is
 * on the stack, so positions stay valid while game code starts, cancels or finishes tweens.
 */
#include "engine/core/Tween.h"

#include "engine/core/Clocks.h"
#include "engine/core/World.h"

#include <algorithm>

namespace {

std::uint64_t lastSerial = 0; // never used again, also not by the next game in this process

double Now(bool realTime) { return realTime ? theClocks.menuTime : theClocks.gameTime; }

} // namespace

TweenHandle Tween(float from, float to, float seconds, std::function<void(float)> update, TweenOptions options)
{
    return World::Get().tweens.Start(from, to, seconds, std::move(update), std::move(options));
}

TweenHandle DelayedCall(float seconds, std::function<void()> call, TweenOptions options)
{
    // The wait goes into the delay and the tween itself lasts 0 seconds: 2 seconds with a delay of
    // 1 start 3 seconds from now and finish at once.
    options.delay += seconds;
    // A completion from the options runs behind the call, and is skipped if the call throws.
    if (options.done)
        call = [call = std::move(call), done = std::move(options.done)] {
            call();
            done();
        };
    options.done = std::move(call);
    return World::Get().tweens.Start(0, 0, 0, {}, std::move(options));
}

void CancelTweens(const Object* owner) { World::Get().tweens.CancelAllOf(owner); }
void CancelAllTweens() { World::Get().tweens.CancelAll(); }

void TweenHandle::Cancel()
{
    // A handle may outlive its game; without a World there is nothing to cancel.
    if (World* world = World::Current())
        world->tweens.Cancel(serial);
}

void TweenHandle::FinishEarly()
{
    if (World* world = World::Current())
        world->tweens.FinishEarly(serial);
}

bool TweenHandle::IsRunning() const
{
    World* world = World::Current();
    return world && world->tweens.IsRunning(serial);
}

TweenHandle Tweens::Start(float from, float to, float seconds, std::function<void(float)> update, TweenOptions options)
{
    TweenHandle handle;
    // The first serial is 1, so a default handle with serial 0 matches no record.
    handle.serial = ++lastSerial;
    Running tween{};
    tween.serial = handle.serial;
    tween.start = Now(options.realTime) + options.delay;
    tween.from = from;
    tween.to = to;
    tween.seconds = seconds;
    tween.easing = options.easing;
    tween.realTime = options.realTime;
    // Kept apart from the reference, which is empty both for a lost owner and for none.
    tween.isOwned = options.owner != nullptr;
    tween.owner = options.owner;
    tween.update = std::move(update);
    tween.done = std::move(options.done);
    running.push_back(std::move(tween));
    return handle;
}

void Tweens::Advance()
{
    std::size_t count = running.size(); // those started from now on wait for the next round
    for (std::size_t i = 0; i < count; ++i)
        if (!running[i].ended)
            AdvanceOne(i);

    if (hasEnded && callsRunning == 0)
    {
        std::erase_if(running, [](const Running& tween) { return tween.ended; });
        hasEnded = false;
    }
}

void Tweens::AdvanceOne(std::size_t at)
{
    Running& tween = running[at];
    if (tween.isOwned && !tween.owner)
        return End(tween);
    // Without this, a tween of 0 seconds would finish in a frozen frame, since its start is
    // already reached.
    if (!tween.realTime && theClocks.frameTime == 0)
        return; // the game stands still
    // The tolerance lets a tween finish now if only a rounding error is missing. The share below
    // is taken without it and may fall just under 0, hence the clamp.
    double passed = Now(tween.realTime) - tween.start + kTimeTolerance;
    if (passed < 0)
        return;
    // Takes durations of 0 too, so the division below never meets one.
    if (passed >= tween.seconds)
        return Finish(at);
    float share = static_cast<float>((passed - kTimeTolerance) / tween.seconds);
    Update(at, Ease(tween.easing, tween.from, tween.to, std::max(share, 0.0f)));
    // Its own update asked for the early finish. A cancel or a throw in that update wins.
    if (running[at].finishesNow && !running[at].ended)
        Finish(at);
}

// The function leaves the list while it runs: it may start tweens, and the list then moves.
void Tweens::Update(std::size_t at, float value)
{
    if (!running[at].update)
        return;
    auto update = std::move(running[at].update);
    running[at].inCall = true;
    ++callsRunning;
    bool goesOn = Guarded(running[at].owner.Get(), "A tween", [&] { update(value); });
    --callsRunning;

    // Looked up again, because a tween started by the update may have moved the list.
    Running& tween = running[at];
    tween.inCall = false;
    if (!goesOn)
        End(tween);
    else
        tween.update = std::move(update);
}

void Tweens::Finish(std::size_t at)
{
    Update(at, running[at].to);
    Running& tween = running[at];
    if (tween.ended) // by its update
        return;
    // Taken out and marked as ended before the call, so the completion already sees IsRunning as
    // false and can't trigger itself again.
    auto done = std::move(tween.done);
    Object* owner = tween.owner.Get();
    End(tween);
    ++callsRunning;
    if (done)
        Guarded(owner, "The end of a tween", done);
    --callsRunning;
}

void Tweens::End(Running& tween)
{
    tween.ended = true;
    hasEnded = true;
}

void Tweens::FinishEarly(std::uint64_t serial)
{
    std::size_t at = Find(serial);
    if (at == running.size() || running[at].ended)
        return;
    if (running[at].inCall)
        running[at].finishesNow = true;
    else
        Finish(at);
}

void Tweens::Cancel(std::uint64_t serial)
{
    std::size_t at = Find(serial);
    if (at < running.size())
        End(running[at]);
}

void Tweens::CancelAllOf(const Object* owner)
{
    // The check for isOwned keeps a null owner from matching tweens that were started without one.
    for (Running& tween : running)
        if (tween.isOwned && tween.owner == owner)
            End(tween);
}

void Tweens::CancelBelow(const Object& top)
{
    for (Running& tween : running)
        for (const Object* owner = tween.owner.Get(); owner; owner = owner->Parent())
            if (owner == &top)
                End(tween);
}

void Tweens::CancelAll()
{
    for (Running& tween : running)
        End(tween);
}

void Tweens::CancelFree()
{
    for (Running& tween : running)
        if (!tween.isOwned)
            End(tween);
}

bool Tweens::IsRunning(std::uint64_t serial) const
{
    std::size_t at = Find(serial);
    return at < running.size() && !running[at].ended;
}

std::size_t Tweens::Find(std::uint64_t serial) const
{
    auto found = std::lower_bound(running.begin(), running.end(), serial,
                                  [](const Running& tween, std::uint64_t wanted) { return tween.serial < wanted; });
    // The search gives the first serial not below the wanted one: among 3, 5 and 8, looking for 6
    // lands on 8 and is refused. The result is then the size of the list, which callers test for.
    bool isIt = found != running.end() && found->serial == serial;
    return static_cast<std::size_t>((isIt ? found : running.end()) - running.begin());
}
