#include "frontend/TutorialManager.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "explore/Played.h"
#include "explore/SiteQueue.h"
#include "frontend/TutorialPageView.h"
#include "runstate/ExploreState.h"
#include "runstate/Lessons.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/ResourceDisplay.h"

namespace {

constexpr int kBattleCount = std::size(kLessons);

constexpr const char *kSeen0 = "played_Tutorial0", *kSeenA = "played_TutorialA", *kSeenB = "played_TutorialB",
                     *kSeenC_1 = "played_TutorialC_1", *kSeenC_2 = "played_TutorialC_2",
                     *kSeenC_3 = "played_TutorialC_3", *kSeenD = "played_TutorialD", *kHasShot = "played_MagicArrow",
                     *kHasCalledPeople = "played_CallPeople";

// A part that has begun is due until it ends: who closes the game in between hears it when he comes back.
enum Seen { kNo, kYes, kIsDue };
bool IsSeen(const char* part) { return GameSettings().GetInt(part) == kYes; }
bool IsDue(const char* part) { return GameSettings().GetInt(part) == kIsDue; }
void NoteSeen(const char* part) { GameSettings().SetInt(part, kYes); }
void NoteDue(const char* part) { GameSettings().SetInt(part, kIsDue); }

void HealParty()
{
    Run().AllUnitRevival();
    Run().AllUnitHealAndDamage(1);
}

} // namespace

// ---- on and off --------------------------------------------------------------------------------------------------

void TutorialManager::OnCreate()
{
    Instance = this;
    pages = TutorialPages::Read();
    Tutorial() = {};
}

void TutorialManager::OnStart()
{
    for (const Widget* side : page->darkness)
        side->object->GetOrAdd<HitArea>().OnClick([this] { OnClick_BesideLight(); });
    if (ChangeColor)
        Recolour();
}

void TutorialManager::OnDestroy()
{
    if (Instance != this)
        return;
    HoldTime(false);
    Tutorial() = {};
    Instance = nullptr;
}

bool TutorialManager::CheckViewTutorial() { return IsSeen(kSeenB) || IsDue(kSeenB); }

void TutorialManager::SetTutorialMode(bool on)
{
    Close();
    Tutorial().tutorialIdx = on ? kBattles : kOff;
    Tutorial().noViewSkipButton = false;
    played_TutorialAIdx = 0;
    isLesson = comesAgain = endBattle = false;
    ShowBlackScreens(on, on);
    if (on)
    {
        heard.clear();
        for (const char* part :
             {kSeen0, kSeenA, kSeenB, kSeenC_1, kSeenC_2, kSeenC_3, kSeenD, kHasShot, kHasCalledPeople})
            GameSettings().Delete(part);
    }
    else
    {
        ShowTutorial_IgnoreCheck(false);
        SetBlackScreen_TutorialA_InBattle(false, 0);
    }
    RefreshPauseButton();
}

void TutorialManager::ShowTutorial(bool show)
{
    if (Tutorial().tutorialIdx != kOff)
        ShowTutorial_IgnoreCheck(show);
}

void TutorialManager::ShowTutorial_IgnoreCheck(bool show)
{
    if (show)
        SetAlpha(1);
    overlay->object->SetActive(show);
}

void TutorialManager::SetAlpha(float alpha)
{
    fading.Cancel();
    overlay->SetAlpha(alpha);
}

void TutorialManager::SetBlackScreen_TutorialA_InBattle(bool shown, float alpha)
{
    blackScreen_TutorialA_InBattle->object->SetActive(shown);
    blackScreen_TutorialA_InBattle->SetAlpha(alpha);
}

void TutorialManager::ShowBlackScreens(bool first, bool others)
{
    blackScreen_TutorialA->SetActive(first);
    blackScreen_TutorialA2->SetActive(others);
    blackScreen_TutorialA3->SetActive(others);
}

// ---- its parts ---------------------------------------------------------------------------------------------------

