#pragma once

#include "engine/draw/Drawable.h"

#include <string>
#include <vector>

template <class T>
class TypeBuilder;

// A fading ribbon behind a moving object.
class Trail : public Drawable
{
public:
    float seconds = 0.3f; // how long a point stays
    float width = 6;
    Colour startColour, endColour = Colour::clear;
    bool emits = true;

    void Clear();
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
    std::vector<Point> points;
};
