/*
 * Opens the window for a story, a plain text or a reward, holds it back behind notices, and hands
 * the journey on at the end. Each opening goes through Open, which clears what the last one left
 * and sets telling to Begun; HandedBack then keeps the same story from being handed back twice. A
 * knot that must wait lies in reserve_RequestStartStoryEncounter until RequestStoryEncounter_End
 * takes it. EndStoryEncounter gives the outcome to the run's host, while FastPlay runs wordless
 * stories without opening the window.
 */
#include "story/Window_StoryEncounter.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "screens/GainColours.h"
#include "screens/MarchViews.h"
#include "screens/Notices.h"
#include "screens/ResultAllGood.h"
#include "story/StoryMarkup.h"
#include "story/TypewriteLineEffect.h"

#include <utility>

static std::string Text(std::string_view key) { return GameDataManager::Instance().GetText(key); }

static void TellDevelopers(const std::string& what)
{
    ConsoleManager::instance().Log("Window StoryEncounter " + what, true, Colour::white);
}

void Window_StoryEncounter::OnCreate()
{
    BaseWindow::OnCreate();
    InitInk(); // if the stories are loaded already
}

void Window_StoryEncounter::OnStart()
{
    page.OnStart();
    buttons.OnStart();
}

void Window_StoryEncounter::OnDisable()
{
    CancelWhatIsDue();
    StoryShown().isShown = StoryShown().isWaiting = false;
}

void Window_StoryEncounter::OnDestroy()
{
    OnDisable();
    BaseWindow::OnDestroy();
}

void Window_StoryEncounter::Update()
{
    // A window held back behind a notice must stay as it is, so neither its delay nor its fade
    // runs on. The first test also keeps the division below from a fade time of 0.
    if (fiTime <= 0 || alpha() >= 1 || IsHeldBack() || StoryShown().DebugKnotViewMode)
        return;
    if (delayFITime > 0)
        delayFITime -= DeltaTime();
    else
        SetAlpha(alpha() + DeltaTime() / fiTime);
}

void Window_StoryEncounter::ResetRun()
{
    object->SetActive(false);
    commands.ResetRun();
    UntoldBattles() = {};
    StoryShown().selectSiteList.clear();
    StoryShown().hideUITop = false;
    teller.Reset();
    reserve.reset();
    reserve_RequestStartStoryEncounter.reset();
    waitNotEmptyStoryEncounterForNotice = false;
    // An EndStoryEncounter that comes after this returns at once, so nothing of the old journey is
    // handed on.
    telling = Telling::HandedBack;
}

// ---- opening -----------------------------------------------------------------------------------------------------

void Window_StoryEncounter::Show(const std::string& knot, const StoryOpening& wanted)
{
    StoryOpening opening = wanted;
    TakeReservedFade(opening);
    if (opening.battleWinEncounter || opening.battleFailEncounter)
        waitNotEmptyStoryEncounterForNotice = true;
    // Open must come before WaitBehindNotices, because it empties the reserved knot that the
    // latter sets. If the knot has to wait, the battle notes stay in their lists.
    Open(Use::Encounter, opening);
    if (WaitBehindNotices(knot))
        return;
    TellDevelopers("knot - " + knot);
    ShowBattleNotes();
    PlayKnot(knot);
}

void Window_StoryEncounter::Show_Text(const std::string& text, const StoryOpening& wanted)
{
    StoryOpening opening = wanted;
    TakeReservedFade(opening);
    Open(Use::Encounter, opening);
    TellDevelopers("direct Text");
    ShowBattleNotes();
    commands.next.Begin();
    // A plain text has no knot behind it. Without this the story would still stand at the choices
    // of the last one.
    teller.Leave();
    Play({text, "DirectText : " + text});
}

void Window_StoryEncounter::Show_Dev(const std::string& knot)
{
    // Raised only while Show runs. Tags carried out in that time, such as CheckAndViewUnitAbility,
    // then count a unit as there.
    commands.devMode = true;
    Show(knot, {});
    commands.devMode = false;
}

void Window_StoryEncounter::DevInitInk()
{
    commands.next.ForgetExecuted();
    commands.next.resetInkVar = false;
    commands.arguments.Clear();
    reserve.reset();
    teller.Reset();
}

void Window_StoryEncounter::ShowViewOnly(const std::string& knot, float fade)
{
    Open(Use::ViewOnly, {.fadeIn = fade});
    TellDevelopers("knot - " + knot);
    PlayKnot(knot);
}

