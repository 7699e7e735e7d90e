#include "engine/core/Engine.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/RunData.h"
#include "runstate/TutorialState.h"
#include "screens/march/MarchCards.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchSeats.h"

#include <algorithm>
#include <array>

// The row of the march: the party's front row, its others, then those who follow it.

static constexpr float kBehind = 36; // newcomers who wait for their seats

static std::string UnitOfSlot(const std::string& battleSlotID)
{
    return OrEmptyRow(GameDataManager::Instance().GetBattleSlotData(battleSlotID, true))->unitID;
}

static bool IsInParty(const PlayData_Unit& unit)
{
    return std::ranges::any_of(ReadRun()->unitList, [&](const auto& other) { return *other == unit; });
}

March_Unit* MarchManager::NewFigure()
{
    Object* made = Country().Bring(Spawn("March", "March_Unit", &Country().World()));
    return made ? made->Get<March_Unit>() : nullptr;
}

void MarchManager::Return(Figures& figures)
{
    for (const auto& figure : std::exchange(figures, {}))
        if (figure)
            Despawn(figure->object);
}

// ---- from the beginning ------------------------------------------------------------------------------------------

// Also those who are nobody's any more, because they fall or fade.
void MarchManager::ClearUnit()
{
    for (TweenHandle& call : std::exchange(later, {}))
        call.Cancel();
    for (Object* child : std::vector(Country().World().Children()))
        if (child->IsActiveSelf() && child->Get<March_Unit>())
            Despawn(child);
    for (Figures* figures : {&marchUnitList, &marchExitUnitList, &marchBattleEnemyList, &killed})
        figures->clear();
    placements.Clear();
    deadFollowers.clear();
    request_EndStore = false;
    Country().Stay();
}

void MarchManager::ResetMarch()
{
    Return(marchUnitList);
    Return(marchExitUnitList);
    Return(killed);
    deadFollowers.clear();
    float x = 0;
    bool hasLost = false;
    AddSoldiers(x);
    for (const char* slot : {kSwordmen, kPeople})
        MatchFollowers(slot, eRemoveAction::NONE, x, hasLost);
    viewRevivalMode = false;
    ViewUnitInfo(true);
    Country().Stay();
    SetPos(PosHere(), false, true);
}

// ---- who came and who left ---------------------------------------------------------------------------------------

bool MarchManager::ShowsTheBand() const
{
    std::ptrdiff_t soldiers = 0;
    for (const auto& figure : marchUnitList)
        if (figure && figure->IsSoldier())
        {
            if (!IsInParty(*figure->linkUnitPlayData))
                return false;
            ++soldiers;
        }
    return soldiers == std::ssize(ReadRun()->unitList) &&
           std::ranges::all_of(std::array{kSwordmen, kPeople}, [&](auto slot) {
               return std::ssize(FollowersOf(slot)) == std::max(ReadRun()->GetBattleSlotUnitAndCallCount(slot), 0);
           });
}

std::ptrdiff_t MarchManager::CountFallen() const
{
    return std::ranges::count_if(marchUnitList, [](const auto& figure) { return figure && figure->HasFallen(); });
}

void MarchManager::AddSoldiers(float x)
{
    for (const auto& unit : ReadRun()->unitList)
    {
        auto isHe = [&](const auto& figure) { return figure && figure->linkUnitPlayData == unit; };
        if (std::ranges::any_of(marchUnitList, isHe))
            continue;
        // The same soldier may have a new record, as after a change of the formation.
        auto isSame = [&](const auto& figure) {
            return figure && figure->IsSoldier() && *figure->linkUnitPlayData == *unit;
        };
        if (const auto known = std::ranges::find_if(marchUnitList, isSame); known != marchUnitList.end())
        {
            (*known)->linkUnitPlayData = unit;
            continue;
        }
        March_Unit* figure = NewFigure();
        if (!figure)
            return;
        figure->Init_Unit(this, unit);
        figure->Order_Target(x, kGroundY, true, false);
        marchUnitList.emplace_back(figure);
        x -= kBehind;
    }
}

const March_Unit* MarchManager::Leader() const
{
    const auto first = std::ranges::find_if(marchUnitList, &Ref<March_Unit>::operator bool);
    return first == marchUnitList.end() ? nullptr : first->Get();
}

