#pragma once

#include "framework/BaseWindow.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Label;
class Sprite;

// One box that waits for its answer.
struct MessageBoxOrder
{
    std::string text;
    std::string buttonText = {};       // of an OK box
    std::string useRelicID = {};       // offered in a question; empty: none
    std::function<void()> action = {}; // an OK box is closed
    std::function<void()> action_yes = {}, action_no = {};
    bool isQuestion = false;
    bool playSound = true;          // its buttons click
    bool allowEsacpeButton = false; // the back key closes it; of a question, No is the bright answer
};

// The one message window: an OK box, or a question that may offer a relic. Whoever shows a box goes on at once and gets
// the answer by its actions, which may show the next box. Boxes wait for each other; the newest is on display.
class WindowMessageBox : public BaseWindow<WindowMessageBox>
{
public:
    static constexpr bool kHoldsBattle = true;

    using Action = std::function<void()>; // may be empty

    void Show(std::string_view text, Action action = {});
    void Show(std::string_view text, std::string_view buttontext, Action action);
    void Show_YesNo(std::string_view text, Action action_yes, Action action_no = {}, bool playSound = true,
                    std::string_view useRelicID = {});
    void AllowEscapeButton(); // for the box on display
    void Hide();              // closes the box on display; an OK box counts as answered

    void OnClick_Yes();
    void OnClick_No();
    void OnClick_Hide();
    void OnClick_Use();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowMessageBox>& type);

    // Widgets; those from labelText_kr on may be missing
    Label *labelText = nullptr, *labelText_Button = nullptr, *labelText_Button_Yes = nullptr,
          *labelText_Button_No = nullptr;
    Label *labelText_kr = nullptr, *labelText_jp = nullptr, *labelText_en = nullptr, *labelText_sc = nullptr;
    Label *labelText_Use = nullptr, *labelText_UseRelicCount = nullptr;
    Sprite* sprite_UseRelic = nullptr;
    float englishFontSize = 31, otherFontSize = 34;

private:
    void Add(MessageBoxOrder order);
    void Answer(const std::function<void(const MessageBoxOrder&)>& actions);
    void Display();
    void DisplayText(const MessageBoxOrder& order);
    void RefreshUseRelicInfo(const std::string& relicID);

    std::vector<MessageBoxOrder> orderList; // the last is on display
};

// Marks the ornament of the box in its layout.
class Window_MessageBoxImage : public Component
{};