void Window_StoryEncounter::ShowViewReward(std::shared_ptr<PlayData_Reward> reward)
{
    Open(Use::Reward, {});
    rewardModeData = std::move(reward);
    ShowBattleNotes();
    TellDevelopers(rewardModeData ? "view reward - PlayData_Reward" : "view reward - null");
    teller.Leave();
    ShowTheme();
    page.SetText(InkScriptContextToLabel(Trim(rewardModeData ? InNightColours(rewardModeData->GetText()) : "")));
    choiceDataList.clear();
    buttons.ShowOnly(Text("text_ok"));
    page.Place(viewMapScreen, false, false);
    page.FitBoards();
    buttons.RefreshButtonSize();
    buttons.RefreshButtonPos(viewMapScreen);
}

void Window_StoryEncounter::Open(Use wantedUse, const StoryOpening& opening)
{
    use = wantedUse;
    opened = opening;
    rewardModeData = nullptr;
    telling = Telling::Begun;
    reserve_RequestStartStoryEncounter.reset();
    CancelWhatIsDue();
    object->SetActive(true);
    StoryShown().isShown = true;
    StoryShown().isWaiting = false;
    page.StopTypewriters();
    page.SetSizeInit();
    HideUnitAbility();
    resultAllGood->Reset();
    fiTime = opening.fadeIn;
    // A delay matters only before a fade. With a fade of 0.5 and a delay of 1, the window stays at
    // alpha 0 for about a second and then gains full alpha in half a second.
    delayFITime = opening.fadeIn > 0 ? opening.delay : 0;
    SetAlpha(opening.fadeIn > 0 ? 0 : 1);
}

// A fade reserved by a story replaces the caller's, and for one opening only. ShowViewOnly and
// ShowViewReward don't take it, so it is kept for the next story or text.
void Window_StoryEncounter::TakeReservedFade(StoryOpening& opening)
{
    if (reserve)
        std::tie(opening.fadeIn, opening.delay) = std::pair(reserve->fadeIn, reserve->delay);
    reserve.reset();
}

bool Window_StoryEncounter::WaitBehindNotices(const std::string& knot)
{
    // After a battle the flag skips the appellation notice, but the check for new units is still
    // made and can hold the window back.
    const bool isNotice = !waitNotEmptyStoryEncounterForNotice && Notices::ShowAppellation();
    if (!isNotice && !Notices::RefreshNewUnitAndDiscard(true))
        return false;
    reserve_RequestStartStoryEncounter = knot;
    StoryShown().isWaiting = true;
    // An empty knot stands for the end of a story. Such a window stays visible under an
    // appellation notice, but is hidden when the check for new units holds it.
    if (!isNotice || !knot.empty()) // what was told stays under a notice
        SetAlpha(0);
    return true;
}

void Window_StoryEncounter::ShowBattleNotes()
{
    // Each list is emptied as it is taken, so a later opening doesn't tell the same losses again.
    for (const auto& loss : std::exchange(StoryShown().battleSlotBadDetails, {}))
        resultAllGood->AddBattleSlotBadDetail(loss.battleSlotID, loss.Told());
    for (const std::string& unit : std::exchange(StoryShown().killedUnits, {}))
        resultAllGood->AddUnitInfo_VeryBad(unit, Text("text_se_unit_kill"));
    if (const std::string fallen = StoryShown().Fallen(); !fallen.empty())
        resultAllGood->AddBad_Other(fallen);
    StoryShown().fallenUnits.clear();
}

// ---- handing back ------------------------------------------------------------------------------------------------

void Window_StoryEncounter::EndStoryEncounter()
{
    // The wait is asked for last, as it can hide the window and reserve the end, which must not
    // happen to a story already handed back. While it waits, telling keeps its stage, so the later
    // call gets through.
    if (requestEndStoryEncounter() || StoryShown().DebugKnotViewMode || WaitBehindNotices(""))
        return;
    // Set before HandBack, so that a call coming back from the host finds this story done, and a
    // story opened from there keeps its own Begun. Only one that the player has clicked through
    // lets the appellation notices come again.
    if (std::exchange(telling, Telling::HandedBack) == Telling::Read)
        waitNotEmptyStoryEncounterForNotice = false;
    const bool isOver = RunHostNow().RequestCheckGameOver_NoUnit(); // then nothing follows
    if (!isOver)
        HandBack();
    // The window stays open when a story is due in the next frame.
    if (isOver || !HasStoryEncounter(Explore().playEncounter_NextFrame()))
        Close();
}

void Window_StoryEncounter::HandBack()
{
    if (use == Use::Reward)
        return RunHostNow().EndReward(rewardModeData);
    // Asked before the return for ViewOnly: a story that is only viewed can also make the stories
    // forget, though it hands nothing on.
    const bool resetInkVar = BeginAnewIfAsked();
    if (use == Use::ViewOnly)
        return;
    if (resetInkVar)
    {
        Explore().LockMapScreen(false);
        commands.arguments.Clear();
    }
    GoOn();
}

