#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Vector.h"

#include <span>

class Batch;
struct Picture;

struct RibbonPoint
{
    Vec2 at;
    float width;
    Colour colour;
    float along = 0; // the place in the picture, 0 to 1
};

// A band along a line. `soft` is the share of it that fades towards its edges: 0 is a hard band, 1 a mere glow.
void DrawRibbon(Batch& batch, std::span<const RibbonPoint> line, float soft, const Picture* picture = nullptr);
