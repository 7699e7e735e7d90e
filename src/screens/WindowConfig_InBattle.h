#pragma once

#include "framework/BaseWindow.h"

class Label;
class Slider;

// The battle's menu: volumes, graphics, and giving up. The battle stands still while it is open.
class WindowConfig_InBattle : public BaseWindow<WindowConfig_InBattle>
{
public:
    static constexpr bool kHoldsBattle = true;

    void Show();
    void Hide() { object->SetActive(false); }
    void Refresh(); // after a change of the graphics settings
    void OnClick_Abandon();
    void OnChangeBGMStatus();
    void OnChangeSFXStatus();

    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowConfig_InBattle>& type);

    Slider *sliderBGM = nullptr, *sliderSFX = nullptr;
    Label *label_Difficulty = nullptr, *label_GraphicSetting = nullptr; // the second may be missing
};
