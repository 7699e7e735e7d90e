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
    Colour colour;
    Vec3 normal{0, 0, 1};
    float size = 1;
    Vec3 tangent, tangent2; // the handles before and behind the point
};

// A curved path with a drawn ribbon, which can be clipped from and to a share of its length.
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
    float pictureLength = 0; // 0: its natural length, over and over
    Colour colour;
    float clipFrom = 0, clipTo = 1;

    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<SplineRibbon>& type);

private:
    void Rebuild() const;
    std::vector<SplinePoint> points;
    mutable std::vector<Vec3> samples; // evenly spaced
    mutable float length = 0;
    mutable bool changed = true;
};