bool Window_StoryEncounter::BeginAnewIfAsked()
{
    // The exchange takes the request back, so it is carried out once.
    if (!std::exchange(commands.next.resetInkVar, false))
        return false;
    commands.next.ForgetExecuted();
    teller.Reset();
    return true;
}

void Window_StoryEncounter::GoOn()
{
    const NextEncounter& next = commands.next;
    // BreakLoop comes first because it also empties wordless when the next knot is no story, an
    // empty one included.
    if (BreakLoop(next.nextEncounter) || next.nextEncounter.empty())
        return RunHostNow().EndSite();
    KeepBattleRewards();
    // The name is passed as a copy, since next refers to commands.next, which can change when
    // another story begins during the call.
    RunHostNow().PlayEncounter(std::string(next.nextEncounter));
}

void Window_StoryEncounter::KeepBattleRewards() const
{
    const NextEncounter& next = commands.next;
    if (!next.resister_BattleWin.empty() || !next.resister_BattleRunaway.empty())
        Explore().RegisterBattleReward(next.resister_BattleWin, next.resister_BattleRunaway);
}

bool Window_StoryEncounter::BreakLoop(const std::string& knot)
{
    if (!HasStoryEncounter(knot))
        wordless.clear();
    // If a and b passed without a word and b leads to a, then a is found here, and the chain is
    // cut instead of running for ever.
    if (std::ranges::find(wordless, knot) == wordless.end())
        return false;
    LogError("The story " + knot + " leads back to itself without a word");
    wordless.clear();
    return true;
}

void Window_StoryEncounter::Close()
{
    if (viewMapScreen)
        ViewMapScreen(false);
    object->SetActive(false);
}

void Window_StoryEncounter::RequestStoryEncounter_End()
{
    // Emptied before anything else, because EndStoryEncounter asks for notices again and may
    // reserve anew. No value means that nothing waited; an empty knot means that the end did.
    const std::optional<std::string> knot = std::exchange(reserve_RequestStartStoryEncounter, std::nullopt);
    if (!knot)
        return;
    StoryShown().isWaiting = false;
    SetAlpha(1);
    if (knot->empty())
        EndStoryEncounter();
    else
        PlayAfterWait(*knot);
}

// ---- stories without a word --------------------------------------------------------------------------------------

std::string Window_StoryEncounter::FastPlay(const std::string& first)
{
    wordless.clear();
    std::string knot = first;
    // IsCheckViewContext puts the story back as it was, so a wordless knot is run a second time
    // below, now with its tags carried out.
    while (!knot.empty() && HasStoryEncounter(knot) && !teller.IsCheckViewContext(knot))
    {
        // A loop or a knot that can't be played ends the chain as if nothing more had been asked
        // for.
        if (BreakLoop(knot) || !teller.Begin(knot))
            return {};
        wordless.push_back(knot);
        const StoryTeller::Passage told = teller.Continue();
        commands.ProcessTextTag_ViewContext(told.text);
        LogPassage(told, "");
        // No window is there to wait in, so the time of the wait is passed over and its knot comes
        // next, ahead of nextEncounter.
        const std::string& afterWait = commands.passage.waitViewButtonAndNextKnot_NextKnot;
        knot = afterWait.empty() ? commands.next.nextEncounter : afterWait;
        // Done in every round that leads on, since the Begin of the next knot starts commands.next
        // anew.
        if (!knot.empty())
            KeepBattleRewards();
        if (BeginAnewIfAsked())
            commands.arguments.Clear();
    }
    // As in Close, the map goes when no story follows; otherwise it stays for the one that will be
    // shown.
    if (viewMapScreen && !HasStoryEncounter(knot))
        ViewMapScreen(false);
    return knot;
}

void Window_StoryEncounter::Describe(TypeBuilder<Window_StoryEncounter>& type)
{
    FIELDS(type, label_content, label_content2, label_content_Lockpick, contentBGs, contentBG2s, sprite_BG,
           texture_TextBG, sprite_TextBG, sprite_TextBG2, sprite_LockPick, bgList_OnlyWithOutMap);
    FIELDS(type, typewriterEffect, typewriterEffect2, typewriterLineEffect, typewriterLineEffect2);
    FIELDS(type, sprite_Buttons, sprite_Buttons_Parent, ButtonBG, sprite_ScreenButton, label_buttons, sprite_buttonBGs,
           button1_highlight, button2_highlight, button3_highlight, button4_highlight);
    FIELDS(type, sprite_Reward, resultAllGood, tween_infoUnit, sprite_infoUnit, sprite_infoUnitName,
           label_infoUnitName);
    HANDLERS(type, onClickButton1, onClickButton2, onClickButton3, onClickButton4);
}
