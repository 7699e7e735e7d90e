#include "screens/MapViews.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/RunData.h"

using StaticSites = TableList<OriginalGameData_StaticSite>;

static StaticSites GroupOf(std::string_view staticGroupID)
{
    StaticSites group;
    for (const auto& row : GameDataManager::Instance().staticSiteList)
        if (row->groupID == staticGroupID)
            group.push_back(row);
    return group;
}

bool AddSubRoute_Playing(PlayData_SiteInArea* standDardMainSite, bool startStandard, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels)
{
    const StaticSites group = GroupOf(staticGroupID);
    if (group.empty())
        return false;
    PlayData_SiteInArea* start = standDardMainSite;
    for (int back = startStandard ? 0 : group.front()->endDistance; start && back > 0; --back)
        start = start->prevSite;
    return start && AddSubRoute_Playing(*start, staticGroupID, addLabels);
}

bool AddSubRoute_Playing(PlayData_SiteInArea& startMainSite, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels)
{
    PlayData_Area* area = Explore().currentArea.get();
    const int index = area ? area->IndexInMainRoute(startMainSite) : -1;
    const StaticSites group = GroupOf(staticGroupID);
    if (index < 0 || group.empty())
        return false;
    const auto added = area->AddStaticSite_Playing(Pick(group), index, ReadRun()->chapter);
    if (!added)
        return false;
    for (PlayData_SiteInArea* site : *added)
        site->AddLabel(addLabels);
    Tell(&MapWatcher::DrawAddStaticSite, *area, *added);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    return true;
}

void OnClickTarget(PlayData_SiteInArea& firstOfRoute)
{
    if (!Explore().mayLeave())
        return;
    Explore().Choose(firstOfRoute);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
}
