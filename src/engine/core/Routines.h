#pragma once

#include "engine/core/Component.h"

#include <vector>

// The routines that have not ended, in the order in which they were started.
class Routines
{
public:
    RoutineHandle Start(Component& owner, Routine routine);
    void Stop(std::uint64_t serial);
    void StopAllOf(const Component& owner);
    bool IsDone(std::uint64_t serial) const;

    void ResumeDue(); // once a frame

private:
    struct Running
    {
        std::uint64_t serial;
        Component* owner;
        Routine::Handle frame;
        RoutineWait::Kind wait = RoutineWait::Kind::Frames;
        int waitsSince = 0; // the frame in which the wait began
        double due = 0;     // a frame number or a time
        bool inSegment = false;
        bool ended = false;
    };

    bool IsDue(const Running& routine) const;
    void RunSegment(std::size_t at);
    void NoteWait(Running& routine);
    void End(std::size_t at);
    std::size_t Find(std::uint64_t serial) const;

    std::vector<Running> running; // sorted by serial, since new ones join at the end
    int segmentsRunning = 0;
    bool hasEnded = false;
};
