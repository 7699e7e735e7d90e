#include "runstate/PlayData_DynamicCallStoryEncounter.h"

#include "runstate/UserDataManager.h"

#include <algorithm>

PlayData_DynamicCallStoryEncounter::PlayData_DynamicCallStoryEncounter(
    TableRow<OriginalGameData_DynamicCallStoryEncounter> row)
    : originalGameData(std::move(row)), wait_BeforeProbCheck(originalGameData->wait_BeforeProbCheck),
      wait_MoveCount(originalGameData->wait_MoveCount)
{}

bool PlayData_DynamicCallStoryEncounter::IsAble(int chapter) const
{
    const UserDataManager& run = *UserDataManager::sInstance;
    const OriginalGameData_DynamicCallStoryEncounter& row = *originalGameData;
    auto slotHolds = [&](const std::pair<std::string, FromTo>& slot) {
        return slot.second.CheckFromToValue(run.GetBattleSlotUnitAndCallCount(slot.first));
    };
    return row.value_conditionRange_ChapterRange.CheckFromToValue(chapter) &&
           row.value_conditionRange_Gold.CheckFromToValue(run.gold()) &&
           row.value_conditionRange_Powder.CheckFromToValue(run.powder()) &&
           row.value_conditionRange_Potion.CheckFromToValue(run.potion()) &&
           row.value_conditionRange_Fatigue.CheckFromToValue(run.fatigue()) &&
           UserDataManager::TagCheck(row.condition_HasTagDict, row.condition_HasNotTagDict) &&
           std::all_of(row.condition_BattleSlotDict.begin(), row.condition_BattleSlotDict.end(), slotHolds);
}

Saved_PlayData_DynamicCallStoryEncounter PlayData_DynamicCallStoryEncounter::GetSavedData() const
{
    Saved_PlayData_DynamicCallStoryEncounter saved;
    saved.key = originalGameData->mKey;
    saved.executeCount = executeCount;
    saved.encounterID = originalGameData->encounterID;
    saved.wait_BeforeProbCheck = wait_BeforeProbCheck;
    saved.wait_MoveCount = wait_MoveCount;
    return saved;
}
