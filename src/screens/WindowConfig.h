#pragma once

#include "framework/BaseWindow.h"
#include "screens/Options.h"

#include <string>
#include <vector>

// The options of a journey, with the ways to save it and to leave it.
class WindowConfig : public BaseWindow<WindowConfig>, public Options
{
public:
    void Show();
    void Hide() { object->SetActive(false); }
    void Restart(); // to the title; the run is saved on the way

    void OnClick_SaveAndHide();
    void OnClick_SaveAndMainMenu();

    // For developers: what was saved must outlast both.
    void OnClick_Crash();  // the game is gone at once
    void OnClick_Crash2(); // memory gets short, more with each touch

    bool OnBackKey() override;
    static constexpr bool kHoldsBattle = true;
    static void Describe(TypeBuilder<WindowConfig>& type);

    Object *devButton_Crash1 = nullptr, *devButton_Crash2 = nullptr;

private:
    void Save(std::function<void()> then);
    Routine coSave(std::function<void()> then);

    std::vector<std::string> tmpcrashList;
};
