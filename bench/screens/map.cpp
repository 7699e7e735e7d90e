// The map of the longest chapter while it is dragged. Without a GPU a whole frame takes at most 16 ms.

#include "app/Register.h"
#include "area/AreaMaker.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Frame.h"
#include "engine/ui/Widget.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"
#include "screens/map/MapScreen.h"

#include <benchmark/benchmark.h>

namespace {

// Sets up the longest chapter's map with a press already held on it, so that each Drag() is one
// move of that press. The host is declared before the run data, so it exists before the
// constructor body fills the run and outlives that data at destruction.
class DraggedMap
{
public:
    DraggedMap()
    {
        RegisterGame();
        GameDataManager::Instance().AllLoadGameDataTable(false);
        run = std::make_unique<UserDataManager>();
        ExploreState& now = Explore();
        now.mapDistances = {72, 110, 125, 80, 110};
        now.currentChapter = GameDataManager::Instance().GetChapterData("Chapter_3", true);
        now.currentArea = MakeArea({.areaID = "Area_KingsRoad", .chapter = 3, .seed = 1});
        // The fifth site of the main route; the area made from this fixed seed must have at least
        // five.
        now.currentSite = now.currentArea->mainRouteSiteList[4];
        now.phase = Phase::Orders;
        MapScreen& map = *Instantiate("MapScreen", &Canvas())->Get<MapScreen>();
        map.Show();
        map.SetUnitPos();
        DrawFrame(); // its pictures are there now
        host.Press({0, 200});
        host.Step();
    }
    void Drag()
    {
        ++frames;
        // The x goes from 0 to 273 in steps of 7, then jumps back; y goes from 200 to 214. Frame
        // 41 gives (7, 211), and the pairs repeat after 120 frames.
        host.Move({static_cast<float>(frames % 40 * 7), 200 + static_cast<float>(frames % 15)});
        host.Step();
    }

private:
    Host host;
    std::unique_ptr<UserDataManager> run;
    int frames = 0;
};

void StepAndGather(benchmark::State& state)
{
    DraggedMap map;
    // One batch serves all iterations, and the counter below shows the vertices of the last frame
    // gathered.
    Batch batch;
    for (auto _ : state)
    {
        map.Drag();
        GatherFrame(batch);
    }
    state.counters["vertices"] = static_cast<double>(batch.Vertices().size());
}
BENCHMARK(StepAndGather)->Unit(benchmark::kMillisecond);

void WholeFrame(benchmark::State& state)
{
    DraggedMap map;
    for (auto _ : state)
    {
        map.Drag();
        benchmark::DoNotOptimize(DrawFrame());
    }
}
// Wall time is what counts here, so work that drawing hands to other threads or waits for is
// included.
BENCHMARK(WholeFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
