#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

class SpriteRenderer;
template <class T>
class TypeBuilder;

// A picture of which a sector is shown: a gauge that runs round.
class SpriteRadialFill : public Component
{
public:
    float fillAmount() const { return fill; }
    void SetFill(float share);
    float alpha() const { return color.a; }
    void SetAlpha(float alpha);
    void SetColor(Colour colour);
    void RefreshColor(); // after a change of `color` itself
    float width() const { return object->LocalScale().x; }
    float height() const { return object->LocalScale().y; }
    void SetWidth(float units);
    void SetHeight(float units);
    void SetSortingOrder(int order);

    void OnCreate() override;
    static void Describe(TypeBuilder<SpriteRadialFill>& type);

    Colour color;
    float fill = 1;

private:
    SpriteRenderer* renderer = nullptr;
};
