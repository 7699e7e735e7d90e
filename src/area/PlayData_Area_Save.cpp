/*
 * Turns an area and the run's pools into plain saved values and builds them again. Pointers become
 * ids: the area's record holds the order of sites and the ids of pools, while the sites and the
 * pools' contents are saved in lists of their own. Loading replaces the run's pools, restores the
 * id counters, creates the sites and only then links them. Damaged entries are dropped on the way
 * rather than repaired.
 */
#include "area/PlayData_Area.h"
#include "area/Saved_PlayData_Area.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"

#include <cmath>
#include <map>

using Site = PlayData_SiteInArea;
using SavedSites = std::map<int, const Saved_PlayData_SiteInArea*>;

// Only the ids go into the area's record. GetSavedPools writes the contents, and PoolsFrom joins
// the two again by id and site.
static OrderedMap<std::string, int> IDsOf(const SitePools& pools)
{
    OrderedMap<std::string, int> ids;
    for (const auto& [site, pool] : pools.siteDataDict)
        ids[site] = pool.uniqueID;
    return ids;
}

Saved_PlayData_Area PlayData_Area::GetSavedData() const
{
    const SitePools& ofRun = Explore().runPools;
    Saved_PlayData_Area saved;
    saved.globalSiteDataDict = IDsOf(ofRun);
    saved.globalSiteInAreaOverlapGroupDict = ofRun.siteInAreaOverlapGroupDict;
    saved.globalShareRemoveEncounterListGroup = ofRun.shareRemoveEncounterListGroup;
    saved.siteDataDict = IDsOf(pools);
    for (const auto& site : allSiteInAreaList)
        saved.allSiteInAreaList.push_back(site->uniqueInstanceID);
    for (const Site* site : mainRouteSiteList)
        saved.mainRouteSiteList.push_back(site->uniqueInstanceID);
    saved.siteInAreaOverlapGroupDict = pools.siteInAreaOverlapGroupDict;
    saved.shareRemoveEncounterListGroup = pools.shareRemoveEncounterListGroup;
    saved.dynamicAppearGroupRemainCountDict = dynamicAppearGroupRemainCountDict;
    saved.dynamicFirstAllocAppearGroupList = dynamicFirstAllocAppearGroupList;
    saved.areaID = areaID;
    saved.Length = static_cast<int>(mainRouteSiteList.size());
    saved.allocSiteAndEncounterRemoveEncounterListDict = allocSiteAndEncounterRemoveEncounterListDict;
    saved.allocSiteAndEncounterAddEncounterListDict = allocSiteAndEncounterAddEncounterListDict;
    return saved;
}

std::vector<Saved_PlayData_SiteInArea> PlayData_Area::GetSavedSites() const
{
    std::vector<Saved_PlayData_SiteInArea> saved;
    for (const auto& site : allSiteInAreaList)
        saved.push_back(site->GetSavedData());
    return saved;
}

std::vector<Saved_PlayData_SiteData> PlayData_Area::GetSavedPools() const
{
    std::vector<Saved_PlayData_SiteData> saved;
    // Both pointers need the same type for the braced list; the area's own pools are const in this
    // method, so the run's are made const too.
    for (const SitePools* list : {&std::as_const(Explore().runPools), &pools})
        for (const auto& [site, pool] : list->siteDataDict)
            saved.push_back(pool.GetSavedData());
    return saved;
}

// The bound is 1073741824, which leaves room to add one to an id without overflowing an int.
static bool IsID(int number) { return number >= 0 && number < 1 << 30; } // larger ones could not be counted on

// Pools of sites that the tables no longer have are left out.
static SitePools PoolsFrom(const OrderedMap<std::string, int>& ids, const std::vector<Saved_PlayData_SiteData>& saved)
{
    // The id and the site must both match. The run and the area may each have a pool for the same
    // site, and the id tells those apart.
    SitePools pools;
    for (const auto& [siteID, id] : ids)
        for (const Saved_PlayData_SiteData& data : saved)
            if (data.uniqueID == id && data.siteID == siteID)
                if (auto row = GameDataManager::Instance().GetSiteData(siteID, true))
                    pools.siteDataDict[siteID] = {data.encounterList, data.allocCount, siteID, row, id};
    return pools;
}

bool IsSound(const Saved_PlayData_SiteInArea& saved)
{
    constexpr float kFarthest = 1e6f;
    // Written as "less than" so that a position that is not a number fails as well, since such a
    // comparison is false. Infinity fails too.
    return IsID(saved.uniqueInstanceID) && IsID(saved.count) && std::fabs(saved.x) < kFarthest &&
           std::fabs(saved.y) < kFarthest && saved.state >= ePlayDataSiteInAreaState::PREVIEW &&
           saved.state <= ePlayDataSiteInAreaState::BEFORESKIP && saved.routeType >= eSiteRouteType::NONE &&
           saved.routeType <= eSiteRouteType::SUBROUTE_GOAL;
}

static std::unique_ptr<Site> SiteFrom(const Saved_PlayData_SiteInArea& saved)
{
    const GameDataManager& tables = GameDataManager::Instance();
    auto site = std::make_unique<Site>();
    // Copies values only. The pointers to neighbours are set by Link, once the sites exist.
    static_cast<SiteValues&>(*site) = saved;
    site->isPlaced = true;
    site->isVisited |= site->CheckLabel("visited"); // as older saves say it
    if (!saved.staticSiteDataKey.empty())
        site->staticSiteData = tables.GetStaticSite(saved.staticSiteDataKey);
    if (!saved.siteID.empty())
    {
        site->originalGameData = tables.GetSiteData(saved.siteID, true);
        site->originalInfoGameData = tables.GetSiteInfoData(saved.siteID, site.get(), true);
    }
    return site;
}

