#pragma once

#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_ExploreProcess.h"
#include "runstate/Saved_UserDataManager.h"
#include "runstate/Saved_Window_StoryEncounter.h"

// From where the rules go on drawing.
struct Saved_Random
{
    std::int64_t value = 0, increment = 0;

    void ListFields(Fields& fields);
};

// A run as its file holds it. What several records refer to stands once, in a list, and is named by its id.
struct SavedAllData
{
    Saved_UserDataManager userDataManager;
    Saved_ExploreProcess exploreProcess;
    Saved_Window_StoryEncounter windowStoryEncounter;
    std::vector<Saved_PlayData_Unit> playData_UnitList; // the party, then those whom only a story still knows
    std::vector<Saved_PlayData_SiteData> playData_SiteDataList;
    std::vector<Saved_PlayData_SiteInArea> playData_SiteInAreaList;
    std::optional<Saved_Random> ruleRandom; // absent in the saves of the first versions
    bool isSecondSet = false;               // of the copies that JourneyFiles keeps
    OrderedMap<std::string, int> slainFoes; // what they come to with this save: SlainFoes

    void ReserveSave(const PlayData_Unit& unit); // once, however many records refer to him
    void ListFields(Fields& fields);
};
