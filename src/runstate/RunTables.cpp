/*
 * Passes the tables' questions on to whoever knows the answer: the run, the explore state, the
 * site itself or the current RunHost. Run and host are looked up at each call, so one Connect
 * serves however often they change.
 */
#include "runstate/RunTables.h"

#include "area/PlayData_SiteInArea.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

void RunTables::Connect()
{
    // Static, because the tables keep using its address after Connect returns.
    static RunTables tables;
    SetGameDataHost(&tables);
}

bool RunTables::HasRunController() const { return RunHostNow().HasRunController(); }

bool RunTables::CheckLastPlayedStageSpawn(std::string_view stageID) const
{
    return Explore().CheckLastPlayedStageSpawn(stageID);
}

bool RunTables::CheckLabel(const PlayData_SiteInArea& site, const std::vector<std::string>& has,
                           const std::vector<std::string>& hasNot) const
{
    return site.CheckLabels(has, hasNot);
}

bool RunTables::HasRunState() const { return UserDataManager::sInstance; }
int RunTables::Chapter() const { return HasRunState() ? UserDataManager::sInstance->chapter : 0; }
// Needs a run, unlike Chapter, which answers 0 without one.
int RunTables::GetTagCount(const CountedTerm& term) const { return UserDataManager::sInstance->GetTagCount(term); }
bool RunTables::HasStoryWindow() const { return RunHostNow().HasStoryWindow(); }
void RunTables::InitInk() { RunHostNow().InitInk(); }
