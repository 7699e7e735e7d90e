/*
 * Places the sites of an area on a plane and draws the wobbly lines between them. DrawMap lays the
 * main route from left to right, hangs the side routes on it and starts again while sites stand
 * too close or a side route touches the main one. AddSubRouteDraw fits a single route into a
 * finished map by pushing it further out, and HasRoom estimates beforehand whether one would fit.
 * Places are written into the sites and lines into the layout, and side routes are computed from
 * main sites that already have their places.
 */
#include "area/AreaLayout.h"

#include "area/PlayData_Area.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "gamedata/TableReader.h"

#include <algorithm>

using Site = PlayData_SiteInArea;
using Points = std::vector<Vec2>;

static constexpr float kHighest = 200, kLowest = -170; // sites of the main route
static constexpr float kJitter = 5;
static constexpr float kLineDistance = 5; // a side route this near to the main route runs into it

static Vec2 PlaceOf(const Site& site) { return {site.x, site.y}; }

static void SetPlace(Site& site, Vec2 place)
{
    site.x = place.x;
    site.y = place.y;
    site.isPlaced = true;
}

// With y pointing up, (1, 0) turns into (0, 1), so the left of a way that runs to the right lies
// above it.
static Vec2 TurnedLeft(Vec2 v) { return {-v.y, v.x}; }
static Vec2 Sideways(Vec2 way, bool up) { return (up ? TurnedLeft(way) : -TurnedLeft(way)).Normalized(); }

// Sine and cosine differ between machines in their last digit; this is the same on all of them.
static Vec2 Direction(float radians)
{
    // The series below are short and good only for small angles. An eighth of a full turn is about
    // 0.785, and three doublings lead back to the whole angle.
    const double a = radians / 8.0, aa = a * a;
    double sine = a * (1 - aa / 6 * (1 - aa / 20 * (1 - aa / 42 * (1 - aa / 72))));
    double cosine = 1 - aa / 2 * (1 - aa / 12 * (1 - aa / 30 * (1 - aa / 56)));
    for (int i = 0; i < 3; ++i) // the doubled angle
    {
        // Kept aside because the new cosine still needs the old sine.
        const double doubled = 2 * sine * cosine;
        cosine = cosine * cosine - sine * sine;
        sine = doubled;
    }
    return {static_cast<float>(cosine), static_cast<float>(sine)};
}

static Vec2 Jitter() { return Direction(RandomFloat(0, 2 * kPi)) * kJitter; }

// A side route with the sites of the main route that it leaves and reaches.
struct SideRoute
{
    // Follows the links from the first side site until it meets the main route or nothing. Only
    // the goal supplies the row, so without its table data row stays null and Steps() is 0.
    SideRoute(const Site& start, bool up) : start(start), up(up)
    {
        Site* site = up ? start.subRoute_Up : start.subRoute_Down;
        for (; site && !site->mainRoute(); site = site->nextSite)
        {
            sites.push_back(site);
            before += site->routeType == eSiteRouteType::SUBROUTE_BEFORE;
            after += site->routeType == eSiteRouteType::SUBROUTE_AFTER;
            if (site->routeType == eSiteRouteType::SUBROUTE_GOAL && site->staticSiteData)
                row = site->staticSiteData.get();
        }
        end = site;
    }
    int Steps() const { return row ? row->endDistance : 0; }
    bool IsBow() const { return Steps() >= 2 && before == 0 && after == 0; } // one site, far out

    const Site& start;
    const Site* end = nullptr; // null: it leads nowhere
    bool up;
    std::vector<Site*> sites;
    int before = 0, after = 0;
    const OriginalGameData_StaticSite* row = nullptr;
};

static void LogFault(const SideRoute& route, const std::string& what)
{
    LogErrorOnce(route.row ? TableFault{route.row->number, route.row->mKey, "roadStyle", what}.Text("StaticSiteTable")
                           : what);
}

