/*
 * Adds a side route to the current area and tells the map views about it. The overload with
 * startStandard only finds the site to start from, then hands over to the other one. That one
 * picks a row of the group, lets the area build the sites, labels them and has them drawn.
 */
#include "screens/SubRoute.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"

using Rows = std::vector<TableRow<OriginalGameData_StaticSite>>;

// An unknown group gives an empty list, which AddSubRoute_Playing turns into false.
static Rows RowsOfGroup(std::string_view groupID)
{
    Rows rows;
    for (const auto& row : GameDataManager::Instance().staticSiteList)
        if (row->groupID == groupID)
            rows.push_back(row);
    return rows;
}

bool AddSubRoute_Playing(PlayData_SiteInArea& startMainSite, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels)
{
    const std::shared_ptr<PlayData_Area> area = Explore().currentArea;
    const Rows rows = RowsOfGroup(staticGroupID);
    const int index = area ? area->IndexInMainRoute(startMainSite) : -1;
    if (rows.empty() || index < 0)
        return false;
    const auto added = area->AddStaticSite_Playing(Pick(rows), index, Run().chapter);
    if (!added)
        return false;
    // The labels are set before the views are told, so the sites are drawn with them.
    for (PlayData_SiteInArea* site : *added)
        site->AddLabel(addLabels);
    Tell(&MapWatcher::DrawAddStaticSite, *area, *added);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    return true;
}

bool AddSubRoute_Playing(PlayData_SiteInArea& standDardMainSite, bool startStandard, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels)
{
    const Rows rows = RowsOfGroup(staticGroupID);
    PlayData_SiteInArea* start = &standDardMainSite;
    // Walks back by the endDistance of the group's first row: 2 leads to the site before the
    // previous one. Running out of sites leaves null, and the result is false.
    for (int i = 0; !startStandard && !rows.empty() && start && i < rows.front()->endDistance; ++i)
        start = start->prevSite;
    return start && AddSubRoute_Playing(*start, staticGroupID, addLabels);
}
