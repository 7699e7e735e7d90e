#pragma once

#include "engine/core/Object.h"
#include "engine/core/Tween.h"

#include <vector>

// The running tweens and delayed calls, in the order in which they were started.
class Tweens
{
public:
    TweenHandle Start(float from, float to, float seconds, std::function<void(float)> update, TweenOptions options);
    void Cancel(std::uint64_t serial);
    void CancelAllOf(const Object* owner);
    void CancelBelow(const Object& top); // those of the object and of all below it
    void CancelAll();
    void CancelFree(); // those without an owner end with their scene
    void FinishEarly(std::uint64_t serial);
    bool IsRunning(std::uint64_t serial) const;

    void Advance(); // once a frame

private:
    struct Running
    {
        std::uint64_t serial;
        double start; // on its own clock, after the delay
        float from, to, seconds;
        Easing easing;
        bool realTime;
        bool isOwned;
        bool ended = false;
        bool inCall = false;
        bool finishesNow = false; // was told so by its own update
        Ref<Object> owner;
        std::function<void(float)> update;
        std::function<void()> done;
    };

    void AdvanceOne(std::size_t at);
    void Update(std::size_t at, float value);
    void Finish(std::size_t at);
    void End(Running& tween);
    std::size_t Find(std::uint64_t serial) const;

    std::vector<Running> running; // sorted by serial, since new ones join at the end
    int callsRunning = 0;
    bool hasEnded = false;
};
