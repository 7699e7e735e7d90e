#include "explore/SiteQueue.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/UserDataManager.h"

using List = std::vector<std::string>;

// A story that calls itself is marked, so that the next question names another.
static void AddStoryCalls(List& queue, const PlayData_SiteInArea& site)
{
    constexpr auto timing = eDynamicCallStoryEncounterTiming::ENCOUNTER_BEFORE;
    for (auto calls = Run().GetCheckCondition_DynamicCallStoryEncounter(&site, timing, false, false); !calls.empty();
         calls = Run().GetCheckCondition_DynamicCallStoryEncounter(&site, timing, false, false))
    {
        queue.push_back(calls.front()->encounterID());
        Run().SelectDynamicCallStoryEncounter(*calls.front());
    }
    Run().ProcessCount_DynamicCallStoryEncounter(&site, timing,
                                                 Explore().playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
}

static void AddStoryOfPlace(List& queue, const std::string& encounterID)
{
    if (auto place = GameDataManager::Instance().GetPlaceData(encounterID, false))
        if (!place->before_storyEncounter.empty())
            queue.push_back(place->before_storyEncounter);
}

// What was registered for a location plays there once.
static void AddRegistered(List& queue, const List& locations)
{
    for (const std::string& location : locations)
    {
        if (std::string encounter = Run().GetRegisterEncounter(location); !encounter.empty())
            queue.push_back(encounter);
        Run().UnRegisterEncounter(location);
    }
}

void SiteQueue::Build(PlayData_SiteInArea& site, std::string_view linkEncounterID)
{
    Clear();
    ExploreState& state = Explore();
    List& queue = state.executeEncounterList;
    AddStoryCalls(queue, site);
    AddStoryOfPlace(queue, site.encounterID);
    if (site.originalGameData)
        AddRegistered(queue, site.originalGameData->excute_RegisterEncounter_before);
    if (!site.encounterID.empty())
        queue.push_back(site.encounterID);
    if (site.originalGameData)
        AddRegistered(queue, site.originalGameData->excute_RegisterEncounter_after);
    if (!linkEncounterID.empty())
        ExecuteEncounterInsert(linkEncounterID);

    const OriginalGameData_Area& area = *state.currentArea->originalGameData;
    queue.insert(queue.end(), area.beforeCampingExecuteEncounter.begin(), area.beforeCampingExecuteEncounter.end());
    state.executeMoveEncounterList = area.beforeMoveExecuteEncounter;
}

void SiteQueue::Clear()
{
    Explore().executeEncounterList.clear();
    Explore().executeMoveEncounterList.clear();
    Explore().executedEncounterDirectionList.clear();
}

std::string SiteQueue::Take()
{
    List& queue = Explore().executeEncounterList;
    if (queue.empty())
        return {};
    std::string next = std::move(queue.front());
    queue.erase(queue.begin());
    return next;
}

void SiteQueue::ExecuteEncounterInsert(std::string_view id)
{
    List& queue = Explore().executeEncounterList;
    queue.emplace(queue.begin(), id);
}

void SiteQueue::RemoveExecuteEncounterInsert(std::string_view id)
{
    List& queue = Explore().executeEncounterList;
    if (auto found = std::find(queue.begin(), queue.end(), id); found != queue.end())
        queue.erase(found);
}
