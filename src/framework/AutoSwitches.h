#pragma once

#include "engine/core/Component.h"

class Sprite;
template <class T>
class TypeBuilder;

// Turns its object for a while after it was switched on.
class AutoRotation : public Component
{
public:
    float rotaionSpeedPerSecond = 0; // degrees
    float time = 0;

    void OnEnable() override { remainTime = time; }
    void Update() override;
    static void Describe(TypeBuilder<AutoRotation>& type);

private:
    float remainTime = 0;
};

// Switches its object off when its time is over.
class AutoDisable : public Component
{
public:
    void SetTimeOut(float seconds);
    void NoTimeOut() { SetEnabled(false); }
    void Update() override;

private:
    float lifeTime = 0;
};

// Switches its object off when its picture has faded away.
class AutoHide : public Component
{
public:
    void OnStart() override;
    void Update() override;

private:
    Sprite* sprite = nullptr;
};

// Switches another object off when its own is clicked.
class ClickAndHide : public Component
{
public:
    Object* target = nullptr;

    void OnClick();
    static void Describe(TypeBuilder<ClickAndHide>& type);
};
