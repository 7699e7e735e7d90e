/*
 * Builds the sites of an area from table rows and can add side routes to it while it is being
 * played. MakeArea seeds the dice, lets AreaMaker create the main route, its ends and the static
 * sites, and then has the layout draw the result. Static sites pass from candidate rows through
 * free starts to Place, which either fills a main site or hangs a side route on one. Two flags on
 * each main site show which sides are taken during this work. AddStaticSite_Playing uses the same
 * route building but asks the layout for room.
 */
#include "area/AreaMaker.h"

#include "area/SitePick.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/Counting.h"
#include "runstate/Pick.h"

#include <algorithm>

using Site = PlayData_SiteInArea;
using Texts = std::vector<std::string>;

namespace {

// While it lives, the rules draw from a seed of their own.
class SeededDraws
{
public:
    // The old state is saved before the new seed is set, and comes back even if an exception ends
    // the scope.
    explicit SeededDraws(std::uint32_t seed) : before(RuleRandom().Save()) { RuleRandom().Seed(seed); }
    ~SeededDraws() { RuleRandom().Restore(before); }
    // A copy would put the old state back a second time, and so repeat draws made in between.
    SeededDraws(const SeededDraws&) = delete;
    SeededDraws& operator=(const SeededDraws&) = delete;

private:
    Random::State before;
};

// How many a row wants. One that names no upper end gets the least.
int DrawCount(const FromTo& range)
{
    constexpr int kMost = 100; // more would be no map
    // An open upper end uses no draw at all. Negative results become 0.
    return std::clamp(range.to == kNoLimit ? range.from : range.GetRandomValue(), 0, kMost);
}

} // namespace

std::shared_ptr<PlayData_Area> MakeArea(const AreaOrder& order)
{
    // Must live until the map is drawn, because the layout draws from the dice as well; the same
    // order then gives the same map.
    const SeededDraws draws(order.seed);
    auto area = std::make_shared<PlayData_Area>(order.areaID);
    AreaMaker(*area, order.chapter).Init();
    area->layout = AreaLayout(order.distances);
    area->layout.DrawMap(*area, order.startY);
    return area;
}

void AreaMaker::Init()
{
    CountFriendGroups();
    AddMainRoute();
    // The ends are filled before the static sites, which then see them as occupied.
    AddEnds();
    for (const OriginalGameData_AreaStaticSiteInfo& group : area.originalGameData->staticSiteGroupList)
        AddStaticSite(group);
    // The flags only keep the routes of this first building apart. Attach reads them during play
    // too, where a leftover flag would close a side that the layout considers free.
    for (Site* site : area.mainRouteSiteList)
        site->proectedSubRoute_Up = site->proectedSubRoute_Down = false;
    for (const auto& site : area.allSiteInAreaList)
        if (site->siteID.empty())
            site->AddLabel(area.originalGameData->addLabelIndynamicSites);
}

// Friend groups come in pairs of numbers: how often each comes before all others, and how often it may be drawn.
void AreaMaker::CountFriendGroups()
{
    const std::vector<std::string>& groups = area.originalGameData->dynamicSites_MinMax_AppearFriendGroups;
    const std::vector<int>& numbers = area.originalGameData->dynamicSites_MinMax_AppearFriendGroupMinMaxs;
    // A group without a complete pair is skipped. The pair 1, 3 puts its group once into the list
    // of first ones and allows it 3 times; a second number below 1 makes no entry in the
    // dictionary.
    for (std::size_t i = 0; i < groups.size() && 2 * i + 1 < numbers.size(); ++i)
    {
        const std::size_t first = static_cast<std::size_t>(std::max(numbers[2 * i], 0));
        area.dynamicFirstAllocAppearGroupList.insert(area.dynamicFirstAllocAppearGroupList.end(), first, groups[i]);
        if (numbers[2 * i + 1] >= 1)
            area.dynamicAppearGroupRemainCountDict[groups[i]] = numbers[2 * i + 1];
    }
    Common::ShuffleList(area.dynamicFirstAllocAppearGroupList);
}

void AreaMaker::AddMainRoute()
{
    const OriginalGameData_Area& row = *area.originalGameData;
    // At least one site, since AddEnds takes the front and the back of the list.
    const int length = std::max(DrawCount(row.value_RangeLength), 1);
    for (int i = 0; i < length; ++i)
    {
        Site& site = area.Add(std::make_unique<Site>(eSiteRouteType::MAIN, nullptr));
        if (!area.mainRouteSiteList.empty())
        {
            site.prevSite = area.mainRouteSiteList.back();
            site.prevSite->nextSite = &site;
        }
        area.mainRouteSiteList.push_back(&site);
        // The label at index i belongs to the site at index i; lists shorter than the route leave
        // the later sites without one.
        for (const Texts* labels : {&row.siteLabel1, &row.siteLabel2})
            if (static_cast<std::size_t>(i) < labels->size())
                site.AddLabel((*labels)[static_cast<std::size_t>(i)]);
    }
}

