#pragma once

#include "engine/core/Type.h"
#include "framework/BaseWindow.h"

// Who made the game, and with what.
class WindowCredit : public BaseWindow<WindowCredit>
{
public:
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }
    bool OnBackKey() override
    {
        Hide();
        return true;
    }
    static void Describe(TypeBuilder<WindowCredit>& type) { HANDLERS(type, Show, Hide); }
};
