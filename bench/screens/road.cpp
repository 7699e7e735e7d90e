/*
 * Times whole frames of the road scene while a party marches through rain. The game is registered
 * and hosted, the scene loaded and exploration started; then the other screens are hidden, the
 * party filled up and the march begun. Only after that does the timed loop alternate one host step
 * with one drawn frame.
 */
#include "app/Register.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Frame.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"

#include <benchmark/benchmark.h>

// Nothing lies over the road.
static void ShowOnlyTheRoad()
{
    // The loop runs over a copy of the child list, so it doesn't depend on what SetActive does to
    // the original.
    for (Object* screen : std::vector(Canvas().Children()))
        if (screen->Name() != "ExploreProcess" && screen->Name() != "weather" && screen->Name() != "UI")
            screen->SetActive(false);
}

// A whole frame: a full band walks through the rain with all who can follow it. It has 16 ms on 8 cores, also without a
// GPU.
static void RoadInTheRain(benchmark::State& state)
{
    RegisterGame();
    Host::Options options;
    options.drawing = true;
    Host host(options);
    for (const char* effect : {"CONFIG_BLOOM", "CONFIG_FOG", "CONFIG_OTHERGRAPHIC"})
        GameSettings().SetInt(effect, 1);
    LoadScene("ingame");
    host.Step(2);
    ExploreProcess::sInstance->Start2({});
    host.Step(150);
    ShowOnlyTheRoad();

    constexpr std::size_t kFullBand = 8;
    // The kind follows the current size: with 3 units the next is an archer, with 4 a swordsman.
    // The loop relies on CreateUnit adding to unitList.
    while (Run().unitList.size() < kFullBand)
        Run().CreateUnit(Run().unitList.size() % 2 ? "Unit_Archer" : "Unit_Swordsman", false);
    for (const char* followers : {"swordman", "people"})
        Run().SetBattleSlotUnitAndCallCount(followers, 12);
    Explore().weather = eWeather::RAIN;
    Tell(&MarchWatcher::ResetMarch);
    Tell(&MarchWatcher::GotoNextSite);
    // Steps and a first drawing before the loop keep one-time work out of the measurement.
    host.Step(100);
    DrawFrame();
    for (auto _ : state)
    {
        host.Step(1, 1 / 60.0f);
        benchmark::DoNotOptimize(DrawFrame());
    }
}
// A fixed count makes each run time the same 100 steps of the march. CPU time is summed over all
// threads of the process, beside the wall time.
BENCHMARK(RoadInTheRain)->Iterations(100)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();
