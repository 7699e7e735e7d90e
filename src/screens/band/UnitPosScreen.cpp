/*
 * Shows the band's seats in two rows and lets the player change their order by touching or
 * dragging. A change is tried through BandRows, and the outcome goes to Changed, which notes a
 * success in applyed, tells the marches and then cancels the choice, so that the seats are filled
 * anew. The choice is kept as a uniqueID and not as a seat, and Refresh looks for its seat again
 * each time. A carried seat stays in dragged until PutBack returns it. Hide reads applyed to
 * decide whether the marches must be reset.
 */
#include "screens/band/UnitPosScreen.h"

#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "framework/TextInfo.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/UnitDetailInfo.h"
#include "screens/WindowAppellation.h"
#include "screens/band/BandRows.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/march/MarchManager.h"

#include <algorithm>
#include <cmath>

void UnitPosScreen::OnCreate()
{
    BaseWindow::OnCreate();
    // Empty seats get their handlers here too, since any seat may be filled later. Both lists must
    // hold their seats by now.
    for (const auto* row : {&unitInfoList_militia, &unitInfoList_archer})
        for (UnitInfo_UnitPos* seat : *row)
            LetBeDragged(*seat);
}

// It was opened from a story or from the developers' list of battles, and gives way to it again.
static bool LiesOver() { return StoryShown().isShown || Explore().battleViewMode; }

void UnitPosScreen::Show()
{
    object->SetActive(true);
    unitDetailInfo->object->SetActive(false);
    backButton->SetActive(LiesOver());
    beforeFirstMarch->SetActive(Explore().phase == Phase::ChapterStart);
    // Cancel also fills both rows through Refresh, so the screen needs no other call to show the
    // present band.
    Cancel();
    Tell(&MarchWatcher::March_Camping);
    const GameDataManager& texts = GameDataManager::Instance();
    labelNoSword->SetText(texts.GetText("text_nounit_sword"));
    labelNoArcher->SetText(texts.GetText("text_nounit_archer"));
}

static void ViewMarch(bool isShown)
{
    // Without a main march there is nothing to show or hide, and the call does nothing.
    if (MarchManager* march = MarchManager::marchManager_main)
        march->object->SetActive(isShown);
}

// The marches stand anew where the order has changed.
void UnitPosScreen::Hide()
{
    object->SetActive(false);
    // A lesson may have hidden the march. It comes back before the early return below, whether or
    // not the order has changed.
    ViewMarch(true);
    // Reads the flag and clears it in one step, so the next visit starts without a change and a
    // second Hide doesn't reset the marches again.
    if (!std::exchange(applyed, false))
        return;
    Tell(&MarchWatcher::ResetMarch);
    Tell(&MarchWatcher::Request_HPEffectView);
}

void UnitPosScreen::Cancel()
{
    // While a lesson's page wants the march hidden, FollowLesson hides it again at the next
    // Update.
    ViewMarch(true);
    // A drag ends with the choice: the carried seat goes home before the rows are filled anew.
    PutBack();
    selected = kNobody;
    Refresh();
}

// ---- what is seen ------------------------------------------------------------------------------------------------

void UnitPosScreen::Refresh()
{
    const BandRows rows;
    // Fill's results serve twice: zero brings up the label for an empty row, and ShowChoice takes
    // the count as the index of the first free seat.
    const std::size_t inFront = Fill(unitInfoList_militia, rows.front), behind = Fill(unitInfoList_archer, rows.back);
    labelNoSword->object->SetActive(inFront == 0);
    labelNoArcher->object->SetActive(behind == 0);
    ShowChoice(inFront, behind);
}

void UnitPosScreen::ShowChoice(std::size_t inFront, std::size_t behind)
{
    // All three marks go off first, so the early return below leaves none of them on somebody
    // chosen before.
    for (Object* mark : {selectObject, select2OtherPos, neighbour})
        mark->SetActive(false);
    // A switched-off seat counts as empty, so it is ruled out before its soldier is looked at.
    const auto isChosen = [this](const UnitInfo_UnitPos* seat) {
        return seat->object->IsActiveSelf() && seat->playUnitData->uniqueID == selected;
    };
    const bool isInFront = std::ranges::any_of(unitInfoList_militia, isChosen);
    // If he isn't in front, the archers' row is searched. Finding him in neither row means that
    // nobody is chosen.
    const auto& row = isInFront ? unitInfoList_militia : unitInfoList_archer;
    const auto seat = std::ranges::find_if(row, isChosen);
    // The button is only dimmed to half and not switched off: a touch on it then brings up the
    // notice from AskForChoice.
    button_UnitDetail->SetAlpha(seat == row.end() ? 0.5f : 1);
    if (seat == row.end())
    {
        selected = kNobody; // he has left the band, or nobody was chosen
        return;
    }
    // The notice asked for a choice, and now there is one.
    if (asking)
        asking->Despawn();
    selectObject->SetActive(true);
    selectObject->SetLocalPosition((*seat)->object->LocalPosition());
    MarkNeighbour(row, **seat);
    const auto& others = isInFront ? unitInfoList_archer : unitInfoList_militia;
    // Seats are taken to fill from the start of the list. With 2 soldiers in the other row,
    // others[2] is the first free seat and gets the mark; if that row is full, the index would lie
    // past its end and the mark stays off.
    const std::size_t free = isInFront ? behind : inFront;
    select2OtherPos->SetActive(free < others.size());
    if (free < others.size())
        select2OtherPos->SetLocalPosition(others[free]->object->LocalPosition());
}

