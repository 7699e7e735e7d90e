/*
 * Maps the columns of a site row and prepares conditions under which the site may appear. Init
 * converts raw lists from the cells into number ranges, term counts and ranges by battle slot, and
 * leaves the raw lists in place. It must run after the cells are filled, and again if one of those
 * lists changes.
 */
#include "gamedata/OriginalGameData_Site.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_Site::columns()
{
    using Row = OriginalGameData_Site;
    static const Columns all = {
        TRIMMED(id, appear_friendGroup, name, encounterCheckShareGroup, encounterIDs, condition_HasTags,
                condition_HasNotTags, overlapGroup, successEncounters, failEncounters, autoTag_Win,
                autoTag_skipOrArrival, autoTagOff_skipOrArrival, excute_RegisterEncounter_before,
                excute_RegisterEncounter_after, change_Encounter, diaryMark, withExeucteStoryEncounter_Battle,
                siteLabels),
        AS_WRITTEN(appear_Priority, appear_Weight, appear_friendGroup_weight, rainProb, windProb, evilProb,
                   encounterOverlapCheck, encounterCheckShareGroupBeforeCheck, condition_ChapterRange,
                   condition_OnlyMainRoute, conditionRange_forkRoadCount, coditionRange_MoveExplore,
                   conditionRange_Gold, conditionRange_Powder, conditionRange_Potion, conditionRange_Fatigue,
                   conditionRange_BattleSlots, resetNextArea, overlapCount, delegateWeather, setWeather_IgnoreRelic,
                   enum_delegateWeather, hideWeather, fatigue_SiteMove, fatigue_FailBattle),
        MEMBERS(overlapCheck, setWeather)};
    return all;
}

// conditionRange_forkRoadCount gets no range here, since despite its name it is a single int.
void OriginalGameData_Site::Init()
{
    value_conditionRange_ChapterRange = FromTo(condition_ChapterRange);
    value_conditionRange_Gold = FromTo(conditionRange_Gold);
    value_conditionRange_Powder = FromTo(conditionRange_Powder);
    value_conditionRange_Potion = FromTo(conditionRange_Potion);
    value_conditionRange_Fatigue = FromTo(conditionRange_Fatigue);
    value_coditionRange_MoveExplore = FromTo(coditionRange_MoveExplore);
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
    // The list runs in threes of slot, from and to: a, 1, 2, b, 0, 3 stands for a from 1 to 2 and
    // b from 0 to 3. The result is keyed by slot.
    condition_BattleSlotDict = BattleSlotRanges(conditionRange_BattleSlots);
}