void AreaLayout::DrawMainRoute(PlayData_Area& area, float startY)
{
    // The start is clamped into the band, so the loop below can find a next site inside it as
    // well.
    Vec2 from{0, Clamp(startY, kLowest, kHighest)};
    for (Site* site : area.mainRouteSiteList)
    {
        if (site == area.mainRouteSiteList.front())
        {
            SetPlace(*site, from);
            continue;
        }
        const float distance = RandomFloat(distances.siteDistanceRange_Min, distances.siteDistanceRange_Max);
        Vec2 to;
        // The angle lies between -45 and 45 degrees, so x grows with each site; the search in
        // Touches needs that order. A target outside the band is drawn again with the same
        // distance.
        do
            to = from + Direction(RandomFloat(-5, 5) * 9 / kDegrees) * distance;
        while (to.y > kHighest || to.y < kLowest);
        SetPlace(*site, to);

        Points points = {from};
        const Vec2 aside = TurnedLeft(to - from).Normalized();
        // Adds five points between the ends. Each step is 0.1 to 0.22 of the way, so the last one
        // lies between 0.5 and the cap of 0.95 and doesn't overshoot the site.
        for (float t = 0; points.size() < 6;)
        {
            t = std::min(t + RandomFloat(0.1f, 0.22f), 0.95f);
            points.push_back(Lerp(from, to, t) + aside * RandomFloat(-10, 10));
        }
        points.push_back(to);
        lines.push_back({site->uniqueInstanceID, RouteLine::Prev, std::move(points)});
        from = to;
    }
}

// Points of the way from one site of the main route to another, a step of each stretch apart.
static Points MainRouteBetween(const Site& from, const Site* to, float step)
{
    Points points;
    // The place of the last site itself is left out. A null target runs to the end of the main
    // route.
    for (const Site* site = &from; site != to && site->nextSite; site = site->nextSite)
        for (float t = 0; t < 1; t += step)
            points.push_back(Lerp(PlaceOf(*site), PlaceOf(*site->nextSite), t));
    return points;
}

// The goal lies out in the land; the others stand between it and the main route.
static Points ScatterInTheDepth(const SideRoute& route, Vec2 start, Vec2 end, Vec2 goal)
{
    Points places;
    auto addBetween = [&](Vec2 from, Vec2 to, int count, float drop) {
        // Divides the stretch evenly without its ends: two sites stand at 1/3 and 2/3 of it. The
        // drop pulls them back towards the main route, downwards for a route above and upwards for
        // one below.
        for (int i = 1; i <= count; ++i)
        {
            const Vec2 place = from + (to - from) * (static_cast<float>(i) / static_cast<float>(count + 1));
            places.push_back(place + Sideways(place, route.up) * 30 + Jitter() + Vec2{0, route.up ? -drop : drop});
        }
    };
    // The order before, goal, after is that of route.sites, since DrawSideRoute matches places to
    // sites by index.
    addBetween(start, goal, route.before, 20);
    places.push_back(goal);
    addBetween(goal, end, route.after, 45);
    return places;
}

// All stand beside the main route.
static Points PlacesAlongside(const SideRoute& route, Vec2 aside)
{
    const Points beside = MainRouteBetween(route.start, route.end, 0.1f);
    const int others = route.before + route.after, count = static_cast<int>(beside.size());
    Points places;
    for (int i = 0; i <= others; ++i)
    {
        // With one other site the two stand at 1/3 and 2/3 of the way. If the route spans fewer
        // steps than it has sites they move to about 0.23 and 0.77.
        float t = static_cast<float>(i + 1) / static_cast<float>(others + 2);
        if (route.Steps() < others + 1) // crowded: away from the middle
            t += t < 0.45f ? -0.1f : t > 0.55f ? 0.1f : 0;
        // A goal on its own takes the middle of the way. The clamp below needs at least two
        // points, which a single stretch already supplies.
        const int index = others > 0 ? static_cast<int>(t * static_cast<float>(count)) : count / 2;
        places.push_back(beside[static_cast<std::size_t>(std::clamp(index, 0, count - 2))] + aside);
    }
    return places;
}

// Scattered by the rules' dice, each time anew
Points AreaLayout::PlacesOf(const SideRoute& route, float further) const
{
    // The route must have an end here; DrawSideRoute checks that first.
    const Vec2 start = PlaceOf(route.start), end = PlaceOf(*route.end), middle = (start + end) / 2;
    const Vec2 aside = Sideways(end - start, route.up);
    const int steps = route.Steps();
    if (steps == 1)
    {
        const float depth = distances.subRouteDepth1Length + further + RandomFloat(0, 30);
        return {middle + aside * depth + Jitter()};
    }
    // Two or more steps imply a row, so it can be read without a test. The goal's depth grows with
    // the steps: with the default distances three steps put it about 300 out, while a detour stays
    // at 100 whatever its length.
    if (steps >= 2 && route.row->roadStyle == eStaticSiteRoadStyle::DEPTH)
        return ScatterInTheDepth(
            route, start, end,
            middle + aside * (distances.subRouteDepth2Length * static_cast<float>(steps) + further) + Jitter());
    if (steps >= 2 && route.row->roadStyle == eStaticSiteRoadStyle::DETOUR)
        return PlacesAlongside(route, aside * (distances.subRouteDepth2Length + further));
    LogFault(route, "안만들었다!!!");
    // Without places DrawSideRoute still joins start and end with one line, and reports each site
    // that has none.
    return {};
}

