/*
 * Starts a run's counters for one self-calling story from its table row, tests the row's
 * conditions against a chapter and the run, and packs the counters with the row's keys for saving.
 */
#include "runstate/PlayData_DynamicCallStoryEncounter.h"

#include "runstate/RowConditions.h"

// The base is set up before the member, so both waits are read before row is moved away; row must
// not be null.
PlayData_DynamicCallStoryEncounter::PlayData_DynamicCallStoryEncounter(
    TableRow<OriginalGameData_DynamicCallStoryEncounter> row)
    : StoryCallValues{0, row->wait_BeforeProbCheck, row->wait_MoveCount}, originalGameData(std::move(row))
{}

bool PlayData_DynamicCallStoryEncounter::IsAble(int chapter) const
{
    return originalGameData->value_conditionRange_ChapterRange.CheckFromToValue(chapter) &&
           HoldsFor(Run(), *originalGameData);
}

Saved_PlayData_DynamicCallStoryEncounter PlayData_DynamicCallStoryEncounter::GetSavedData() const
{
    return {*this, originalGameData->mKey, originalGameData->encounterID};
}
