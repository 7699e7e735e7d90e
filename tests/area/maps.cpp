/*
 * Builds areas from the shipped tables over many seeds and checks that they can be walked, keep
 * their spacing, give unplayed encounters back to their pools and survive saving. The fixture
 * loads the tables and a new run, Make builds one map from area, chapter and seed, and Walk plays
 * it to the end with draws from RuleRandom. Save turns a map into JSON and Restore rebuilds one
 * from the record, so maps can be compared as text. Explore, RuleRandom and GameDataManager are
 * shared by the whole process, so tests reset or seed what they depend on.
 */
#include "SourceFolder.h"
#include "area/AreaMaker.h"
#include "area/Saved_MapView.h"
#include "area/Saved_PlayData_Area.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/services/Records.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

using Site = PlayData_SiteInArea;

// The game's own tables and a new run.
class ShippedMaps : public testing::Test
{
protected:
    ShippedMaps()
    {
        GameFolders().content = SourceFolder() / "content";
        GameDataManager::Dispose();
        RunTables::Connect();
        Explore() = {};
        GameDataManager::Instance().AllLoadGameDataTable(true);
        UserDataManager::playerDataID = "player";
        run = std::make_unique<UserDataManager>();
    }
    ~ShippedMaps() override
    {
        // Members are destroyed after this body, so run and log still exist while the global state
        // is cleared.
        Explore() = {};
        GameDataManager::Dispose();
        SetGameDataHost(nullptr);
        GameFolders() = before;
    }

    // Each area with the number of the chapter that it is for.
    static std::map<std::string, int> Areas()
    {
        // Sorted by id, so the seeds fall to the areas in the same order on each run. A range that
        // starts at 0 counts as chapter 1, and an area listed by several chapters keeps the last
        // one visited.
        std::map<std::string, int> areas;
        for (const auto& [id, chapter] : GameDataManager::Instance().chapterDict)
            for (const std::string& area : chapter->areaIDs)
                areas[area] = std::max(chapter->value_AbleChapterRange.from, 1);
        return areas;
    }
    std::shared_ptr<PlayData_Area> Make(std::string_view area, int chapter, int seed)
    {
        // Maps of one run share these pools; without the reset, encounters taken by an earlier map
        // could be lacking here and the result would depend on the maps made before.
        Explore().runPools = {};
        run->chapter = chapter;
        const MapDistances distances{72, 110, 125, 80, 110}; // as the layout of the main map has them
        return MakeArea({area, chapter, static_cast<std::uint32_t>(seed), distances});
    }

    Folders before = GameFolders();
    LogCapture log;
    std::unique_ptr<UserDataManager> run;
};

static std::string Picture(const PlayData_Area& area)
{
    std::string text;
    for (const auto& site : area.allSiteInAreaList)
        text += Format("{0} {1} {2} {3}\n", site->siteID, site->encounterID, site->x, site->y);
    return text;
}

// Each side route comes back where its row says, and none runs beside another on the same side.
static void CheckSideRoutes(const PlayData_Area& area)
{
    // Begins with the main route; each side site must then be new to the set. Equal sizes at the
    // end show that no site is left without a route.
    std::set<const Site*> attached(area.mainRouteSiteList.begin(), area.mainRouteSiteList.end());
    for (bool up : {true, false})
    {
        // Main route index where the last side route on this side came back. One that leaves site
        // 2 with endDistance 3 sets it to 5, so the next may leave from 5 but not from 4.
        int busyUntil = 0;
        for (const Site* start : area.mainRouteSiteList)
        {
            const Site* site = up ? start->subRoute_Up : start->subRoute_Down;
            if (!site)
                continue;
            const int from = area.IndexInMainRoute(*start), steps = site->staticSiteData->endDistance;
            EXPECT_GE(from, busyUntil);
            for (; site && !site->mainRoute(); site = site->nextSite)
                EXPECT_TRUE(attached.insert(site).second);
            // A side route that ends without reaching the main route leaves null here. The
            // assertion only leaves this helper, not the calling test.
            ASSERT_TRUE(site);
            busyUntil = from + steps;
            EXPECT_EQ(area.IndexInMainRoute(*site), busyUntil);
        }
    }
    EXPECT_EQ(attached.size(), area.allSiteInAreaList.size()) << "a site without a way";
}

