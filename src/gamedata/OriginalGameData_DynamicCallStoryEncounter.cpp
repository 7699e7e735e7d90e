/*
 * Describes the columns of a dynamically called story and prepares its conditions for testing.
 * Init reads the raw lists and fills the derived fields beside them, leaving the raw lists as they
 * were read.
 */
#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"

#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_DynamicCallStoryEncounter::columns()
{
    using Row = OriginalGameData_DynamicCallStoryEncounter;
    static const Columns all = {
        TRIMMED(encounterID, condition_CheckEncounters),
        AS_WRITTEN(grade, ableRepeatExecute, ableRepeatThisCondition, prob, wait_BeforeProbCheck, wait_MoveCount,
                   restorePrevEncounter, checkGradeUp, breakCall, condition_ChapterRange, condition_OnlyMainRoute,
                   condition_AbleCreateStatic, conditionRange_forkRoadCount, condition_HasTags, condition_HasNotTags,
                   conditionRange_Fatigue, conditionRange_Gold, conditionRange_Powder, conditionRange_Potion,
                   conditionRange_BattleSlots, condition_HasLabels_InSite, condition_HasNotLabels_InSite),
        MEMBERS(timing)};
    return all;
}

// The columns and the row's number must be set before this runs, because each derived field is
// computed here from the values of that moment.
void OriginalGameData_DynamicCallStoryEncounter::Init()
{
    value_conditionRange_ChapterRange = FromTo(condition_ChapterRange);
    value_conditionRange_Gold = FromTo(conditionRange_Gold);
    value_conditionRange_Powder = FromTo(conditionRange_Powder);
    value_conditionRange_Potion = FromTo(conditionRange_Potion);
    value_conditionRange_Fatigue = FromTo(conditionRange_Fatigue);
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
    // The flat cells come in threes, so "a", "1", "3" stands for slot a with a range of 1 to 3.
    condition_BattleSlotDict = BattleSlotRanges(conditionRange_BattleSlots);
    condition_HasLabelList = TrimmedLabels(condition_HasLabels_InSite);
    condition_HasNotLabelList = TrimmedLabels(condition_HasNotLabels_InSite);
    // The key comes from the row's number and not from encounterID, so a story is not found by its
    // encounter id through key().
    mKey = ToText(number);
}
