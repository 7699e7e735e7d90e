#include "units/Gait.h"

#include <algorithm>
#include <cmath>

static constexpr float kMoment = 0.25f; // seconds: so long his legs and his face stay as they are

void Gait::Note(Vec3 place, float speed, bool fights, float seconds)
{
    // Who has arrived stops at once. Where others let him on step by step he walks on.
    constexpr float kAtOnce = 0.07f, kSoon = 0.2f;                     // seconds
    constexpr float kLeap = 12;                                        // units: he was put there
    constexpr float kSetsOff = 0.35f, kStops = 0.2f, kShuffles = 0.5f; // of his speed; who fights shifts his feet
    constexpr float kShiftsFeet = 5, kRuns = 75;                       // units per second
    const Vec2 way = last ? (place - *last).XY() : Vec2();
    last = place;
    time += seconds;
    if (way.Length() <= kLeap)
        pace += (way / seconds - pace) * std::min(seconds / (fights ? kAtOnce : kSoon), 1.0f);
    speed = Clamp(speed, kShiftsFeet, kRuns);
    if (pace.Length() > speed) // however fast he was
        pace = pace.Normalized() * speed;
    const float slowest = fights ? kShuffles : walks ? kStops : kSetsOff;
    const bool moves = pace.Length() > std::max(speed * slowest, kShiftsFeet);
    if (moves == walks || time - changed < kMoment)
        return;
    changed = time;
    walks = moves;
}

void Gait::Stand()
{
    last.reset();
    pace = {};
    walks = false;
}

bool Gait::Turn(bool left, float toFoe, bool fights)
{
    constexpr float kBeside = 8;    // units: who stands straight above or below him
    constexpr float kAcross = 0.4f; // of his way: who walks up or down doesn't turn for it
    const bool goes = walks && !fights;
    const float ahead = goes ? pace.x : toFoe;
    if (std::abs(ahead) <= (goes ? kAcross * pace.Length() : kBeside) || (ahead < 0) == left)
        isRightSince = time;
    return time - isRightSince > kMoment ? !left : left;
}