// A line of a side route. The long ones that lead to a single site bend outwards.
static Points BendLine(const SideRoute& route, Vec2 from, Vec2 to, const Points& places)
{
    const bool isBow = route.IsBow() && !places.empty();
    const int inner = isBow ? 8 : 4;
    const Vec2 aside = TurnedLeft(to - from).Normalized();
    Points points = {from};
    float t = 0;
    for (int i = 0; i < inner; ++i)
    {
        t = std::min(t + (isBow ? RandomFloat(0.05f, 0.12f) : RandomFloat(0.1f, 0.24f)), 0.95f);
        Vec2 point = Lerp(from, to, t);
        // Shifts the point by a fifth of the height between the site and the nearer end of the
        // route. With the site at 200 and the start at 0, the first half of the line rises by 40.
        if (isBow)
            point.y += 0.2f * (places.front().y - (i < inner / 2 ? from.y : route.end->y));
        points.push_back(point + aside * RandomFloat(-5, 5));
    }
    points.push_back(to);
    return points;
}

void AreaLayout::AddSubRouteDraw(const PlayData_Area& area, Site& startSite, bool up)
{
    constexpr float kStep = 12;
    const SideRoute route(startSite, up);
    const std::size_t others = lines.size();
    // Each attempt goes 12 further out, the last one 228. Its lines replace those of the attempt
    // before, and the sites simply get new places. If no attempt is clear the last drawing stays,
    // so the route is always drawn.
    for (int attempt = 0; attempt < kMostAttempts; ++attempt)
    {
        lines.resize(others);
        DrawSideRoute(route, kStep * static_cast<float>(attempt));
        if (std::ranges::all_of(route.sites, [&](const Site* site) { return IsClear(area, *site); }))
            return;
    }
}

void AreaLayout::DrawSideRoute(const SideRoute& route, float further)
{
    if (route.sites.empty() || !route.end)
        return;
    const bool up = route.up;
    const Points places = PlacesOf(route, further);
    const Vec2 end = PlaceOf(*route.end);
    Vec2 from = PlaceOf(route.start);
    // There is one line more than there are places, since the last one leads back to the main
    // route and belongs to the site there.
    for (std::size_t i = 0; i <= places.size(); ++i)
    {
        const bool isLast = i == places.size();
        const Vec2 to = isLast ? end : places[i];
        Points points = BendLine(route, from, to, places);
        if (isLast)
            lines.push_back(
                {route.end->uniqueInstanceID, up ? RouteLine::ChildUp : RouteLine::ChildDown, std::move(points)});
        else if (i < route.sites.size())
        {
            Site& site = *route.sites[i];
            // The slot tells from which side the line arrives. Above the main route, sites up to
            // the goal are reached from below and those after it from above; below the main route
            // it is the other way round.
            const bool comesFromStart = site.routeType != eSiteRouteType::SUBROUTE_AFTER;
            lines.push_back({site.uniqueInstanceID, comesFromStart == up ? RouteLine::ChildDown : RouteLine::ChildUp,
                             std::move(points)});
            SetPlace(site, to);
            from = to;
        }
    }
    // Fewer places than sites, such as two sites on a route of one step, leave the rest unplaced.
    for (const Site* site : route.sites)
        if (!site->isPlaced)
            LogFault(route, Format("???어? - {0} has no place on the map", site->siteID));
}

bool AreaLayout::IsClear(const PlayData_Area& area, const Site& site) const
{
    // Squares are compared to save the root: the default 60 becomes 3600. Sites without a place
    // neither disturb others nor count as disturbed.
    const float least = distances.siteMinDistance * distances.siteMinDistance;
    return !site.isPlaced || std::ranges::none_of(area.allSiteInAreaList, [&](const auto& other) {
        return other.get() != &site && other->isPlaced && (PlaceOf(*other) - PlaceOf(site)).SquaredLength() < least;
    });
}

bool AreaLayout::KeepsDistances(const PlayData_Area& area) const
{
    return std::ranges::all_of(area.allSiteInAreaList, [&](const auto& site) { return IsClear(area, *site); });
}

// Leaves out the ends, where the two ways meet.
static void Trim(Points& points, float from, float to)
{
    // The second share is taken of what the first cut left: 100 points with 0.1 and 0.9 shrink to
    // 90 and then to 81.
    points.erase(points.begin(), points.begin() + static_cast<int>(static_cast<float>(points.size()) * from));
    points.resize(static_cast<std::size_t>(static_cast<float>(points.size()) * to));
}

