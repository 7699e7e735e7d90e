#pragma once

#include "engine/core/Vector.h"

// A push that a fighter suffers: it carries him over the ground and through the air, and loses strength with each step.
struct Knockback
{
    Vec3 knockBackPower; // units per second
    float height = 0;    // above the ground
    float knockBackHeightPerFrame = 0;
    bool largeKnockBack = false;

    bool isKnockBack() const { return !(knockBackPower == Vec3()) || height > 0; }
    void JoinPush(Vec3 push); // with what pushes him already
    float Lift() const;       // by which such a push throws him up
    Vec3 FlyOn();             // one step; returns his way over the ground
    void EndIfSlow(float way);
    bool Lands() const; // it is nearly over
};
