#pragma once

#include "framework/BaseWindow.h"

class Label;

// The stores of a castle. Nothing opens it, and its buttons do nothing yet.
class Window_Store : public BaseWindow<Window_Store>
{
public:
    void Show() { object->SetActive(true); }
    void OnClick_Close() { object->SetActive(false); }
    void OnClick_Repair() {}
    void OnClick_BuyArrow() {}
    void OnClick_BuyMilitia() {}
    void OnClick_BuyArcher() {}

    Label *label_CastleRepair = nullptr, *label_Arrow = nullptr, *label_Militia = nullptr, *label_Archer = nullptr;

    static void Describe(TypeBuilder<Window_Store>& type);
};
