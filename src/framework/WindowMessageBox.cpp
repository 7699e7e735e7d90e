#include "framework/WindowMessageBox.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

// ---- showing -----------------------------------------------------------------------------------------------------

void WindowMessageBox::Show(std::string_view text, Action action)
{
    Show(text, GameDataManager::Instance().GetText("text_button_ok"), std::move(action));
}

void WindowMessageBox::Show(std::string_view text, std::string_view buttontext, Action action)
{
    Add({.text = std::string(text), .buttonText = std::string(buttontext), .action = std::move(action)});
}

void WindowMessageBox::Show_YesNo(std::string_view text, Action action_yes, Action action_no, bool playSound,
                                  std::string_view useRelicID)
{
    Add({.text = std::string(text),
         .useRelicID = std::string(useRelicID),
         .action_yes = std::move(action_yes),
         .action_no = std::move(action_no),
         .isQuestion = true,
         .playSound = playSound});
}

void WindowMessageBox::Add(MessageBoxOrder order)
{
    orderList.push_back(std::move(order));
    Display();
}

void WindowMessageBox::AllowEscapeButton()
{
    if (orderList.empty())
        return;
    orderList.back().allowEsacpeButton = true;
    Display();
}

static void SetBright(Label& answer, bool isBright)
{
    answer.SetBold(isBright);
    if (auto* button = answer.object->Get<Button>())
        button->SetNormalPicture(isBright ? "button-primary" : "button-normal");
}

void WindowMessageBox::Display()
{
    object->SetActive(!orderList.empty());
    if (orderList.empty())
        return;
    const MessageBoxOrder& order = orderList.back();
    DisplayText(order);
    labelText_Button->SetText(order.buttonText);
    labelText_Button->object->SetActive(!order.isQuestion);
    labelText_Button_Yes->object->SetActive(order.isQuestion);
    labelText_Button_No->object->SetActive(order.isQuestion);
    SetBright(*labelText_Button_Yes, !order.allowEsacpeButton);
    SetBright(*labelText_Button_No, order.allowEsacpeButton);
    RefreshUseRelicInfo(order.useRelicID);
}

static std::string Prepared(const std::string& text)
{
    const UserDataManager* run = UserDataManager::sInstance;
    return run ? ReplaceAll(FixKoreanParticles(text), "{eviltowers}", ToText(run->chapter - 1)) : text;
}

// A layout may have a label of its own style for each language. The main label then only keeps the room for the text.
void WindowMessageBox::DisplayText(const MessageBoxOrder& order)
{
    const std::string text = Prepared(order.text);
    bool isStyled = false;
    for (Label* styled : {labelText_kr, labelText_jp, labelText_sc, labelText_en})
        if (styled)
        {
            styled->SetText(order.isQuestion ? text : "");
            isStyled = order.isQuestion;
        }
    const bool isEnglish = GameDataManager::Instance().selectLanguage == eLanguages::ENGLISH;
    labelText->SetFontSize(isEnglish ? englishFontSize : otherFontSize);
    labelText->SetText(isStyled ? "[00000000]" + text : text);
}

// The relic as the run holds it, if it can settle a question. Those that call an encounter can't.
static const PlayData_Relic* FindUsableRelic(const std::string& id)
{
    const UserDataManager* run = UserDataManager::sInstance;
    const auto* relic = run && !id.empty() ? run->relicDict.Get(id) : nullptr;
    const bool settles =
        relic && (*relic)->count > 0 && (*relic)->IsAble() && (*relic)->originalGameData->callEncounter.empty();
    return settles ? relic->get() : nullptr;
}

void WindowMessageBox::RefreshUseRelicInfo(const std::string& relicID)
{
    const PlayData_Relic* relic = labelText_Use ? FindUsableRelic(relicID) : nullptr;
    labelText_Button_Yes->object->SetLocalX(relic ? 40 : -99);
    labelText_Button_No->object->SetLocalX(relic ? 217 : 99);
    if (labelText_Use)
        labelText_Use->object->SetActive(relic);
    if (relic && sprite_UseRelic)
        sprite_UseRelic->SetPicture(relic->originalGameData->icon);
    if (relic && labelText_UseRelicCount)
        labelText_UseRelicCount->SetText(ToText(relic->count));
}

// ---- answers -----------------------------------------------------------------------------------------------------

static void Run(const WindowMessageBox::Action& action)
{
    if (action)
        action();
}

// The answered box leaves the list before its actions run: they may show the next one.
void WindowMessageBox::Answer(const std::function<void(const MessageBoxOrder&)>& actions)
{
    if (orderList.empty())
        return;
    const MessageBoxOrder order = std::move(orderList.back());
    orderList.pop_back();
    object->SetActive(false); // the next one is shown anew
    actions(order);
    Display();
}

static void PlayClickSound(const MessageBoxOrder& order)
{
    if (order.playSound)
        PlayClickSound();
}

void WindowMessageBox::Hide()
{
    Answer([](const MessageBoxOrder& order) { Run(order.action); });
}

void WindowMessageBox::OnClick_Hide()
{
    Answer([](const MessageBoxOrder& order) {
        PlayClickSound(order);
        Run(order.action);
    });
}

void WindowMessageBox::OnClick_Yes()
{
    Answer([](const MessageBoxOrder& order) {
        PlayClickSound(order);
        Run(order.action_yes);
    });
}

void WindowMessageBox::OnClick_No()
{
    Answer([](const MessageBoxOrder& order) {
        PlayClickSound(order);
        Run(order.action_no);
    });
}

void WindowMessageBox::OnClick_Use()
{
    Answer([](const MessageBoxOrder& order) {
        UserDataManager::sInstance->UseRelic(order.useRelicID);
        PlayClickSound(order);
        Run(order.action_yes);
    });
}

bool WindowMessageBox::OnBackKey()
{
    if (!orderList.empty() && (!orderList.back().isQuestion || orderList.back().allowEsacpeButton))
        Hide();
    return true; // what lies below waits for the answer
}

void WindowMessageBox::Describe(TypeBuilder<WindowMessageBox>& type)
{
    FIELDS(type, labelText, labelText_kr, labelText_jp, labelText_en, labelText_sc, labelText_Button,
           labelText_Button_Yes, labelText_Button_No, labelText_Use, labelText_UseRelicCount, sprite_UseRelic,
           englishFontSize, otherFontSize);
    HANDLERS(type, OnClick_Yes, OnClick_No, OnClick_Hide, OnClick_Use);
}
