#pragma once

#include "projectiles/Arrow.h"

// A ghost of evil nights. It shows itself on a soldier and stays with him; once it is let loose he has a moment to
// parry it, then it strikes.
class ArrowGhost4 : public Arrow
{
public:
    void Preview(float seconds); // until it is let loose
    void SetShootAbleParrying(); // lets it loose
    void Cancel();               // it goes, and strikes nobody

    void Process() override;
    bool IsAbleParrying() const override { return shoot; }
    float SecondsToParrying() const override;
    float SecondsToHit() const override;
    float GetDistance(Vec3 from) const override;
    void Parrying(Vec3 from) override;

    Object* disCheck = nullptr;            // where it reaches from
    std::vector<ParticleSystem*> animList; // how it shows itself
    std::string effect_GhostHit;

protected:
    void BeginFlight() override;
    void FrameStep() override;

private:
    static constexpr float kNoticed = 0.24f; // seconds: what a player needs to see that it is loose

    void Vanish();
    void Strike(Unit& unit);

    bool shoot = false;
    float previewTimer = 0, damageWaitTimer = 0; // until it is let loose, and then until it strikes
};
