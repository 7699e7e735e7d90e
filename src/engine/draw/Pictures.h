#pragma once

#include "engine/core/Vector.h"

#include <string_view>

// A picture of the art, as content names it: "interface/panel", "icons/orders/hold", "effects/arrow". Names without a
// folder are looked for in interface/, then icons/. Sizes are units of the canvas.
struct Picture
{
    Vec2 size;                     // with its margin
    Vec2 pivot;                    // from the top left corner, y down: the point that is put on the picture's place
    float slice[4] = {0, 0, 0, 0}; // left, top, right, bottom: what lies outside keeps its size when stretched
    float margin = 0;              // room for a shadow round the box that counts for place, text and touch
    bool HasSlices() const { return slice[0] + slice[1] + slice[2] + slice[3] > 0; }
    Vec2 Box() const { return {size.x - 2 * margin, size.y - 2 * margin}; }
    Picture WithPivot(Vec2 point) const; // the same picture, held at another point
    Picture Centred() const { return WithPivot(size / 2); }

    // Where it stands in its texture, in pixels: right from Batch::Place until the end of the frame.
    mutable int texture = -1;
    mutable float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
    int id = 0; // 0: none, which draws nothing
};

// Always gives a picture: a visible placeholder, and one log line, for a name without art. The reference stays good.
const Picture& FindPicture(std::string_view name);
bool HasPicture(std::string_view name);

inline Picture Picture::WithPivot(Vec2 point) const
{
    Picture held = *this;
    held.pivot = point;
    return held;
}
