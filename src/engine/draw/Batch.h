#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Object.h"
#include "engine/draw/Pictures.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

struct Glyph;

// One corner of what is drawn. The colour is texture x tint, then mixed towards `fill` by the fill's alpha.
struct Vertex
{
    float x, y, u, v;
    std::uint32_t tint, fill; // RGBA bytes
    bool operator==(const Vertex&) const = default;
};

std::uint32_t Pack(Colour colour);

inline constexpr Vec2 kCanvas{720, 1280}; // units, with the origin in the middle

// Gathers everything of a frame, to be drawn in as few calls as its order allows. Positions are units of the canvas or
// of the camera that is drawing; a place's height z counts upwards.
class Batch
{
public:
    Batch() { Begin(); }

    // A picture with its pivot on the place. The size is that of its box, without the margin; 0: the natural one.
    // Slices hold when it is stretched.
    void DrawPicture(const Picture& picture, const Affine& place, Colour tint = {}, Colour fill = Colour::clear,
                     Vec2 size = {});
    // A part of a picture, in shares from its lower left corner: for bars.
    void DrawPart(const Picture& picture, const Affine& place, Vec2 size, Vec2 from, Vec2 to, Colour tint,
                  Colour fill = Colour::clear);
    // A sector of a picture, clockwise from the top, from one share of the full turn to another.
    void DrawSector(const Picture& picture, const Affine& place, Vec2 size, float from, float to, Colour tint,
                    Colour fill = Colour::clear);
    // A letter with its pen at a point of the place's space. Upright ones stand sharp on the pixels.
    void DrawGlyph(const Glyph& glyph, const Affine& place, Vec2 pen, Colour tint);
    void DrawRectangle(const Affine& place, Vec2 lowerLeft, Vec2 upperRight, Colour above, Colour below);
    // Triangles of one's own, with the texture and the u and v of a placed picture; -1: plain colours.
    void DrawTriangles(std::span<const Vertex> vertices, std::span<const std::uint16_t> indices, int texture = -1);

    // Makes all that has been drawn since then fainter, from so many vertices on.
    void Fade(std::size_t fromVertex, float alpha);

    // Makes sure that the picture is in a texture, and tells which.
    int Place(const Picture& picture);

    void SetAdditive(bool light) { additive = light; }
    void PushClip(Vec2 lowerLeft, Vec2 upperRight); // within the one before
    void PopClip();

    // For those who drive a picture: what comes next, and how it comes onto its target.
    void Begin(); // forgets everything
    // Into a texture, or into the screen for -1; a colour clears it first.
    void SetTarget(int texture, Vec2 units, float pixelsPerUnit, std::optional<Colour> clear = {});
    void SetView(float scale, Vec2 move) { viewScale = scale, viewMove = move; } // from the camera's units
    void SetSharp(bool on) { sharp = on; } // upright pictures stand on whole pixels: for what doesn't glide
    void AddEffects() { AddOverAll(Step::Kind::Effects); } // the passes over all that the screen shows so far

    // What is drawn onto the screen between the two lies behind everything else. While nothing of it changes it is
    // drawn only once, into a texture, and copied from there.
    void BeginBackdrop() { backdropStart = Here(); }
    void EndBackdrop();

    static constexpr float kLight = 16384; // added to u where colours are added as light: more than any texture has

    struct Rect
    {
        float left, bottom, right, top;
        bool operator==(const Rect&) const = default;
    };
    struct Step
    {
        enum class Kind { Triangles, Target, Copy, Effects } kind; // Copy: a texture covers the target
        int texture = -1;
        std::uint32_t firstVertex = 0, firstIndex = 0, count = 0; // Triangles: indices count from firstVertex
        std::optional<Rect> clip = {};
        std::optional<Colour> clear = {}; // Target
        Vec2 units = {};
        bool operator==(const Step&) const = default;
    };
    std::span<const Vertex> Vertices() const { return {vertices.data(), vertexCount}; }
    std::span<const std::uint16_t> Indices() const { return {indices.data(), indexCount}; }
    const std::vector<Step>& Steps() const { return steps; }

private:
    static constexpr std::uint32_t kMostVertices = 65536; // that 16-bit indices reach

    struct Mark // a place in the batch
    {
        std::size_t step = 0;
        std::uint32_t vertex = 0, index = 0, baseVertex = 0;
    };
    struct Backdrop // of the frame before
    {
        std::vector<Vertex> vertices;
        std::vector<int> textures; // of its steps
        std::uint32_t pixels = 0;  // the atlas' count of changes
        float pixelsPerUnit = 0;
        bool operator==(const Backdrop&) const = default;
    };
    void AddOverAll(Step::Kind kind, int texture = -1);
    Mark Here() const { return {steps.size(), vertexCount, indexCount, baseVertex}; }
    void GoBackTo(const Mark& mark);

    struct Space // of a place, on the target
    {
        float xx, xy, yx, yy, x, y;
    };
    struct Drawn; // a picture, ready to be drawn
    struct Room   // for more of one texture, at the end of the batch
    {
        Vertex* vertices;
        std::uint16_t* indices;
        std::uint16_t first; // the index of the first new vertex
    };
    Room Reserve(int texture, bool hasWhite, std::uint32_t newVertices, std::uint32_t newIndices);
    Space OnTarget(const Affine& place) const;
    float ToPixel(float at, float units) const;
    Drawn Cut(const Picture& picture, const Affine& place, Vec2 size, bool isLetter = false) const;
    void Sharpen(Drawn& drawn, const Picture& picture, Vec2 all, bool stretched) const;
    void Add(const Drawn& drawn, Colour tint, Colour fill);
    void AddFan(const Drawn& drawn, std::span<const Vec2> rim, std::uint32_t tint, std::uint32_t fill);

    std::vector<Vertex> vertices; // as many as were ever needed; only the counts go back to 0
    std::vector<std::uint16_t> indices;
    std::uint32_t vertexCount = 0, indexCount = 0, baseVertex = 0;
    std::vector<Step> steps;
    std::vector<Rect> clips;
    Vec2 viewMove, targetUnits = kCanvas;
    float viewScale = 1, pixelsPerUnit = 1;
    bool additive = false, sharp = false, stepHasWhite = true;

    Mark backdropStart;
    Backdrop backdrop;
    int backdropTexture = -1;
    bool backdropIsDrawn = false;
};