TEST_F(ShippedMaps, FiveHundredSeedsGiveMapsThatCanBeWalked)
{
    const auto areas = Areas();
    ASSERT_GE(areas.size(), 4u);
    int attempts = 0, seed = 0;
    while (seed < 500)
        for (const auto& [id, chapter] : areas)
        {
            // The seed is raised inside this trace text and used below: without the line the outer
            // loop would never end.
            SCOPED_TRACE(Format("{0}, seed {1}", id, ++seed));
            auto area = Make(id, chapter, seed);
            const auto& row = *area->originalGameData;
            EXPECT_TRUE(row.value_RangeLength.CheckFromToValue(static_cast<int>(area->mainRouteSiteList.size())));
            EXPECT_EQ(area->mainRouteSiteList.front()->siteID, row.startSite);
            EXPECT_FALSE(area->mainRouteSiteList.front()->encounterID.empty());
            EXPECT_FALSE(area->mainRouteSiteList.back()->encounterID.empty());
            CheckSideRoutes(*area);
            for (const auto& site : area->allSiteInAreaList)
                EXPECT_TRUE(site->isPlaced);
            EXPECT_LT(area->layout.attempts, AreaLayout::kMostAttempts);
            attempts += area->layout.attempts;
        }
    // On average fewer than one and a half layout attempts for a map, so below 750 for 500 seeds.
    EXPECT_LT(attempts, seed * 3 / 2) << "far more than these maps need";
    EXPECT_EQ(log.Count("안만들었다"), 0);
}

// A touch has to tell which site is meant.
TEST_F(ShippedMaps, SitesFoundOnTheWayStandClearOfAllOthers)
{
    int added = 0, tooNear = 0;
    for (int seed = 1; seed <= 80; ++seed)
        for (const auto& [id, chapter] : Areas())
        {
            auto area = Make(id, chapter, seed);
            const float least = area->layout.distances.siteMinDistance - 0.1f;
            // Seeds take turns with the starting index: seed 6 tries sites 2, 6, 10 and so on.
            // Routes that were added stay on the map, so later rows have to find room beside them.
            for (const auto& row : GameDataManager::Instance().staticSiteList)
                for (int i = seed % 4; i < std::ssize(area->mainRouteSiteList); i += 4)
                    if (const auto route = area->AddStaticSite_Playing(row, i, chapter))
                        for (const Site* site : *route)
                        {
                            ++added;
                            tooNear += std::ranges::any_of(area->allSiteInAreaList, [&](const auto& other) {
                                return other.get() != site &&
                                       Vec2{other->x - site->x, other->y - site->y}.Length() < least;
                            });
                        }
        }
    EXPECT_GT(added, 500);
    EXPECT_EQ(tooNear, 0);
}

TEST_F(ShippedMaps, TheSameSeedGivesTheSameMapAndLeavesTheDrawsAlone)
{
    RuleRandom().Seed(5);
    const std::string first = Picture(*Make("Area_AshMoor", 1, 7));
    // Drawn once after a map was made and once, below, straight after the same seeding. Equal
    // numbers show that MakeArea takes nothing from RuleRandom; the wide range makes a chance
    // match unlikely.
    const int after = RandomInt(0, 1 << 30);
    RuleRandom().Seed(5);
    EXPECT_EQ(after, RandomInt(0, 1 << 30));
    EXPECT_EQ(Picture(*Make("Area_AshMoor", 1, 7)), first);
    EXPECT_NE(Picture(*Make("Area_AshMoor", 1, 8)), first);
}

// A party that goes any way it likes, from the first site to the last.
static std::vector<std::string> Walk(PlayData_Area& area, int chapter)
{
    std::vector<std::string> played;
    Site *here = nullptr, *next = area.mainRouteSiteList.front();
    while (next)
    {
        if (next->encounterID.empty())
            area.DynamicAllocSite(*next, here, chapter, "");
        EXPECT_FALSE(next->encounterID.empty());
        area.SkipSitesBefore(*next);
        here = next;
        // Takes the played encounter off the list of those to be given back, so a later restore
        // leaves it out of the pools.
        area.RemoveRestoreNoExecuteEncounterInEncounterList(here->encounterID);
        played.push_back(here->encounterID);
        here->SetState(ePlayDataSiteInAreaState::COMPLETE, true);
        PlayData_Area::SiteList ways = {here->nextSite, here->subRoute_Up, here->subRoute_Down};
        // At the end of the road no way remains, and Pick has to give null for the empty list to
        // end the loop.
        std::erase(ways, nullptr);
        next = Pick(ways);
    }
    for (const auto& site : area.allSiteInAreaList)
        EXPECT_FALSE(site->IsAhead()) << site->siteID;
    return played;
}

