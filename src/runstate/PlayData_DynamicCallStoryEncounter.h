#pragma once

#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"
#include "runstate/RowValues.h"
#include "runstate/SavedRecord.h"

struct StoryCallValues
{
    int executeCount = 0; // times selected in this run
    int wait_BeforeProbCheck = 0, wait_MoveCount = 0;
};

struct Saved_PlayData_DynamicCallStoryEncounter : StoryCallValues
{
    std::string key;         // the row's number in the table
    std::string encounterID; // with it the row is found again in a changed table
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// How far the run is with one of the stories that call themselves.
struct PlayData_DynamicCallStoryEncounter : StoryCallValues
{
    explicit PlayData_DynamicCallStoryEncounter(TableRow<OriginalGameData_DynamicCallStoryEncounter> row);

    bool IsAble(int chapter) const; // the row's conditions on the run hold
    Saved_PlayData_DynamicCallStoryEncounter GetSavedData() const;

    ROW_VALUES(originalGameData, encounterID, grade, timing, condition_CheckEncounters, ableRepeatExecute,
               ableRepeatThisCondition, prob, restorePrevEncounter, checkGradeUp, breakCall, condition_OnlyMainRoute,
               condition_AbleCreateStatic, conditionRange_forkRoadCount, value_conditionRange_ChapterRange,
               value_conditionRange_Gold, value_conditionRange_Powder, value_conditionRange_Potion,
               value_conditionRange_Fatigue, condition_HasTagDict, condition_HasNotTagDict, condition_BattleSlotDict,
               condition_HasLabelList, condition_HasNotLabelList)

    TableRow<OriginalGameData_DynamicCallStoryEncounter> originalGameData; // never null
    bool executeThisTime = false;                                          // selected in this call window
};
