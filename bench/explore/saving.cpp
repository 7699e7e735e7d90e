#include "SourceFolder.h"
#include "app/Register.h"
#include "area/AreaMaker.h"
#include "engine/core/Host.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "explore/JourneySave.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

#include <benchmark/benchmark.h>

#include <filesystem>

// A run of the game's own tables that rests at a site of its first chapter. What a camp does while the player watches
// shall take less than 2 ms, its file have less than 100 KB, and the way back less than 100 ms without the tables.

namespace {

struct Rest
{
    Rest()
    {
        RegisterGame();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        run = std::make_unique<UserDataManager>();
        const auto& [id, chapter] = *GameDataManager::Instance().chapterDict.begin();
        Explore().currentChapter = chapter;
        Explore().currentArea = MakeArea({.areaID = chapter->areaIDs.front(), .seed = 1});
        Explore().currentSite = Explore().currentArea->mainRouteSiteList.front();
        Explore().phase = Phase::Camp;
    }
    ~Rest() { SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot); }

    const LogCapture quiet;
    Host host;
    std::unique_ptr<UserDataManager> run;
};

void SaveAtACamp(benchmark::State& state)
{
    Rest rest;
    for (auto _ : state)
    {
        SaveLoadHelper::Save(false, SaveLoadHelper::kSlot);
        state.PauseTiming(); // the camp lasts longer than the disk needs
        SaveLoadHelper::ProcessSave();
        state.ResumeTiming();
    }
    const auto file = GameFolders().data / "saves" / "autosave3.save";
    state.counters["bytes"] = static_cast<double>(std::filesystem::file_size(file));
}
BENCHMARK(SaveAtACamp)->Unit(benchmark::kMicrosecond);

void ReadASavedRun(benchmark::State& state)
{
    Rest rest;
    SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    for (auto _ : state)
    {
        SavedAllData data;
        SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, data);
        benchmark::DoNotOptimize(data);
    }
}
BENCHMARK(ReadASavedRun)->Unit(benchmark::kMicrosecond);

void ContinueWithTheTables(benchmark::State& state)
{
    Rest rest;
    SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    for (auto _ : state)
        if (!JourneySave::Load(SaveLoadHelper::kSlot))
            state.SkipWithError("The run can't be continued");
}
BENCHMARK(ContinueWithTheTables)->Unit(benchmark::kMillisecond);

} // namespace
