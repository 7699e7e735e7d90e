#pragma once

#include "engine/core/Easing.h"

#include <cstdint>
#include <functional>

class Object;

// A running tween or delayed call.
class TweenHandle
{
public:
    void Cancel();      // without completion
    void FinishEarly(); // delivers the end value and the completion now
    bool IsRunning() const;

private:
    friend class Tweens;
    std::uint64_t serial = 0;
};

struct TweenOptions
{
    float delay = 0;
    Easing easing = Easing::Linear;
    bool realTime = false;   // goes on while the game stands still
    Object* owner = nullptr; // cancelled with it; without one it runs until the scene ends
    std::function<void()> done = {};
};

// Leads a value from one number to another. The last update delivers the exact end value, before the completion.
TweenHandle Tween(float from, float to, float seconds, std::function<void(float)> update, TweenOptions options = {});

// Calls once after a time. 0 seconds: in the next round of tweens, not inside the call.
TweenHandle DelayedCall(float seconds, std::function<void()> call, TweenOptions options = {});

void CancelTweens(const Object* owner);
void CancelAllTweens(); // without completions
