#pragma once

#include "area/PlayData_Area.h"
#include "runstate/ExploreState.h"

#include <cstdint>

struct OriginalGameData_AreaStaticSiteInfo;

// What a new area is made from.
struct AreaOrder
{
    std::string_view areaID;
    int chapter = 1;        // its number in the run
    std::uint32_t seed = 0; // the same seed, tables and run give the same map
    MapDistances distances = Explore().mapDistances;
    float startY = 0; // how high the area before ended
};

// Makes an area and lays it out. The rules' draws go on afterwards as if none had been made for it.
std::shared_ptr<PlayData_Area> MakeArea(const AreaOrder& order);

// Puts sites into an area: the main route, its ends, and the sites that the area places by rule. The other places stay
// empty until the party comes.
class AreaMaker
{
public:
    AreaMaker(PlayData_Area& area, int chapter) : area(area), chapter(chapter) {}

    void Init();
    void AddStaticSite(const OriginalGameData_AreaStaticSiteInfo& group);

    using Site = PlayData_SiteInArea;
    using StaticSite = TableRow<OriginalGameData_StaticSite>;
    // A side route from one site of the main route to another. It leaves on one of the sides that are open.
    PlayData_Area::SiteList AddSideRoute(const StaticSite& row, int start, bool upable, bool downable);

private:
    struct Start // of a side route, or the place of a site on the main route
    {
        int index;
        bool upFree, downFree;
    };
    using StartLists = std::vector<std::pair<int, std::vector<int>>>; // steps spanned → places in the main route

    void CountFriendGroups();
    void AddMainRoute();
    void AddEnds();
    StartLists StartsOf(const std::vector<StaticSite>& rows, const OriginalGameData_AreaStaticSiteInfo& group) const;
    bool PlaceOne(const std::vector<StaticSite>& rows, StartLists& starts);
    std::vector<Start> FreeStarts(const OriginalGameData_StaticSite& row, const std::vector<int>& starts) const;
    void Place(const StaticSite& row, Start start);
    std::vector<std::string> DrawSitesBeside(bool random, const std::vector<std::string>& sites, FromTo count,
                                             const Site& mainSite) const;
    Site& AddSubRouteSiteInArea(std::string siteID, Site& prevSite, eSiteRouteType routeType, const StaticSite& row,
                                const Site& mainSite);
    static void Attach(Site& first, Site& mainSite, bool upable, bool downable);

    PlayData_Area& area;
    int chapter;
};
