/*
 * Measures loading the game's tables at ten times their size, and looking up single rows in them.
 * FillCache() writes the enlarged tables as cached files, and Loaded() does this and the first
 * load once for all benchmarks. They share the one GameDataManager, so each finds the tables
 * loaded.
 */
#include "engine/core/Files.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"
#include "gamedata/OriginalGameData_Unit.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

// The data cache with the game's own tables, ten times over under new ids.
static void FillCache()
{
    constexpr int kTimes = 10;
    // The columns that get a new ending in each copy, so that copies don't collide with the
    // original rows.
    static const char* const kIds[] = {"id", "unitID", "enemyID", "EnemyID", "linkID", "upgradeName", "groupID"};
    for (const GameTable& table : GameTables())
    {
        std::string name(table.name);
        auto rows = nlohmann::ordered_json::parse(*ReadFile(GameFolders().content / "tables" / (name + ".json")));
        auto many = rows;
        // Starts at 1 because many already holds the originals: 20 rows become 20 + 9 * 20 = 200.
        for (int i = 1; i < kTimes; ++i)
            for (auto row : rows)
            {
                // In the third copy Unit_Noel becomes Unit_Noel_copy3. Columns a table lacks are
                // passed over, and a cell with "@" stays as it is.
                for (const char* id : kIds)
                    if (row.contains(id) && row[id] != "@")
                        row[id] = row[id].get<std::string>() + "_copy" + std::to_string(i);
                many.push_back(std::move(row));
            }
        FileHelper::writeStringToGamedataFile(many.dump(), name + ".txt");
    }
}

static GameDataManager& Loaded()
{
    // The files must be written before the load; the static makes both happen at the first call
    // and not again.
    static GameDataManager& data = [&]() -> GameDataManager& {
        FillCache();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        return GameDataManager::Instance();
    }();
    return data;
}

static void LoadFromCachedFiles(benchmark::State& state)
{
    GameDataManager& data = Loaded();
    for (auto _ : state)
    {
        // Part of the measured time. Without it this would be the same loop as LoadUnchangedFiles.
        data.ResetRead();
        data.AllLoadGameDataTable(true);
    }
}
BENCHMARK(LoadFromCachedFiles)->Unit(benchmark::kMillisecond);

static void LoadUnchangedFiles(benchmark::State& state)
{
    GameDataManager& data = Loaded();
    for (auto _ : state)
        data.AllLoadGameDataTable(true);
}
BENCHMARK(LoadUnchangedFiles)->Unit(benchmark::kMillisecond);

static void LookUpARow(benchmark::State& state)
{
    GameDataManager& data = Loaded();
    // The original rows kept their ids, so the plain name is still found among the copies.
    for (auto _ : state)
        benchmark::DoNotOptimize(data.GetUnitData("Unit_Noel", true));
}
BENCHMARK(LookUpARow);

static void LookUpAStance(benchmark::State& state)
{
    GameDataManager& data = Loaded();
    for (auto _ : state)
        benchmark::DoNotOptimize(data.GetUnitStateData("Unit_Noel", eUnitState_Type::DEFAULT, true));
}
BENCHMARK(LookUpAStance);
