/*
 * Turns a run into plain data for a save and builds a run from such data. Loading starts a new
 * run, lays the saved values over it and then restores upgrades, units, battle slots, relics,
 * titles and story calls in turn, leaving out what the tables do not know. The flag restoring is
 * still set when SetSavedData succeeds; SetSavedData_Tag puts the tags back and clears it, so it
 * has to follow.
 */
#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/Counting.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_UserDataManager.h"
#include "runstate/UserDataManager.h"

// Anybody can write a save. Whatever it says, the run must be able to go on counting.
static constexpr int kMostCounted = 1 << 30;

static void BoundCounts(RunValues& run)
{
    // Half of the int range is the limit, which leaves room for further adding. A new counter in
    // RunValues needs its place in this list, or it is loaded as the save has it.
    for (int* count : {&run.mGold, &run.mFood, &run.mPowder, &run.mFatigue, &run.dischargeUnitCount,
                       &run.winningstreak_max, &run.winningstreak_count, &run.failcount, &run.reviveUnitCnt,
                       &run.getRelicCount, &run.chapter, &run.visitSite})
        *count = std::clamp(*count, 0, kMostCounted);
    // Kept apart from the others because -1 is a permitted day.
    run.day = std::clamp(run.day, -1, kMostCounted);
    for (auto& [unit, level] : run.upgradeUnitLvDict)
        level = std::clamp(level, 0, 1);
}

Saved_UserDataManager UserDataManager::GetSavedData()
{
    Saved_UserDataManager saved;
    // Copies the whole RunValues part, so a field added there is saved without another line here.
    static_cast<RunValues&>(saved) = *this;
    saved.playerDataID = playerDataID;
    saved.potion = potion();
    saved.arrow_fire = arrow_fire();
    saved.arrow_thunder = arrow_thunder();
    // Only the numbers of the units go in here. Their data reaches SetSavedData as a separate
    // list.
    for (const auto& unit : unitList)
        saved.unitList.push_back(unit->uniqueID);
    for (const auto& unit : discardUnit)
        saved.discardUnit.push_back(unit->uniqueID);
    for (const auto& [id, slot] : battleSlotDict)
        saved.battleSlotDict[id] = slot->GetSavedData();
    for (const auto& [id, relic] : relicDict)
        if (GameDataManager::Instance().GetRelic(id, false))
            saved.relicDict[id] = relic->GetSavedData();
    for (const auto& title : appellationList)
        saved.appellationList.push_back(title->GetSavedData());
    for (const auto& call : dynamcCallStoryEncounterList)
        saved.dynamcCallStoryEncounterList.push_back(call->GetSavedData());
    // Makes the list present even if it stays empty, so that it differs from a save that has no
    // such list.
    saved.topAppellationHistoryList.emplace();
    for (const auto& title : topAppellationHistoryList)
        saved.topAppellationHistoryList->push_back(title->originalGameDataID);
    return saved;
}

bool UserDataManager::SetSavedData(const Saved_UserDataManager& data, const std::vector<Saved_PlayData_Unit>& units)
{
    // Checked before anything is changed, so a refused save leaves the present run as it was.
    if (!GameDataManager::Instance().GetPlayerData(PlayerDataOf(data.modeList, data.playerDataID), true))
        return false;
    restoring = true;
    StartRun(data.modeList, data.playerDataID);
    addAppellationNoticeList.clear();
    // Has to come after StartRun, whose starting values would otherwise replace the saved ones.
    // The counts are bounded right after, before anything else uses them.
    static_cast<RunValues&>(*this) = data;
    BoundCounts(*this);
    SetPotion(data.potion);
    // Set only if the save has both numbers. With a shared count the second call decides: 4 fire
    // and 6 thunder end as 6 for both.
    if (data.arrow_fire && data.arrow_thunder)
    {
        SetArrow_fire(*data.arrow_fire);
        SetArrow_thunder(*data.arrow_thunder);
    }
    KeepKnownUpgrades(); // before the soldiers, whose health depends on them
    RestoreUnits(units);
    // Needs RestoreUnits to have run, as that clears both lists. A discarded number whose unit was
    // not created again is passed over.
    std::ranges::copy_if(tmpUnitList_ForSaveData, std::back_inserter(discardUnit),
                         [&](const auto& unit) { return Contains(data.discardUnit, unit->uniqueID); });
    RestoreBattleSlots(data.battleSlotDict);
    RestoreRelics(data.relicDict);
    RestoreTitles(data);
    RestoreStoryCalls(data.dynamcCallStoryEncounterList);
    return true;
}

void UserDataManager::SetSavedData_Tag(const Saved_UserDataManager& data)
{
    tagDict = data.tagDict;
    restoring = false;
}

// Of an upgrade that has fewer levels than it had, the highest stays.
void UserDataManager::KeepKnownUpgrades()
{
    OrderedMap<std::string, int> known;
    // A level of 5 where the table now ends at 3 becomes 3. Unknown upgrades and levels of 0 or
    // less are dropped.
    for (const auto& [name, level] : UpgradeLvDict)
        if (int highest = GameDataManager::Instance().GetUpgradeMaxLevel(name, true); highest > 0 && level > 0)
            known[name] = std::min(level, highest);
    UpgradeLvDict = std::move(known);
    // Runs after the new levels are in place, so that it works with these and not with the saved
    // ones.
    PrepareUpgradeValue();
}