TEST_F(ShippedMaps, WhatWasNotPlayedComesBackToItsPools)
{
    for (int seed = 1; seed <= 40; ++seed)
    {
        SCOPED_TRACE(seed);
        auto area = Make("Area_AshMoor", 1, seed);
        const std::vector<std::string> played = Walk(*area, 1);
        area->RestoreNoExecuteEncounterInEncounterList();
        for (const SitePools* pools : {&Explore().runPools, &area->pools})
            for (const auto& [id, pool] : pools->siteDataDict)
            {
                std::vector<std::string> left = pool.encounterList, whole = pool.originalGameData->encounterIDs;
                // A played encounter may still stand in another pool that lists it, so the played
                // ones are taken out on both sides. From a row of a, b, c with b played, a and c
                // must be left, in whatever order.
                std::erase_if(left,
                              [&](const std::string& encounter) { return std::ranges::count(played, encounter); });
                std::erase_if(whole,
                              [&](const std::string& encounter) { return std::ranges::count(played, encounter); });
                std::ranges::sort(left);
                std::ranges::sort(whole);
                EXPECT_EQ(left, whole) << id;
            }
    }
}

// Fights and people: a player speaks of them by name. Stores and camps say what they are.
TEST_F(ShippedMaps, NoNameStandsTwiceOnARoad)
{
    for (const char* mode : {"", "HARDMODE", "NIGHTMARCH"})
    {
        run->OnTag(mode);
        for (const auto& [id, chapter] : Areas())
            for (int seed = 1; seed <= 40; ++seed)
            {
                SCOPED_TRACE(Format("{0} {1}, seed {2}", mode, id, seed));
                std::set<std::string> names;
                const auto area = Make(id, chapter, seed);
                for (Site* site : area->mainRouteSiteList)
                {
                    if (site->encounterID.empty())
                        area->DynamicAllocSite(*site, site->prevSite, chapter, "");
                    const std::string& group = site->originalGameData->appear_friendGroup;
                    const bool isSpokenOf = group == "fight" || group == "people";
                    // The insert runs only for fights and people, so sites of other groups may
                    // share a name; a false second means the name was there already.
                    EXPECT_TRUE(!isSpokenOf || names.insert(site->originalInfoGameData->text).second) << site->siteID;
                }
            }
    }
}

TEST_F(ShippedMaps, NobodyTakesAPlaceThatAStoryHasPromised)
{
    // Counts the story calls that would change this site on entering, judged by their timing and
    // by the labels they want and refuse.
    const auto takers = [this](const Site& place) {
        return std::ranges::count_if(run->dynamcCallStoryEncounterList, [&](const auto& call) {
            return call->timing() == eDynamicCallStoryEncounterTiming::ENTER_SITE_CHANGE &&
                   place.CheckLabels(call->condition_HasLabelList(), call->condition_HasNotLabelList());
        });
    };
    for (const char* promised : {"site_king_door", "site_king_hushed", "site_king_table"})
    {
        const auto area = Make("Area_KingsRoad", 3, 1);
        Site& place = *area->mainRouteSiteList[3];
        // There must be a taker before the change, or the zero afterwards would prove nothing.
        EXPECT_GT(takers(place), 0);
        area->ChanageSite(place, promised);
        EXPECT_EQ(takers(place), 0) << promised;
    }
}

// Near the end of a land a full purse would be of no use.
TEST_F(ShippedMaps, LeadToSomebodyWhoTakesGoldAfterTheVillage)
{
    const auto takesGold = [](const Site& site) {
        return site.siteID.starts_with("site_trader") || site.siteID.starts_with("site_hut");
    };
    for (const auto& [id, chapter] : Areas())
        for (int seed = 1; seed <= 40 && chapter > 1; ++seed)
        {
            const auto area = Make(id, chapter, seed);
            // Stays true once a place_ encounter has come, so side routes that leave from the
            // village itself count as well.
            bool isBehindVillage = false;
            int count = 0;
            for (const Site* site : area->mainRouteSiteList)
            {
                isBehindVillage |= site->encounterID.starts_with("place_");
                for (const Site* first : {site->subRoute_Up, site->subRoute_Down})
                    for (const Site* aside = first; aside && !aside->mainRoute(); aside = aside->nextSite)
                        count += isBehindVillage && takesGold(*aside);
            }
            EXPECT_GT(count, 0) << id << ", seed " << seed;
        }
}

struct SavedMap
{
    Saved_PlayData_Area area;
    Saved_MapView view;
    std::vector<Saved_PlayData_SiteData> pools;
    std::vector<Saved_PlayData_SiteInArea> sites;

    void ListFields(Fields& fields) { KEEP(fields, area, view, pools, sites); }
};

