/*
 * Builds an area without sites and answers questions about its map: which site has an id, which
 * sites are still ahead, which can be reached from another. The area owns its sites in one list
 * ordered by id, while the main route and the links between sites are plain pointers to them. A
 * side route runs by nextSite until it meets the main route again, and skipping sites depends on
 * that.
 */
#include "area/PlayData_Area.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"

#include <algorithm>

using Site = PlayData_SiteInArea;

PlayData_Area::PlayData_Area(std::string_view areaID)
    : areaID(areaID), originalGameData(GameDataManager::Instance().GetAreaData(areaID, true)),
      layout(Explore().mapDistances)
{
    // An area that the tables do not know gets an empty row, so later code can read its lists
    // without asking for null.
    if (!originalGameData)
        originalGameData = std::make_shared<OriginalGameData_Area>();
    if (!originalGameData->default_SiteInfo.empty())
        defaultSiteInfo =
            GameDataManager::Instance().GetSiteInfoData(originalGameData->default_SiteInfo, nullptr, true);
}

Site& PlayData_Area::Add(std::unique_ptr<Site> site)
{
    // FindSite searches by halves, so a new site needs a higher id than those before it. The list
    // may move its pointers as it grows, but the sites stay where they are.
    allSiteInAreaList.push_back(std::move(site));
    return *allSiteInAreaList.back();
}

Site* PlayData_Area::FindSite(int uniqueInstanceID) const
{
    auto found = std::lower_bound(allSiteInAreaList.begin(), allSiteInAreaList.end(), uniqueInstanceID,
                                  [](const auto& site, int id) { return site->uniqueInstanceID < id; });
    return found != allSiteInAreaList.end() && (*found)->uniqueInstanceID == uniqueInstanceID ? found->get() : nullptr;
}

int PlayData_Area::IndexInMainRoute(const Site& site) const
{
    auto found = std::find(mainRouteSiteList.begin(), mainRouteSiteList.end(), &site);
    return found == mainRouteSiteList.end() ? -1 : static_cast<int>(found - mainRouteSiteList.begin());
}

int PlayData_Area::GetForkRoadCount(const Site& site) const
{
    // The first site of a side route has a main route site as its prevSite; later ones point to
    // their side neighbour and are not counted.
    return site.mainRoute() ? static_cast<int>(std::count_if(
                                  allSiteInAreaList.begin(), allSiteInAreaList.end(),
                                  [&](const auto& other) { return !other->mainRoute() && other->prevSite == &site; }))
                            : 0;
}

PlayData_Area::SiteList PlayData_Area::GetSiteList(std::string_view needLabels, std::string_view prohibitedLabels) const
{
    // Blank labels are dropped, so an empty text asks for nothing and "a,,b" gives a and b. Trim
    // only decides what is blank; a kept label keeps its spaces.
    auto labelsIn = [](std::string_view text) {
        std::vector<std::string> labels = Split(text, ",");
        std::erase_if(labels, [](const std::string& label) { return Trim(label).empty(); });
        return labels;
    };
    const std::vector<std::string> needed = labelsIn(needLabels), prohibited = labelsIn(prohibitedLabels);
    SiteList list;
    for (const auto& site : allSiteInAreaList)
        if (site->IsAhead() && site->CheckLabels(needed, prohibited))
            list.push_back(site.get());
    return list;
}

// All that can be reached from a site, itself first, each once.
static PlayData_Area::SiteList WaysOn(Site& from)
{
    // The list is also the queue of sites still to follow. It grows during the loop, hence the
    // index instead of iterators, and the search before adding ends the walk even if ways meet.
    PlayData_Area::SiteList reached = {&from};
    for (std::size_t i = 0; i < reached.size(); ++i)
        for (Site* next : {reached[i]->nextSite, reached[i]->subRoute_Up, reached[i]->subRoute_Down})
            if (next && std::find(reached.begin(), reached.end(), next) == reached.end())
                reached.push_back(next);
    return reached;
}

PlayData_Area::SiteList PlayData_Area::GetSiteList_MoveAble(const Site& from, std::string_view needLabels,
                                                            std::string_view prohibitedLabels) const
{
    const SiteList reached = WaysOn(const_cast<Site&>(from));
    SiteList list = GetSiteList(needLabels, prohibitedLabels);
    std::erase_if(list, [&](Site* site) {
        return site == &from || std::find(reached.begin(), reached.end(), site) == reached.end();
    });
    return list;
}

void PlayData_Area::SkipSitesBefore(const Site& target)
{
    const Site* onMainRoute = &target; // the target, or where its side route comes back
    while (onMainRoute && !onMainRoute->mainRoute())
        onMainRoute = onMainRoute->nextSite;
    if (!onMainRoute)
        return;
    // Example: the main route is M0 to M3, a side route runs M0, a, b, M3, and the target is b.
    // The way comes back at M3, so M0, a, M1 and M2 are skipped, while b and M3 are left alone.
    for (Site* passed : mainRouteSiteList)
    {
        if (passed == onMainRoute)
            return;
        passed->Skip();
        for (Site* first : {passed->subRoute_Up, passed->subRoute_Down})
            for (Site* site = first; site && !site->mainRoute() && site != &target; site = site->nextSite)
                site->Skip();
    }
}

void PlayData_Area::ResetSelectSite_Dark()
{
    for (const auto& site : allSiteInAreaList)
        site->noSelectRoute = false;
}

void PlayData_Area::SelectSite_Dark(Site& site, bool dark)
{
    for (Site* reached : WaysOn(site))
        reached->noSelectRoute = dark;
}

SitePools& PlayData_Area::Pools(bool ofRun) { return ofRun ? Explore().runPools : pools; }
SitePools& PlayData_Area::Pools(const OriginalGameData_Site& site) { return Pools(!site.resetNextArea); }

const SitePools& PlayData_Area::Pools(const OriginalGameData_Site& site) const
{
    return site.resetNextArea ? pools : Explore().runPools;
}
