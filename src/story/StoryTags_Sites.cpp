/*
 * Lets a story pick sites of the current area and then label, change, show or visit them, or grow
 * a side route from them. There is a single selection, StoryShown().selectSiteList: picking tags
 * replace it as a whole and acting tags read it through SelectedSites(), so their order in the
 * story matters. The sites are linked by prevSite and nextSite, and most searches are walks along
 * one of these links. The last three handlers pick and act in one go and set where the story goes
 * on.
 */
#include "area/PlayData_Area.h"
#include "engine/core/Log.h"
#include "framework/Common.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "screens/MapViews.h"
#include "story/TagRows.h"

#include <algorithm>

// Stories change the map that the party is crossing: they pick sites of it, and then act on those.
std::vector<PlayData_SiteInArea*> SelectedSites()
{
    // References that no longer lead to a site are dropped, so callers need not test the pointers,
    // but may get fewer sites than were stored.
    std::vector<PlayData_SiteInArea*> sites;
    for (const SiteRef& site : StoryShown().selectSiteList)
        if (site)
            sites.push_back(site);
    return sites;
}

namespace {
using Site = PlayData_SiteInArea;
using Sites = std::vector<Site*>;

// Replaces the former selection; an empty list clears it.
void Select(const Sites& sites) { StoryShown().selectSiteList.assign(sites.begin(), sites.end()); }

Sites FirstOf(Sites sites, int count)
{
    // Keeps the given order. A negative count gives none, and one too large gives the whole list.
    sites.resize(std::min(sites.size(), static_cast<std::size_t>(std::max(count, 0))));
    return sites;
}

// Null when there is no current area, so picking code tests it first.
PlayData_Area* Area() { return Explore().currentArea.get(); }

// That many steps on; null if the way ends before.
Site* Walk(Site* site, Site* Site::*link, int steps)
{
    // The link is a parameter, so one loop serves both directions. On A, B, C, two steps from A
    // give C and three give null; 0 or fewer give A itself.
    for (; site && steps > 0; --steps)
        site = site->*link;
    return site;
}

// The first site on the main route, from this one on; null if the way ends before.
Site* ToMainRoute(Site* site, Site* Site::*link)
{
    // A site that is already on the main route is its own answer.
    while (site && !site->mainRoute())
        site = site->*link;
    return site;
}

Site* ToGoal(Site* site)
{
    // Which side of the goal the site lies on decides the direction. The site is read at once, so
    // it must not be null.
    Site* Site::*link = site->routeType == eSiteRouteType::SUBROUTE_BEFORE ? &Site::nextSite : &Site::prevSite;
    // Coming to the main route means that the goal was not on this way, and the answer is null.
    while (site && site->routeType != eSiteRouteType::SUBROUTE_GOAL)
        site = site->mainRoute() ? nullptr : site->*link;
    return site;
}

Site* MainRouteEnd(bool first)
{
    // Covers both a missing area and an empty route, on which front() and back() would be
    // undefined.
    if (!Area() || Area()->mainRouteSiteList.empty())
        return nullptr;
    return first ? Area()->mainRouteSiteList.front() : Area()->mainRouteSiteList.back();
}

Sites Shuffled(Sites sites)
{
    Common::ShuffleList(sites);
    return sites;
}

// Picking

void SelectOne(const std::string& tag, Site* site)
{
    // Null clears the selection, so that a failed pick does not leave the former sites to the next
    // tag.
    Select(site ? Sites{site} : Sites{});
    LogInfo(tag + " - " + (site ? site->siteID : "null"));
}

void SelectSite_Current(StoryTagCall& tag)
{
    // __func__ gives the log the handler's name, which is also the name of the tag in the table.
    SelectOne(__func__, Walk(Explore().currentSite, &Site::nextSite, tag.number));
}

void SelectSite_CurrentNextMainSite(StoryTagCall& tag)
{
    // Goes to the main route first and counts from there. For a party already on it, 0 means the
    // site where it stands.
    SelectOne(__func__, Walk(ToMainRoute(Explore().currentSite, &Site::nextSite), &Site::nextSite, tag.number));
}

void SelectSite_StartSite(StoryTagCall& tag)
{
    SelectOne(__func__, Walk(MainRouteEnd(true), &Site::nextSite, tag.number));
}

void SelectSite_EndSite(StoryTagCall& tag)
{
    // Counted backwards: 0 is the last site of the main route, 1 the one before it.
    SelectOne(__func__, Walk(MainRouteEnd(false), &Site::prevSite, tag.number));
}

Sites Ahead(const StoryTagCall& tag)
{
    return Area() ? Area()->GetSiteList(Given<std::string>(tag, 0), Given<std::string>(tag, 1)) : Sites{};
}

Sites AheadAndReachable(const std::string& needLabels, const std::string& prohibitedLabels)
{
    const Site* here = Explore().currentSite;
    // Shuffled already, so callers that take the front get a random site. Without an area or a
    // current site the list is empty.
    return Area() && here ? Shuffled(Area()->GetSiteList_MoveAble(*here, needLabels, prohibitedLabels)) : Sites{};
}

void SelectSite(StoryTagCall& tag) { Select(Shuffled(Ahead(tag))); }
void SelectSite_AbleMove(StoryTagCall& tag)
{
    Select(AheadAndReachable(Given<std::string>(tag, 0), Given<std::string>(tag, 1)));
}

void SelectMainRouteSite(StoryTagCall& tag)
{
    Sites sites = Ahead(tag);
    // Filtered before the shuffle, so the selection holds main route sites alone, in random order.
    std::erase_if(sites, [](const Site* site) { return !site->mainRoute(); });
    Select(Shuffled(std::move(sites)));
}

void SelectSite_SetCount(StoryTagCall& tag)
{
    // Can only make the selection smaller: 5 sites with a count of 2 leave a random 2, while 2
    // sites with a count of 5 keep even their order.
    if (const Sites sites = SelectedSites(); static_cast<int>(sites.size()) > tag.number)
        Select(FirstOf(Shuffled(sites), tag.number));
}

// Side routes are picked by one of three sites: where they leave the main route, where they come back, and their goal.
// From there it goes `steps` sites into the side route.
struct SideRoutePlace
{
    // The site that counts as step 0. Null means that the place does not exist.
    Site* standard = nullptr;
    // Step 1; `link` leads on from here to the further steps.
    Site* firstStep = nullptr;
    Site* Site::*link = &Site::nextSite;
};

SideRoutePlace StartMain(Site* site)
{
    Site* before = site;
    // Goes back to the first site of the side route. What lies before it is the main route site,
    // or null if the way begins there.
    while (before->prevSite && !before->prevSite->mainRoute())
        before = before->prevSite;
    return {before->prevSite, before, &Site::nextSite};
}

SideRoutePlace EndMain(Site* site)
{
    Site* last = site;
    // The mirror of StartMain: it goes to the last site of the side route, and the steps then lead
    // backwards.
    while (last->nextSite && !last->nextSite->mainRoute())
        last = last->nextSite;
    return {last->nextSite, last, &Site::prevSite};
}

SideRoutePlace Goal(Site* site)
{
    Site* goal = ToGoal(site);
    return {goal, goal ? goal->nextSite : nullptr, &Site::nextSite};
}

Site* Into(const SideRoutePlace& place, int steps)
{
    // No steps means the standard site itself, which may be null; a caller then leaves it out.
    if (steps <= 0 || !place.standard)
        return place.standard;
    Site* site = place.firstStep;
    if (!site)
        LogError("왜 null? In " + StoryShown().trail); // the side route ends with its goal
    // firstStep is already step 1, so the loop moves one time less than `steps`. It stops early at
    // the end of the way or on the main route: with S1 and S2 before main site M, 2 steps give S2,
    // and both 3 and 5 give M.
    for (; --steps > 0 && site && !site->mainRoute() && site->*place.link;)
        site = site->*place.link;
    return site;
}

template <SideRoutePlace Find(Site*)>
void SelectSubRouteSite(StoryTagCall& tag)
{
    // Two sites of one side route can lead to the same place, and both results are kept, so a site
    // can be in the list twice.
    Sites found;
    for (Site* site : Ahead(tag))
        if (Site* place = site->mainRoute() ? nullptr : Into(Find(site), Given<int>(tag, 2)))
            found.push_back(place);
    Select(Shuffled(std::move(found)));
}

// Acting on those picked

Sites SelectedFor(const std::string& tag)
{
    Sites sites = SelectedSites();
    // Only warns; the empty list still goes back, and the caller has to cope with it.
    if (sites.empty())
        LogWarning(tag + " - selectSite가 null, in " + StoryShown().trail);
    return sites;
}

void AddLabel(StoryTagCall& tag)
{
    for (Site* site : SelectedSites())
        site->AddLabels(tag.text);
}

void RemoveLabel(StoryTagCall& tag)
{
    // Removes the parts one by one, whereas AddLabel hands its whole text to the site.
    for (Site* site : SelectedSites())
        for (const std::string& label : tag.parts)
            site->RemoveLabel(label);
}

void Change(const Sites& sites, std::string_view siteID)
{
    // Needs a current area as soon as there is a site in the list.
    for (Site* site : sites)
        Area()->ChanageSite(*site, siteID);
    // Once after the loop, so the map is redrawn with all the changes in place.
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
}

void ChangeSite(StoryTagCall& tag)
{
    // Takes the sites in the order in which they were picked, so the count cuts off the later
    // ones.
    if (const Sites sites = FirstOf(SelectedFor(__func__), Given<int>(tag, 1)); !sites.empty())
        Change(sites, Given<std::string>(tag, 0));
}

void GoToSite(StoryTagCall& tag)
{
    if (IsOnlyRead())
        return;
    // Of several picked sites the first is the target.
    if (const Sites sites = SelectedFor(__func__); !sites.empty())
        RunHostNow().GoToSite(*sites.front(), Given<std::string>(tag, 0), Given<std::string>(tag, 1));
}

// One side route, at the first site that has room for it: one of those picked, else one further on. If none has, none
// is picked any more: so the story knows.
void CreateStaticSite(StoryTagCall& tag, const Sites& sites, bool startStandard)
{
    const auto leaves = [&](Site* site) {
        // Only main route sites can carry a side route. The anchor lies argument 1 steps further
        // on; if the way ends before, the site counts as having no room.
        Site* anchor = site->mainRoute() ? Walk(site, &Site::nextSite, Given<int>(tag, 1)) : nullptr;
        return anchor && AddSubRoute_Playing(anchor, startStandard, Given<std::string>(tag, 0),
                                             Split(Given<std::string>(tag, 2), ","));
    };
    // The test builds the route as it goes, and any_of stops at the first success, so no second
    // one is made. The selection then stays as it was.
    if (std::ranges::any_of(sites, leaves))
        return;
    // Goes on behind the last picked site. With nothing picked there is nowhere to start, and the
    // loop does not run.
    for (Site* site = sites.empty() ? nullptr : sites.back()->nextSite; site; site = site->nextSite)
        if (leaves(site))
            return Select({site}); // there the story looks at the map
    Select({});
    LogInfo("No room for a side route in " + StoryShown().trail);
}

void CreateStaticSite_StartSite(StoryTagCall& tag) { CreateStaticSite(tag, SelectedFor(__func__), true); }
void CreateStaticSite_EndSite(StoryTagCall& tag) { CreateStaticSite(tag, SelectedFor(__func__), false); }

void HighlightSite(StoryTagCall& tag)
{
    if (const Sites sites = SelectedSites(); !sites.empty())
        Tell(&MapWatcher::HighlightSite, sites, Given<bool>(tag, 0));
}

void HighlightSiteReset(StoryTagCall&) { Tell(&MapWatcher::ResetHighlightSite); }

void MoveCamera(float time)
{
    // The camera goes to the first picked site; without one it stays where it is.
    if (const Sites sites = SelectedSites(); !sites.empty())
        for (MapWatcher* map : MapWatcher::All())
            map->MoveMapCamera(*sites.front(), time);
}

void MoveMapCamera(StoryTagCall& tag) { MoveCamera(Given<float>(tag, 0)); }
// Hands on -1 instead of a time from the story.
void MoveMapCameraAutoMoveTime(StoryTagCall&) { MoveCamera(-1); }
void LockPosMap(StoryTagCall& tag) { Tell(&MapWatcher::LockMapPos, Given<bool>(tag, 0)); }

// Picking and acting at once; the answer is what the story goes on with. If no site fits, the order waits for the next
// area.

void AddLabelSiteOne(StoryTagCall& tag)
{
    const auto order = Given<SiteOrder>(tag, 0);
    const Sites sites = AheadAndReachable(order.needLabels, order.prohibitedLabels);
    if (sites.empty())
    {
        // The two ones stand where AddLabelSites passes its least and most: the waiting order is
        // for a single site.
        Run().Add_StartAreaAndLabelCheck_AddLabel(order.inNextArea, order.needLabels, order.prohibitedLabels,
                                                  order.change, 1, 1);
        return tag.story.next.Set(order.ifNone);
    }
    // The new selection lets later tags act on the site that was labelled. The front is random, as
    // the list came shuffled.
    Select({sites.front()});
    sites.front()->AddLabels(order.change);
    tag.story.next.Set(order.ifDone);
}

void ChangeSiteOne(StoryTagCall& tag)
{
    const auto order = Given<SiteOrder>(tag, 0);
    const Sites sites = AheadAndReachable(order.needLabels, order.prohibitedLabels);
    if (sites.empty())
    {
        // Same course as AddLabelSiteOne, but the waiting order names a new site instead of
        // labels.
        Run().Add_StartAreaAndLabelCheck_ChangeSite(order.inNextArea, order.needLabels, order.prohibitedLabels,
                                                    order.change);
        return tag.story.next.Set(order.ifNone);
    }
    Select({sites.front()});
    Change({sites.front()}, order.change);
    tag.story.next.Set(order.ifDone);
}

void AddLabelSites(StoryTagCall& tag)
{
    const auto order = Given<SiteOrder>(tag, 0);
    Sites sites = AheadAndReachable(order.needLabels, order.prohibitedLabels);
    // With fewer than the least number, none is labelled, not even those found. Only an order that
    // names a next area is left waiting.
    if (static_cast<int>(sites.size()) < order.least)
    {
        if (!order.inNextArea.empty())
            Run().Add_StartAreaAndLabelCheck_AddLabel(order.inNextArea, order.needLabels, order.prohibitedLabels,
                                                      order.change, order.least, order.most);
        return tag.story.next.Set(order.ifNone);
    }
    // FirstOf also covers a draw above the number of sites found: it then takes them all.
    sites = FirstOf(std::move(sites), RandomInt(order.least, order.most + 1));
    Select(sites);
    for (Site* site : sites)
        site->AddLabels(order.change);
    tag.story.next.Set(order.ifDone);
}

// The three side route tags share one template and differ in the function that finds the place.
const StoryTag Tags[] = {
    {"SelectSite_Current", kShownOrClicked, SelectSite_Current},
    {"SelectSite_CurrentNextMainSite", kShownOrClicked, SelectSite_CurrentNextMainSite},
    {"SelectSite_StartSite", kShownOrClicked, SelectSite_StartSite},
    {"SelectSite_EndSite", kShownOrClicked, SelectSite_EndSite},
    {"SelectSite", kShownOrClicked, SelectSite},
    {"SelectSite_AbleMove", kShownOrClicked, SelectSite_AbleMove},
    {"SelectMainRouteSite", kShownOrClicked, SelectMainRouteSite},
    {"SelectSubRouteSite_StartMainSite", kShownOrClicked, SelectSubRouteSite<StartMain>},
    {"SelectSubRouteSite_EndMainSite", kShownOrClicked, SelectSubRouteSite<EndMain>},
    {"SelectSubRouteSite_GoalSite", kShownOrClicked, SelectSubRouteSite<Goal>},
    {"SelectSite_SetCount", kShownOrClicked, SelectSite_SetCount},
    {"AddLabel", kShownOrClicked, AddLabel},
    {"RemoveLabel", kShownOrClicked, RemoveLabel},
    {"ChangeSite", kShownOrClicked, ChangeSite},
    {"GoToSite", kShownOrClicked, GoToSite},
    {"CreateStaticSite_StartSite", kShownOrClicked, CreateStaticSite_StartSite},
    {"CreateStaticSite_EndSite", kShownOrClicked, CreateStaticSite_EndSite},
    {"HighlightSite", kShownOrClicked, HighlightSite},
    {"HighlightSiteReset", kShownOrClicked, HighlightSiteReset, StoryTag::Bare},
    {"MoveMapCamera", kShownOrClicked, MoveMapCamera},
    {"MoveMapCameraAutoMoveTime", kShownOrClicked, MoveMapCameraAutoMoveTime, StoryTag::Bare},
    {"LockPosMap", kShownOrClicked, LockPosMap},
    {"AddLabelSiteOne", kShownOrClicked, AddLabelSiteOne},
    {"ChangeSiteOne", kShownOrClicked, ChangeSiteOne},
    {"AddLabelSites", kShownOrClicked, AddLabelSites},
};
} // namespace

std::span<const StoryTag> SiteTags() { return Tags; }
