/*
 * Brings soldiers into the party, seats them in one of two rows and records how they leave.
 * CreateUnit seats a soldier, or lets him wait in discardUnit when both rows are full. Those who
 * leave may be noted in spiritUnitList or dischargedUnitList, and CreateUnit clears these notes
 * when the same ID joins again. hadUnitList keeps who has ever been seated that way, which
 * AbleGetUnit uses to offer nobody twice.
 */
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

static constexpr int kUnitsInRow = 4;

// Who the table recommends for a row goes there while it has room; then his weapon decides.
static bool GoesToMilitia(const OriginalGameData_Unit& unit, int militias, int archers)
{
    if (!Explore().battleViewMode)
    {
        // The sword is asked first, so a soldier recommended for both rows goes to the front while
        // it has room.
        if (militias < kUnitsInRow && unit.recommendType_Sword)
            return true;
        if (archers < kUnitsInRow && unit.recommendType_Archer)
            return false;
        // Without a recommendation an equal count goes to the front: 2 and 2 seats him there,
        // while 3 and 2 leaves it to his weapon.
        if (!unit.recommendType_Sword && !unit.recommendType_Archer && militias <= archers)
            return true;
        // A full row sends its own kind to the other one: with 4 in front, a MILITIA goes to the
        // back.
        if (militias >= kUnitsInRow && unit.type == eUnit_Type::MILITIA)
            return false;
        if (archers >= kUnitsInRow && unit.type == eUnit_Type::ARCHER)
            return true;
    }
    return unit.type != eUnit_Type::ARCHER;
}

static int CountMilitias(const RunData& run)
{
    return static_cast<int>(
        std::count_if(run.unitList.begin(), run.unitList.end(), [](const auto& member) { return member->militiaPos; }));
}

bool RunData::ComesToTheFront(const OriginalGameData_Unit& joining) const
{
    const int militias = CountMilitias(*this);
    return GoesToMilitia(joining, militias, static_cast<int>(unitList.size()) - militias);
}

bool RunData::IsPartyFull() const
{
    const int militias = CountMilitias(*this);
    // Both rows must be full, not just eight soldiers in all: 5 in front and 3 behind still leave
    // a seat.
    return militias >= kUnitsInRow && static_cast<int>(unitList.size()) - militias >= kUnitsInRow;
}

// Who waits for a seat already is the one who comes.
static std::shared_ptr<PlayData_Unit> TakeWaitingOrNew(std::vector<std::shared_ptr<PlayData_Unit>>& waiting,
                                                       std::string_view unitID)
{
    const auto found = std::ranges::find(waiting, unitID, &PlayData_Unit::originalUnitDataID);
    if (found == waiting.end())
        return std::make_shared<PlayData_Unit>(unitID);
    // The handle is copied before the erase, which would otherwise leave nothing to return.
    auto unit = *found;
    waiting.erase(found);
    return unit;
}

std::shared_ptr<PlayData_Unit> UserDataManager::CreateUnit(std::string_view unitID, bool noAdd)
{
    if (!GameDataManager::Instance().GetUnitData(unitID, true))
        return nullptr;
    auto unit = noAdd ? std::make_shared<PlayData_Unit>(unitID) : TakeWaitingOrNew(discardUnit, unitID);
    if (noAdd)
        tmpUnitList_ForSaveData.push_back(unit);
    else if (IsPartyFull())
        discardUnit.push_back(unit);
    else
    {
        // The row is chosen before he is in unitList, so he isn't counted himself.
        unit->militiaPos = ComesToTheFront(*unit->originalGameData);
        const std::string& id = unit->originalUnitDataID; // the one given may lie in a list that changes
        // Erased before the spirits are looked at, so that both notes go if he has both. Coming
        // back as a spirit counts as a revival; only otherwise is the goodbye taken back from
        // dischargeUnitCount.
        const bool saidGoodbye = std::erase(dischargedUnitList, id) > 0;
        unitList.push_back(unit);
        if (auto spirit = std::find(spiritUnitList.begin(), spiritUnitList.end(), id); spirit != spiritUnitList.end())
        {
            spiritUnitList.erase(spirit);
            ++reviveUnitCnt;
        }
        else if (saidGoodbye)
            --dischargeUnitCount;
        if (!Contains(hadUnitList, id))
            hadUnitList.push_back(id);
        CheckNewModes();
    }
    return unit;
}

