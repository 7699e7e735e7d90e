#pragma once

#include "engine/core/OrderedMap.h"
#include "runstate/SavedRecord.h"
#include "runstate/StoryState.h"

#include <vector>

// What stories have selected in a run, under keys of their own, and what the next one has to tell.
struct Saved_Window_StoryEncounter : BattleNotes
{
    OrderedMap<std::string, std::vector<std::string>> selectRelicDict;
    OrderedMap<std::string, std::vector<int>> selectUnitDict; // soldiers by their ids
    OrderedMap<std::string, std::vector<std::string>> selectSpiritUnitDict;
    std::vector<std::string> pickUnitList; // of the last pick
    std::vector<int> selectSiteList;       // sites by their ids
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
