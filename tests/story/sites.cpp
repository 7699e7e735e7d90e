/*
 * Lays out a small area by hand and checks how stories find, change, label and extend its sites.
 * Tests send tags through Show and read the outcome from the shared selection or from the sites
 * themselves. A selection lasts from one tag to the next, so the order of the calls in a test
 * matters.
 */
#include "StoryRun.h"
#include "area/PlayData_Area.h"
#include "runstate/StoryState.h"

#include <gtest/gtest.h>

using Names = std::vector<std::string>;
using Route = eSiteRouteType;

// A main route of four sites, where the party stands on the first one. From the second a side route leads by a goal to
// the fourth.
class StorySites : public testing::Test
{
public:
    StorySites()
    {
        game.tables.BuiltIn("SiteTable", R"([{"id": "shrine", "encounterIDs": ["story_shrine"]}])");
        game.tables.BuiltIn("StaticSiteTable", R"([{"groupID": "hollow", "endDistance": 1, "goalSite": "shrine",
            "beforeSite_rangeLength": [0], "afterSite_rangeLength": [0]}])");
        game.Start();
        Explore().currentArea = std::make_shared<PlayData_Area>("test");
        PlayData_SiteInArea *first = Add("first", Route::MAIN), *second = Add("second", Route::MAIN),
                            *third = Add("third", Route::MAIN), *last = Add("last", Route::MAIN);
        PlayData_SiteInArea *before = Add("before", Route::SUBROUTE_BEFORE), *goal = Add("goal", Route::SUBROUTE_GOAL),
                            *after = Add("after", Route::SUBROUTE_AFTER);
        // Links neighbours in both directions. The ends of the side route are joined separately
        // below, because second and last keep their main route neighbours.
        for (auto [from, to] :
             {std::pair(first, second), {second, third}, {third, last}, {before, goal}, {goal, after}})
        {
            from->nextSite = to;
            to->prevSite = from;
        }
        // The side route knows where it leaves and where it returns, but from the main route only
        // second points into it, through subRoute_Up. The next site of second is still third, and
        // the previous site of last is still third.
        before->prevSite = second;
        second->subRoute_Up = before;
        after->nextSite = last;
        first->state = ePlayDataSiteInAreaState::HERE;
        Explore().currentSite = first;
    }
    // Exploration and selection are shared state that outlives the fixture. Without this reset the
    // next test would begin with this one's area and selected sites.
    ~StorySites() override
    {
        Explore() = {};
        StoryShown() = {};
    }

    // The area owns the site and the caller gets a plain pointer. It stays valid while the list
    // grows, since the list holds pointers, but not beyond the area. Main route sites are also
    // listed in the order they are added, so the constructor must add them from first to last.
    PlayData_SiteInArea* Add(const std::string& label, Route route)
    {
        PlayData_Area& area = *Explore().currentArea;
        area.allSiteInAreaList.push_back(std::make_unique<PlayData_SiteInArea>(route, nullptr));
        PlayData_SiteInArea* site = area.allSiteInAreaList.back().get();
        site->AddLabel(label);
        if (site->mainRoute())
            area.mainRouteSiteList.push_back(site);
        return site;
    }
    // Gives the first site with the label, or null if none has it, which the tests use to show
    // that a label is absent.
    PlayData_SiteInArea* Site(std::string_view label)
    {
        for (const auto& site : Explore().currentArea->allSiteInAreaList)
            if (site->CheckLabel(label))
                return site.get();
        return nullptr;
    }
    // Shows the tag and then reads the selection it left, naming each site by its first label, so
    // a site needs at least one. The names are sorted, so expected lists are in alphabetical order
    // and not in the order of the road.
    Names Selected(std::string_view tag)
    {
        game.Show(tag);
        Names names;
        for (const SiteRef& site : StoryShown().selectSiteList)
            names.push_back(site->labelList.front());
        std::sort(names.begin(), names.end());
        return names;
    }
    // The values are stored with the commands, and the tag carries only the number under which
    // they are found.
    std::string Keyed(std::string_view tag, std::vector<StoryArguments::Value> values)
    {
        return "<" + std::string(tag) + "=\"" + game.Key(std::move(values)) + "\">";
    }

    StoryRun game;
};