MarchManager::Figures MarchManager::FollowersOf(const std::string& battleSlotID) const
{
    Figures followers;
    const std::string unitID = UnitOfSlot(battleSlotID);
    std::ranges::copy_if(marchUnitList, std::back_inserter(followers),
                         [&](const auto& figure) { return figure && figure->IsFollower(unitID); });
    return followers;
}

const March_Unit* MarchManager::FirstFollower(const std::string& battleSlotID) const
{
    const Figures followers = FollowersOf(battleSlotID);
    return followers.empty() ? nullptr : followers.front().Get();
}

// Those in front leave first, newcomers come from behind.
void MarchManager::MatchFollowers(const std::string& battleSlotID, eRemoveAction how, float& nextX, bool& hasLost)
{
    const Figures followers = FollowersOf(battleSlotID);
    const auto wanted = static_cast<std::size_t>(std::max(ReadRun()->GetBattleSlotUnitAndCallCount(battleSlotID), 0));
    for (std::size_t i = 0; i + wanted < followers.size(); ++i)
    {
        Dismiss(*followers[i], how);
        hasLost = true;
    }
    const std::string unitID = UnitOfSlot(battleSlotID);
    for (std::size_t i = followers.size(); i < wanted; ++i)
        if (March_Unit* figure = NewFigure())
        {
            figure->Init_Unit(this, unitID);
            figure->Order_Target(nextX, kGroundY, true, false);
            marchUnitList.emplace_back(figure);
            nextX -= kBehind;
        }
}

void MarchManager::Dismiss(March_Unit& figure, eRemoveAction how)
{
    std::erase(marchUnitList, Ref<March_Unit>(&figure));
    if (how == eRemoveAction::KILL)
        ShowDeath(figure);
    marchExitUnitList.emplace_back(&figure);
    figure.OrderExit(how);
}

bool MarchManager::DismissDeparted(eRemoveAction how)
{
    bool hasLost = false;
    for (const auto& figure : Figures(marchUnitList))
        if (figure && figure->IsSoldier() && !IsInParty(*figure->linkUnitPlayData))
        {
            Dismiss(*figure, how);
            hasLost = true;
        }
    return hasLost;
}

void MarchManager::ApplyMarch2()
{
    ApplyMarch2_Process(std::exchange(request_RemoveActionType, eRemoveAction::MISSING), false);
}

void MarchManager::ShowLosses(eRemoveAction how) { ApplyMarch2_Process(how, how == eRemoveAction::KILL); }

void MarchManager::ApplyMarch2_Process(eRemoveAction how, bool onlyView)
{
    constexpr float kSecondsBehind = 2, kStunned = 0.5f;
    if (alwaysViewUnitInfo)
        return ResetMarch();
    const bool changes = !ShowsTheBand();
    const Figures before = marchUnitList;
    bool hasLost = DismissDeparted(how);
    float last = 0;
    for (const auto& figure : marchUnitList)
        last = std::min(last, figure ? figure->x() : 0);
    float behind = last - kSecondsBehind * speedPerSec;
    AddSoldiers(behind);
    for (const char* slot : {kSwordmen, kPeople})
        MatchFollowers(slot, how, behind, hasLost);
    if (!onlyView && changes) // else those who are on their way go on
        SetPos(lastArrivalPos, false);
    for (const auto& figure : marchUnitList)
        if (figure && figure->moveTo && std::ranges::count(before, figure) == 0)
            figure->Appear(*figure->moveTo);
    viewRevivalMode = false;
    if (hasLost && how != eRemoveAction::EXIT && how != eRemoveAction::NONE)
        for (const auto& figure : marchUnitList)
            if (figure)
                figure->WaitTime(kStunned);
}

// ---- seats -------------------------------------------------------------------------------------------------------

// Whoever has lost his place in the party goes, whoever told nobody of it.
void MarchManager::RePosMarchUnit()
{
    DismissDeparted(eRemoveAction::MISSING);
    Figures row;
    for (const bool inFront : {true, false})
        for (const auto& unit : ReadRun()->unitList)
            if (unit->militiaPos == inFront)
                std::ranges::copy_if(marchUnitList, std::back_inserter(row), [&](const auto& figure) {
                    return figure && figure->IsSoldier() && *figure->linkUnitPlayData == *unit;
                });
    for (const char* slot : {kSwordmen, kPeople})
        std::ranges::copy(FollowersOf(slot), std::back_inserter(row));
    for (const auto& figure : marchUnitList)
        if (figure && std::ranges::find(row, figure) == row.end())
            Despawn(figure->object);
    marchUnitList = std::move(row);

    bool up = false;
    for (std::size_t i = 0; i < marchUnitList.size(); ++i)
    {
        marchUnitList[i]->SetPlaceInRow(static_cast<int>(i));
        if (marchUnitList[i]->IsSoldier())
            marchUnitList[i]->HPBar_Up(std::exchange(up, !up));
    }
}

