/*
 * Turns a drawn map into its saved form and back. Saving makes one icon per site, which also
 * describes the site's position in its side route, then adds places, links and lines to it.
 * Loading takes only places and lines from the save and leaves the links between sites as they are
 * in the area, so the sites must exist before it runs.
 */
#include "area/PlayData_Area.h"
#include "area/Saved_MapView.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>

using Site = PlayData_SiteInArea;

static Saved_ViewSiteInMap IconOf(const Site& site)
{
    Saved_ViewSiteInMap icon;
    icon.tmpUniqueID = icon.data_uniqueID = site.uniqueInstanceID;
    icon.pos = {site.x, site.y};
    // Walks back to the main route, so each side site needs an unbroken chain of prevSite. A main
    // site ends the walk at once and is its own first site, with up and down both false. The goal
    // is met only from itself or from sites after it; sites before it leave goalSite_uniqueID
    // unset.
    const Site *mainSite = &site, *first = &site;
    for (; !mainSite->mainRoute(); mainSite = mainSite->prevSite)
    {
        if (mainSite->routeType == eSiteRouteType::SUBROUTE_GOAL)
            icon.goalSite_uniqueID = mainSite->uniqueInstanceID;
        first = mainSite;
    }
    icon.mainSite_uniqueID = mainSite->uniqueInstanceID;
    icon.firstSite_uniqueID = first->uniqueInstanceID;
    icon.up = first == mainSite->subRoute_Up;
    icon.down = first == mainSite->subRoute_Down;
    return icon;
}

static std::optional<std::vector<Vec3>>& LinesOf(Saved_ViewSiteInMap& icon, RouteLine::Slot slot)
{
    return slot == RouteLine::Prev      ? icon.spline_prevLines
           : slot == RouteLine::ChildUp ? icon.spline_prevChildUpLines
                                        : icon.spline_prevChildDownLines;
}

Saved_MapView AreaLayout::GetSavedData(const PlayData_Area& area) const
{
    Saved_MapView saved;
    for (const auto& site : area.allSiteInAreaList)
    {
        const std::string id = ToText(site->uniqueInstanceID);
        saved.viewSiteList.push_back(IconOf(*site));
        saved.viewSiteDict[id] = site->uniqueInstanceID;
        // A site without a place gets no entry, which is how loading recognises it.
        if (site->isPlaced)
            saved.siteRealPosDict[id] = {site->x, site->y};
    }
    // The pointers lead into viewSiteList, so nothing may be added to it from here on.
    auto iconOf = [&](const Site* site) -> Saved_ViewSiteInMap* {
        auto found = std::find_if(saved.viewSiteList.begin(), saved.viewSiteList.end(),
                                  [&](const auto& icon) { return icon.data_uniqueID == site->uniqueInstanceID; });
        return found == saved.viewSiteList.end() ? nullptr : &*found;
    };
    // Notes on the following site which side site leads to it, by the side on which the route
    // runs.
    for (const auto& site : area.allSiteInAreaList)
        if (Saved_ViewSiteInMap* end = site->nextSite && !site->mainRoute() ? iconOf(site->nextSite) : nullptr)
            (iconOf(site.get())->up ? end->prevChildUp_uniqueID : end->prevChildDown_uniqueID) = site->uniqueInstanceID;
    for (const RouteLine& line : lines)
        if (const Site* site = area.FindSite(line.site))
            LinesOf(*iconOf(site), line.slot).emplace(line.points.begin(), line.points.end());
    return saved;
}

// Anybody can write a save: no map is that large.
static bool IsOnMap(Vec3 point)
{
    constexpr float kFarthestOnMap = 1e5f;
    // NaN and infinity fail these comparisons too.
    return std::abs(point.x) < kFarthestOnMap && std::abs(point.y) < kFarthestOnMap;
}

void AreaLayout::SetSavedData(PlayData_Area& area, const Saved_MapView& saved)
{
    lines.clear();
    for (const auto& site : area.allSiteInAreaList)
    {
        const Vec3* place = saved.siteRealPosDict.Get(ToText(site->uniqueInstanceID));
        // A missing or absurd place leaves the site unplaced at 0, 0.
        site->isPlaced = place && IsOnMap(*place);
        site->x = site->isPlaced ? place->x : 0;
        site->y = site->isPlaced ? place->y : 0;
    }
    // The icon is a copy because LinesOf needs one that can be changed. A line is dropped whole if
    // its site is unknown or a single point is off the map.
    for (Saved_ViewSiteInMap icon : saved.viewSiteList)
        for (RouteLine::Slot slot : {RouteLine::ChildDown, RouteLine::ChildUp, RouteLine::Prev})
            if (const auto& points = LinesOf(icon, slot); points && !points->empty() &&
                                                          area.FindSite(icon.data_uniqueID) &&
                                                          std::all_of(points->begin(), points->end(), IsOnMap))
            {
                RouteLine& line = lines.emplace_back(RouteLine{icon.data_uniqueID, slot, {}});
                for (const Vec3& point : *points)
                    line.points.push_back(point.XY());
            }
}
