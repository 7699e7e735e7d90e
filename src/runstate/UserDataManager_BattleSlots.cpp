/*
 * Keeps the counts of the battle slots that a run holds. A slot whose table row has accumulate set
 * is counted in units and gets a callCount of 1, while another slot gets the row's maxCount as
 * units and is counted in calls. Adding and setting create a slot that is not held yet; removing
 * and reading leave the dictionary's entries as they are.
 */
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/Counting.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/UserDataManager.h"

// The slot of the run, made if it is not held yet. Null, with a log line, if the table has no such slot.
static PlayData_BattleSlot* HeldOrNew(UserDataManager& run, std::string_view id)
{
    // Asked before the dictionary is touched, because operator[] below would leave an empty
    // pointer under an unknown id.
    if (!GameDataManager::Instance().GetBattleSlotData(id, true))
        return nullptr;
    auto& slot = run.battleSlotDict[std::string(id)];
    if (!slot)
        slot = std::make_shared<PlayData_BattleSlot>(id, 0, 0);
    return slot.get();
}

// Adds a signed count; removal comes here with a negative one. The sums are made in 64 bits so
// that they cannot overflow before Bounded brings them back to int.
static void Change(PlayData_BattleSlot& slot, int count)
{
    if (slot.originalGameData->accumulate)
    {
        slot.SetUnitCount(Bounded(std::int64_t{slot.unitCount()} + count));
        slot.callCount = 1;
    }
    else
    {
        slot.SetUnitCount(slot.originalGameData->maxCount);
        // Calls do not go below 0: 3 calls and a change of -5 give 0.
        slot.callCount = Bounded(std::int64_t{slot.callCount} + count, 0);
    }
}

void UserDataManager::AddBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount)
{
    if (PlayData_BattleSlot* slot = HeldOrNew(*this, battleSlotID))
        Change(*slot, unitOrCallCount);
    CheckNewModes();
}

void UserDataManager::SetBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount)
{
    PlayData_BattleSlot* slot = HeldOrNew(*this, battleSlotID);
    if (!slot)
        return;
    bool gathers = slot->originalGameData->accumulate;
    slot->SetUnitCount(gathers ? unitOrCallCount : slot->originalGameData->maxCount);
    slot->callCount = gathers ? 1 : unitOrCallCount;
}

// Who leaves is alive.
void UserDataManager::RemoveBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount)
{
    // Negated in 64 bits, as the lowest int has no positive counterpart. A slot that is not held
    // is not created, and one that runs out keeps its entry.
    if (auto* slot = battleSlotDict.Get(battleSlotID))
        Change(**slot, Bounded(-std::int64_t{unitOrCallCount}));
}

void UserDataManager::CheckAndAddBattleSlotUnitAndCallCount(std::string_view battleSlotID, int dead)
{
    if (dead <= 0)
        return;
    // A new id starts at 0 here. The slot itself is not changed.
    int& count = killBattleSlotUnitCountDict[std::string(battleSlotID)];
    count = Bounded(std::int64_t{count} + dead);
}

int RunData::GetBattleSlotUnitAndCallCount(std::string_view battleSlotID) const
{
    if (IsSameID(battleSlotID, "allunit"))
        return GetAllBattleSlotUnitCount();
    auto row = GameDataManager::Instance().GetBattleSlotData(battleSlotID, true);
    const auto* slot = row ? battleSlotDict.Get(battleSlotID) : nullptr;
    return !slot ? 0 : row->accumulate ? (*slot)->unitCount() : (*slot)->callCount;
}

int RunData::GetAllBattleSlotUnitCount() const
{
    int count = 0;
    for (const auto& [id, slot] : battleSlotDict)
        if (slot->originalGameData->accumulate)
            count += slot->unitCount();
    return count;
}

int UserDataManager::GetAbleAddBattleSlotUnitAndCallCount(std::string_view battleSlotID) const
{
    auto row = GameDataManager::Instance().GetBattleSlotData(battleSlotID, true);
    if (!row)
        return 0;
    const auto* slot = battleSlotDict.Get(battleSlotID);
    // With a maxCount of 30 and 12 units held there is room for 18; a slot counted in calls is
    // measured against kNoLimit instead.
    if (row->accumulate)
        return row->maxCount - (slot ? (*slot)->unitCount() : 0);
    return Bounded(std::int64_t{kNoLimit} - (slot ? (*slot)->callCount : 0));
}
