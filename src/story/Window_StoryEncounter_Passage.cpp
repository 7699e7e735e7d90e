// A passage on the screen, and what a click on one of its choices does.

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"
#include "screens/MarchViews.h"
#include "screens/ResultAllGood.h"
#include "screens/band/UnitPosScreen.h"
#include "story/StoryMarkup.h"
#include "story/Window_StoryEncounter.h"

#include <utility>

static const OriginalGameData_PlayerData& PlayerData() { return *UserDataManager::sInstance->playerData; }

void Window_StoryEncounter::PlayKnot(const std::string& knot)
{
    if (teller.Begin(knot))
        Play(teller.Continue());
    else
        EndStoryEncounter(); // the site goes on
}

void Window_StoryEncounter::Play(const StoryTeller::Passage& told)
{
    CancelWhatIsDue();
    const std::string text = CarryOutTags(told);
    page.SetText(text);
    choiceDataList.clear();
    buttons.Clear();
    const bool goesOn = ShowChoices(text);
    if (!text.empty() || !choiceDataList.empty())
        ComeTo(Telling::Shown);
    if (telling == Telling::Begun)
        wordless.push_back(commands.knot);
    else
        wordless.clear();
    LogPassage(told, ShownText());
    if (!goesOn)
        return EndStoryEncounter();

    ShowTheme();
    page.Place(viewMapScreen, showsUnit, commands.passage.skipPos);
    page.FitBoards();
    buttons.RefreshButtonSize();
    buttons.RefreshButtonPos(viewMapScreen);
    Reveal();
}

// What the tags of the passage say happens before anything of it is shown.
std::string Window_StoryEncounter::CarryOutTags(const StoryTeller::Passage& told)
{
    const UserDataManager& run = *UserDataManager::sInstance;
    const bool couldUpgrade = run.AbleUpgrade();
    HideUnitAbility();
    const std::string text = commands.ProcessTextTag_ViewContext(told.text);
    if (!opened.battleWinEncounter && !opened.battleFailEncounter)
        Tell(&MarchWatcher::ApplyMarch2);
    if (!couldUpgrade && run.AbleUpgrade())
        resultAllGood->View_SystemMessage(GameDataManager::Instance().GetText("text_storyencounter_reward_upgrade"));
    if (!PlayerData().useRewardPanelInStoryEncounter)
        resultAllGood->object->SetActive(false);
    if (!commands.passage.requestViewMap && viewMapScreen)
        ViewMapScreen(false);
    return InkScriptContextToLabel(Trim(text));
}

// False if there is nothing to read, to choose or to wait for.
bool Window_StoryEncounter::ShowChoices(const std::string& text)
{
    const std::vector<StoryChoice> choices = teller.Choices();
    if (!choices.empty())
    {
        for (const StoryChoice& choice : choices)
            if (choiceDataList.size() < buttons.Count())
                ShowChoice(choice);
        buttons.SetCosts(choiceDataList.size() > 1); // an answer can't be taken back
        WaitForButtons();
        return true;
    }
    if (!commands.passage.waitViewButtonAndNextKnot_NextKnot.empty())
    {
        WaitForNextKnot();
        return true;
    }
    if (text.empty())
        return false;
    buttons.ShowOnly(GameDataManager::Instance().GetText("text_ok"));
    WaitForButtons();
    return true;
}

void Window_StoryEncounter::ShowChoice(const StoryChoice& choice)
{
    ChoiceData data;
    data.originalText = Trim(choice.text);
    const std::string text = commands.ProcessTextTag_ViewChoiceText(InkScriptContextToLabel(data.originalText), data);
    buttons.ShowChoice(choiceDataList.size(), text, data.IsAble());
    choiceDataList.push_back(std::move(data));
}

void Window_StoryEncounter::WaitForButtons()
{
    const PassageSettings& passage = commands.passage;
    const float time = passage.waitViewButtonAndNextKnot_Time;
    if (time < 0 || (time == 0 && passage.waitViewButtonAndNextKnot_NextKnot.empty()))
        return;
    buttons.SetAlpha(0);
    StoryShown().isWaiting = true;
    const auto goOn = [this] {
        StoryShown().isWaiting = false;
        commands.passage.waitViewButtonAndNextKnot_Time = -1;
        if (const std::string next = commands.passage.waitViewButtonAndNextKnot_NextKnot; !next.empty())
            PlayAfterWait(next);
        else
            buttons.SetAlpha(1);
    };
    DelayedCall(time, goOn, {.owner = object});
    if (choiceDataList.empty())
        FadeOutMarch(passage.waitViewButtonAndNextKnot_FOMaxTime);
}