static bool Touches(const SideRoute& route)
{
    const OriginalGameData_StaticSite* first = route.sites.front()->staticSiteData.get();
    const int steps = first ? first->endDistance : 0;
    Points beside;
    // Follows straight stretches from the first side site to the end, without the wobble of the
    // drawn lines. The way from the start to the first site isn't tested. Each nextSite must
    // exist, which the caller ensures by requiring an end.
    for (const Site* site : route.sites)
        for (float t = 0; t < 1; t += steps < 4 ? 0.05f : 0.02f)
            beside.push_back(Lerp(PlaceOf(*site), PlaceOf(*site->nextSite), t));
    Points main = MainRouteBetween(route.start, route.end, 0.05f);
    // Longer routes lose a smaller share at their ends, as the same share would cut away more of
    // them.
    const float end = steps >= 5 ? 0.02f : steps == 4 ? 0.05f : 0.1f;
    Trim(beside, end, 1 - end);
    Trim(main, end, 1 - end);
    return std::any_of(beside.begin(), beside.end(), [&](Vec2 point) {
        auto isLeft = [](Vec2 other, float x) { return other.x < x; };
        // Jumps to the first main point that can be near in x, and the loop stops after the last
        // such one, so few distances are computed.
        auto near = std::lower_bound(main.begin(), main.end(), point.x - kLineDistance, isLeft); // x grows along it
        for (; near != main.end() && near->x <= point.x + kLineDistance; ++near)
            if ((*near - point).SquaredLength() <= kLineDistance * kLineDistance)
                return true;
        return false;
    });
}

static bool KeepsMainRouteFree(const PlayData_Area& area)
{
    for (const Site* site : area.mainRouteSiteList)
        for (bool up : {true, false})
            if (const SideRoute route(*site, up); !route.sites.empty() && route.end && Touches(route))
                return false;
    return true;
}

// Main sites come first because the side routes are placed relative to them. After kMostAttempts
// the last drawing is kept even if it breaks a rule, so callers always get a map.
void AreaLayout::DrawMap(PlayData_Area& area, float startY)
{
    attempts = 0;
    do
    {
        ++attempts;
        lines.clear();
        for (const auto& site : area.allSiteInAreaList)
        {
            site->x = site->y = 0;
            site->isPlaced = false;
        }
        DrawMainRoute(area, startY);
        for (Site* site : area.mainRouteSiteList)
            for (bool up : {true, false})
                DrawSideRoute(SideRoute(*site, up));
    } while (attempts < kMostAttempts && !(KeepsDistances(area) && KeepsMainRouteFree(area)));
}

static const Site* SideOf(const Site* site, bool up)
{
    return !site ? nullptr : up ? site->subRoute_Up : site->subRoute_Down;
}

bool AreaLayout::HasRoom(const Site& site, bool up) const
{
    if (SideOf(&site, up))
        return false;
    // A route from the site just before passes this one if it spans 2 steps, from the second
    // before if it spans 3, and so on.
    int steps = 2; // that a route from there must span to run alongside
    for (const Site* before = site.prevSite; before; before = before->prevSite, ++steps)
        if (const Site* side = SideOf(before, up))
            if (side->staticSiteData && side->staticSiteData->endDistance >= steps)
                return false;

    const Vec2 here = PlaceOf(site);
    const Site* next = site.nextSite;
    const Vec2 way = next ? PlaceOf(*next) - here : Vec2{};
    // Where the single site of a one-step route would stand on average: 15 is the middle of the
    // random 0 to 30 in PlacesOf.
    const Vec2 wanted = here + way / 2 + Sideways(way, up) * (distances.subRouteDepth1Length + 15);
    const bool knowsNext = next && next->isPlaced;
    auto isFar = [&](Vec2 other) { return (other - wanted).Length() >= distances.siteMinDistance; };
    // The neighbouring routes must keep to their own side of this site and, once the next place is
    // known, of the wanted spot, with the minimum distance between them. A neighbour without a
    // place is treated as if it stood here.
    if (SideOf(site.prevSite, up))
    {
        const Site& last = *SideRoute(*site.prevSite, up).sites.back();
        const Vec2 left = last.isPlaced ? PlaceOf(last) : here;
        if (left.x > here.x || (knowsNext && (left.x > wanted.x || !isFar(left))))
            return false;
    }
    if (const Site* first = SideOf(next, up))
    {
        const Vec2 right = first->isPlaced ? PlaceOf(*first) : here;
        if (right.x < here.x || (knowsNext && (right.x < wanted.x || !isFar(right))))
            return false;
    }
    return true;
}
