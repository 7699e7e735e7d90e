#pragma once

#include "framework/BaseWindow.h"

#include <functional>
#include <string>
#include <vector>

class Label;
class RecyclingList;

// Lets the player choose one soldier among all kinds that can set out.
class WindowUnitList : public BaseWindow<WindowUnitList>
{
public:
    void ShowAllUnitList(bool onlyNoHas, std::function<void(const std::string& unitID)> yes, std::function<void()> no);
    void OnClick_Ok();
    void OnClick_Cancel();

    RecyclingList* wrapper = nullptr;
    Label* label_SelectUnitDesc = nullptr;

    void OnCreate() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowUnitList>& type);

private:
    void Refresh();

    int selectIndex = -1; // none
    std::vector<std::string> unitListID;
    std::function<void(const std::string&)> action_yes; // either may be empty
    std::function<void()> action_no;
};
