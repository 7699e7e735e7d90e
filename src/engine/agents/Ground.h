#pragma once

#include "engine/core/Vector.h"

#include <algorithm>

// The part of the world that fighters walk on. Who stands outside of it may come in, but goes no farther out. Some keep
// farther from its left side than others.
struct Ground
{
    Vec2 low, high;

    Vec2 Nearest(Vec2 place) const { return {Clamp(place.x, low.x, high.x), Clamp(place.y, low.y, high.y)}; }
    bool Holds(Vec2 place) const { return Nearest(place) == place; }
    Ground For(Vec2 walker, float fromLeft) const
    {
        return {{std::min(low.x + fromLeft, walker.x), std::min(low.y, walker.y)},
                {std::max(high.x, walker.x), std::max(high.y, walker.y)}};
    }
};
