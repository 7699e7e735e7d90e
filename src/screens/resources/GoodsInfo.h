#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

class Widget;
template <class T>
class TypeBuilder;

// What the resources are for: a tap on one shows its text for a while, another tap hides it. One text at a time.
class GoodsInfo : public Component
{
public:
    static inline GoodsInfo* sInstance = nullptr; // null while its scene isn't loaded

    void Onclick_Fatigue() { Toggle(tweenFatigue); }
    void Onclick_Potion() { Toggle(tweenPotion); }
    void Onclick_Powder() { Toggle(tweenPowder); }
    void Onclick_Gold() { Toggle(tweenGold); }
    void Hide();

    Widget *tweenFatigue = nullptr, *tweenPotion = nullptr, *tweenPowder = nullptr, *tweenGold = nullptr;

    void OnCreate() override { sInstance = this; }
    void OnDisable() override { Hide(); }
    void OnDestroy() override;
    static void Describe(TypeBuilder<GoodsInfo>& type);

private:
    void Toggle(Widget* tip);

    Widget* shown = nullptr;
    TweenHandle showing;
};
