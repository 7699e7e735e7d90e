#pragma once

#include "engine/core/Vector.h"

#include <vector>

// How one of many walks on among the others: round them where there is a way, up to them and still where there is
// none. Everything is seen from the walker, with its goal straight ahead: x is forwards, y is to the left.

inline constexpr float kLookAhead = 1.2f; // seconds of its own walk that a walker looks at

// Seconds that others have been in its way: from kPatience on two who want past each other squeeze, in the end they let
// each other through.
inline constexpr float kPatience = 0.3f, kLongestHeld = 1.8f;

struct Other
{
    Vec2 place;
    Vec2 velocity;         // zero for those who stand
    Vec2 heading;          // where it wants to go, a unit vector; zero for those who stand
    float reach = 0;       // both radii: how near the centres may come
    float notice = 1;      // how early the walker gives way: 1 among equals, 0 to 2
    float held = 0;        // how long it has been held up
    bool makesWay = false; // one of its own people: lets it squeeze past
};

// A side of the field: outwards is the way to it.
struct Edge
{
    Vec2 outwards;
    float room = 0;
};

struct Walker
{
    Vec2 velocity; // of its last step
    float goalDistance = 0;
    float radius = 0;
    float speed = 0, maximumSpeed = 0;
    float held = 0; // how long others have been holding it up
    int side = 0;   // round which side it is going, 1 is left; kept from step to step
    std::vector<Edge> edges;
};

// The step of one stretch of time. Others may be changed: it is the caller's scratch list.
Vec2 ChooseStep(Walker& walker, std::vector<Other>& others, float deltaTime);
