#pragma once

#include "engine/draw/Drawable.h"

#include <vector>

template <class T>
class TypeBuilder;

// A fading ribbon behind a moving object.
class Trail : public Drawable
{
public:
    float seconds = 0.3f; // how long a point stays
    float width = 6;      // at the object; it runs out to a point
    Colour startColour, endColour = Colour::clear;
    bool emits = true;

    void Clear() { points.clear(); }
    void OnEnable() override { Clear(); }
    void Update() override;
    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<Trail>& type);

private:
    struct Point
    {
        Vec3 at;
        float age;
    };
    std::vector<Point> points; // the oldest first
};
