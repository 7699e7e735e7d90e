#include "screens/map/MapView.h"

#include "area/PlayData_Area.h"
#include "engine/core/Engine.h"
#include "engine/core/Type.h"
#include "engine/draw/Spline.h"
#include "engine/ui/Widget.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "screens/map/MapLand.h"
#include "screens/map/MapLooks.h"
#include "screens/map/MapRoads.h"
#include "screens/map/ViewSiteInMap.h"

#include <algorithm>

using Site = PlayData_SiteInArea;

static Vec2 PlaceOf(const Site& site) { return {site.x, site.y}; }

// From below: the land, the rings round what can be chosen, the sites, all names, the band.
void MapView::OnCreate()
{
    start = object->LocalPosition();
    roads = &MapRoads::Create();
    Object* ground = Object::Create("land", object);
    land = &ground->Add<MapLand>();
    land->roads = roads;
    sites = Object::Create("sites", object);
    names = Object::Create("names", object);
    const auto& children = object->Children();
    const auto band = static_cast<int>(std::ranges::find(children, myCurrentPos) - children.begin());
    names->SetSiblingIndex(band);
    sites->SetSiblingIndex(band);
    ground->SetSiblingIndex(0);
}

void MapView::OnEnable()
{
    roads->object->SetActive(true);
    Update(); // what is seen first is right
}

void MapView::OnDisable()
{
    roads->object->SetActive(false);
    isFresh = false;
}

void MapView::OnDestroy() { roads->object->Destroy(); }

void MapView::Update()
{
    if (waits || !Explore().currentArea)
        return;
    if (!isDrawn)
        Draw();
    if (!isFresh)
        Refresh();
    RefreshNextRow();
    const Vec3 band = myCurrentPos->LocalPosition(), scale = object->LocalScale();
    land->light = band.XY();
    if (viewLockMyCurrentPos)
        object->SetLocalPosition({-band.x * scale.x, start.y - band.y * scale.y, start.z});
    ShowTargets();
}

// Higher sites lie behind lower ones.
void MapView::Draw()
{
    const PlayData_Area& area = *Explore().currentArea;
    std::vector<Site*> fromAbove;
    for (const auto& site : area.allSiteInAreaList)
        if (site->isPlaced)
            fromAbove.push_back(site.get());
    std::ranges::stable_sort(fromAbove, std::greater(), &Site::y);
    std::vector<ViewSiteInMap*> icons;
    for (Site* site : fromAbove)
    {
        ViewSiteInMap* icon = GetViewSiteInMap(site); // it keeps its rings when a side route is added
        if (!icon)
            icon = Instantiate("ViewSiteInMap", sites)->Get<ViewSiteInMap>();
        icon->object->SetSiblingIndex(static_cast<int>(icons.size()));
        icon->Init(*site, *names);
        icons.push_back(icon);
    }
    viewSiteList.swap(icons);
    for (const ViewSiteInMap* icon : icons)
        if (std::ranges::count(viewSiteList, icon) == 0)
            icon->object->Destroy();
    land->Show(area);
    isDrawn = true;
    isFresh = false;
    if (!walking.IsRunning() && Explore().currentSite)
        PlaceParty(PlaceOf(*Explore().currentSite));
}

void MapView::Refresh()
{
    isFresh = true;
    for (ViewSiteInMap* icon : viewSiteList)
        icon->Refresh();
    PlaceNames();
    roads->Show(*Explore().currentArea);
}

// How a site shows can change with any tag of the run. One after the other is looked at, a frame each.
void MapView::RefreshNextRow()
{
    if (!viewSiteList.empty() && viewSiteList[nextRow++ % viewSiteList.size()]->CheckAndRefresh())
        PlaceNames();
}

// The band's place comes first, then the way on, and last what lies behind.
void MapView::PlaceNames()
{
    auto rank = [](const ViewSiteInMap* icon) {
        const SiteLook look = LookOf(*icon->Site());
        return look.hasBand ? 0 : look.isVisited || look.isPassedBy ? 2 : 1;
    };
    std::vector<ViewSiteInMap*> inOrder = viewSiteList, placed;
    std::ranges::stable_sort(inOrder, {}, rank);
    for (ViewSiteInMap* icon : inOrder)
    {
        icon->KeepNameClear(viewSiteList, placed);
        placed.push_back(icon);
    }
    for (const ViewSiteInMap* icon : inOrder) // who came first may make room for the others
        icon->KeepNameClear(viewSiteList, placed);
}

void MapView::RefreshSiteIconAndLineAndMyPos(bool onlyIcon)
{
    isFresh = false;
    if (!onlyIcon && Explore().currentSite)
        PlaceParty(PlaceOf(*Explore().currentSite));
}

// ---- the band ----------------------------------------------------------------------------------------------------

void MapView::PlaceParty(Vec2 place)
{
    walking.Cancel();
    myCurrentPos->SetLocalPosition(place);
}

