#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

class Figure;
class SpriteRenderer;

bool HasLight(const Figure& figure); // of its own

// The band's lantern on a pole, above the crowd. Who leads without a light of his own holds it in the hand that one
// doesn't see: ahead on the road, behind him in a battle, where it hides the fewest faces.
class HeldLantern : public Component
{
public:
    enum class Side { Ahead, Behind };
    void Build(Figure& figure, Side side);
    void Show(bool held, bool burns);
    bool IsHeld() const;
    Vec3 Flame() const; // in the world

    void SetTint(Colour colour);
    void SetSortingOrder(int order); // just behind him
    void Update() override;

private:
    const Figure* holder = nullptr;
    Side side = Side::Ahead;
    SpriteRenderer *pole = nullptr, *glow = nullptr, *lamp = nullptr;
};
