#pragma once

#include "engine/core/Vector.h"

#include <algorithm>

// The part of the world that fighters walk on. Who stands outside of it may come in, but goes no farther out. Some keep
// farther from its left side than others. Before the middle that side leans as the eye sees it, and behind the middle
// the right one does, so that nobody leaves the picture.
struct Ground
{
    Vec2 low, high;
    float lean = 0; // so much farther right for each unit towards the eye

    float Left(float y) const { return low.x - lean * std::min(y, 0.0f); }
    float Right(float y) const { return high.x - lean * std::max(y, 0.0f); }
    Vec2 Nearest(Vec2 place) const
    {
        const float y = Clamp(place.y, low.y, high.y);
        return {Clamp(place.x, Left(y), Right(y)), y};
    }
    bool Holds(Vec2 place) const { return Nearest(place) == place; }
    Ground For(Vec2 walker, float fromLeft) const
    {
        return {{low.x + std::min(fromLeft, walker.x - Left(walker.y)), std::min(low.y, walker.y)},
                {high.x + std::max(walker.x - Right(walker.y), 0.0f), std::max(high.y, walker.y)},
                lean};
    }
};