// A lesson may want the band out of sight.
static void FollowLesson()
{
    const auto& page = Tutorial().currentPage;
    // A page that sets neither flag leaves the march as it is. If both are set, hiding wins.
    if (page && (page->unitListMarchManagerViewOff || page->unitListMarchManagerViewOn))
        ViewMarch(!page->unitListMarchManagerViewOff);
}

void UnitPosScreen::MarkNeighbour(const std::vector<UnitInfo_UnitPos*>& row, const UnitInfo_UnitPos& seat)
{
    // Takes the first other soldier in the list's order, who needn't sit right beside the chosen
    // one.
    const auto beside = std::ranges::find_if(
        row, [&seat](const UnitInfo_UnitPos* other) { return other != &seat && other->object->IsActiveSelf(); });
    neighbour->SetActive(beside != row.end());
    if (beside != row.end())
        neighbour->SetLocalPosition((*beside)->object->LocalPosition());
}

void UnitPosScreen::Update()
{
    FollowLesson();
    // Lessons are followed before this test, so they work even where no title can be shown.
    if (!UserDataManager::sInstance || !labelTopAppellation)
        return;
    const auto top = Run().GetTopAppellation();
    // The last title stands in when there is no top one; with neither, the label is hidden.
    const auto title = top ? top : Run().GetLastAppellation();
    labelTopAppellation->object->SetActive(title != nullptr);
    if (title)
        labelTopAppellation->SetText(
            GameDataManager::Instance().CheckAndSetLanguageStr(title->originalGameData->top_longName));
}

// ---- by touches --------------------------------------------------------------------------------------------------

void UnitPosScreen::Changed(bool isDone)
{
    // A refused change leaves applyed alone, so an earlier success in the same visit still counts
    // at Hide.
    if (isDone)
    {
        applyed = true;
        Tell(&MarchWatcher::March_Camping);
    }
    Cancel();
}

void UnitPosScreen::OnClick_SelectUnit(Object& seat)
{
    RunHostNow().TutorialEvent(eTutorialEvent::TouchOfMapButton);
    const auto& soldier = seat.Get<UnitInfo_UnitPos>()->playUnitData;
    // With nobody chosen, touching soldier 5 chooses him. Touching 5 again then cancels, while
    // touching 8 exchanges 5 and 8 and leaves nobody chosen.
    if (selected == kNobody)
    {
        selected = soldier->uniqueID;
        Refresh();
    }
    else if (selected == soldier->uniqueID)
        Cancel();
    else
        Changed(BandRows().Exchange(selected, soldier->uniqueID));
}

void UnitPosScreen::OnClick_SelectUnit_AddEmpty()
{
    // The free seat's mark shows only beside a choice; a touch without one changes nothing.
    if (selected != kNobody)
        Changed(BandRows().StepAcross(selected));
}

// Who has read about one soldier hasn't chosen him to change places with the next.
void UnitPosScreen::OnClick_UnitDetailInfo()
{
    const auto soldier = Run().GetUnitData(selected);
    if (!soldier)
        return AskForChoice(*object, asking);
    // The soldier was fetched before Cancel clears selected, so the order of the two calls may not
    // be turned round with the lookup.
    unitDetailInfo->Show(soldier);
    Cancel();
}

void AskForChoice(Object& screen, Ref<TextInfo>& asking)
{
    constexpr float kOnTheGround = 172; // on the dark ground before the band
    // Only one notice stands at a time. The caller keeps the reference, so that it can take the
    // notice away itself, as ShowChoice does.
    if (asking)
        asking->Despawn();
    asking = TextInfo::PutBelow(&screen, {0, kOnTheGround});
    if (asking)
        asking->ShowText_Outline(26, GameDataManager::Instance().GetText("text_choose_first"));
}

void UnitPosScreen::OnClick_AppellationList()
{
    if (WindowAppellationList::sInstance)
        WindowAppellationList::sInstance->Show();
}

bool UnitPosScreen::OnBackKey()
{
    // Goes back one step at a time: first the choice is dropped, then, before the first march, the
    // band can be chosen again, and only then is the screen left. The key counts as handled in
    // each case.
    if (selected != kNobody)
        Cancel();
    else if (beforeFirstMarch->IsActive() && EditPlayerUnit::sInstance)
        EditPlayerUnit::sInstance->OnClick_ChooseAgain();
    else
        OnClick_Back();
    return true;
}

