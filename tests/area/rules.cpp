/*
 * Checks the rules for giving out encounters, choosing sites, switching tags and adding side
 * routes, mostly on small areas whose tables stand as JSON in the tests. TestArea writes the
 * tables, starts the run and makes a map of eight main sites; a test then allots sites by index
 * and reads what the pools, tags or site states have become. Pools and tags keep their changes, so
 * later steps of a test depend on earlier ones. The label and distance tests use bare sites
 * without an area.
 */
#include "area/AreaMaker.h"
#include "area/SitePick.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/TestRun.h"

#include <gtest/gtest.h>

using Site = PlayData_SiteInArea;
using State = ePlayDataSiteInAreaState;
using Texts = std::vector<std::string>;

// A run in an area of eight sites, with the site rows that a test writes.
struct TestArea : TestRun
{
    explicit TestArea(std::string_view sites, std::string_view area = R"("dynamicSites": [])",
                      std::string_view staticSites = "[]")
    {
        tables.BuiltIn("SiteTable", sites);
        // The area text is spliced in after a comma, so it has to hold at least one key. Both
        // backup lists name the site backup, which is why the site tables here have that row.
        tables.BuiltIn("AreaTable", Format(R"([{{"id": "here", "rangeLength": [8], "backupMainRouteSites": ["backup"],
            "backupSubRouteSites": ["backup"], {0}}}])",
                                           area));
        tables.BuiltIn("StaticSiteTable", staticSites);
        tables.BuiltIn("StageTable", R"([{"id": "wolf_1", "wave1List": ["wolves"]},
            {"id": "wolf_2", "wave1List": ["wolves"]}, {"id": "bear", "wave1List": ["bears"]}])");
        // The run starts after its tables are written and before the map is made from them;
        // chapter and seed are both 1.
        Start();
        Explore().currentArea = map = MakeArea({"here", 1, 1});
    }
    Site& At(int index) const { return *map->mainRouteSiteList[static_cast<std::size_t>(index)]; }
    std::string Allocate(int index, std::string_view site, std::string_view lastSpawn = {}) const
    {
        map->AllocSite(At(index), site, lastSpawn);
        return At(index).encounterID;
    }
    Texts Left(std::string_view site) const
    {
        // The result is also empty when no such pool is found, so an empty list alone does not
        // prove that a pool is spent.
        const PlayData_SiteData* pool = map->pools.Find(site);
        return pool ? pool->encounterList : Texts{};
    }
    std::shared_ptr<PlayData_Area> map;
};

TEST(Allocation, SitesOfOneGroupNeverGiveTheSameTwice)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]},
        {"id": "mill", "encounterIDs": ["ghost"], "encounterOverlapCheck": true, "encounterCheckShareGroup": "s"},
        {"id": "barn", "encounterIDs": ["ghost", "fox"], "encounterOverlapCheck": true, "encounterCheckShareGroup": "s"},
        {"id": "late", "encounterIDs": ["ghost", "fox", "hare"], "encounterOverlapCheck": true,
         "encounterCheckShareGroup": "s"}])");
    // Group s remembers what its sites gave: ghost is gone after the mill, so the barn can give
    // only fox and late only hare, though their rows list more.
    EXPECT_EQ(test.Allocate(1, "mill"), "ghost");
    EXPECT_EQ(test.Allocate(2, "barn"), "fox");
    EXPECT_EQ(test.Allocate(3, "late"), "hare") << "made after the others took theirs";
    EXPECT_EQ(test.Allocate(4, "barn"), "watch") << "nothing left: a backup";
    EXPECT_EQ(test.At(4).siteID, "backup");

    test.map->RemoveRestoreNoExecuteEncounterInEncounterList("fox"); // it was played
    test.map->RestoreNoExecuteEncounterInEncounterList();
    // Only fox was played, so ghost is back in the pools that list it, late has ghost and hare,
    // and the shared list keeps fox alone.
    EXPECT_EQ(test.Left("mill"), (Texts{"ghost"}));
    EXPECT_EQ(test.Left("barn"), (Texts{"ghost"}));
    EXPECT_EQ(test.Left("late").size(), 2u);
    EXPECT_EQ(test.map->pools.SharedEncounters("s"), (Texts{"fox"}));
}