// Out of a save: to where he was, even if the party is full by now.
std::shared_ptr<PlayData_Unit> UserDataManager::CreateUnit(const Saved_PlayData_Unit& saved)
{
    if (!GameDataManager::Instance().GetUnitData(saved.originalUnitDataID, true))
        return nullptr;
    auto unit = std::make_shared<PlayData_Unit>(saved.originalUnitDataID, saved.uniqueID);
    // Copies only the UnitValues part; the IDs were set by the constructor.
    static_cast<UnitValues&>(*unit) = saved;
    unit->SetHP(saved.mHP);
    unit->upgradeLv = std::clamp(saved.upgradeLv, 0, 1);
    // The counter is shared by all units, so the last one loaded decides its value.
    PlayData_Unit::cnt = saved.cnt;
    (saved.noAdd ? tmpUnitList_ForSaveData : unitList).push_back(unit);
    return unit;
}

void UserDataManager::RemoveUnit(std::string_view unitID)
{
    auto unit = std::find_if(unitList.begin(), unitList.end(),
                             [&](const auto& member) { return member->originalUnitDataID == unitID; });
    if (unit == unitList.end())
        return;
    // Leaves no note of him as a spirit or as discharged, unlike the ways out below.
    unitList.erase(unit);
    CheckNewModes();
}

void UserDataManager::RemoveUnit(int uniqueID, bool spirit)
{
    auto unit = std::find_if(unitList.begin(), unitList.end(),
                             [&](const auto& member) { return member->uniqueID == uniqueID; });
    if (unit == unitList.end())
        return;
    // Noted before the erase, since the unit may end with it. CreateUnit finds the ID here when he
    // is revived.
    if (spirit)
        spiritUnitList.push_back((*unit)->originalUnitDataID);
    unitList.erase(unit);
    CheckNewModes();
}

void UserDataManager::DischargeUnit(int uniqueID)
{
    const auto unit = GetUnitData(uniqueID);
    if (!unit)
        return;
    ++dischargeUnitCount;
    // Noted first, so that the CheckNewModes in RemoveUnit already sees the goodbye.
    dischargedUnitList.push_back(unit->originalUnitDataID);
    RemoveUnit(uniqueID, false);
}

// Who was of the band, and has come back from wherever he was, isn't lost: he goes with a goodbye, too.
void UserDataManager::TurnAway(const std::shared_ptr<PlayData_Unit>& unit)
{
    const std::string& id = unit->originalUnitDataID;
    // The erase stands first, so he stops waiting in any case. No goodbye is counted if he wasn't
    // waiting, was never in the band, has his like in the party or was discharged before.
    if (std::erase(discardUnit, unit) == 0 || !Contains(hadUnitList, id) || HasUnit(id) ||
        Contains(dischargedUnitList, id))
        return;
    // Taken off the spirits, so that he isn't noted as both lost and discharged.
    std::erase(spiritUnitList, id);
    ++dischargeUnitCount;
    dischargedUnitList.push_back(id);
}

void UserDataManager::AddMissingUnit(std::string_view unitID)
{
    if (!Contains(missingUnitList, unitID))
        missingUnitList.emplace_back(unitID);
}

bool RunData::HasUnit(std::string_view unitID) const
{
    return std::any_of(unitList.begin(), unitList.end(),
                       [&](const auto& unit) { return IsSameID(unit->originalUnitDataID, unitID); });
}

bool RunData::HasAndHadUnit(std::string_view unitID) const
{
    return HasUnit(unitID) || std::any_of(hadUnitList.begin(), hadUnitList.end(),
                                          [&](const std::string& had) { return IsSameID(had, unitID); });
}

bool UserDataManager::AbleGetUnit(std::string_view unitID) const
{
    auto isHe = [&](std::string_view id) { return IsSameID(id, unitID); };
    return !HasAndHadUnit(unitID) && std::ranges::none_of(ReserveGetUnitList, isHe) &&
           std::ranges::none_of(discardUnit, isHe, &PlayData_Unit::originalUnitDataID);
}

int RunData::GetAliveUnitCount() const
{
    return static_cast<int>(
        std::count_if(unitList.begin(), unitList.end(), [](const auto& unit) { return unit->hp() > 0; }));
}

std::shared_ptr<PlayData_Unit> RunData::GetUnitData(int uniqueID) const
{
    // Looks only through the party; those who wait or were made with noAdd aren't found.
    for (const auto& unit : unitList)
        if (unit->uniqueID == uniqueID)
            return unit;
    return nullptr;
}