TEST_F(StorySites, AreFoundByTheirPlaceAndTheirLabels)
{
    const std::string before = "before", none;
    const auto sideRoute = [&](std::string_view tag, int steps) { return Selected(Keyed(tag, {before, none, steps})); };
    EXPECT_EQ(Selected("<SelectSite_Current=\"0\">"), Names{"first"});
    EXPECT_EQ(Selected("<SelectSite_Current=\"2\">"), Names{"third"});
    EXPECT_EQ(Selected("<SelectSite_Current=\"9\">"), Names{}) << "the way ends before";
    EXPECT_EQ(Selected("<SelectSite_StartSite=\"1\">"), Names{"second"});
    EXPECT_EQ(Selected("<SelectSite_EndSite=\"0\">"), Names{"last"});
    // Everything but first is selected, the site where the party stands.
    EXPECT_EQ(Selected(Keyed("SelectSite", {none, none})),
              (Names{"after", "before", "goal", "last", "second", "third"}));
    EXPECT_EQ(Selected(Keyed("SelectMainRouteSite", {none, std::string("last, third")})), Names{"second"});
    // Works on the selection of the line before: 7 is more than the one site there, so it stays,
    // and 0 then empties it.
    EXPECT_EQ(Selected("<SelectSite_SetCount=\"7\">"), Names{"second"});
    EXPECT_EQ(Selected("<SelectSite_SetCount=\"0\">"), Names{});

    EXPECT_EQ(sideRoute("SelectSubRouteSite_StartMainSite", 0), Names{"second"});
    // Two steps from second along the side route: before, then goal. From the end it is counted
    // backwards, so one step from last gives after.
    EXPECT_EQ(sideRoute("SelectSubRouteSite_StartMainSite", 2), Names{"goal"});
    EXPECT_EQ(sideRoute("SelectSubRouteSite_EndMainSite", 0), Names{"last"});
    EXPECT_EQ(sideRoute("SelectSubRouteSite_EndMainSite", 1), Names{"after"});
    EXPECT_EQ(sideRoute("SelectSubRouteSite_GoalSite", 0), Names{"goal"});
    EXPECT_EQ(sideRoute("SelectSubRouteSite_GoalSite", 1), Names{"after"});

    // Moves the party onto the side route. The next main site is then last, and only after and
    // last lie ahead.
    Explore().currentSite = Site("goal");
    EXPECT_EQ(Selected("<SelectSite_CurrentNextMainSite=\"0\">"), Names{"last"});
    EXPECT_EQ(Selected(Keyed("SelectSite_AbleMove", {none, none})), (Names{"after", "last"})) << "not what lies behind";
}

TEST_F(StorySites, BecomeWhatTheStorySays)
{
    // Shutting out first and last leaves second and third to choose from. ChangeSite is told to
    // change 1 of them, and since either will do, the two comparisons are added up and must make
    // 1.
    Selected(Keyed("SelectMainRouteSite", {std::string(), std::string("first, last")}));
    game.Show(Keyed("ChangeSite", {std::string("shrine"), 1}));
    EXPECT_EQ((Site("second")->siteID == "shrine") + (Site("third")->siteID == "shrine"), 1) << "one of both";

    EXPECT_EQ(Selected("<SelectSite_Current=\"2\">"), Names{"third"});
    // One tag gives two labels, and taking one away must leave the other.
    game.Show("<AddLabel=\"feast,late\">");
    game.Show("<RemoveLabel=\"late\">");
    EXPECT_EQ(Site("feast"), Site("third"));
    EXPECT_FALSE(Site("late"));
}

TEST_F(StorySites, ARoadThatAStoryFindsLeavesWhereThereIsRoom)
{
    const std::string road = Keyed("CreateStaticSite_StartSite", {std::string("hollow"), 0, std::string("found")});
    // Second now has a side route both up and down, so a road cannot leave from it even though it
    // is the selected site. The road goes to third instead, and the selection moves there too.
    Site("second")->subRoute_Down = Add("garden", Route::SUBROUTE_GOAL);
    Selected("<SelectSite_Current=\"1\">");
    EXPECT_EQ(Selected(road), Names{"third"});
    ASSERT_TRUE(Site("found"));
    EXPECT_EQ(Site("found")->prevSite, Site("third"));
    // The same road is asked for again with the same key. This time the selection comes back
    // empty, which is how a story learns that it failed.
    EXPECT_EQ(Selected(road), Names{}) << "no room is left, and the story can ask";
}

TEST_F(StorySites, GetTheirLabelsHereOrInTheNextArea)
{
    // Only one site has the label last, so the least number decides: with 2 the order cannot be
    // met here, with 1 it can. The result is the encounter put next, "yes" or "no".
    const auto ask = [&](int least) {
        game.Show(Keyed("AddLabelSites", {SiteOrder{.needLabels = "last",
                                                    .prohibitedLabels = "",
                                                    .change = "feast,late",
                                                    .least = least,
                                                    .most = 3,
                                                    .ifDone = "yes",
                                                    .ifNone = "no",
                                                    .inNextArea = "later"}}));
        return game.commands.next.nextEncounter;
    };
    EXPECT_EQ(ask(2), "no");
    EXPECT_FALSE(Site("feast"));
    // A reference, so the check at the end sees the list as it is after the second order.
    const auto& orders = game.run->startAreaAndLabelCheck_AddLabelList;
    ASSERT_EQ(orders.size(), 1u);
    // The order that failed is kept for the next area with its encounter and labels, joined here
    // to check both at once.
    EXPECT_EQ(orders[0].encounter + orders[0].addLabels, "laterfeast,late");

    EXPECT_EQ(ask(1), "yes");
    EXPECT_EQ(Site("feast"), Site("last"));
    EXPECT_EQ(Site("late"), Site("last"));
    // An order met here leaves nothing more for the next area.
    EXPECT_EQ(orders.size(), 1u);
}
