#pragma once

#include "engine/core/Vector.h"

#include <vector>

class PlayData_Area;
class PlayData_SiteInArea;
struct Saved_MapView;
struct SideRoute;

// The distances that a map keeps. The layout of the main map can change them.
struct MapDistances
{
    float siteMinDistance = 60;
    float siteDistanceRange_Min = 100, siteDistanceRange_Max = 120; // between sites of the main route
    float subRouteDepth1Length = 80;  // how far a side route of one step leaves the main route,
    float subRouteDepth2Length = 100; // and each step of a longer one
};

// A line of the map. It belongs to the site that it leads to, which has up to three.
struct RouteLine
{
    enum Slot { ChildDown, ChildUp, Prev }; // from a side route below, one above, or the main route

    int site = 0; // uniqueInstanceID
    Slot slot = Prev;
    std::vector<Vec2> points;
};

// Where the sites of an area lie, and the lines between them. Views only draw it; the rules ask it whether one more
// side route fits. The places themselves stand in the sites.
class AreaLayout
{
public:
    explicit AreaLayout(MapDistances distances = {}) : distances(distances) {}

    void DrawMap(PlayData_Area& area, float startY);
    // One side route. Its ends are there already, and so is everything else: its sites go as far out as they have to.
    void AddSubRouteDraw(const PlayData_Area& area, PlayData_SiteInArea& startSite, bool up);

    // Whether one more side route can leave a site of the main route, above or below.
    bool CheckDrawStaticSiteUp(const PlayData_SiteInArea& site) const { return HasRoom(site, true); }
    bool CheckDrawStaticSiteDown(const PlayData_SiteInArea& site) const { return HasRoom(site, false); }

    Saved_MapView GetSavedData(const PlayData_Area& area) const;
    void SetSavedData(PlayData_Area& area, const Saved_MapView& saved);

    static constexpr int kMostAttempts = 20;

    MapDistances distances;
    std::vector<RouteLine> lines;
    int attempts = 0; // that the last drawing took

private:
    void DrawMainRoute(PlayData_Area& area, float startY);
    void DrawSideRoute(const SideRoute& route, float further = 0);
    std::vector<Vec2> PlacesOf(const SideRoute& route, float further) const;
    bool KeepsDistances(const PlayData_Area& area) const;
    bool IsClear(const PlayData_Area& area, const PlayData_SiteInArea& site) const;
    bool HasRoom(const PlayData_SiteInArea& site, bool up) const;
};
