#pragma once

#include "engine/core/Vector.h"

#include <string_view>

// A picture of the art, as content names it: "interface/panel", "icons/orders/hold", "effects/arrow". Names without a
// folder are looked for in interface/, then icons/. Sizes are units of the canvas.
struct Picture
{
    Vec2 size;                     // with its margin
    Vec2 pivot;                    // from the top left corner, y down
    float slice[4] = {0, 0, 0, 0}; // left, top, right, bottom: what lies outside keeps its size when stretched
    float margin = 0;              // room for a shadow round the box that counts for place, text and touch
    bool HasSlices() const { return slice[0] + slice[1] + slice[2] + slice[3] > 0; }

    // Where it stands in its texture, 0 to 1, once it has been drawn there.
    mutable int texture = -1;
    mutable float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
    int id = 0;
};

// Always gives a picture: a visible placeholder, and one log line, for a name without art.
const Picture& FindPicture(std::string_view name);
bool HasPicture(std::string_view name);
