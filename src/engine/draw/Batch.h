#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Object.h"
#include "engine/draw/Pictures.h"

#include <cstdint>
#include <span>
#include <vector>

// One corner of what is drawn. The colour is texture x tint, then mixed towards `fill` by the fill's alpha.
struct Vertex
{
    float x, y, u, v;
    std::uint32_t tint, fill; // RGBA bytes
};

std::uint32_t Pack(Colour colour);

// Gathers everything of a frame and draws it in as few calls as its order allows. Positions are units of the canvas or
// of the camera that is drawing.
class Batch
{
public:
    virtual ~Batch() = default;

    // A picture with its pivot on the place; size 0: the natural one. Slices hold when it is stretched.
    void DrawPicture(const Picture& picture, const Affine& place, Colour tint = {}, Colour fill = Colour::clear,
                     Vec2 size = {});
    // A part of a picture, in shares from its lower left corner: for bars.
    void DrawPart(const Picture& picture, const Affine& place, Vec2 size, Vec2 from, Vec2 to, Colour tint,
                  Colour fill = Colour::clear);
    // A sector of a picture, clockwise from the top, from one share of the full turn to another.
    void DrawSector(const Picture& picture, const Affine& place, Vec2 size, float from, float to, Colour tint,
                    Colour fill = Colour::clear);
    void DrawRectangle(const Affine& place, Vec2 lowerLeft, Vec2 upperRight, Colour above, Colour below);
    void DrawLine(Vec2 from, Vec2 to, float width, Colour colour);
    void DrawTriangles(std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, int texture = -1);
    void DrawShadow(Vec2 at, Vec2 size, Colour colour); // a soft ellipse on the ground

    virtual void SetAdditive(bool light) = 0;
    virtual void PushClip(Vec2 lowerLeft, Vec2 upperRight) = 0; // within the one before
    virtual void PopClip() = 0;

protected:
    // Room for more vertices and indices of one texture (-1: plain white) at the end of the batch.
    struct Room
    {
        Vertex* vertices;
        std::uint16_t* indices;
        std::uint16_t first; // the index of the first new vertex
    };
    virtual Room Reserve(int texture, int vertices, int indices) = 0;
    // Makes sure that the picture is in a texture, and tells which.
    virtual int Place(const Picture& picture) = 0;
};
