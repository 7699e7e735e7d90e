#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/WindowManager.h"
#include "frontend/TutorialManager.h"
#include "frontend/TutorialPageView.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "units/Unit.h"

#include <algorithm>
#include <deque>

// How the pages of a list are shown and turned.

// ---- turning -----------------------------------------------------------------------------------------------------

void TutorialManager::Open(const TutorialPageList& list)
{
    Close();
    if (list.empty())
        return;
    currentToturalList = &list;
    ShowPage(0);
}

void TutorialManager::Heed(eResume_Condition event)
{
    const bool isUnread = currentToturalList && (*currentToturalList)[place].whenLit && time <= 0;
    if (!isUnread && Tutorial().WaitsFor(event))
        NextPage();
}

void TutorialManager::OnClick_AnyScreen()
{
    if (Tutorial().currentPage && Tutorial().currentPage->resume_AnyScreenTouch)
        NextPage();
}

void TutorialManager::OnClick_BesideLight()
{
    constexpr int kInsists = 2;
    if (currentToturalList && time >= waitViewTime && ++touchesBeside >= kInsists)
        LetGo();
}

// The fight goes on to what the next page says. The camp doesn't: that stands on a screen which nobody has opened.
void TutorialManager::LetGo()
{
    if (IsOfCamp())
        return EndList();
    isOverdue = true;
    NextPage();
}

// What happens while a page is about to be turned doesn't count.
void TutorialManager::NextPage()
{
    if (waitDelay)
        return;
    if (const std::string& text = (*currentToturalList)[place].text; !text.empty())
        heard.insert(text);
    const float delay = Tutorial().currentPage->resume_DelayTime;
    if (delay <= 0)
        return TurnPage();
    waitDelay = true;
    turning = DelayedCall(delay, [this] { TurnPage(); }, {.realTime = true, .owner = object});
}

// It tells what the player has already done.
bool TutorialManager::IsKnown(const TutorialSheet& page)
{
    return (page.untilShot && HasShot()) || (page.untilCalled && HasCalledPeople());
}

// In the battle that is on. The one before keeps its count until the next begins.
static bool HasParried()
{
    const GameProcess* battle = GameProcess::sInstance;
    return battle && !battle->viewEndDirection && (battle->parrying.LogCount() > 0 || battle->parrying.IsAsked());
}

bool TutorialManager::IsUntrue(const TutorialSheet& page) const
{
    if (page.charge == eTutorialCharge::near)
        return isOverdue || HasParried();
    if (page.charge == eTutorialCharge::thrownBack && GameProcess::sInstance && !HasParried())
        return true;
    return TutorialPageView::IsDone(page);
}

// The page behind one that is left out is shown whatever it asks.
bool TutorialManager::IsLeftOut(const TutorialSheet& page)
{
    if (page.play_Condition == ePlay_Condition::NONE || !GameProcess::sInstance)
        return false;
    const bool isShield = GameProcess::sInstance->onActionUnitType[eUnit_Type::MILITIA] == eUnitState_Type::SHIELD;
    return isShield != (page.play_Condition == ePlay_Condition::SHIELD);
}

void TutorialManager::TurnPage()
{
    const TutorialPageList& list = *currentToturalList;
    auto wasHeard = [this](const TutorialSheet& page) { // in another fight
        return Tutorial().tutorialIdx == kRest && heard.contains(page.text);
    };
    auto firstWithPoint = [&](std::size_t next) {
        while (next < list.size() && (IsKnown(list[next]) || IsUntrue(list[next]) || wasHeard(list[next])))
            ++next;
        return next;
    };
    std::size_t next = firstWithPoint(place + 1);
    if (next < list.size() && IsLeftOut(list[next]))
        next = firstWithPoint(next + 1);
    if (next < list.size())
        ShowPage(next);
    else
        EndList();
}

void TutorialManager::ShowPage(std::size_t newPlace)
{
    const TutorialSheet& sheet = (*currentToturalList)[newPlace];
    place = newPlace;
    time = 0;
    touchesBeside = 0;
    waitDelay = isOverdue = false;
    HoldTime(false);
    Tutorial().currentPage = sheet;
    Tutorial().waitsForMoment = sheet.whenLit;
    Tutorial().noViewSkipButton = sheet.noViewSkipButton;
    page->Show(sheet);
    const bool isRest = Tutorial().tutorialIdx == kRest;
    buttonNextPage->SetActive(sheet.resume_AnyScreenTouch && !isRest);
    buttonNextPage2->SetActive(sheet.resume_AnyScreenTouch && isRest);
    RefreshPauseButton();
}

void TutorialManager::EndList()
{
    const TutorialPageList& ended = *currentToturalList;
    const bool isOfCamp = IsOfCamp();
    Close();
    if (isOfCamp)
        ShowTutorial_IgnoreCheck(false);
    NoteEnd(ended);
}

// Whoever ends a list, nothing of it is left behind: no pause, no cover, no turn to come.
void TutorialManager::Close()
{
    turning.Cancel();
    waitDelay = false;
    currentToturalList = nullptr;
    Tutorial().currentPage.reset();
    Tutorial().WaitEndGame = false;
    HoldTime(false);
    page->Hide();
    for (Object* button : {buttonNextPage, buttonNextPage2, blackScreen_WaitViewTime})
        button->SetActive(false);
    RefreshPauseButton();
}

bool TutorialManager::IsOfCamp() const
{
    const TutorialPageList* const ofCamp[] = {&pages.tutorial0, &pages.tutorialB, &pages.tutorialD};
    return std::ranges::count(ofCamp, currentToturalList) > 0;
}

