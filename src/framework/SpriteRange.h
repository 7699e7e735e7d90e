#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <string>
#include <vector>

class SpriteRenderer;
template <class T>
class TypeBuilder;

// The circle on the ground that shows how far somebody reaches, or a sector of it. Unseen until its alpha is set.
class SpriteRange : public Component
{
public:
    float size() const { return object->LocalScale().x; } // the diameter
    void SetSize(float diameter);
    float fillAmount() const { return fill; }
    void SetFill(float share); // below 1 a sector, counter-clockwise from the top
    float alpha() const { return color.a; }
    void SetAlpha(float alpha);
    void SetColor(Colour colour);
    void RefreshColor(); // after a change of `color` itself
    void SetFadeOut(float waitTime, float foTime);
    void SetSortingOrder(int order);

    void OnCreate() override;
    void OnEnable() override;
    void Update() override;
    static void Describe(TypeBuilder<SpriteRange>& type);

    static constexpr int kOnGround = -19000; // the sorting order until another is set: behind all fighters

    Colour color = Colour::clear;
    // Circles for growing sizes, and from which size on each is shown
    std::vector<std::string> rangeSpriteList{"effects/range-ring", "effects/range-ring-wide", "effects/range-ring-far"};
    std::vector<float> rangeMaxWidthList{0, 340, 600};

private:
    SpriteRenderer *renderer_radial = nullptr, *renderer2 = nullptr; // the sector and the full circle
    float fill = 1;
    float waitTime = -1, foTime = -1, foTimeMax = -1, foStartAlpha = 0; // of the fade; -1: none
};
