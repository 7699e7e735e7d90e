#pragma once

#include "framework/BaseWindow.h"

// Covers everything while the game is busy for a moment.
class Window_Processing : public BaseWindow<Window_Processing>
{
public:
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }
    bool OnBackKey() override { return true; } // what lies below must stay until it is done
};
