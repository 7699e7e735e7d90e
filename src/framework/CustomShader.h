#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <array>

class Sprite;
class SpriteRenderer;
template <class T>
class TypeBuilder;

// The light on a picture. Anew whenever one of its values changes.
template <class Picture>
class PictureLight : public Component
{
public:
    float intensity = 0;        // 1: it shines in its own colours, whatever colour it was given
    float brightnessFactor = 1; // times as bright
    float distance = 0;         // from the light: at 1 half as bright

    void OnStart() override;
    void Update() override;
    static void Describe(TypeBuilder<PictureLight>& type);

private:
    Picture* picture = nullptr;
    Colour unlit;
    std::array<float, 3> shown{0, 1, 0};
};

using CustomShader_Sprite = PictureLight<SpriteRenderer>; // in the world
using NGUICustomShader = PictureLight<Sprite>;            // on the screen