void UnitPosScreen::OnClick_Back()
{
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    if (LiesOver())
        Hide();
    else
        RunHostNow().OnclickMenu_Default();
}

// ---- by dragging -------------------------------------------------------------------------------------------------

void UnitPosScreen::LetBeDragged(UnitInfo_UnitPos& seat)
{
    auto* area = seat.object->Get<HitArea>();
    // The handlers keep a reference to the seat itself and not to its place in the list, so the
    // seat must live as long as its area calls them.
    area->OnDrag([this, &seat](const Pointer& pointer) { Drag(seat, pointer); });
    // A press notes where the finger came down. Its release matters only for the seat being
    // carried; a plain touch never set dragged and so drops nothing.
    area->OnPress([this, &seat](bool down, const Pointer& pointer) {
        if (down)
            pressedAt = pointer.at;
        else if (dragged == &seat)
            Drop(pointer.at);
    });
}

// He follows the finger, over everybody else. A second finger carries nobody.
void UnitPosScreen::Drag(UnitInfo_UnitPos& seat, const Pointer& pointer)
{
    constexpr float kStart = 12; // nearer it is a touch
    // Measured from the press: 8 across and 8 up is about 11.3 and still a touch, 8 and 9 is about
    // 12.04 and starts the drag. Once started, the seat follows even back to where it began.
    if (!dragged && (pointer.at - pressedAt).Length() > kStart)
    {
        dragged = &seat;
        // Must be noted before the seat first moves, because PutBack has no other record of its
        // place.
        draggedFrom = seat.object->LocalPosition();
        seat.object->Get<Widget>()->SetDepth(1);
    }
    if (dragged == &seat)
        seat.object->SetLocalPosition(seat.object->Parent()->ToLocal({pointer.at.x, pointer.at.y, 0}));
}

UnitInfo_UnitPos* UnitPosScreen::SeatAt(Vec2 canvasPoint) const
{
    // Tests each seat's rectangle round its middle. A point exactly on the edge is outside: with a
    // width of 100, 49 from the middle hits and 50 doesn't. Where seats overlap, the one in front
    // wins, as its row is searched first.
    for (const auto* row : {&unitInfoList_militia, &unitInfoList_archer})
        for (UnitInfo_UnitPos* seat : *row)
        {
            const Vec2 away = seat->object->Parent()->ToLocal({canvasPoint.x, canvasPoint.y, 0}).XY() -
                              seat->object->LocalPosition().XY();
            const Vec2 size = seat->object->Get<Widget>()->Size();
            if (std::abs(away.x) < size.x / 2 && std::abs(away.y) < size.y / 2)
                return seat;
        }
    return nullptr;
}

void UnitPosScreen::Drop(Vec2 canvasPoint)
{
    UnitInfo_UnitPos* seat = dragged;
    // Comes before SeatAt, which measures from where seats lie now: the carried seat lies under
    // the finger and could be found instead of the goal. It also clears dragged, hence the copy
    // above.
    PutBack();
    UnitInfo_UnitPos* goal = SeatAt(canvasPoint);
    // This runs the whole touch logic, so if somebody else was already chosen, the two change
    // places.
    if (goal == seat)
        return OnClick_SelectUnit(*seat->object); // a touch by an unsteady hand
    if (!goal)
        return Cancel();
    const int soldier = seat->playUnitData->uniqueID;
    if (goal->object->IsActiveSelf())
        return Changed(BandRows().Exchange(soldier, goal->playUnitData->uniqueID));
    // An empty seat matters only by its row. In his own row nothing is tried, and Changed(false)
    // just cancels; in the other row he steps across, whichever empty seat was hit.
    const bool wasInFront = std::ranges::count(unitInfoList_militia, seat) > 0;
    const bool goesToFront = std::ranges::count(unitInfoList_militia, goal) > 0;
    Changed(wasInFront != goesToFront && BandRows().StepAcross(soldier));
}

void UnitPosScreen::PutBack()
{
    // Called from Cancel, Drop and OnDisable, often with nobody carried; then it must not touch
    // any seat, as draggedFrom is out of date.
    if (!dragged)
        return;
    dragged->object->SetLocalPosition(draggedFrom);
    dragged->object->Get<Widget>()->SetDepth(0);
    dragged = nullptr;
}

void UnitPosScreen::Describe(TypeBuilder<UnitPosScreen>& type)
{
    FIELDS(type, unitInfoList_militia, unitInfoList_archer, unitDetailInfo, labelTopAppellation, labelNoSword,
           labelNoArcher, select2OtherPos, selectObject, neighbour, button_UnitDetail, backButton, beforeFirstMarch);
    HANDLERS(type, OnClick_SelectUnit, OnClick_SelectUnit_AddEmpty, OnClick_UnitDetailInfo, OnClick_AppellationList,
             OnClick_Back);
}
