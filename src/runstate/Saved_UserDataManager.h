#pragma once

#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunValues.h"

#include <optional>

// The run state as it is saved. The soldiers themselves are in a list beside it.
struct Saved_UserDataManager : RunValues
{
    std::string playerDataID = "player";
    int potion = 0;
    std::vector<int> unitList;    // the party's ids, for whoever reads a save by eye
    std::vector<int> discardUnit; // and of those who wait for room in it
    OrderedMap<std::string, Saved_PlayData_BattleSlot> battleSlotDict;
    OrderedMap<std::string, Saved_PlayData_Relic> relicDict;
    std::vector<Saved_PlayData_Appellation> appellationList;
    std::vector<Saved_PlayData_DynamicCallStoryEncounter> dynamcCallStoryEncounterList;

    // Absent in the saves of the first versions
    std::optional<int> arrow_fire, arrow_thunder;
    std::optional<std::vector<std::string>> topAppellationHistoryList;

    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
