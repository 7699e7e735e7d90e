#pragma once

#include "framework/BaseWindow.h"
#include "screens/Options.h"

// The battle's menu: volumes, graphics, and giving up. The battle stands still while it is open.
class WindowConfig_InBattle : public BaseWindow<WindowConfig_InBattle>, public Options
{
public:
    static constexpr bool kHoldsBattle = true;

    void Show();
    void Hide() { object->SetActive(false); }
    void OnClick_Abandon();

    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowConfig_InBattle>& type);
};
