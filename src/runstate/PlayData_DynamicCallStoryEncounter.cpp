#include "runstate/PlayData_DynamicCallStoryEncounter.h"

#include "runstate/UserDataManager.h"

#include <algorithm>

PlayData_DynamicCallStoryEncounter::PlayData_DynamicCallStoryEncounter(
    TableRow<OriginalGameData_DynamicCallStoryEncounter> row)
    : StoryCallValues{0, row->wait_BeforeProbCheck, row->wait_MoveCount}, originalGameData(std::move(row))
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
    return {*this, originalGameData->mKey, originalGameData->encounterID};
}
