#pragma once

#include "engine/draw/Drawable.h"

#include <string>
#include <vector>

template <class T>
class TypeBuilder;

// A point of a path, in the space of the path's object.
struct SplinePoint
{
    enum class Kind { SmoothMirrored, SmoothFree, Broken };
    Kind kind = Kind::SmoothMirrored;
    Vec3 position;
    Colour colour; // multiplies that of the ribbon, as the size does its width
    Vec3 normal{0, 0, 1};
    float size = 1;
    Vec3 tangent, tangent2; // handles towards the points before and after; without them the path runs smoothly
};

// A curved path through its points with a drawn ribbon, which can be clipped from and to a share of its length.
class SplineRibbon : public Drawable
{
public:
    const std::vector<SplinePoint>& Points() const { return points; }
    void SetPoints(std::vector<SplinePoint> newPoints);
    void SetPoint(int index, SplinePoint point);
    Vec3 Evaluate(float share) const; // in the space of the path's object
    Vec3 Direction(float share) const;
    float Length() const;
    float Project(Vec3 position) const; // the share of the nearest place

    std::string picture; // drawn along the ribbon; none: plain colour
    float width = 8;
    float spacing = 0; // 0: one long strip, the picture's ends at its ends; else pictures so far apart, turned along
    Colour colour;
    float clipFrom = 0, clipTo = 1;

    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<SplineRibbon>& type);

private:
    struct Sample // evenly spaced along the path
    {
        Vec3 at;
        float size;
        Colour colour;
    };
    void Rebuild() const;
    Sample At(float share) const;
    void DrawStrip(Batch& batch) const;
    void DrawPieces(Batch& batch) const;

    std::vector<SplinePoint> points;
    mutable std::vector<Sample> samples;
    mutable float length = 0;
    mutable bool changed = true;
};
