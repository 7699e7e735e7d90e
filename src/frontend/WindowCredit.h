#pragma once

#include "framework/BaseWindow.h"

class Label;

// Who made the game, and with what.
class WindowCredit : public BaseWindow<WindowCredit>
{
public:
    void Show();
    void Hide() { object->SetActive(false); }

    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowCredit>& type);

    Label* text = nullptr;
};
