/*
 * Leaves points behind a moving object and draws them as a ribbon that narrows and changes its
 * colour with their age. When emits is off, the points that are left run out by themselves.
 */
#include "engine/draw/Trail.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Ribbon.h"

void Trail::Update()
{
    for (Point& point : points)
        point.age += DeltaTime();
    std::erase_if(points, [this](const Point& point) { return point.age >= seconds; });
    const Vec3 here = object->Position();
    // Added last, so the newest point has age 0 and the order stays by age. An object that stands
    // still adds none.
    if (emits && (points.empty() || !(points.back().at == here)))
        points.push_back({here, 0});
}

void Trail::Draw(Batch& batch)
{
    static std::vector<RibbonPoint> line;
    line.clear();
    for (const Point& point : points)
    {
        // A point halfway through its time has half the width.
        const float old = Clamp01(point.age / seconds);
        line.push_back({{point.at.x, point.at.y + point.at.z}, width * (1 - old), Lerp(startColour, endColour, old)});
    }
    DrawRibbon(batch, line, 0.8f);
}

void Trail::Describe(TypeBuilder<Trail>& type)
{
    FIELDS(type, seconds, width, startColour, endColour, emits, sortingOrder);
}
