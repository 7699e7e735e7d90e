#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Tween.h"
#include "framework/PooledEffect.h"

#include <vector>

class ParticleSystem;
template <class T>
class TypeBuilder;

// A particle effect: the particle system of its object with those below it.
class Effect_ParticleSystem : public PooledEffect
{
public:
    bool autoDeactive = true; // goes back to its pool when its last particle has died
    bool fo = false;          // what loops in it ends after timeToPause
    float timeToPause = 10;

    void Play();
    void Pause(bool pause);
    bool IsPause() const;
    void Stop(bool deactive); // no new particles; whether it goes back when the last has died

    void FadeOut(float seconds);   // then no new particles
    void FadeOutCancel();          // as bright as ever, and plays
    void FOAndStop(float seconds); // fades, then goes back to its pool; once in each use
    bool stopProcess() const { return mStopProcess; }

    void SetSortingOrder(int order) override; // parts of the effect keep their order among each other

    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<Effect_ParticleSystem>& type);

protected:
    void BeginUse() override;
    void End() override;

private:
    void Init();
    bool IsAlive() const;
    void StopEmitting();
    void SetBrightness(float share);
    void Fade(float seconds, std::function<void()> done);
    void EndLoops();

    struct Part // as it was made
    {
        ParticleSystem* system;
        Colour startColour;
        int order;
        float duration;
        bool loops;
    };
    std::vector<Part> parts; // the effect's own system first
    TweenHandle fade;
    float brightness = 1; // of what it was made with
    float time = 0;       // of this use
    bool mStopProcess = false;
};
