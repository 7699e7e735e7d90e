#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <vector>

class SpriteRenderer;
template <class T>
class TypeBuilder;

// Lets what stands beside the road take the colours of the main march: of its figures, and of their light.
class MarchFollowColor : public Component
{
public:
    std::vector<SpriteRenderer*> follow_unitColorList, follow_lightColorList;
    bool onlyAlphaFollow = false; // it has a colour of its own
    Colour originalColor;

    void Show(Colour unitColor, Colour lightColor) const;
    void SetAlpha(float newAlpha) { alpha = newAlpha; } // while it fades
    float Alpha() const { return alpha; }

    void Update() override;
    static void Describe(TypeBuilder<MarchFollowColor>& type);

private:
    float alpha = 1;
};
