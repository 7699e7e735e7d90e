#pragma once

#include "projectiles/Arrow.h"

class Trail;

// A ring of ghosts that circles a soldier. When its wait is over, or when it is told to, it widens, then closes in on
// him, and each of them strikes. The row's own numbers: how many they are; how long the ring widens, and how fast.
class ArrowGhost : public Arrow
{
public:
    void AddStack();                                   // one more, as long as the template has them
    void ReadyAndGo(float waitTime, float readySpeed); // how long it widens, and how fast

    void Process() override;
    void Kill(bool nowait) override;
    bool IsAbleParrying() const override;
    float SecondsToParrying() const override;
    float SecondsToHit() const override { return readyTime + distance / speed + damageWaitTimer; }
    void Parrying(Vec3 from) override;

    struct Stack // a ghost, on an arm that turns about the middle
    {
        Object* arm = nullptr;
        Trail* trail = nullptr;
        SpriteRenderer* head = nullptr;
    };
    std::vector<Stack> stacks;
    Object* trailsListParent = nullptr; // what all the arms hang on
    Colour startColor;
    float startDistance = 30; // from him

protected:
    void BeginFlight() override;
    void FrameStep() override;

private:
    void Circle();
    void Wait();
    void Widen();
    void CloseIn(Unit& unit);
    void Strike(Unit& unit);
    void SetBrightness(float value);
    float ParryingDistance() const;

    std::size_t stackCount = 0; // that are there
    float brightness = 0;
    float distance = 0;
    float rotationSpeed = 0; // degrees a second
    float readyTime = 0, orderReadyTime = 0, readySpeed = 0;
    bool go = false;
    float damageWaitTimer = 0; // once it has closed in
};