void Window_StoryEncounter::WaitForNextKnot()
{
    const PassageSettings& passage = commands.passage;
    StoryShown().isWaiting = true;
    const auto goOn = [this] {
        StoryShown().isWaiting = false;
        commands.passage.waitViewButtonAndNextKnot_Time = -1;
        const std::string next = commands.passage.waitViewButtonAndNextKnot_NextKnot;
        if (use == Use::ViewOnly)
            return PlayAfterWait(next);
        commands.next.nextEncounter = next; // no pick: it may come again
        EndStoryEncounter();
    };
    DelayedCall(std::max(0.0f, passage.waitViewButtonAndNextKnot_Time), goOn, {.owner = object});
    if (passage.waitViewButtonAndNextKnot_FOMaxTime > 0)
        Tell(&MarchWatcher::GotoNextSite);
    FadeOutMarch(passage.waitViewButtonAndNextKnot_FOMaxTime);
}

// A story beside a battle stays beside it.
void Window_StoryEncounter::PlayAfterWait(const std::string& knot)
{
    if (use == Use::ViewOnly)
        ShowViewOnly(knot, 0);
    else
        Show(knot, {0, 0, opened.battleWinEncounter, opened.battleFailEncounter});
}

void Window_StoryEncounter::FadeOutMarch(float seconds)
{
    if (seconds > 0)
        Tween(1, 0, seconds, [](float alpha) { Tell(&MarchWatcher::SetAlpha, alpha); }, {.owner = object});
}

void Window_StoryEncounter::CancelWhatIsDue()
{
    CancelTweens(object);
    click.Stop();
    for (std::size_t i = 0; i < buttons.Count(); ++i)
        buttons.Highlight(i)->SetAlpha(0);
}

void Window_StoryEncounter::ShowTheme()
{
    const PassageSettings& passage = commands.passage;
    const bool isLockpick = passage.setTheme_Lockpick.value_or(false);
    const bool hasBoard = !passage.hideTextBG && !label_content->Text().empty();
    sprite_LockPick->object->SetActive(isLockpick);
    label_content_Lockpick->object->SetActive(isLockpick);
    label_content->object->SetActive(!isLockpick && !viewMapScreen);
    label_content2->object->SetActive(viewMapScreen);
    contentBGs->SetActive(hasBoard && !viewMapScreen);
    contentBG2s->SetActive(hasBoard && viewMapScreen);
    sprite_Buttons_Parent->SetAlpha(passage.setInvisibleButton ? 0 : 1);
    sprite_ScreenButton->SetActive(passage.setInvisibleButton);
    ButtonBG->SetActive(!StoryShown().hideButtonBG);
}

void Window_StoryEncounter::Reveal()
{
    const StoryPage::Reveal reveal = page.StartTypewriter();
    const bool showsReward = sprite_Reward->object->IsActive() && resultAllGood->object->IsActive();
    const float wait = reveal.delay > 0 ? 0 : 1;
    sprite_Buttons->SetAlpha(wait);
    sprite_Reward->SetAlpha(wait);
    TweenAlpha::Begin(*sprite_Reward->object, reveal.duration, 1, reveal.delay);
    TweenAlpha::Begin(*sprite_Buttons->object, reveal.duration, 1, reveal.delay + (showsReward ? reveal.step : 0));
}

std::string Window_StoryEncounter::ShownText() const
{
    std::string content(Trim(label_content->Text()));
    for (const std::string& choice : buttons.ShownTexts())
        content += "\n" + choice;
    return content;
}

void Window_StoryEncounter::LogPassage(const StoryTeller::Passage& told, const std::string& shown)
{
    if (!ConsoleManager::noCheat) // else nobody reads it
        RunHostNow().SendLog("인카운터 - 스토리", told.trail + ";" + shown + ";" + told.text, true);
}

int Window_StoryEncounter::PriceOf(std::size_t choice) const
{
    return choice < choiceDataList.size() ? choiceDataList[choice].Price() : 0;
}

// ---- a click -----------------------------------------------------------------------------------------------------

void Window_StoryEncounter::OnClickButton(std::size_t button)
{
    const OriginalGameData_PlayerData& player = PlayerData();
    const float seconds = player.storyencounter_button_tweentime1 + player.storyencounter_button_tweentime2 +
                          player.storyencounter_button_tweentime3;
    if (!click.IsDone() || IsHeldBack() || !Contains(buttons.Open(), button))
        return; // a tap on the screen stands for the first choice, whatever that is
    if (seconds > 0)
        click = StartRoutine(coOnClickButton(button));
    else
        processOnClickButton(button);
}

Routine Window_StoryEncounter::coOnClickButton(std::size_t button)
{
    const OriginalGameData_PlayerData& player = PlayerData();
    const float in = player.storyencounter_button_tweentime1, hold = player.storyencounter_button_tweentime2;
    const float out = player.storyencounter_button_tweentime3, peak = player.storyencounter_button_maxalpha;
    Object& highlight = *buttons.Highlight(button)->object;
    TweenAlpha::Begin(highlight, in, peak);
    co_await Seconds(in + hold);
    TweenAlpha::Begin(highlight, out, 0);
    co_await Seconds(out);
    processOnClickButton(button);
}

