#pragma once

#include "engine/draw/Drawable.h"

#include <string>

// A line over the field: an aim, or what a hook hangs on. Its picture, which lies from left to right, is repeated all
// the way.
class ProjectileLine : public Drawable
{
public:
    std::string picture;
    Colour tint;
    Vec3 from, to; // in the world

    void Flash(); // shows it for a moment

    void OnEnable() override { fades = false; }
    void Update() override;
    void Draw(Batch& batch) override;

private:
    bool fades = false;
    float alpha = 1;
};