void AreaMaker::AddEnds()
{
    const OriginalGameData_Area& row = *area.originalGameData;
    Site &first = *area.mainRouteSiteList.front(), &last = *area.mainRouteSiteList.back();
    if (!row.startSite.empty())
        area.AllocSite(first, row.startSite);
    if (!row.endSiteIDs.empty())
        area.AllocSite(last, SitePick{area, chapter, true, &last}.SelectSiteInSites(row.endSiteIDs));
}

void AreaMaker::AddStaticSite(const OriginalGameData_AreaStaticSiteInfo& group)
{
    std::vector<StaticSite> rows = GameDataManager::Instance().staticSiteList;
    std::erase_if(rows, [&](const StaticSite& row) { return row->groupID != group.staticGroupID; });
    StartLists starts = StartsOf(rows, group);
    const int count = DrawCount(group.countRange);
    int placed = 0;
    // Gives up after ten attempts per wanted site, so a crowded area ends with fewer instead of
    // looping on.
    for (int attempt = 0; placed < count && attempt < 10 * count; ++attempt)
        placed += PlaceOne(rows, starts);
}

// A place with room on both sides stands twice: it is drawn twice as often.
AreaMaker::StartLists AreaMaker::StartsOf(const std::vector<StaticSite>& rows,
                                          const OriginalGameData_AreaStaticSiteInfo& group) const
{
    const int length = static_cast<int>(area.mainRouteSiteList.size());
    StartLists lists;
    for (const StaticSite& row : rows)
    {
        const int distance = row->endDistance;
        // One list per distance is enough, as rows with the same distance share it.
        if (distance < 0 || std::any_of(lists.begin(), lists.end(), [&](auto& list) { return list.first == distance; }))
            continue;
        std::vector<int>& list = lists.emplace_back(distance, std::vector<int>{}).second;
        // The end must still lie on the route: with 10 sites and a distance of 3 the starts are 0
        // to 6. Distance 0 fills the main site itself and leaves out the first and last one, so it
        // gets 1 to 8.
        for (int i = distance == 0; i < length - std::max(distance, 1); ++i)
        {
            const Site& site = *area.mainRouteSiteList[static_cast<std::size_t>(i)];
            if (!group.posRange.CheckFromToValue(i))
                continue;
            // Distance 0 needs an empty site and counts once. Otherwise each side without
            // protection counts, giving 0, 1 or 2 entries.
            const int times =
                distance == 0 ? site.siteID.empty() : !site.proectedSubRoute_Up + !site.proectedSubRoute_Down;
            list.insert(list.end(), static_cast<std::size_t>(times), i);
        }
    }
    return lists;
}

static TableRow<OriginalGameData_Site> GoalOf(const OriginalGameData_StaticSite& row)
{
    return GameDataManager::Instance().GetSiteData(row.goalSite, true);
}

// Draws rows by the weights of their goals until one of them finds a place.
bool AreaMaker::PlaceOne(const std::vector<StaticSite>& rows, StartLists& starts)
{
    std::vector<std::pair<StaticSite, TableRow<OriginalGameData_Site>>> able;
    for (const StaticSite& row : rows)
    {
        auto goal = GoalOf(*row);
        const SitePick pick{area, chapter, row->endDistance == 0};
        // Keeps only the rows with the lowest priority number: of 2, 1, 1, 3 the two with 1
        // remain. A higher number is skipped, and a lower one clears what was collected.
        if (!goal || (!able.empty() && goal->appear_Priority > able.front().second->appear_Priority) ||
            !pick.AbleSite(*goal))
            continue;
        if (!able.empty() && goal->appear_Priority < able.front().second->appear_Priority)
            able.clear();
        able.emplace_back(row, std::move(goal));
    }
    while (!able.empty())
    {
        const int drawn = PickByWeight(able, [](const auto& candidate) { return candidate.second->appear_Weight; });
        const StaticSite row = able[static_cast<std::size_t>(drawn)].first;
        auto list = std::find_if(starts.begin(), starts.end(), [&](auto& s) { return s.first == row->endDistance; });
        // The lists were made before anything was placed, so FreeStarts checks them against the
        // current state.
        const std::vector<Start> free = list == starts.end() ? std::vector<Start>{} : FreeStarts(*row, list->second);
        if (!free.empty())
        {
            const Start start = Pick(free);
            // Removes a single entry. A place that stood twice can still be drawn for its other
            // side.
            list->second.erase(std::find(list->second.begin(), list->second.end(), start.index));
            Place(row, start);
            return true;
        }
        // No room for this row: the next draw is among the others, by their weights.
        able.erase(able.begin() + drawn);
    }
    return false;
}

