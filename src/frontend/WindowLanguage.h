#pragma once

#include "framework/BaseWindow.h"
#include "gamedata/Languages.h"

class Label;

// The choice of the game's language. It holds at once, everywhere, and closes the window.
class WindowLanguage : public BaseWindow<WindowLanguage>
{
public:
    void Show(bool noGameData); // without the tables all four are offered
    void OnClick_Korean() { Choose(eLanguages::KOREAN); }
    void OnClick_English() { Choose(eLanguages::ENGLISH); }
    void OnClick_Japanese() { Choose(eLanguages::JAPANESE); }
    void OnClick_Chinese_Simplified() { Choose(eLanguages::CHINESE_SIMPLIFIED); }

    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowLanguage>& type);

    Widget* sprite_BG = nullptr;
    Label *label_Korean = nullptr, *label_English = nullptr, *label_Japanese = nullptr,
          *label_Chinese_Simplified = nullptr; // each on its button

private:
    void Choose(eLanguages language);
};
