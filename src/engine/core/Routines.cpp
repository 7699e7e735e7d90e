/*
 * Keeps the running coroutines in one vector and carries each on from wait to wait. Start appends
 * an entry and runs its first segment at once, and ResumeDue later runs those whose wait is over.
 * Both go through RunSegment, which then either ends the entry or notes its next wait. A segment
 * may start and end other routines, so entries are addressed by index, and ended ones are only
 * marked until ResumeDue erases them. Handles know a routine by its serial alone, which Find looks
 * up.
 */
#include "engine/core/Routines.h"
#include "engine/core/Clocks.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"

#include <algorithm>

namespace {

// Never used again, also not by the next game in this process: old handles stay done.
std::uint64_t lastSerial = 0;

} // namespace

bool RoutineHandle::IsDone() const
{
    World* world = World::Current();
    // Serial 0 is that of a handle which Start never filled. Without a world no routine can go on,
    // so all count as done.
    return serial == 0 || !world || world->routines.IsDone(serial);
}

void RoutineHandle::Stop()
{
    if (World* world = World::Current())
        world->routines.Stop(serial);
}

RoutineHandle Routines::Start(Component& owner, Routine routine)
{
    RoutineHandle handle;
    // Counting up before use keeps 0 free for empty handles, and the growing numbers keep the list
    // sorted for Find.
    handle.serial = ++lastSerial;
    running.push_back({handle.serial, &owner, routine.Release()});
    ++owner.routines;
    // The coroutine was suspended at its very beginning, so its first code runs here, inside
    // Start. The handle may therefore be done already when the caller gets it.
    RunSegment(running.size() - 1);
    return handle;
}

void Routines::ResumeDue()
{
    std::size_t count = running.size(); // those started from now on have run their first segment already
    for (std::size_t i = 0; i < count; ++i)
        if (IsDue(running[i]))
            RunSegment(i);

    // Erasing shifts the indices that RunSegment calls further up the stack still hold, so it
    // waits until no segment is running.
    if (hasEnded && segmentsRunning == 0)
    {
        std::erase_if(running, [](const Running& routine) { return routine.ended; });
        hasEnded = false;
    }
}

bool Routines::IsDue(const Running& routine) const
{
    // A wait never ends in the frame in which it began, so even Seconds(0) lasts until a later
    // frame.
    if (routine.ended || routine.waitsSince == theClocks.frameCount)
        return false;
    switch (routine.wait)
    {
    case RoutineWait::Kind::Frames:
        return theClocks.frameCount >= routine.due;
    case RoutineWait::Kind::Seconds:
        // While game time stands still this wait doesn't end, even when it is due.
        return theClocks.frameTime > 0 && theClocks.gameTime + kTimeTolerance >= routine.due;
    case RoutineWait::Kind::RealSeconds:
        return theClocks.realTime + kTimeTolerance >= routine.due;
    case RoutineWait::Kind::Until:
        return true; // the segment begins with the test
    }
    return true;
}

// Others may start and end routines meanwhile: the list grows, but keeps its order until the end of the round.
void Routines::RunSegment(std::size_t at)
{
    // The handle is copied and the owner lies outside of the vector, so both stay valid when the
    // list grows during the segment.
    Routine::Handle frame = running[at].frame;
    Component& owner = *running[at].owner;
    running[at].inSegment = true;
    ++segmentsRunning;
    bool goesOn = Guarded(&owner, "A routine", [&] {
        const RoutineWait& wait = frame.promise().wait;
        bool stillWaits = wait.kind == RoutineWait::Kind::Until && wait.test() != wait.awaited;
        // If the test stopped its own routine, End has only marked it, and resuming would run code
        // after the stop.
        if (stillWaits || running[at].ended) // the test may have ended it
            return;
        frame.resume();
        // The promise has caught the exception of the coroutine's body. Thrown again here, it
        // reaches Guarded like one from the test.
        if (frame.promise().failure)
            std::rethrow_exception(frame.promise().failure);
    });
    --segmentsRunning;

    Running& routine = running[at];
    // Cleared before End is called, as End destroys the frame only outside of a segment.
    routine.inSegment = false;
    if (!goesOn || routine.ended || frame.done())
        End(at);
    else
        NoteWait(routine);
}

void Routines::NoteWait(Running& routine)
{
    const RoutineWait& wait = routine.frame.promise().wait;
    routine.wait = wait.kind;
    routine.waitsSince = theClocks.frameCount;
    // Frames(2) noted in frame 10 is due in frame 12. Until needs no due value.
    if (wait.kind == RoutineWait::Kind::Frames)
        routine.due = theClocks.frameCount + wait.frames;
    else if (wait.kind == RoutineWait::Kind::Seconds)
        routine.due = theClocks.gameTime + wait.seconds;
    else if (wait.kind == RoutineWait::Kind::RealSeconds)
        routine.due = theClocks.realTime + wait.seconds;
}

// The segment now running finishes; its frame goes when it returns.
void Routines::End(std::size_t at)
{
    Running& routine = running[at];
    if (!routine.ended)
    {
        routine.ended = true;
        hasEnded = true;
        --routine.owner->routines;
    }
    // Taking the handle out first means that a second End, perhaps from a destructor in the frame,
    // finds nothing left to destroy.
    if (!routine.inSegment)
        if (Routine::Handle frame = std::exchange(routine.frame, {}))
            frame.destroy();
}

void Routines::Stop(std::uint64_t serial)
{
    std::size_t at = Find(serial);
    if (at < running.size())
        End(at);
}

void Routines::StopAllOf(const Component& owner)
{
    // The owner's count falls with each End, so the search stops at its last routine.
    for (std::size_t i = 0; i < running.size() && owner.routines > 0; ++i)
        if (running[i].owner == &owner && !running[i].ended)
            End(i);
}

bool Routines::IsDone(std::uint64_t serial) const
{
    std::size_t at = Find(serial);
    // An entry no longer in the list has ended and been erased.
    return at == running.size() || running[at].ended;
}

std::size_t Routines::Find(std::uint64_t serial) const
{
    auto found = std::lower_bound(running.begin(), running.end(), serial,
                                  [](const Running& routine, std::uint64_t wanted) { return routine.serial < wanted; });
    bool isIt = found != running.end() && found->serial == serial;
    // A serial that isn't there gives running.size(), which callers check before they index.
    return static_cast<std::size_t>((isIt ? found : running.end()) - running.begin());
}