std::vector<AreaMaker::Start> AreaMaker::FreeStarts(const OriginalGameData_StaticSite& row,
                                                    const std::vector<int>& starts) const
{
    const auto goal = GoalOf(row);
    std::vector<Start> free;
    for (int index : starts)
    {
        const Site& site = *area.mainRouteSiteList[static_cast<std::size_t>(index)];
        // Both a goal at distance 0 and a named start site are written into the main site, so it
        // must still be empty.
        const bool needsEmptySite = row.endDistance == 0 || !row.startSite.empty();
        const SitePick pick{area, chapter, row.endDistance == 0, &site, area.GetForkRoadCount(site)};
        // The goal can be read without a test because PlaceOne has dropped the rows that have
        // none.
        if ((needsEmptySite && !site.siteID.empty()) || !pick.FitsPlace(*goal))
            continue;
        Start start{index, true, true};
        // A side must be free from the start up to the site before the end: start 2 with distance
        // 3 checks 2, 3 and 4. The end may be taken, so one route can begin where another returns.
        // With distance 0 nothing is checked and both sides count as free.
        for (int i = index; i < index + row.endDistance; ++i)
        {
            start.upFree &= !area.mainRouteSiteList[static_cast<std::size_t>(i)]->proectedSubRoute_Up;
            start.downFree &= !area.mainRouteSiteList[static_cast<std::size_t>(i)]->proectedSubRoute_Down;
        }
        if (start.upFree || start.downFree)
            free.push_back(start);
    }
    return free;
}

void AreaMaker::Place(const StaticSite& row, Start start)
{
    Site& site = *area.mainRouteSiteList[static_cast<std::size_t>(start.index)];
    if (row->endDistance == 0)
    {
        area.AllocSite(site, row->goalSite);
        site.AddLabel(row->goalSiteLabel);
        return;
    }
    const PlayData_Area::SiteList route = AddSideRoute(row, start.index, start.upFree, start.downFree);
    // Attach may have tossed a coin for the side, so it is read back from the link.
    const bool isAbove = route.front() == site.subRoute_Up;
    // Protects the sites strictly between the ends, 3 and 4 for start 2 and distance 3. The start
    // was already marked by Attach.
    for (int i = start.index + 1; i < start.index + row->endDistance; ++i)
    {
        Site& beside = *area.mainRouteSiteList[static_cast<std::size_t>(i)];
        (isAbove ? beside.proectedSubRoute_Up : beside.proectedSubRoute_Down) = true;
    }
    if (!row->startSite.empty())
        area.AllocSite(site, row->startSite);
}

// Builds the chain of sites before the goal, the goal and those after it, and returns it in that
// order. At least one side has to be open, or the chain hangs on no main site. The start plus the
// distance must lie on the main route.
PlayData_Area::SiteList AreaMaker::AddSideRoute(const StaticSite& row, int start, bool upable, bool downable)
{
    Site& mainSite = *area.mainRouteSiteList[static_cast<std::size_t>(start)];
    PlayData_Area::SiteList route;
    auto add = [&](const std::string& siteID, eSiteRouteType type) {
        Site& before = route.empty() ? mainSite : *route.back();
        route.push_back(&AddSubRouteSiteInArea(siteID, before, type, row, mainSite));
        if (route.size() == 1)
            Attach(*route.front(), mainSite, upable, downable);
    };
    // All names are drawn before the first of these sites is added, so the picks don't see each
    // other in the area.
    for (const std::string& siteID :
         DrawSitesBeside(row->beforeSite_RandomGenerate, row->beforeSites, row->value_beforeSite_rangeLength, mainSite))
        add(siteID, eSiteRouteType::SUBROUTE_BEFORE);
    add(row->goalSite, eSiteRouteType::SUBROUTE_GOAL);
    for (const std::string& siteID :
         DrawSitesBeside(row->afterSite_RandomGenerate, row->afterSites, row->value_afterSite_rangeLength, mainSite))
        add(siteID, eSiteRouteType::SUBROUTE_AFTER);
    // The goal is always added, so there is a last site to lead back to the main route. SideRoute
    // recognises the end by this link.
    route.back()->nextSite = area.mainRouteSiteList[static_cast<std::size_t>(start + row->endDistance)];
    return route;
}