static std::string Save(const PlayData_Area& area)
{
    std::string json = WriteRecord(
        SavedMap{area.GetSavedData(), area.layout.GetSavedData(area), area.GetSavedPools(), area.GetSavedSites()});
    constexpr std::string_view kDate = "\"DevCreateDate\":\"";
    // The text after the key is replaced, not the key, so the search goes on one character later
    // to avoid finding the same date again.
    for (std::size_t at = json.find(kDate); at != std::string::npos; at = json.find(kDate, at + 1))
        json.replace(at + kDate.size(), 19, "then"); // it may be another second now
    return json;
}

static std::shared_ptr<PlayData_Area> Restore(const SavedMap& saved)
{
    auto area = std::make_shared<PlayData_Area>(saved.area, saved.pools, saved.sites);
    area->layout.SetSavedData(*area, saved.view);
    return area;
}

TEST_F(ShippedMaps, ASavedMapGoesOnAsTheOldOneWould)
{
    for (const auto& [id, chapter] : Areas())
        for (int seed = 1; seed <= 10; ++seed)
        {
            SCOPED_TRACE(Format("{0}, seed {1}", id, seed));
            auto area = Make(id, chapter, seed);
            // Fills those of sites 1 to 3 that are still empty, as play would, so that the save
            // can hold encounters given out after the map was made.
            for (int i = 1; i < 4; ++i)
                if (Site& site = *area->mainRouteSiteList[static_cast<std::size_t>(i)]; site.encounterID.empty())
                    area->DynamicAllocSite(site, site.prevSite, chapter, "");
            SavedMap saved;
            const std::string json = Save(*area);
            ASSERT_TRUE(ReadRecord(json, saved));

            // Plays a map to its end from equal conditions, with no site played before and the
            // same seed, so both maps meet the same draws and a difference points to the restored
            // state.
            auto goOn = [&, chapter = chapter](PlayData_Area& map) {
                map.prevPlaySiteInArea = nullptr;
                RuleRandom().Seed(3);
                Walk(map, chapter);
                map.RestoreNoExecuteEncounterInEncounterList();
                return Save(map);
            };
            // Neither playing on nor restoring may move these static counters; they are compared
            // after both.
            const int count = Site::count, cnt = PlayData_SiteData::cnt;
            const std::string there = goOn(*area);
            auto back = Restore(saved);
            EXPECT_EQ(Site::count, count);
            EXPECT_EQ(PlayData_SiteData::cnt, cnt);
            EXPECT_EQ(Save(*back), json);
            EXPECT_EQ(goOn(*back), there);
        }
}

// Whatever a save says, its map can be walked to an end.
TEST_F(ShippedMaps, DamagedSavesGiveNoMapThatRunsInCircles)
{
    SavedMap whole;
    ASSERT_TRUE(ReadRecord(Save(*Make("Area_AshMoor", 1, 3)), whole));
    for (int seed = 1; seed <= 300; ++seed)
    {
        // The round number is the seed, so the damage of a failing round can be made again.
        RuleRandom().Seed(static_cast<std::uint64_t>(seed));
        SavedMap damaged = whole;
        for (int i = 0; i < 3; ++i)
        {
            // RandomInt leaves out its upper bound, so the size gives valid indexes and 0 to 7
            // below gives the cases 0 to 6.
            auto& site = damaged.sites[static_cast<std::size_t>(RandomInt(0, static_cast<int>(damaged.sites.size())))];
            // The id comes from the save's own site list, so a wrong link can lead to a real site
            // and close a circle.
            const int other = Pick(damaged.area.allSiteInAreaList);
            switch (RandomInt(0, 7))
            {
            case 0:
                site.nextSite_unitqueID = other;
                break;
            case 1:
                site.subRoute_Up_unitqueID = other;
                break;
            case 2:
                site.subRoute_Down_unitqueID = other;
                break;
            case 3:
                site.uniqueInstanceID = other;
                break;
            case 4:
                site.routeType = static_cast<eSiteRouteType>(RandomInt(-1, 6));
                break;
            case 5:
                site.siteID = site.staticSiteDataKey = "gone";
                break;
            case 6:
                damaged.area.mainRouteSiteList[static_cast<std::size_t>(i)] = other;
                break;
            }
        }
        auto area = Restore(damaged);
        ASSERT_FALSE(area->mainRouteSiteList.empty());
        // Side routes above are preferred to the straight way. It takes an assertion to stop at
        // 100 steps, as an expectation would go on round a circle for ever.
        int steps = 0;
        for (Site* site = area->mainRouteSiteList.front(); site;
             site = site->subRoute_Up ? site->subRoute_Up : site->nextSite)
            ASSERT_LT(++steps, 100);
        area->SkipSitesBefore(*area->mainRouteSiteList.back());
        area->layout.GetSavedData(*area);
        area->layout.DrawMap(*area, 0);
    }
}
