#include "../KnownNames.h"
#include "area/AreaMaker.h"
#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

// Prints the maps that the tables give, and how easily they are laid out.

static constexpr char kHelp[] = "areas [AREA…] [--seed N] [--seeds N]\n"
                                "Without an area all of them. One seed (1) prints the map, more print what is usual.\n"
                                "Below it: names that stand more than once, on how many of the maps.\n";

using Site = PlayData_SiteInArea;

static void PrintSite(const std::string& place, const Site& site, const std::string& after = "")
{
    std::printf("%8s  %-24s%-24s%5.0f%5.0f  %s\n", place.c_str(), site.siteID.empty() ? "(open)" : site.siteID.c_str(),
                site.encounterID.c_str(), site.x, site.y, after.c_str());
}

static void PrintSideRoute(const PlayData_Area& area, const Site* site, const char* side)
{
    for (; site && !site->mainRoute(); site = site->nextSite)
        PrintSite(side, *site,
                  site->nextSite->mainRoute() ? Format("back at {0}", area.IndexInMainRoute(*site->nextSite)) : "");
}

static void PrintMap(const PlayData_Area& area)
{
    for (const Site* site : area.mainRouteSiteList)
    {
        PrintSite(Format("{0}    ", area.IndexInMainRoute(*site)), *site);
        PrintSideRoute(area, site->subRoute_Up, "above");
        PrintSideRoute(area, site->subRoute_Down, "below");
    }
}

// Fills the open places, as for a band that walks along the main route.
static void Walk(PlayData_Area& area, int chapter)
{
    for (Site* site : area.mainRouteSiteList)
        if (site->encounterID.empty())
            area.DynamicAllocSite(*site, site->prevSite, chapter, "");
}

// The names that stand on a map more than once.
static std::set<std::string> SharedNames(const PlayData_Area& area)
{
    std::set<std::string> names, shared;
    for (const auto& site : area.allSiteInAreaList)
        if (!names.insert(site->originalInfoGameData->text).second)
            shared.insert(site->originalInfoGameData->text);
    return shared;
}

static int ChapterOf(std::string_view area)
{
    for (const auto& [id, chapter] : GameDataManager::Instance().chapterDict)
        if (std::ranges::count(chapter->areaIDs, area))
            return std::max(chapter->value_AbleChapterRange.from, 1);
    return 1;
}

static void Print(const std::string& areaID, int firstSeed, int seeds)
{
    int attempts = 0, sites = 0, sideRoutes = 0, worst = 0;
    std::map<std::string, int> mapsByName; // where it stands more than once
    UserDataManager::sInstance->chapter = ChapterOf(areaID);
    for (int seed = firstSeed; seed < firstSeed + seeds; ++seed)
    {
        Explore().runPools = {};
        // The distances are those of the main map's layout.
        const auto area = MakeArea({areaID, UserDataManager::sInstance->chapter, static_cast<std::uint32_t>(seed),
                                    MapDistances{72, 110, 125, 80, 110}});
        attempts += area->layout.attempts;
        worst = std::max(worst, area->layout.attempts);
        sites += static_cast<int>(area->allSiteInAreaList.size());
        for (const Site* site : area->mainRouteSiteList)
            sideRoutes += area->GetForkRoadCount(*site);
        if (seeds == 1)
            PrintMap(*area);
        Walk(*area, UserDataManager::sInstance->chapter);
        for (const std::string& name : SharedNames(*area))
            ++mapsByName[name];
    }
    const auto each = [&](int sum) { return static_cast<double>(sum) / seeds; };
    std::printf("%-20s %5.1f sites %5.1f side routes %6.2f attempts, at most %d\n", areaID.c_str(), each(sites),
                each(sideRoutes), each(attempts), worst);
    for (const auto& [name, maps] : mapsByName)
        std::printf("%7.1f %%  %s\n", 100 * each(maps), name.c_str());
}

int main(int count, char** words)
{
    std::vector<std::string> areas;
    int seed = 1, seeds = 1;
    for (int i = 1; i < count; ++i)
    {
        const std::string_view word = words[i];
        if (word == "--seed" && i + 1 < count)
            seed = ParseInt(words[++i]);
        else if (word == "--seeds" && i + 1 < count)
            seeds = ParseInt(words[++i]);
        else if (word.starts_with("-"))
            return std::fputs(kHelp, stderr), 2;
        else
            areas.emplace_back(word);
    }
    if (seeds < 1)
        return std::fputs(kHelp, stderr), 2;
    GameFolders() = FindToolFolders(words[0]);
    RunTables::Connect();
    GameDataManager::Instance().AllLoadGameDataTable(true);
    if (!AreKnown(areas, GameDataManager::Instance().areaDict, "area"))
        return 1;
    const UserDataManager run;
    if (areas.empty())
        for (const auto& [id, row] : GameDataManager::Instance().areaDict)
            areas.push_back(id);
    for (const std::string& area : areas)
        Print(area, seed, seeds);
}