void Window_StoryEncounter::processOnClickButton(std::size_t button)
{
    const OriginalGameData_PlayerData& player = PlayerData();
    const bool isLockpick = commands.passage.setTheme_Lockpick.value_or(false);
    RunHostNow().PlaySound(isLockpick ? player.sound_ui_Lockpick : player.sound_ui_selectStoryEncounter);
    resultAllGood->Reset();
    ComeTo(Telling::Read);
    if (choiceDataList.empty())
    {
        Tell(&MarchWatcher::ApplyMarch2);
        return EndStoryEncounter();
    }
    if (button >= choiceDataList.size())
        return;
    RunHostNow().SendLog("스토리인카운터 선택", buttons.TextOf(button), true);
    commands.SelectChoice(choiceDataList[button]);
    if (teller.Choose(button))
        return Play(teller.Continue());
    LogError("The story has lost the choice " + choiceDataList[button].originalText);
    EndStoryEncounter();
}

// ---- what stories ask of the window ------------------------------------------------------------------------------

void Window_StoryEncounter::ViewMapScreen(bool view)
{
    viewMapScreen = view;
    Explore().LockMapScreen(view);
    Tell(&MapWatcher::ViewUnderStory, view);
    for (Object* part : bgList_OnlyWithOutMap)
        part->SetActive(!view);
    for (Sprite* part : {sprite_BG, texture_TextBG})
        part->object->SetActive(!view);
}

void Window_StoryEncounter::ViewUnitAbility(std::string_view unitID)
{
    if (!object->IsActive())
        return;
    HideUnitAbility();
    showsUnit = true;
    unitAbility = StartRoutine(coViewUnitAbility(std::string(unitID)));
}

Routine Window_StoryEncounter::coViewUnitAbility(std::string unitID)
{
    co_await While([this] { return delayFITime > 0; });
    const TableRow<OriginalGameData_Unit> unit = GameDataManager::Instance().GetUnitData(unitID, true);
    if (!unit)
        co_return;
    sprite_infoUnit->object->SetActive(true);
    tween_infoUnit->ResetToBeginning();
    tween_infoUnit->PlayForward();
    label_infoUnitName->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(unit->name3, true));
    sprite_infoUnitName->SetPicture(unit->uiSprite_portrait3);
    RunHostNow().PlaySound(PlayerData().sound_ui_StoryEncounterUnit);
    RunHostNow().PlaySound("UnitAbility");
}

void Window_StoryEncounter::HideUnitAbility()
{
    unitAbility.Stop();
    showsUnit = false;
    sprite_infoUnit->object->SetActive(false);
}

void Window_StoryEncounter::ViewUnitListPopup()
{
    if (!object->IsActive() || !UnitPosScreen::sInstance)
        return;
    UnitPosScreen::sInstance->Show();
    StartRoutine(coMakeWayForBand());
}

// The band's screen lies below.
Routine Window_StoryEncounter::coMakeWayForBand()
{
    while (IsShown<UnitPosScreen>())
    {
        SetAlpha(0);
        co_await NextFrame();
    }
    SetAlpha(1);
}

void Window_StoryEncounter::SetTextBGColor(Colour colour) { sprite_TextBG->SetTint(colour); }

void Window_StoryEncounter::SetBGColor(Colour colour)
{
    sprite_BG->SetTint(colour);
    texture_TextBG->SetTint(colour);
}

void Window_StoryEncounter::SetFontSize(int content, int choices)
{
    for (Label* label : {label_content, label_content2})
        label->SetFontSize(static_cast<float>(content));
    for (Label* label : label_buttons)
        label->SetFontSize(static_cast<float>(choices));
}

void Window_StoryEncounter::SetFontSpacningX(int spacing)
{
    for (Label* label : {label_content, label_content2})
        label->SetLetterSpacing(static_cast<float>(spacing));
}

void Window_StoryEncounter::SetFontSpacningY(int spacing)
{
    for (Label* label : {label_content, label_content2})
        label->SetLineSpacing(static_cast<float>(spacing));
}

void Window_StoryEncounter::SetTextScroll(int charsPerSec, float fadeInTime, float delayOnNewLine)
{
    page.SetTextScroll(charsPerSec, fadeInTime, delayOnNewLine);
}

void Window_StoryEncounter::SetTextLineScroll(float fadeInTime, float delayOnNewLine)
{
    page.SetTextLineScroll(fadeInTime, delayOnNewLine);
}

void Window_StoryEncounter::FIStoryWindow(float seconds, float delay)
{
    if (seconds <= 0)
        return;
    fiTime = seconds;
    delayFITime = delay;
    SetAlpha(0);
}

void Window_StoryEncounter::FIStoryWindow_NextKnot(float seconds, float delay)
{
    if (seconds > 0)
        reserve = StoryOpening{seconds, delay, false, false};
}