void TutorialManager::Heed(eTutorialEvent event)
{
    using enum eTutorialEvent;
    switch (event)
    {
    case RunStarts:
        return ProcessRemainTutorial();
    case LessonsBegin:
        return BeginLessons();
    case FirstCamp:
        return ProcessTutorial0();
    case Camp:
        return ProcessTutorialA();
    case EncounterBegins:
        if (IsOfCamp() && Explore().phase != Phase::Site)
            EndList();
        return ProcessTutorialA();
    case BattleIsNext:
        ProcessFirstFight();
        return ProcessTutorialC();
    case BattleEnds:
        return EndBattle();
    case CampOnTheWay:
        if (currentToturalList && currentToturalList != &pages.tutorialB)
            return; // the first camp explains itself
        if (!TellsOfForge())
            ProcessTutorialD();
        return;
    case TouchOfMapButton:
        return Heed(eResume_Condition::TouchUI2Button);
    }
}

// The site holds the first of the battles; the others follow at once.
void TutorialManager::BeginLessons()
{
    SetTutorialMode(true);
    supplies = Run().skillRemainCountDict;
    SiteQueue::Append({std::begin(kLessons) + 1, std::end(kLessons)});
}

void TutorialManager::ProcessRemainTutorial()
{
    if (CheckViewTutorial() || Run().GetTagCount("TUTORIAL") <= 0) // who left the lessons hears the rest, too
    {
        if (!CheckViewTutorial())
            NoteDue(kSeenB);
        if (!IsSeen(kSeenC_2) || !IsSeen(kSeenC_3) || !IsSeen(kSeenD) || IsDue(kSeenB))
            Tutorial().tutorialIdx = kRest;
        return;
    }
    Tutorial().tutorialIdx = kAfterBattles; // the player left after them, or they begin in a moment
    played_TutorialAIdx = kBattleCount + 1;
    supplies = Run().skillRemainCountDict;
}

// It comes again until it is won, with what was found since the lessons. Whoever lost it hears what he didn't try.
void TutorialManager::ProcessFirstFight()
{
    const bool isAgain = std::exchange(comesAgain, false);
    if (Tutorial().tutorialIdx != kAfterBattles)
        return;
    if (isAgain)
        Open(pages.tutorialAgain);
    else
        supplies = Run().skillRemainCountDict;
}

// Before each of its battles, and once after them
void TutorialManager::ProcessTutorialA()
{
    if (Tutorial().tutorialIdx != kBattles || played_TutorialAIdx > kBattleCount)
        return;
    if (played_TutorialAIdx == kBattleCount)
        return EndTutorialA();
    const auto battle = static_cast<std::size_t>(played_TutorialAIdx++);
    isLesson = true;
    if (battle < pages.tutorialAList.size())
        Open(pages.tutorialAList[battle]);
    HealParty();
}

void TutorialManager::EndTutorialA()
{
    ShowBlackScreens(false, false);
    HealParty();
    Run().skillRemainCountDict = supplies;
    Tutorial().tutorialIdx = kAfterBattles;
    ++played_TutorialAIdx;
    NoteSeen(kSeenA);
    ResourceDisplay::BeginJourney(); // what the lessons cost is over
}

void TutorialManager::ProcessTutorial0()
{
    if (Run().GetTagCount("TUTORIAL") <= 0 || IsSeen(kSeen0))
        return;
    ShowTutorial_IgnoreCheck(true);
    Open(pages.tutorial0);
}

// It fades in while the field is cleared. After the last lesson the camp comes first, after a lost fight the next try.
void TutorialManager::ProcessTutorialB()
{
    if (Tutorial().tutorialIdx != kAfterBattles || std::exchange(isLesson, false))
        return;
    Tutorial().tutorialIdx = kRest;
    NoteDue(kSeenB);
    if (!TellsOfForge())
        return;
    constexpr float kBarely = 0.01f, kFade = 0.5f;
    SetAlpha(kBarely);
    fading = Tween(kBarely, 1, kFade, [this](float alpha) { overlay->SetAlpha(alpha); },
                   {.delay = kFade, .realTime = true, .owner = object});
}

// Nobody is sent to buy what he can't pay, or away from somebody who lies there: he hears of it later.
bool TutorialManager::TellsOfForge()
{
    if (!IsDue(kSeenB) || !Run().AbleUpgrade() || Run().IsNeedRevivalHeal())
        return false;
    ShowTutorial(true);
    Open(pages.tutorialB);
    return currentToturalList;
}