PlayData_Area::PlayData_Area(const Saved_PlayData_Area& saved, const std::vector<Saved_PlayData_SiteData>& savedPools,
                             const std::vector<Saved_PlayData_SiteInArea>& savedSites)
    : PlayData_Area(saved.areaID)
{
    SitePools& ofRun = Explore().runPools;
    // This replaces the run's pools as a whole, so the two group dictionaries have to be filled in
    // afterwards or they would be lost.
    ofRun = PoolsFrom(saved.globalSiteDataDict, savedPools);
    ofRun.siteInAreaOverlapGroupDict = saved.globalSiteInAreaOverlapGroupDict;
    ofRun.shareRemoveEncounterListGroup = saved.globalShareRemoveEncounterListGroup;
    pools = PoolsFrom(saved.siteDataDict, savedPools);
    pools.siteInAreaOverlapGroupDict = saved.siteInAreaOverlapGroupDict;
    pools.shareRemoveEncounterListGroup = saved.shareRemoveEncounterListGroup;
    // The counter must end above the ids in use. With pools 4 and 7 and a saved counter of 6, it
    // becomes 6 and then 8. Numbers outside the range are left out of this.
    PlayData_SiteData::cnt = 0;
    for (const Saved_PlayData_SiteData& pool : savedPools)
        if (IsID(pool.uniqueID) && IsID(pool.cnt))
            PlayData_SiteData::cnt = std::max({PlayData_SiteData::cnt, pool.cnt, pool.uniqueID + 1});
    dynamicAppearGroupRemainCountDict = saved.dynamicAppearGroupRemainCountDict;
    dynamicFirstAllocAppearGroupList = saved.dynamicFirstAllocAppearGroupList;
    allocSiteAndEncounterRemoveEncounterListDict = saved.allocSiteAndEncounterRemoveEncounterListDict;
    allocSiteAndEncounterAddEncounterListDict = saved.allocSiteAndEncounterAddEncounterListDict;

    // The map sorts by id, which gives the site list the order that FindSite needs. If an id
    // occurs twice, the later entry wins. The pointers lead into savedSites and are used only
    // while this constructor runs.
    SavedSites byID;
    Site::count = 0;
    for (const Saved_PlayData_SiteInArea& site : savedSites)
        if (IsSound(site))
            byID[site.uniqueInstanceID] = &site;
    for (const auto& [id, site] : byID)
    {
        allSiteInAreaList.push_back(SiteFrom(*site));
        Site::count = std::max({Site::count, site->count, id});
    }
    Link(saved.mainRouteSiteList, byID);
}

// The order of the main route is the truth; side routes must lead from it and back to it. So no way ever runs in a
// circle, whatever a damaged save says.
void PlayData_Area::Link(const std::vector<int>& mainRoute, const SavedSites& saved)
{
    // Unknown ids, side sites and repeats are passed over. From 1, 2, 9, 2, 3 without a site 9,
    // the route becomes 1, 2, 3, linked both ways.
    for (int id : mainRoute)
        if (Site* site = FindSite(id); site && site->mainRoute() && IndexInMainRoute(*site) < 0)
        {
            site->prevSite = mainRouteSiteList.empty() ? nullptr : mainRouteSiteList.back();
            if (site->prevSite)
                site->prevSite->nextSite = site;
            mainRouteSiteList.push_back(site);
        }
    // Needs the finished main route, because LinkSideRoute compares places in it.
    for (Site* site : mainRouteSiteList)
    {
        const Saved_PlayData_SiteInArea& data = *saved.at(site->uniqueInstanceID);
        site->subRoute_Up = LinkSideRoute(*site, data.subRoute_Up_unitqueID, saved);
        site->subRoute_Down = LinkSideRoute(*site, data.subRoute_Down_unitqueID, saved);
    }
    // Runs last, when a side site without prevSite is known to belong to no accepted route. The
    // first main route site has no prevSite either, so main sites are judged by their place in the
    // route. Erasing keeps the order of ids and does not move the sites themselves.
    std::erase_if(allSiteInAreaList, [&](const auto& site) {
        return site->mainRoute() ? IndexInMainRoute(*site) < 0 : !site->prevSite; // no way leads there
    });
}

Site* PlayData_Area::LinkSideRoute(Site& start, int first, const SavedSites& saved)
{
    // The route is gathered and checked before a link is set, so a refused route leaves its sites
    // untouched and free for another start.
    SiteList route;
    Site* site = FindSite(first);
    for (; site && !site->mainRoute(); site = FindSite(saved.at(site->uniqueInstanceID)->nextSite_unitqueID))
    {
        if (site->prevSite || std::find(route.begin(), route.end(), site) != route.end())
            return nullptr; // another route has it, or this one meets itself
        route.push_back(site);
    }
    // The way must come back further on than it left: from place 2 it may return at 3 but not at 2
    // or 1. A main site that is not in the route has place -1 and is refused too, as is a way that
    // ends at an unknown id.
    if (route.empty() || !site || IndexInMainRoute(*site) <= IndexInMainRoute(start))
        return nullptr;
    for (std::size_t i = 0; i < route.size(); ++i)
    {
        // For a and b between M1 and M3, a gets M1 and b as neighbours, and b gets a and M3. The
        // main sites' own prevSite and nextSite stay on the main route.
        route[i]->prevSite = i == 0 ? &start : route[i - 1];
        route[i]->nextSite = i + 1 < route.size() ? route[i + 1] : site;
    }
    return route.front();
}
