/*
 * Holds one row of the stories that are called in during a run, in two layers. The upper fields
 * take the cells as they are read, and the last block holds the forms that Init makes from them.
 * Code that tests a condition needs the derived fields, which stay at their defaults until Init
 * has run. A change to a raw list afterwards has no effect on them.
 */
#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eDynamicCallStoryEncounterTiming, ENCOUNTER_END, ENTER_SITE_CHANGE, MOVE_BEFORE, ENCOUNTER_BEFORE,
           CHECKENCOUNTER, ONLYCONDITIONCHECK_INSITE)

// A story that the run calls in by itself when its moment and its conditions come.
struct OriginalGameData_DynamicCallStoryEncounter : iOriginalGameData
{
    std::string encounterID;
    int grade = 0;
    eDynamicCallStoryEncounterTiming timing{};
    std::vector<std::string> condition_CheckEncounters;
    bool ableRepeatExecute = false, ableRepeatThisCondition = false;
    // Starts at 1, so a row that sets no other value keeps the full probability.
    float prob = 1;
    int wait_BeforeProbCheck = 0, wait_MoveCount = 0;
    bool restorePrevEncounter = true;
    int checkGradeUp = 0;
    bool breakCall = false;

    // Conditions
    std::vector<int> condition_ChapterRange;
    bool condition_OnlyMainRoute = false, condition_AbleCreateStatic = false;
    // A single number despite its name, so Init makes no range from it.
    int conditionRange_forkRoadCount = 0;
    std::vector<std::string> condition_HasTags, condition_HasNotTags;
    std::vector<int> conditionRange_Fatigue, conditionRange_Gold, conditionRange_Powder;
    std::vector<int> conditionRange_Potion;
    std::vector<std::string> conditionRange_BattleSlots; // groups of (slot, from, to)
    std::vector<std::string> condition_HasLabels_InSite, condition_HasNotLabels_InSite;

    // Made by Init.
    FromTo value_conditionRange_ChapterRange, value_conditionRange_Gold, value_conditionRange_Powder;
    FromTo value_conditionRange_Potion, value_conditionRange_Fatigue;
    TermCounts condition_HasTagDict, condition_HasNotTagDict;
    // Keyed by slot, with the range that the three-cell groups of conditionRange_BattleSlots give
    // for it.
    OrderedMap<std::string, FromTo> condition_BattleSlotDict;
    std::vector<std::string> condition_HasLabelList, condition_HasNotLabelList;
    // The row's number as text, empty until Init has run.
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