TEST(Allocation, AvoidsWhatCameLast)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]}, {"id": "one", "encounterIDs": ["wolf_1"]},
        {"id": "wood", "encounterIDs": ["wolf_1", "wolf_2", "bear"]},
        {"id": "inn", "encounterIDs": ["song", "tale"], "encounterCheckShareGroup": "inns",
         "encounterCheckShareGroupBeforeCheck": true}])");
    test.Allocate(0, "inn");
    // The inn check compares with the encounter at this site, so site 2 has to get the other one
    // of song and tale.
    test.map->prevPlaySiteInArea = &test.At(0);
    // Repeated because the choice is drawn, and a single round could come out right by luck.
    for (int i = 0; i < 20; ++i)
    {
        EXPECT_EQ(test.Allocate(1, "wood", "wolves"), "bear");
        EXPECT_NE(test.Allocate(2, "inn"), test.At(0).encounterID);
    }
    EXPECT_EQ(test.Allocate(1, "one", "wolves"), "wolf_1") << "better than nothing";
}

TEST(SitePick, HeedsWhatEachSiteAsksFor)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]}, {"id": "plain", "encounterIDs": ["a"]},
        {"id": "empty"}, {"id": "later", "encounterIDs": ["a"], "condition_ChapterRange": [2, 3]},
        {"id": "rich", "encounterIDs": ["a"], "conditionRange_Gold": [50, 0]},
        {"id": "known", "encounterIDs": ["a"], "condition_HasTags": ["friend", "friend"]},
        {"id": "third", "encounterIDs": ["a"], "coditionRange_MoveExplore": [3]},
        {"id": "quiet", "encounterIDs": ["a"], "conditionRange_forkRoadCount": 1},
        {"id": "main", "encounterIDs": ["a"], "condition_OnlyMainRoute": true},
        {"id": "once", "encounterIDs": ["a"], "enum_overlapCheck": "AREA"},
        {"id": "camp", "encounterIDs": ["a"], "enum_overlapCheck": "BEFOREPLAY", "overlapGroup": "rest"}])");
    // Sets up the two overlap rules: once may not stand in the area a second time, and camp not
    // directly after a site of the group rest.
    test.Allocate(1, "once");
    test.Allocate(2, "camp");
    auto able = [&](std::string_view site, int forks = 0, bool mainRoute = true, int before = 0) {
        return SitePick{*test.map, 1, mainRoute, &test.At(4), forks, &test.At(before)}.AbleSite(site);
    };
    EXPECT_TRUE(able("plain"));
    for (const char* site : {"empty", "later", "rich", "known", "third", "once"})
        EXPECT_FALSE(able(site)) << site;
    EXPECT_TRUE(able("quiet", 0));
    EXPECT_FALSE(able("quiet", 1));
    EXPECT_FALSE(able("main", 0, false));
    EXPECT_TRUE(able("camp", 0, true, 1));
    EXPECT_FALSE(able("camp", 0, true, 2)) << "right after a site of its group";
    // Exactly the lower bound is enough, and the 0 after it in the row sets no upper limit. The
    // row known lists friend twice and is given a count of 2.
    test.run->SetGold(50);
    test.run->AddTagCount("friend", 2);
    EXPECT_TRUE(able("rich"));
    EXPECT_TRUE(able("known"));
}

TEST(SitePick, DrawsByPriorityWeightAndFriends)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]},
        {"id": "dull", "encounterIDs": ["a"], "appear_Priority": 2, "appear_Weight": 100},
        {"id": "never", "encounterIDs": ["a"], "appear_Priority": 1, "appear_Weight": 0},
        {"id": "one", "encounterIDs": ["a", "b", "c"], "appear_Priority": 1, "appear_friendGroup": "g"},
        {"id": "two", "encounterIDs": ["a"], "appear_Priority": 1, "appear_Weight": 50, "appear_friendGroup": "g"},
        {"id": "lone", "encounterIDs": ["a"], "appear_Priority": 1}])",
                  R"("dynamicSites_MinMax_AppearFriendGroups": ["g"],
                     "dynamicSites_MinMax_AppearFriendGroupMinMaxs": [0, 2])");
    const SitePick pick{*test.map, 1, true, &test.At(3)};
    std::map<std::string, int> drawn;
    // The lower priority number goes first, so dull never comes despite its weight, and weight 0
    // shuts out never. Of 4000 draws, group g and lone get about 2000 each; the group's share is
    // split three to one by encounters, about 1500 for one and 500 for two, whose weight of 50 has
    // no effect here.
    for (int i = 0; i < 4000; ++i)
        ++drawn[pick.SelectSiteInSites({"dull", "one", "never", "two", "lone"})];
    EXPECT_EQ(drawn["dull"] + drawn["never"], 0);
    EXPECT_NEAR(drawn["lone"], 2000, 150) << "a group weighs as much as its first site";
    EXPECT_NEAR(drawn["one"], 1500, 150) << "three encounters to one";
    // The area allows group g at most 2 times. These two picks use that up, while the 4000 draws
    // above did not count.
    for (int i = 0; i < 2; ++i)
        EXPECT_NE(pick.SelectDynamicSite({"one", "two"}, ""), "");
    EXPECT_EQ(pick.SelectDynamicSite({"one", "two"}, ""), "") << "the area wants the group twice";
    EXPECT_EQ(pick.SelectSiteInSites({}), "");
}

