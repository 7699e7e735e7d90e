#pragma once

#include "framework/BaseWindow.h"

#include <string>

class Button;
class Toggle;
struct GraphicsSettings;

// The graphics settings, each by itself or by one of three ready choices. They hold when the window is closed.
class WindowConfigSpeed : public BaseWindow<WindowConfigSpeed>
{
public:
    static constexpr bool kHoldsBattle = true;

    void Show();
    void Hide();
    void OnClick_Fast();
    void OnClick_Normal();
    void OnClick_High();

    // The ready choices: stored and in force at once; whether the stored settings are one of them, and its name
    static void SetConfig_High();
    static void SetConfig_Normal();
    static void SetConfig_Fast();
    static bool IsSetGraphic_High();
    static bool IsSetGraphic_Normal();
    static bool IsSetGraphic_Low();
    static std::string NameOfSettings();

    void OnEnable() override;
    void Update() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowConfigSpeed>& type);

    Toggle *toggle_FPS30 = nullptr, *toggle_FPS45 = nullptr, *toggle_FPS60 = nullptr; // 30, 40 and 50
    Toggle *toggle_Bloom = nullptr, *toggle_Fog = nullptr, *toggle_OtherGraphic = nullptr;
    Toggle *toggle_Bloom_Off = nullptr, *toggle_Fog_Off = nullptr, *toggle_OtherGraphic_Off = nullptr;
    Button *preset_Fast = nullptr, *preset_Normal = nullptr, *preset_High = nullptr;

private:
    void ShowSettings(const GraphicsSettings& settings);
    GraphicsSettings Chosen() const;
};
