#include "explore/SiteQueue.h"

#include "area/PlayData_Area.h"
#include "explore/Staging.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/RowValues.h"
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
        if (std::string encounter = Run().TakeRegisterEncounter(location); !encounter.empty())
            queue.push_back(encounter);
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
    state.withExeucteStoryEncounter_Battle = OrEmptyRow(site.originalGameData)->withExeucteStoryEncounter_Battle;
}

void SiteQueue::Clear()
{
    Explore().executeEncounterList.clear();
    Explore().executeMoveEncounterList.clear();
    Staging::Forget();
}

static std::string TakeFirst(List& list)
{
    if (list.empty())
        return {};
    std::string first = std::move(list.front());
    list.erase(list.begin());
    return first;
}

std::string SiteQueue::Take() { return TakeFirst(Explore().executeEncounterList); }
std::string SiteQueue::TakeBeforeLeaving() { return TakeFirst(Explore().executeMoveEncounterList); }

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

void SiteQueue::Append(const List& ids)
{
    List& queue = Explore().executeEncounterList;
    queue.insert(queue.end(), ids.begin(), ids.end());
}

void SiteQueue::DropEncounters() { Explore().executeEncounterList.clear(); }

// ---- battles -----------------------------------------------------------------------------------------------------

// What the run has told already comes again only where nothing else is left.
static std::string DrawReward(const List& rewards)
{
    List untold = rewards;
    std::erase_if(untold, [](const std::string& id) { return Explore().IsPlayedEncounter(id); });
    return Pick(untold.empty() ? rewards : untold);
}

void SiteQueue::ReserveBattleRewards(const PlayData_SiteInArea& site)
{
    ExploreState& state = Explore();
    state.SetWinSite(true);
    state.SetBattleReward_Success(DrawReward(OrEmptyRow(site.originalGameData)->successEncounters));
    state.SetBattleReward_Runaway(DrawReward(OrEmptyRow(site.originalGameData)->failEncounters));
    ForgetRegisteredRewards();
}

std::string SiteQueue::TakeBattleReward()
{
    ExploreState& state = Explore();
    const BattleRewards registered = std::exchange(state.nextBattleRewards, std::nullopt).value_or(BattleRewards());
    if (const std::string& reward = state.winSite ? registered.success : registered.runaway; !reward.empty())
        return reward;
    const PlayData_SiteInArea* site = state.currentSite;
    if (site && site->HoldsBattle() && site->encounterID != state.encounter)
        return {};
    return std::exchange(state.winSite ? state.reserveBattleSuccessReward : state.reserveBattleRunawayReward, {});
}

void SiteQueue::ForgetRegisteredRewards() { Explore().nextBattleRewards.reset(); }

void SiteQueue::PromiseArrows(std::shared_ptr<SupportArrow> volley) { Explore().supportBattleUnit = std::move(volley); }