TEST(SiteInArea, ReachingAndSkippingSwitchItsTags)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]},
        {"id": "mill", "encounterIDs": ["a"], "autoTag_skipOrArrival": ["seen"], "autoTagOff_skipOrArrival": ["rumour"],
         "autoTag_Win": ["won", "won"], "siteLabels": ["river"]}])");
    // The tag stands before the slash and the labels it is for after it; the mill carries river.
    // Start is called again because this table is added after the constructor's Start.
    test.tables.BuiltIn("LanguageTable", R"([{"id": "#skipSite_AutoOnTagList3", "Korean": "missed/river, bridge"}])");
    test.Start();
    auto tags = [&] {
        return Format("{0}{1}{2}{3}", test.run->GetTagCount("seen"), test.run->GetTagCount("rumour"),
                      test.run->GetTagCount("won"), test.run->GetTagCount("missed"));
    };
    struct Case
    {
        State before, after;
        bool success;
        const char* tags;
    };
    // The digits count seen, rumour, won and missed, and each case begins at 0100. PREVIEW to
    // PREVIEWSKIP gives 1001: seen on, rumour off, missed on; BEFORE to PREVIEWSKIP adds missed
    // alone. A win gives 2 for won, as the row lists it twice, and a site already complete does
    // not switch its arrival tags again.
    for (const Case& c :
         {Case{State::PREVIEW, State::PREVIEWSKIP, false, "1001"},
          Case{State::BEFORE, State::BEFORESKIP, false, "1001"}, Case{State::BEFORE, State::PREVIEWSKIP, false, "0101"},
          Case{State::PREVIEW, State::BEFORE, false, "0100"}, Case{State::BEFORE, State::COMPLETE, true, "1020"},
          Case{State::BEFORE, State::COMPLETE, false, "1000"}, Case{State::COMPLETE, State::COMPLETE, true, "0120"}})
    {
        test.run->Init();
        test.run->OnTag("rumour");
        Site site(eSiteRouteType::MAIN, nullptr, "mill");
        site.state = c.before;
        site.SetState(c.after, c.success);
        EXPECT_EQ(tags(), c.tags) << static_cast<int>(c.before) << " to " << static_cast<int>(c.after);
        EXPECT_EQ(site.success, c.success);
    }
}

TEST(SiteInArea, IsWonOnceWhateverComesAfter)
{
    TestArea test(R"([{"id": "backup", "encounterIDs": ["watch"]},
        {"id": "mill", "encounterIDs": ["a"], "autoTag_Win": ["won"]}])");
    test.Start();
    Site site(eSiteRouteType::MAIN, nullptr, "mill");
    // The second round wins, the third loses without taking the win back, and the fourth wins
    // without counting again, so the tag stays at 1.
    for (const bool won : {false, true, false, true})
    {
        site.SetState(State::BEFORE); // the party comes by again
        site.SetState(State::COMPLETE, won);
    }
    EXPECT_TRUE(site.success);
    EXPECT_EQ(test.run->GetTagCount("won"), 1);
    // Even the same site and encounter count as new data, so the success is cleared.
    site.SetData("mill", "a");
    EXPECT_FALSE(site.success) << "another one stands there";
}

TEST(SiteInArea, LabelsAreTrimmedAndThereOnce)
{
    Site site;
    // Splits into x, y, an empty piece and x again: blanks are cut, the empty piece and the repeat
    // dropped. Checking and removing trim their argument too, but upper and lower case differ.
    site.AddLabels("x, y,,x ");
    EXPECT_EQ(site.labelList, (Texts{"x", "y"}));
    EXPECT_TRUE(site.CheckLabel(" x "));
    EXPECT_FALSE(site.CheckLabel("X"));
    site.RemoveLabel(" x");
    EXPECT_EQ(site.labelList, (Texts{"y"}));
}

static constexpr char kSites[] = R"([{"id": "backup", "encounterIDs": ["watch"]}])";
// Tests pick these rows by position: 0 long, 1 short, 2 here. The third has no endDistance and
// adds no sites, just its label.
static constexpr char kRoutes[] = R"([
    {"groupID": "long", "endDistance": 3, "goalSite": "backup", "enum_roadStyle": "DETOUR"},
    {"groupID": "short", "endDistance": 1, "goalSite": "backup", "enum_roadStyle": "DETOUR"},
    {"groupID": "here", "goalSite": "backup", "goalSiteLabel": ["found"]}])";

