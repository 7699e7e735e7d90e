#include "screens/map/MapLooks.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/RowValues.h"

using Site = PlayData_SiteInArea;
using State = ePlayDataSiteInAreaState;

// On a march the band is still where it set out.
static bool IsHere(const Site& site)
{
    const ExploreState& now = Explore();
    return (now.moving2() ? now.prevSite : now.currentSite) == &site;
}

// Where the way is free, and where a march leads.
static bool IsOpen(const Site& site)
{
    const ExploreState& now = Explore();
    return (now.moving2() && now.currentSite == &site) || (site.state == State::BEFORE && !site.noSelectRoute);
}

static bool IsReached(const Site& site)
{
    return IsHere(site) || site.state == State::HERE || site.state == State::COMPLETE;
}

static bool IsPassedBy(const Site& site)
{
    return site.noSelectRouteAndCheckPreview() || site.state == State::PREVIEWSKIP || site.state == State::BEFORESKIP;
}

SiteLook LookOf(const Site& site)
{
    constexpr SiteLook kHere{"site-here", 66.7f, 28, 30, "3a1f12", false, false, true},
        kReachable{"site-reachable", 66.7f, 28, 30, ""};
    constexpr SiteLook kVisited{"site-visited", 54.7f, 22, 27, "e0bd85", true},
        kLost{"site-lost", 54.7f, 22, 27, "e0bd85", true}, kSeen{"site-seen", 57.3f, 23, 27, "a9b6c0"};
    constexpr SiteLook kHidden{"site-hidden", 52, 21, 0, ""};
    if (IsHere(site))
        return kHere;
    if (IsReached(site))
        return site.HoldsBattle() && !site.success ? kLost : kVisited;
    if (IsOpen(site))
        return kReachable;
    const bool isKnown = !site.siteID.empty() || !SiteInfoOf(site)->text.empty(); // or something of it has a name
    SiteLook look = isKnown ? kSeen : kHidden;
    look.isPassedBy = IsPassedBy(site);
    return look;
}

std::vector<Vec2> PlacesOfBand()
{
    constexpr int kSteps = 4;
    const ExploreState& now = Explore();
    if (!now.currentSite)
        return {};
    const Vec2 goal{now.currentSite->x, now.currentSite->y};
    std::vector<Vec2> places{goal};
    if (now.moving2() && now.prevSite)
        for (int i = 0; i < kSteps; ++i)
            places.push_back(Lerp({now.prevSite->x, now.prevSite->y}, goal, static_cast<float>(i) / kSteps));
    return places;
}

TableRow<OriginalGameData_SiteInfo> SiteInfoOf(const Site& site)
{
    TableRow<OriginalGameData_SiteInfo> row = site.originalInfoGameData;
    if (!row)
        row = GameDataManager::Instance().GetSiteInfoData("@", &site, false);
    if (!row && Explore().currentArea)
        row = Explore().currentArea->defaultSiteInfo;
    return OrEmptyRow(row);
}

const std::string& SignOf(const Site& site, const OriginalGameData_SiteInfo& info)
{
    if (IsHere(site) && site.state != State::COMPLETE)
        return info.icon;
    if (site.noSelectRouteAndCheckPreview())
        return info.skipPreviewIcon;
    switch (site.state)
    {
    case State::PREVIEW:
        return info.previewIcon;
    case State::BEFORE:
        return info.beforeIcon;
    case State::HERE:
        return info.icon;
    case State::COMPLETE:
        return site.success ? info.successIcon : info.failIcon;
    case State::PREVIEWSKIP:
        return info.skipPreviewIcon;
    default:
        return info.skipBeforeIcon;
    }
}

std::string DeveloperTextOf(const Site& site)
{
    if (!showsDeveloperTexts)
        return {};
    std::string text = "[dynamic]";
    if (!site.siteID.empty())
        text = "[" + site.siteID + (site.encounterID.empty() ? "" : ":" + site.encounterID) + "]";
    for (const std::string& label : site.labelList)
        text += "\n" + label;
    return text;
}

// ---- roads -------------------------------------------------------------------------------------------------------

static bool IsAboveMainRoute(const Site& site)
{
    const Site* first = &site;
    while (first->prevSite && !first->prevSite->mainRoute())
        first = first->prevSite;
    return first->prevSite && first->prevSite->subRoute_Up == first;
}

// The last site of the side route that comes back here from above or from below.
static const Site* SideRouteInto(const PlayData_Area& area, const Site& site, bool above)
{
    for (const auto& other : area.allSiteInAreaList)
        if (other->nextSite == &site && !other->mainRoute() && IsAboveMainRoute(*other) == above)
            return other.get();
    return nullptr;
}

static const Site* SourceOf(const PlayData_Area& area, const Site& site, RouteLine::Slot slot)
{
    return site.mainRoute() && slot != RouteLine::Prev ? SideRouteInto(area, site, slot == RouteLine::ChildUp)
                                                       : site.prevSite;
}

bool IsNextTo(const Site* site, const Site* other)
{
    return site && other && (site->nextSite == other || site->subRoute_Up == other || site->subRoute_Down == other);
}

const Site* SourceOf(const PlayData_Area& area, const RouteLine& road)
{
    const Site* site = area.FindSite(road.site);
    return site ? SourceOf(area, *site, road.slot) : nullptr;
}

// By which site the band came here. Where ways meet it was the side route, if that one's last site was reached.
static const Site* WalkedFrom(const PlayData_Area& area, const Site& site)
{
    if (!IsReached(site))
        return nullptr;
    for (RouteLine::Slot slot : {RouteLine::ChildUp, RouteLine::ChildDown, RouteLine::Prev})
        if (const Site* from = SourceOf(area, site, slot); from && IsReached(*from))
            return from;
    return nullptr;
}

RoadLook LookOf(const PlayData_Area& area, const RouteLine& road)
{
    const Site *to = area.FindSite(road.site), *from = SourceOf(area, road);
    if (!to || !from)
        return RoadLook::Seen;
    if (WalkedFrom(area, *to) == from)
        return RoadLook::Walked;
    if (IsReached(*to) || IsPassedBy(*to) || IsPassedBy(*from))
        return RoadLook::PassedBy;
    return IsOpen(*to) && IsHere(*from) ? RoadLook::Open : RoadLook::Seen;
}
