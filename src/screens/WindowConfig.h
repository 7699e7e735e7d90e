#pragma once

#include "framework/BaseWindow.h"
#include "screens/Options.h"

// The options of a journey, with the ways to save it and to leave it.
class WindowConfig : public BaseWindow<WindowConfig>, public Options
{
public:
    void Show();
    void Hide() { object->SetActive(false); }
    void Restart(); // to the title; the run is saved on the way

    void OnClick_SaveAndHide();
    void OnClick_SaveAndMainMenu();

    bool OnBackKey() override;
    static constexpr bool kHoldsBattle = true;
    static void Describe(TypeBuilder<WindowConfig>& type);

private:
    Routine coSave(std::function<void()> then);
};