void TutorialManager::RefreshPauseButton()
{
    if (GameProcess::sInstance)
        GameProcess::sInstance->RefreshPauseButton();
}

// For a story or a window, which lies above and takes the touches; a page of the camp also for the camp itself; and
// some for the button that they are about.
bool TutorialManager::HasToWait() const
{
    const Phase phase = Explore().phase;
    const bool isBeforeCamp = phase == Phase::Site || phase == Phase::Camp;
    const bool isCovered = WindowManager::instance && WindowManager::instance->IsShowChild();
    return StoryShown().isShown || Tutorial().waitsForMoment || isCovered ||
           (IsOfCamp() && (isBeforeCamp || page->IsCovered()));
}

// ---- time --------------------------------------------------------------------------------------------------------

void TutorialManager::HoldTime(bool hold)
{
    if (hold || holdsTime)
        SetTimeScale(hold ? 0 : 1);
    holdsTime = hold;
}

// While called soldiers arrive, or a battle ends, the game goes on under every page.
static bool IsSceneRunning()
{
    const GameProcess* battle = GameProcess::sInstance;
    return battle && (battle->viewSpawnUnitDirection || battle->viewEndDirection);
}

// A blow is about to fall or to be thrown back, or has just thrown somebody over.
static bool IsBlowNear(const GameProcess& battle)
{
    const auto isFlying = [](const Unit* unit) { return unit->isKnockBack() && !unit->IsPushedForABlink(); };
    return (battle.parryReady && battle.parryReady->object->IsActive()) ||
           std::ranges::any_of(battle.enemyList,
                               [](const Enemy* enemy) { return enemy->SecondsToSaidBlow() < kFarthest; }) ||
           std::ranges::any_of(battle.battleUnitList, isFlying);
}

// While nobody stands the field's own window says what to do, and the next wave comes with words of its own.
static bool IsFightBusy(bool canWait)
{
    const GameProcess* battle = GameProcess::sInstance;
    return battle && (battle->viewUnit0Window || battle->viewNextWaveDirection || (canWait && IsBlowNear(*battle)));
}

void TutorialManager::Update()
{
    for (Object* light : lights)
        light->SetActive(GameProcess::sInstance && GameProcess::sInstance->viewUnit0Window);
    if (!currentToturalList || !overlay->object->IsActive())
        return HoldTime(false);
    if (IsOfCamp() && (Explore().phase == Phase::March || page->IsScreenLeft()))
        return EndList();
    if (IsOfCamp() && place > 0 && page->IsLightOut()) // what the page before had asked for was taken back
        return ShowPage(place - 1);
    const TutorialSheet& sheet = (*currentToturalList)[place];
    if (sheet.whenLit && time >= waitViewTime && !page->IsOfUse()) // it was said, and heeded in another way
    {
        page->object->SetActive(false); // the next one may take its time
        return NextPage();
    }
    bool& waitsForMoment = Tutorial().waitsForMoment;
    waitsForMoment = (sheet.whenLit && !page->IsOfUse()) || IsFightBusy(sheet.whenLit && waitsForMoment);
    const bool waits = HasToWait();
    page->object->SetActive(!waits);
    blackScreen_WaitViewTime->SetActive(!waits && time < waitViewTime && sheet.resume_AnyScreenTouch);
    if (waits)
        return HoldTime(false);

    const bool wasDue = time >= sheet.resume_Time;
    time += UnscaledFrameTime();
    const bool isInBattle = Tutorial().tutorialIdx == kBattles || Tutorial().tutorialIdx == kRest;
    HoldTime(sheet.pausePlaying && isInBattle && !IsSceneRunning());
    const bool needsNoHint = Tutorial().NeedCheckParryingAble_Monster() && HasParried();
    if (page->IsHeeded() || needsNoHint || IsKnown(sheet))
        NextPage();
    else if (sheet.resume_Time > 0 && !wasDue && time >= sheet.resume_Time)
        LetGo();
}

// ---- colours -----------------------------------------------------------------------------------------------------

static void RecolourSprite(Sprite& sprite, Colour colour)
{
    const std::string& picture = sprite.Picture();
    const bool isBlack = picture == "white" && sprite.Tint() == Colour::black;
    if (picture != "alpha0" && sprite.Alpha() > 0 && !isBlack && !picture.starts_with("lock"))
        sprite.SetTint(colour);
}

void TutorialManager::Recolour()
{
    std::deque<Object*> transList{object};
    for (; !transList.empty(); transList.pop_front())
    {
        Object& next = *transList.front();
        transList.insert(transList.end(), next.Children().begin(), next.Children().end());
        if (auto* label = next.Get<Label>(); label && !(label->Ink() == Colour::white))
            label->SetInk(TutorialTextColor);
        if (auto* sprite = next.Get<Sprite>())
            RecolourSprite(*sprite, TutorialShapeColor);
    }
}

void TutorialManager::Describe(TypeBuilder<TutorialManager>& type)
{
    FIELDS(type, overlay, page, buttonNextPage, buttonNextPage2, blackScreen_TutorialA, blackScreen_TutorialA2,
           blackScreen_TutorialA3, lights, blackScreen_WaitViewTime, blackScreen_TutorialA_InBattle, waitViewTime,
           ChangeColor, TutorialShapeColor, TutorialTextColor);
    HANDLERS(type, OnClick_AnyScreen);
}