// Who follows the band and can be called: each kind is told of once, both together in a list of their own. A list that
// is left in the middle goes on in the next battle.
void TutorialManager::ProcessTutorialC()
{
    if (Tutorial().tutorialIdx != kRest)
        return;
    Close();
    const bool militia = !IsSeen(kSeenC_3) && Run().GetBattleSlotUnitAndCallCount("swordman") > 0;
    const bool people = !IsSeen(kSeenC_2) && Run().GetBattleSlotUnitAndCallCount("people") > 0;
    SetAlpha(1);
    if (militia || people)
        Open(militia && people ? pages.tutorialC_1 : people ? pages.tutorialC_2 : pages.tutorialC_3);
}

bool TutorialManager::HasShot()
{
    const GameProcess* battle = GameProcess::sInstance;
    return IsSeen(kHasShot) || (battle && battle->useArrowThunder > 0);
}

bool TutorialManager::HasCalledPeople()
{
    const GameProcess* battle = GameProcess::sInstance;
    return IsSeen(kHasCalledPeople) || (battle && std::ranges::count(battle->spawnBattleSlotIDList, "people") > 0);
}

void TutorialManager::EndBattle()
{
    if (HasShot())
        NoteSeen(kHasShot);
    if (HasCalledPeople())
        NoteSeen(kHasCalledPeople);
    if (Tutorial().tutorialIdx != kRest)
        return;
    endBattle = true;
    Close(); // who can be called was of interest until now
}

void TutorialManager::ProcessTutorialD()
{
    if (Tutorial().tutorialIdx != kRest || IsSeen(kSeenD) || !(endBattle || IsDue(kSeenD)) || Run().IsNeedRevivalHeal())
        return; // whoever touches a fallen soldier wakes him: that is no lesson about places
    NoteDue(kSeenD);
    ShowTutorial(true);
    Open(pages.tutorialD);
}

// ---- the end of a battle -----------------------------------------------------------------------------------------

void TutorialManager::CancelBattleTutorial()
{
    int& stage = Tutorial().tutorialIdx;
    if (stage != kBattles && stage != kAfterBattles)
        return;
    for (const char* battle : kLessons)
        SiteQueue::RemoveExecuteEncounterInsert(battle);
    Close();
    stage = kBattles;
    played_TutorialAIdx = kBattleCount;
    ProcessTutorialA();
    isLesson = false; // as this one ends, so does what belongs to them
    RefreshPauseButton();
}

bool TutorialManager::ProcessFail(const std::string& stageID)
{
    if (!Tutorial().lostFightsComeAgain())
        return false;
    SiteQueue::ExecuteEncounterInsert(stageID);
    Played::NoteBegunAnew(stageID);
    Tutorial().tutorialIdx = kBattles;
    --played_TutorialAIdx;
    isLesson = comesAgain = true;
    return true;
}

// Who has won before everything was said still hears the last words.
bool TutorialManager::CheckWIN()
{
    if (!currentToturalList)
        return false;
    const TutorialPageList& list = *currentToturalList;
    while (place < list.size() && list[place].resume_Condition != eResume_Condition::WIN)
        ++place;
    turning.Cancel();
    ShowTutorial(true);                           // the fight may be over before it has begun
    Tutorial().WaitEndGame = place < list.size(); // the turn may end it
    TurnPage();
    return Tutorial().WaitEndGame;
}

void TutorialManager::CheckFail() { Close(); }

// ---- heard ---------------------------------------------------------------------------------------------------------

void TutorialManager::NoteEnd(const TutorialPageList& ended)
{
    const std::pair<const TutorialPageList*, const char*> parts[] = {
        {&pages.tutorial0, kSeen0},     {&pages.tutorialB, kSeenB},     {&pages.tutorialC_1, kSeenC_1},
        {&pages.tutorialC_1, kSeenC_2}, {&pages.tutorialC_1, kSeenC_3}, {&pages.tutorialC_2, kSeenC_2},
        {&pages.tutorialC_3, kSeenC_3}, {&pages.tutorialD, kSeenD}};
    for (const auto& [list, key] : parts)
        if (list == &ended)
            NoteSeen(key);
}
