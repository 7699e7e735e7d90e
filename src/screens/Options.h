#pragma once

#include "screens/Watchers.h"

class Label;
class Slider;
class Toggle;
template <class T>
class TypeBuilder;

// What the windows of options share. Every change holds at once and is kept; opening such a window changes nothing.
class Options : public Watchers<Options>
{
public:
    void ShowOptions();     // as they are kept
    virtual void Refresh(); // after a change of the graphics settings

    void OnChangeBGMStatus();
    void OnChangeSFXStatus();
    void OnChangeAutoSave();
    static void Describe(TypeBuilder<Options>& type); // for windows to inherit

    Slider *sliderBGM = nullptr, *sliderSFX = nullptr;
    Toggle* toggle_AutoSave = nullptr;                                  // the battle's menu has none
    Label *label_GraphicSetting = nullptr, *label_Difficulty = nullptr; // the second only in a journey
};
