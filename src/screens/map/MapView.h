#pragma once

#include "area/AreaLayout.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "screens/MapViews.h"

#include <vector>

class MapLand;
class MapRoads;
class ViewSiteInMap;
template <class T>
class TypeBuilder;

// The drawn map of the current area. Where things lie is decided by the area's layout, so all views show the same map.
// What it is told while it is hidden it draws when it is next seen.
class MapView : public Component, public MapWatcher, public MapDistances
{
public:
    void DrawMap(PlayData_Area&) override { isDrawn = false; }
    void DrawAddStaticSite(PlayData_Area&, const std::vector<PlayData_SiteInArea*>&) override { isDrawn = false; }
    void WaitDrawMap(bool wait) override { waits = wait; }
    void RefreshSiteIconAndLineAndMyPos(bool onlyIcon) override;
    void MoveMyPos(PlayData_SiteInArea& site, float time) override; // for a road of the shortest length

    ViewSiteInMap* GetViewSiteInMap(const PlayData_SiteInArea* site); // or null
    void ViewHighlight(const PlayData_SiteInArea& site, bool on);
    void AllResetHighLight();

    // For scenes that look at a part of the map: a site and those to which it leads stay. None: nothing does.
    void HideOtherSite(const PlayData_SiteInArea* target);
    void OtherSiteAlpha(const PlayData_SiteInArea* standard, float alpha);
    void FI_AllSiteAlpha(float time); // everything comes back

    struct Bounds
    {
        Vec2 low, high;
    };
    static Bounds BoundsOfSites(); // on the map

    // The layout. The distances of the journey's main map are those that its areas keep.
    bool viewLockMyCurrentPos = false; // the band stays in the middle
    Object* myCurrentPos = nullptr;
    Object* nextTarget = nullptr;
    Object *nextTarget_nominee1 = nullptr, *nextTarget_nominee2 = nullptr, *nextTarget_nominee3 = nullptr;
    Object *nextTarget_backup1 = nullptr, *nextTarget_backup2 = nullptr;

    void OnCreate() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<MapView>& type);

private:
    void Draw();
    void Refresh();
    void RefreshNextRow();
    void PlaceNames();
    void PlaceParty(Vec2 place);
    void ShowTargets();
    void ShowWaysToChoose(const std::vector<PlayData_SiteInArea*>& ways);
    void ShowWaysLeft(const std::vector<PlayData_SiteInArea*>& ways);

    std::vector<ViewSiteInMap*> viewSiteList;
    MapLand* land = nullptr;
    MapRoads* roads = nullptr;
    Object *sites = nullptr, *names = nullptr;
    Vec3 start;              // of its object
    std::size_t nextRow = 0; // whose site is looked at next
    TweenHandle fading;      // of hidden sites
    TweenHandle walking;     // of the band's marker
    bool isDrawn = false, isFresh = false, waits = false, hidesSites = false;
};
