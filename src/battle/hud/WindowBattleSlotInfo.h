#pragma once

#include "framework/BaseWindow.h"

#include <string>

class Label;
class Sprite;

// Tells who waits in a battle slot and how they are called.
class WindowBattleSlotInfo : public BaseWindow<WindowBattleSlotInfo>
{
public:
    void Show(const std::string& slotID);
    void Hide() { object->SetActive(false); }
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowBattleSlotInfo>& type);

    std::string battleSlot; // shown last
    Label *label_Name = nullptr, *label_Desc = nullptr;
    Sprite* sprite_Icon = nullptr;

private:
    void ShowIcon(const std::string& icon);
};
