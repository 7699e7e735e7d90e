/*
 * Turns a line of points into a band of triangles for the batch. Each point gives a row of four
 * vertices across the line, and each row after the first is joined to the one before it.
 */
#include "engine/draw/Ribbon.h"

#include "engine/draw/Batch.h"

#include <utility>

static constexpr int kAcross = 4; // vertices from one edge to the other

// The neighbours on both sides give the direction, so the band turns evenly at a bend; at either
// end the point itself stands in for the missing one.
static Vec2 DirectionAt(std::span<const RibbonPoint> line, std::size_t i)
{
    return (line[i + 1 < line.size() ? i + 1 : i].at - line[i > 0 ? i - 1 : i].at).Normalized();
}

void DrawRibbon(Batch& batch, std::span<const RibbonPoint> line, float soft, const Picture* picture)
{
    if (line.size() < 2)
        return;
    static std::vector<Vertex> vertices; // kept for the next one: drawing happens on one thread
    static std::vector<std::uint16_t> indices;
    vertices.clear();
    indices.clear();
    const int texture = picture ? batch.Place(*picture) : -1;
    const Picture plain, &art = picture ? *picture : plain;
    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const RibbonPoint& point = line[i];
        const Vec2 way = DirectionAt(line, i), side = Vec2{-way.y, way.x} * (point.width / 2);
        const std::uint32_t full = Pack(point.colour), edge = soft > 0 ? Pack(point.colour.WithAlpha(0)) : full;
        const auto next = static_cast<std::uint16_t>(vertices.size());
        // From one edge, 1, to the other, -1: a soft of 0.25 puts the vertices at 1, 0.75, -0.75
        // and -1.
        for (auto [share, colour] : {std::pair{1.0f, edge}, {1 - soft, full}, {soft - 1, full}, {-1.0f, edge}})
            vertices.push_back({point.at.x + side.x * share, point.at.y + side.y * share,
                                art.u0 + (art.u1 - art.u0) * point.along, art.v0 + (art.v1 - art.v0) * (1 - share) / 2,
                                colour, 0});
        if (i == 0)
            continue;
        // Two triangles fill each strip: at the second point next is 4, and the first strip gets
        // 0, 1, 4 and 1, 5, 4.
        for (int strip = 0; strip < kAcross - 1; ++strip)
            for (int corner : {-kAcross, 1 - kAcross, 0, 1 - kAcross, 1, 0})
                indices.push_back(static_cast<std::uint16_t>(next + strip + corner));
    }
    batch.DrawTriangles(vertices, indices, texture);
}