// Along the road, where one leads there.
void MapView::MoveMyPos(Site& site, float time)
{
    FI_AllSiteAlpha(0);
    const Vec2 from = myCurrentPos->LocalPosition().XY(), to = PlaceOf(site);
    if (time <= 0 || !roads)
        return PlaceParty(to);
    const SplineRibbon* road = roads->RoadTo(site, from);
    auto walk = [this, from, to, road](float share) {
        myCurrentPos->SetLocalPosition(road && share < 1 ? road->Evaluate(share).XY() : Lerp(from, to, share));
    };
    walking.Cancel();
    const float seconds = (to - from).Length() / Explore().mapDistances.siteDistanceRange_Min * time;
    walking = Tween(0, 1, seconds, walk, {.owner = object});
}

// ---- where it can go ---------------------------------------------------------------------------------------------

static void Show(Object* marker, const Site* site)
{
    if (!marker)
        return;
    marker->SetActive(site != nullptr);
    if (site)
        marker->SetLocalPosition(PlaceOf(*site));
}

void MapView::ShowTargets()
{
    const ExploreState& now = Explore();
    const bool isStory = StoryShown().isShown;
    const Site* target = now.ChosenWay();
    Show(nextTarget, isStory ? nullptr : target);
    if (now.moving() && !isStory)
        return;
    std::vector<Site*> ways;
    if (const Site* here = now.currentSite; here && here->mainRoute() && !isStory)
        ways = {here->nextSite, here->subRoute_Up, here->subRoute_Down};
    const bool isFork = ways.size() - std::ranges::count(ways, static_cast<Site*>(nullptr)) >= 2;
    ShowWaysToChoose(isFork && !target ? ways : std::vector<Site*>());
    std::erase_if(ways, [&](const Site* way) { return !way || way == target; });
    ShowWaysLeft(isFork && target ? ways : std::vector<Site*>());
}

void MapView::ShowWaysToChoose(const std::vector<Site*>& ways)
{
    std::size_t i = 0;
    for (Object* marker : {nextTarget_nominee1, nextTarget_nominee2, nextTarget_nominee3})
    {
        Show(marker, i < ways.size() ? ways[i] : nullptr);
        ++i;
    }
}

void MapView::ShowWaysLeft(const std::vector<Site*>& ways)
{
    Show(nextTarget_backup1, ways.empty() ? nullptr : ways.front());
    Show(nextTarget_backup2, ways.size() < 2 ? nullptr : ways.back());
}

// ---- for the map screen ------------------------------------------------------------------------------------------

ViewSiteInMap* MapView::GetViewSiteInMap(const Site* site)
{
    const auto found = std::ranges::find_if(viewSiteList, [&](const auto* icon) { return icon->Site() == site; });
    return site && found != viewSiteList.end() ? *found : nullptr;
}

void MapView::ViewHighlight(const Site& site, bool on)
{
    const bool wasOpen = land != nullptr;
    if (wasOpen && !isDrawn && Explore().currentArea)
        Draw(); // the site may just have been added
    if (const ViewSiteInMap* icon = GetViewSiteInMap(&site))
        icon->viewGlow(on);
}

void MapView::AllResetHighLight()
{
    for (const ViewSiteInMap* icon : viewSiteList)
        icon->viewGlow(false);
}

void MapView::OtherSiteAlpha(const Site* standard, float alpha)
{
    hidesSites = true;
    for (const ViewSiteInMap* icon : viewSiteList)
        if (!standard || (icon->Site() != standard && !IsNextTo(standard, icon->Site())))
            icon->SetAlpha(alpha);
}

void MapView::HideOtherSite(const Site* target)
{
    OtherSiteAlpha(target, 0);
    roads->ShowAround(*Explore().currentArea, target);
}

void MapView::FI_AllSiteAlpha(float time)
{
    if (!std::exchange(hidesSites, false))
        return;
    fading.Cancel();
    isFresh = time > 0; // else all show themselves anew
    if (time <= 0)
        return;
    std::vector<const ViewSiteInMap*> hidden;
    std::ranges::copy_if(viewSiteList, std::back_inserter(hidden),
                         [](auto* icon) { return icon->mainSprite->Alpha() < 1; });
    auto show = [this, hidden](float alpha) {
        for (const ViewSiteInMap* icon : viewSiteList)
            if (std::ranges::count(hidden, icon) > 0)
                icon->SetAlpha(alpha);
    };
    fading = Tween(0, 1, time, show, {.owner = object, .done = [this] { isFresh = false; }});
}

MapView::Bounds MapView::BoundsOfSites()
{
    Bounds bounds{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    if (!Explore().currentArea)
        return {};
    for (const auto& site : Explore().currentArea->allSiteInAreaList)
        if (site->isPlaced)
        {
            bounds.low = {std::min(bounds.low.x, site->x), std::min(bounds.low.y, site->y)};
            bounds.high = {std::max(bounds.high.x, site->x), std::max(bounds.high.y, site->y)};
        }
    return bounds;
}

void MapView::Describe(TypeBuilder<MapView>& type)
{
    FIELDS(type, siteMinDistance, siteDistanceRange_Min, siteDistanceRange_Max, subRouteDepth1Length,
           subRouteDepth2Length, viewLockMyCurrentPos, myCurrentPos, nextTarget, nextTarget_nominee1,
           nextTarget_nominee2, nextTarget_nominee3, nextTarget_backup1, nextTarget_backup2);
}
