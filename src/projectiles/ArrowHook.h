#pragma once

#include "projectiles/Arrow.h"

// A hook on a rope. It hurts nobody where it arrives, but drags him to the foe who threw it, until he runs into one of
// them, breaks free, or the thrower falls.
class ArrowHook : public Arrow
{
public:
    void Process() override;
    void Kill(bool nowait) override; // not while it holds somebody, unless at once
    bool IsAbleParrying() const override { return !hook && Arrow::IsAbleParrying(); }

    ProjectileLine* sprite_rope = nullptr;
    SpriteRenderer* hookAfterView = nullptr; // shown on the one whom it holds
    std::string Effect_Hook;
    bool hookAfterPosReset = false; // it lies on him upright

protected:
    void BeginFlight() override;
    void FrameStep() override;
    void DamageUnit(Vec3 prePos, Vec3 newPos, Unit* target) override;

private:
    struct Pull // the row's own numbers, in this order
    {
        float speed = 0, distance = 0;
        float successDamage = 0, successStunTime = 0, successKnockback = 0;
        float failDamage = 0, failStunTime = 0;
        float successKnockbackHitRush = 0; // when he runs into somebody who charges
    };
    void Drag();
    void Release();
    void ProcessSuccessHook(Unit& unit, const Enemy& enemy);
    void ProcessFailHook(Unit& unit);
    void Hurt(Unit& unit, float damage);

    Pull pull;
    bool hook = false; // holds somebody
    Ref<Unit> hookUnit;
};
