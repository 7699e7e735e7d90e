/*
 * Measures how long areas from the game's tables take to make and to lay out. Areas() loads the
 * tables once and lists the ids, and Made() turns a number into a finished area that the caller
 * owns. One benchmark times Made() itself; the other makes its areas beforehand and times DrawMap
 * alone.
 */
#include "SourceFolder.h"
#include "area/AreaMaker.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"

#include <benchmark/benchmark.h>

// The areas of the game's tables, one after another with new seeds. An area shall be made in 0.3 ms and laid out in 4.

static const std::vector<std::string>& Areas()
{
    static std::vector<std::string> areas;
    // Kept until the program ends, and also the mark that the tables are loaded.
    static std::unique_ptr<UserDataManager> run;
    if (!run)
    {
        const LogCapture quiet;
        GameFolders().content = SourceFolder() / "content";
        RunTables::Connect();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        run = std::make_unique<UserDataManager>();
        for (const auto& [id, area] : GameDataManager::Instance().areaDict)
            areas.push_back(id);
    }
    return areas;
}

static std::unique_ptr<PlayData_Area> Made(std::size_t number)
{
    // Pools and random numbers are shared by the whole program, so both are reset here; otherwise
    // an area would depend on those made before it.
    Explore().runPools = {};
    RuleRandom().Seed(number);
    auto area = std::make_unique<PlayData_Area>(Areas()[number % Areas().size()]);
    AreaMaker(*area, 1).Init();
    return area;
}

static void MakeAnArea(benchmark::State& state)
{
    std::size_t number = 0;
    // Loads the tables before the clock runs.
    Areas();
    for (auto _ : state)
        benchmark::DoNotOptimize(Made(++number));
}
BENCHMARK(MakeAnArea)->Unit(benchmark::kMicrosecond);

static void LayAnAreaOut(benchmark::State& state)
{
    std::vector<std::unique_ptr<PlayData_Area>> areas;
    for (std::size_t number = 0; number < 50; ++number)
        areas.push_back(Made(number));
    std::size_t number = 0;
    for (auto _ : state)
    {
        // The fifty areas are laid out in turn, beginning with number 1; the fiftieth iteration
        // comes to number 0.
        PlayData_Area& area = *areas[++number % areas.size()];
        area.layout.DrawMap(area, 0);
    }
}
BENCHMARK(LayAnAreaOut)->Unit(benchmark::kMicrosecond);
