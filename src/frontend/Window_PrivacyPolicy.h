#pragma once

#include "framework/BaseWindow.h"

class Toggle;

// What the game does with data. It stays until the player agrees.
class Window_PrivacyPolicy : public BaseWindow<Window_PrivacyPolicy>
{
public:
    void Show();
    void OnClick_Close();
    void OnClick_ViewText();
    static void Describe(TypeBuilder<Window_PrivacyPolicy>& type);

    Toggle* toggle_Agree = nullptr;
};
