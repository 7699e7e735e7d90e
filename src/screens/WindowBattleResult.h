#pragma once

#include "framework/BaseWindow.h"

#include <memory>

class Label;
struct PlayData_Reward;

// What a battle brought, whether it was won or not. The run waits until it is closed.
class WindowBattleResult : public BaseWindow<WindowBattleResult>
{
public:
    void Show(std::shared_ptr<PlayData_Reward> reward);
    void OnClickClose();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowBattleResult>& type);

    Object *win = nullptr, *fail = nullptr;
    Label* text = nullptr;
    std::shared_ptr<PlayData_Reward> rewardData;
};
