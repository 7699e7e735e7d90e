#pragma once

#include "framework/BaseWindow.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Label;
class Sprite;
struct OriginalGameData_Relic;
struct PlayData_Relic;

// What a relic does, and the choice to use it: on the map, or in a battle.
class WindowRelicInfo : public BaseWindow<WindowRelicInfo>
{
public:
    static constexpr bool kHoldsBattle = true;

    using Action = std::function<void()>; // may be empty

    // On the map. Without a held relic, or to be looked at only, it can't be used.
    void Show_Relic(std::shared_ptr<PlayData_Relic> held, std::string_view id, bool viewonly, Action yes, Action no);
    void Show_RelicInBattle(std::string_view id, Action yes, Action no);

    // Buttons. One that serves both places has a handler for each, and the other one does nothing.
    void OnClick_YesInBattle();
    void OnClick_NoInBattle();
    void Hide();
    void OnClikc_ExecuteRelic();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowRelicInfo>& type);

    bool inbattle = false;
    Action action_yes, action_no;
    std::string relicID;
    std::shared_ptr<PlayData_Relic> playdata; // or null
    Sprite* icon = nullptr;
    Label *label_Name = nullptr, *label_Desc = nullptr;
    Label* button_ok = nullptr;
    Object *button_ok_notable = nullptr, *button_hide = nullptr, *button_hide2 = nullptr;

private:
    bool IsUsable() const;
    void ShowRow(std::string_view id);
    void ShowButtons(Object* ok, Object* hide);
};
