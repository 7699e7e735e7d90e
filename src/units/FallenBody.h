#pragma once

#include "engine/core/Colour.h"
#include "framework/PooledEffect.h"

class Figure;
struct FighterBody;

// The body of a fighter who has fallen: it goes on from the pose in which he was struck, lies still for a moment and
// fades. For the rules he is gone already.
class FallenBody : public PooledEffect
{
public:
    // A push carries the body along. False if the figure can't fall.
    bool Fall(const FighterBody& fighter, Vec3 place, Vec3 pushPerStep, int order);

    void SetSortingOrder(int order) override;
    void OnCreate() override;
    void Update() override;

private:
    void StrikeTheGround() const;

    Figure* figure = nullptr;
    Colour struck; // as he was seen when he was hit
    Vec3 speed;    // units a second
    float time = 0;
};

void RegisterFallenBody();