std::vector<MarchSeat> MarchManager::Seats(eArrivalPos pos, float ahead) const
{
    const std::string swordman = UnitOfSlot(kSwordmen);
    std::vector<MarchGuest> guests;
    for (const auto& figure : marchUnitList)
        guests.push_back({figure->IsSoldier(), figure->IsSoldier() && figure->linkUnitPlayData->militiaPos,
                          figure->IsFollower(swordman), figure->MarchKey(), figure->HasFallen()});
    return SeatsInPicture(guests, pos, ahead);
}

void MarchManager::SetPos(eArrivalPos pos, bool fastMove, bool noMove, float beforeTime, bool onlyHero)
{
    RePosMarchUnit();
    const std::vector<MarchSeat> seats = Seats(pos);
    if (fastMove && !noMove && !seats.empty() && IsRunning()) // the eye moves, not the band
        Country().Pan(seats.front().x - marchUnitList.front()->x());
    OrderTo(seats, fastMove, noMove, beforeTime, onlyHero);
}

// beforeTime: so many seconds of marching short of their seats
void MarchManager::OrderTo(const std::vector<MarchSeat>& seats, bool fastMove, bool noMove, float beforeTime,
                           bool onlyHero)
{
    fallenInSeats = CountFallen();
    for (std::size_t i = 0; i < seats.size(); ++i)
        if (!onlyHero || marchUnitList[i]->IsSoldier())
            marchUnitList[i]->Order_Target(seats[i].x - speedPerSec * beforeTime, kGroundY + seats[i].beyond, noMove,
                                           fastMove || marchUnitList[i]->SkipsTheWay());
}

eArrivalPos MarchManager::Arrival(eArrivalPos usual, eArrivalPos instead)
{
    return lastArrivalPos = lastArrivalPos == instead ? eArrivalPos::LEFTMOST : usual;
}

void MarchManager::CloseRanks()
{
    constexpr float kFade = 0.5f;
    FadeOut(marchBattleEnemyList, kFade);
    if (Explore().currentPlace) // one sees where one is
        return SetPos(PosHere(), true);
    placements.HideAll(kFade);
    SetPos(Arrival(eArrivalPos::CENTER, eArrivalPos::LEFTMOST2), true);
}

void MarchManager::ApplyMarch()
{
    if (alwaysViewUnitInfo)
        return ResetMarch();
    if (std::exchange(request_EndStore, false))
        return ApplyMarch2_Process(eRemoveAction::EXIT, false);
    if (!ShowsTheBand()) // a reward has brought somebody
        ApplyMarch2_Process(eRemoveAction::MISSING, true);
    CloseRanks();
}

static bool IsAtStop()
{
    const Phase phase = Explore().phase;
    const bool rests = phase == Phase::Camp || phase == Phase::Orders;
    return phase == Phase::Site || phase == Phase::Visit || phase == Phase::Leaving ||
           (rests && Explore().currentPlace);
}

// The middle belongs to the fire. At a stop the band stands before whoever is there.
eArrivalPos MarchManager::PosHere()
{
    if (!IsAtStop())
        lastArrivalPos = eArrivalPos::CENTER;
    return lastArrivalPos;
}

void MarchManager::March_Camping() { SetPos(PosHere(), !IsAtStop()); }

// ---- on the road -------------------------------------------------------------------------------------------------

void MarchManager::GotoNextSite()
{
    constexpr float kFarAway = 1000;
    if (const March_Unit* leader = Leader())
        Country().GoAlong(leader->x());
    for (const auto& figure : marchUnitList)
        if (figure)
            figure->Order_Target(figure->x() + kFarAway, figure->object->LocalPosition().y, false, false);
}

void MarchManager::EnterSite() { Return(marchExitUnitList); }

// Nobody waits for those who aren't seen.
bool MarchManager::IsPartyWalking() const
{
    const auto walking =
        std::ranges::count_if(marchUnitList, [](const auto& figure) { return figure && figure->moveTo; });
    return isMain && IsRunning() && walking > 0 && 2 * walking >= static_cast<long>(marchUnitList.size());
}