// The sites before or after a goal. An empty name stays open until the party comes.
Texts AreaMaker::DrawSitesBeside(bool random, const Texts& sites, FromTo range, const Site& mainSite) const
{
    const auto count = static_cast<std::size_t>(DrawCount(range));
    // A fixed list gives its first names in order: a count of 2 takes two of three, and a count of
    // 5 takes all three. An empty list goes on to the picks below even when nothing is meant to be
    // random.
    if (!random && !sites.empty())
        return {sites.begin(), sites.begin() + static_cast<std::ptrdiff_t>(std::min(count, sites.size()))};
    Texts drawn(count);
    for (std::string& site : drawn)
        site = SitePick{area, chapter, false, &mainSite}.SelectSiteInSites(sites);
    return drawn;
}

Site& AreaMaker::AddSubRouteSiteInArea(std::string siteID, Site& prevSite, eSiteRouteType routeType,
                                       const StaticSite& row, const Site& mainSite)
{
    const auto* package = GameDataManager::Instance().packageDict.Get(siteID);
    // The name of such a package stands for its encounters, so one of them is picked before the
    // site is made.
    if (package && (*package)->use_StaticSite_BeforeAndAfter)
        siteID = SitePick{area, chapter, false, &mainSite}.SelectSiteInSites((*package)->encounters);
    Site& site = area.Add(std::make_unique<Site>(routeType, row, siteID));
    if (!siteID.empty())
        area.AllocSite(site, siteID);
    site.prevSite = &prevSite;
    // The main site keeps its nextSite, which leads along the main route; it knows the side route
    // only through Attach.
    if (!prevSite.mainRoute())
        prevSite.nextSite = &site;
    return site;
}

void AreaMaker::Attach(Site& first, Site& mainSite, bool upable, bool downable)
{
    upable &= !mainSite.proectedSubRoute_Up;
    downable &= !mainSite.proectedSubRoute_Down;
    // The coin is tossed only if both sides are open. A single open side is taken without a draw,
    // and with none the route stays unattached.
    if (upable && (!downable || RandomFloat(0, 1) <= 0.5f))
    {
        mainSite.subRoute_Up = &first;
        mainSite.proectedSubRoute_Up = true;
    }
    else if (downable)
    {
        mainSite.subRoute_Down = &first;
        mainSite.proectedSubRoute_Down = true;
    }
}

// A route that comes back where another one does must do so on the other side.
static bool EndsAt(const PlayData_Area& area, const Site& end, bool above)
{
    return std::any_of(area.allSiteInAreaList.begin(), area.allSiteInAreaList.end(), [&](const auto& site) {
        if (site->mainRoute() || site->nextSite != &end)
            return false;
        // Goes back to the first site of the route, because only that one is linked from the main
        // route as upper or lower.
        const Site* first = site.get();
        while (first->prevSite && !first->prevSite->mainRoute())
            first = first->prevSite;
        return first->prevSite && (above ? first->prevSite->subRoute_Up : first->prevSite->subRoute_Down) == first;
    });
}

std::optional<PlayData_Area::SiteList>
PlayData_Area::AddStaticSite_Playing(const TableRow<OriginalGameData_StaticSite>& row, int index, int chapter)
{
    // No value means that nothing was changed; an empty list means that the goal went into the
    // main site itself. The end has to exist: with last at 9 and a distance of 3, index 6 is the
    // highest.
    const int last = static_cast<int>(mainRouteSiteList.size()) - 1;
    if (row->endDistance < 0 || index < 0 || index > last || index + row->endDistance > last)
        return {};
    Site& start = *mainRouteSiteList[static_cast<std::size_t>(index)];
    if (start.subRoute_Up && start.subRoute_Down)
        return {};
    if (row->endDistance == 0)
    {
        AllocSite(start, row->goalSite);
        start.AddLabel(row->goalSiteLabel);
        return SiteList{};
    }
    const Site& end = *mainRouteSiteList[static_cast<std::size_t>(index + row->endDistance)];
    bool up = !start.subRoute_Up && layout.CheckDrawStaticSiteUp(start);
    bool down = !start.subRoute_Down && layout.CheckDrawStaticSiteDown(start);
    if (!up && !down)
        return {};
    // Room at the start isn't enough: a side is also closed if another route already returns to
    // the end there.
    up = up && !EndsAt(*this, end, true);
    down = down && !EndsAt(*this, end, false);
    if (!up && !down)
    {
        LogInfo("시작, 끝 Site에 위아래 둘다 자식이 있어서 생성할수 없었다. ㅉㅉㅉ ");
        return {};
    }
    SiteList route = AreaMaker(*this, chapter).AddSideRoute(row, index, up, down);
    // Drawn after linking, since the layout follows the links to find the sites and the end. The
    // sites already on the map keep their places.
    layout.AddSubRouteDraw(*this, start, route.front() == start.subRoute_Up);
    return route;
}
