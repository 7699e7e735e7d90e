#pragma once

#include "engine/core/Type.h"
#include "engine/ui/Widget.h"

// What the root of all windows asks of each.
class AnyWindow : public Component
{
public:
    virtual bool HoldsBattle() const = 0;
};

// The base of every window. Each class of windows has one instance, which is there from the start of its scene; it is
// shown and hidden by switching its object on and off. T is the window's own class.
template <class T>
class BaseWindow : public AnyWindow
{
public:
    static inline T* sInstance = nullptr; // null while its scene isn't loaded

    float alpha() const { return mPanel ? mPanel->Alpha() : 1; }
    void SetAlpha(float alpha)
    {
        if (mPanel)
            mPanel->SetAlpha(alpha);
    }

    static constexpr bool kHoldsBattle = false; // true in a class: the battle stands still while it is open
    bool HoldsBattle() const override { return T::kHoldsBattle; }

    static constexpr int kStepOrder = StepOrder::window;
    static constexpr int kStartOrder = StartOrder::window;

    // A window with an OnCreate or OnDestroy of its own calls these first.
    void OnCreate() override
    {
        sInstance = static_cast<T*>(this);
        mPanel = &object->GetOrAdd<Panel>();
    }
    void OnDestroy() override
    {
        if (sInstance == this)
            sInstance = nullptr;
    }

protected:
    Panel* mPanel = nullptr;
};

// Whether the window of this class is on the screen.
template <class T>
bool IsShown()
{
    return T::sInstance && T::sInstance->object->IsActive();
}
