// What needs no art: rectangles, and triangles of others.

#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"

void Batch::DrawRectangle(const Affine& place, Vec2 lowerLeft, Vec2 upperRight, Colour above, Colour below)
{
    if (above.a <= 0 && below.a <= 0)
        return;
    Space space = OnTarget(place);
    if (sharp && space.xy == 0 && space.yx == 0 && space.xx != 0 && space.yy != 0)
    {
        auto align = [&](Vec2& corner) {
            corner.x += ToPixel(corner.x * space.xx + space.x, targetUnits.x) / space.xx;
            corner.y += ToPixel(corner.y * space.yy + space.y, targetUnits.y) / space.yy;
        };
        align(lowerLeft);
        align(upperRight);
    }
    Room room = Reserve(-1, true, 4, 6);
    const float light = additive ? kLight : 0;
    const std::uint32_t upper = Pack(above), lower = Pack(below);
    auto put = [&](float x, float y, std::uint32_t tint) {
        *room.vertices++ = {
            space.xx * x + space.yx * y + space.x, space.xy * x + space.yy * y + space.y, light, 0, tint, 0};
    };
    put(lowerLeft.x, upperRight.y, upper);
    put(upperRight.x, upperRight.y, upper);
    put(lowerLeft.x, lowerLeft.y, lower);
    put(upperRight.x, lowerLeft.y, lower);
    for (int next : {0, 1, 2, 2, 1, 3})
        *room.indices++ = static_cast<std::uint16_t>(room.first + next);
}

void Batch::DrawTriangles(std::span<const Vertex> corners, std::span<const std::uint16_t> order, int texture)
{
    if (corners.empty() || corners.size() > kMostVertices)
        return;
    Room room = Reserve(texture, TheAtlas().HasWhite(texture), static_cast<std::uint32_t>(corners.size()),
                        static_cast<std::uint32_t>(order.size()));
    for (Vertex corner : corners)
    {
        corner.x = corner.x * viewScale + viewMove.x;
        corner.y = corner.y * viewScale + viewMove.y;
        if (texture < 0)
            corner.u = corner.v = 0;
        if (additive)
            corner.u += kLight;
        *room.vertices++ = corner;
    }
    for (std::uint16_t next : order)
        *room.indices++ = static_cast<std::uint16_t>(room.first + next);
}