TEST(SideRoutes, AreFoundInPlayWhereTheMapHasRoom)
{
    TestArea test(kSites, R"("dynamicSites": [])", kRoutes);
    const auto& rows = GameDataManager::Instance().staticSiteList;
    auto add = [&](int row, int index) {
        return test.map->AddStaticSite_Playing(rows[static_cast<std::size_t>(row)], index, 1);
    };
    auto first = add(0, 1);
    ASSERT_TRUE(first);
    // The route leaves site 1 and comes back 3 further on, at site 4. It may run on either side,
    // so the test asks below which one it took.
    EXPECT_EQ(first->front()->nextSite, &test.At(4));
    EXPECT_TRUE(first->front()->isPlaced);
    const bool isAbove = test.At(1).subRoute_Up != nullptr;
    auto second = add(1, 2); // beside the long one, so on the other side
    ASSERT_TRUE(second);
    EXPECT_EQ(isAbove ? test.At(2).subRoute_Down : test.At(2).subRoute_Up, second->front());
    EXPECT_FALSE(add(1, 2)) << "one side is taken, the long route runs on the other";
    EXPECT_FALSE(add(1, 7)) << "it would come back beyond the last site";
    // An empty list, unlike the false above, means success: the row only labels site 5.
    EXPECT_EQ(add(2, 5)->size(), 0u);
    EXPECT_TRUE(test.At(5).CheckLabel("found"));

    // The party takes the first route from site 1: what lies before its end is passed by, itself not.
    test.map->SkipSitesBefore(*first->front());
    EXPECT_EQ(test.At(3).state, State::PREVIEWSKIP);
    EXPECT_EQ(second->front()->state, State::PREVIEWSKIP);
    EXPECT_EQ(test.At(4).state, State::PREVIEW);
    EXPECT_EQ(first->front()->state, State::PREVIEW);
    EXPECT_EQ(test.map->GetSiteList_MoveAble(*first->front(), "", "").size(), 4u);
}

TEST(SideRoutes, KeepTheirDistanceFromTheirNeighbours)
{
    // Four sites 100 apart; a side route of one site leaves the second one and another the fourth.
    Site sites[5], before, after;
    for (int i = 0; i < 5; ++i)
    {
        sites[i].routeType = eSiteRouteType::MAIN;
        sites[i].x = static_cast<float>(100 * i);
        sites[i].isPlaced = true;
        sites[i].prevSite = i ? &sites[i - 1] : nullptr;
        sites[i].nextSite = i < 4 ? &sites[i + 1] : nullptr;
    }
    auto row = std::make_shared<OriginalGameData_StaticSite>();
    // Both neighbours share one row, so endDistance set in the loop changes them together. With 2
    // steps the route from site 1 comes back at 3 and still runs past site 2, where the new one
    // would begin.
    before.staticSiteData = after.staticSiteData = row;
    before.nextSite = &sites[2];
    after.nextSite = &sites[4];
    const AreaLayout layout; // a new site would stand at 250, 95
    struct Case
    {
        const char* what;
        int steps;        // of the route before
        Vec2 left, right; // where the neighbours' sites stand
        bool fits;
    };
    // A left site at 200, 95 is 50 from the new one and too near; at 200, 180 it is about 98.6
    // away and fits. Moving it to x 201 hardly changes the distance but puts it right of the site
    // at 200 where the new route leaves, which is refused. On the right, 55 along the row is too
    // near, while 65 straight above is enough.
    for (const Case& c :
         {Case{"far enough", 1, {150, 95}, {350, 95}, true}, Case{"it still runs here", 2, {150, 95}, {350, 95}, false},
          Case{"just left of the site", 1, {200, 95}, {350, 95}, false}, // 50 from the new one
          Case{"left and far above", 1, {200, 180}, {350, 95}, true},
          Case{"right of the site", 1, {201, 180}, {350, 95}, false},
          Case{"the next one too near", 1, {150, 95}, {305, 95}, false},
          Case{"the next one far above", 1, {150, 95}, {250, 160}, true}})
    {
        row->endDistance = c.steps;
        sites[1].subRoute_Up = &before;
        sites[3].subRoute_Up = &after;
        before.x = c.left.x, before.y = c.left.y, after.x = c.right.x, after.y = c.right.y;
        before.isPlaced = after.isPlaced = true;
        EXPECT_EQ(layout.CheckDrawStaticSiteUp(sites[2]), c.fits) << c.what;
        EXPECT_TRUE(layout.CheckDrawStaticSiteDown(sites[2])) << "the other side is free";
        EXPECT_FALSE(layout.CheckDrawStaticSiteUp(sites[1])) << "taken";
    }
}
