#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Tween.h"
#include "screens/resources/ResourceDisplay.h"

#include <vector>

class Sprite;

// A bar for a resource. A change jumps on one of its two bars, then slides on the other.
class GagueUserProperty : public ResourceDisplay
{
public:
    Sprite *slider = nullptr, *slider2 = nullptr; // the second one lies behind the first
    Sprite* sprite_sliderBG = nullptr;
    std::vector<Sprite*> levelSpriteList; // marks that go out one by one; the last two are for the warnings
    Colour subColor, addColor, warning1Color, warning2Color; // after a rise, after a fall

    void OnCreate() override;
    static void Describe(TypeBuilder<GagueUserProperty>& type);

protected:
    void ShowFirst() override;
    void ShowChange(int before) override;
    void ShowSame() override;

private:
    float Share(int value) const;
    void ShowMarks();
    void ShowWarning();
    void RestoreColours();
    void Slide(float share);

    Colour slider_defaulColor, sliderBG_defaulColor, slider2_defaulColor;
    Colour changeColor;
    Sprite* moving = nullptr; // during a change: the bar that follows
    float from = 0;           // where it began
    float effectTime = 0;
    ResourceLevel::Warning shownWarning = ResourceLevel::Warning::None;
    TweenHandle blinking;
};