void UserDataManager::RestoreUnits(const std::vector<Saved_PlayData_Unit>& units)
{
    unitList.clear();
    discardUnit.clear();
    tmpUnitList_ForSaveData.clear();
    // Numbers of the units created so far. Of two saved units with one number the first created
    // keeps it; a unit that could not be created does not block its number.
    std::vector<int> taken;
    for (const Saved_PlayData_Unit& saved : units)
        if (saved.uniqueID < 0 || saved.uniqueID >= kMostCounted || Contains(taken, saved.uniqueID))
            ConsoleLogError(Format("{0}, number {1} of the saved run, is left out: the number is taken or is none",
                                   saved.originalUnitDataID, saved.uniqueID));
        else if (CreateUnit(saved))
            taken.push_back(saved.uniqueID);
    // Whoever joins from now on gets a number of his own, whatever the save says.
    int highest = taken.empty() ? -1 : *std::max_element(taken.begin(), taken.end());
    // With a highest number of 41 the counter becomes at least 42, and a counter already above
    // that stays. Numbers from kMostCounted up were refused above, so the lower bound cannot pass
    // the upper one.
    PlayData_Unit::cnt = Bounded(PlayData_Unit::cnt, highest + 1, kMostCounted);
}

void UserDataManager::RestoreBattleSlots(const OrderedMap<std::string, Saved_PlayData_BattleSlot>& slots)
{
    battleSlotDict.clear();
    for (const auto& [id, saved] : slots)
        if (GameDataManager::Instance().GetBattleSlotData(saved.originalDataID, true))
            battleSlotDict[id] =
                std::make_shared<PlayData_BattleSlot>(saved.originalDataID, saved.mUnitCount, saved.callCount);
}

void UserDataManager::RestoreRelics(const OrderedMap<std::string, Saved_PlayData_Relic>& relics)
{
    relicDict.clear();
    // A count of 0 or less means that the relic is not held, so it gets no entry. The table is
    // asked for the id inside the saved relic, while the key of the entry is taken over as it is.
    for (const auto& [id, saved] : relics)
        if (saved.count > 0 && GameDataManager::Instance().GetRelic(saved.originalGameDataID, true))
        {
            auto relic = std::make_shared<PlayData_Relic>(saved.originalGameDataID);
            relic->count = std::min(saved.count, kMostCounted);
            relic->newMark = saved.newMark;
            relicDict[id] = relic;
        }
}

void UserDataManager::RestoreTitles(const Saved_UserDataManager& data)
{
    auto isKnown = [](const std::string& id) {
        return GameDataManager::Instance().GetAppellation(id, true) != nullptr;
    };
    // Relies on AddAppellation putting the new title at the end of the list, where its count is
    // then set.
    for (const Saved_PlayData_Appellation& saved : data.appellationList)
        if (isKnown(saved.originalGameDataID) && AddAppellation(saved.originalGameDataID))
            appellationList.back()->count = saved.count;
    if (data.topAppellationHistoryList)
        for (const std::string& id : *data.topAppellationHistoryList)
            if (isKnown(id))
                topAppellationHistoryList.push_back(std::make_shared<PlayData_Appellation>(id));
    // The top title is not read from the save by itself; it is the last of the history, or null if
    // there is none.
    topAppellation = topAppellationHistoryList.empty() ? nullptr : topAppellationHistoryList.back();
}

using Call = std::shared_ptr<PlayData_DynamicCallStoryEncounter>;
using SavedCall = Saved_PlayData_DynamicCallStoryEncounter;

// The table may have changed since the run was saved. Rows of one encounter are told apart by their order, or if their
// number changed, by their place in the table, as long as that still fits.
static Call FindCall(const std::vector<Call>& calls, const std::vector<SavedCall>& saves, const SavedCall& saved)
{
    Call sameKey;
    std::vector<Call> sameEncounter;
    for (const Call& call : calls)
    {
        if (call->originalGameData->mKey == saved.key)
            sameKey = call;
        if (call->encounterID() == saved.encounterID)
            sameEncounter.push_back(call);
    }
    if (saved.encounterID.empty()) // the saves of the first versions
        return sameKey;
    auto isSame = [&](const SavedCall& other) { return other.encounterID == saved.encounterID; };
    // How often the encounter occurs in the save, and below, how many of these come before this
    // one. For saves A, B, A the last has 2 and 1, and so gets the second A of the table.
    auto savedTimes = static_cast<std::size_t>(std::count_if(saves.begin(), saves.end(), isSame));
    // Compares addresses, so saved must be an element of saves itself; a copy of it would break
    // the count.
    auto place = static_cast<std::size_t>(std::count_if(saves.data(), &saved, isSame));
    // The numbers of rows differ, so the order is no longer reliable: the row with the saved key
    // wins if it still belongs to this encounter.
    if (savedTimes != sameEncounter.size() && sameKey && sameKey->encounterID() == saved.encounterID)
        return sameKey;
    // A third saved row with only two left in the table finds nothing.
    return place < sameEncounter.size() ? sameEncounter[place] : nullptr;
}

void UserDataManager::RestoreStoryCalls(const std::vector<SavedCall>& saves)
{
    // Taken by reference, as FindCall needs the element's own address. Only the counters are
    // written; a call that the save does not mention keeps those it has.
    for (const SavedCall& saved : saves)
        if (Call call = FindCall(dynamcCallStoryEncounterList, saves, saved))
        {
            call->executeCount = saved.executeCount;
            call->wait_BeforeProbCheck = saved.wait_BeforeProbCheck;
            call->wait_MoveCount = saved.wait_MoveCount;
        }
        else
            ConsoleLogError("DynamicCallStoryEncounter data를 찾을 수 없음 - " + saved.key);
}
