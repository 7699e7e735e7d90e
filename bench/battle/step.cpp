// A step of a full battle. 60 soldiers against 60 foes: at most 0.15 ms; 150 against 150: 0.6 ms; 300 against 300:
// 1.5 ms. Steps in which nobody is born or dies allocate nothing.

#include "../runstate/Allocations.h"
#include "battle/BattleStage.h"
#include "enemies/Enemy.h"
#include "engine/core/Clocks.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Frame.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

namespace {

constexpr int kUnbeatable = 1'000'000'000;

// Half of the soldiers are archers, and a third of the foes.
std::string Rows(int fighters)
{
    std::string rows;
    for (int i = 0; i < fighters; ++i)
        rows += Format(R"({0}{{"id": "crowd", "enemyID": "{1}", "x": {2}, "y": {3}}})", i ? ", " : "",
                       i % 3 == 0 ? "Enemy_RaiderArcher" : "Enemy_Raider", 60 + i % 10 * 27, i / 10 * 20 - 140);
    return rows;
}

// In the thick of a fight that nobody wins.
class Crowd : public BattleStage
{
public:
    Crowd(int fighters, bool isSeen)
    {
        PutRows("StageTable", R"({"id": "crowd", "stageTimes": [0], "wave1List": ["crowd"], "battleBG": ["moor"]})");
        PutRows("StageSpawnInfoTable", Rows(fighters));
        std::vector<std::string> party;
        for (int i = 0; i < fighters; ++i)
            party.push_back(i % 2 ? "Unit_Archer" : "Unit_Swordsman");
        withScreen = isSeen;
        StartRun(party);
        StartFight("crowd");
        for (Unit* unit : battle->battleUnitList)
            unit->hp = kUnbeatable;
        for (Enemy* enemy : battle->enemyList)
            enemy->hp = kUnbeatable;
        host->Step(500); // until they have met
    }

private:
    LogCapture log;
};

void StepOfABattle(benchmark::State& state)
{
    Crowd stage(static_cast<int>(state.range(0)), false);
    std::vector<double> times;
    times.reserve(static_cast<std::size_t>(state.max_iterations));
    std::size_t allocating = 0;
    for (auto _ : state)
    {
        const std::vector<Arrow*> arrows = stage.battle->arrowList;
        const int effects = PoolInUse("Effect");
        const std::size_t before = allocations;
        const auto start = std::chrono::steady_clock::now();
        theClocks.step = kFixedStep;
        stage.battle->FixedUpdate();
        times.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        state.SetIterationTime(times.back());
        const bool nobodyIsBorn = arrows == stage.battle->arrowList && effects == PoolInUse("Effect");
        allocating += nobodyIsBorn && allocations != before;
        stage.host->Step();
    }
    std::ranges::nth_element(times, times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2));
    state.counters["median_ms"] = times[times.size() / 2] * 1000;
    state.counters["allocating_steps"] = static_cast<double>(allocating);
    state.counters["fighters"] =
        static_cast<double>(stage.battle->battleUnitList.size() + stage.battle->enemyList.size());
    state.counters["projectiles"] = static_cast<double>(stage.battle->arrowList.size());
}
BENCHMARK(StepOfABattle)
    ->Arg(30)
    ->Arg(60)
    ->Arg(150)
    ->Arg(300)
    ->UseManualTime()
    ->Iterations(1000)
    ->Unit(benchmark::kMillisecond);

// ---- a frame that is seen, with the screen's buttons -------------------------------------------------------------

void ChooseGraphics(GameProcess& battle, bool high)
{
    GameSettings().SetInt("CONFIG_BLOOM", high);
    Explore().LowSpecMode_Fog = Explore().LowSpecMode_ChangeSpineColor_other = high;
    battle.RefreshLowSpec();
}

// What one core does for it: the step, the poses and the gathering of the picture. 60 against 60: at most 4 ms.
void StepAndGather(benchmark::State& state)
{
    Crowd stage(60, true);
    ChooseGraphics(*stage.battle, state.range(0));
    Batch batch;
    for (auto _ : state)
    {
        stage.host->Step();
        GatherFrame(batch);
    }
    state.counters["vertices"] = static_cast<double>(batch.Vertices().size());
}
BENCHMARK(StepAndGather)->ArgName("high")->Arg(0)->Arg(1)->Iterations(500)->Unit(benchmark::kMillisecond);

// All of it, on a machine without a GPU: at most 33 ms on 8 cores with low graphics.
void WholeFrame(benchmark::State& state)
{
    Crowd stage(60, true);
    ChooseGraphics(*stage.battle, state.range(0));
    DrawFrame();
    for (auto _ : state)
    {
        stage.host->Step();
        benchmark::DoNotOptimize(DrawFrame());
    }
}
BENCHMARK(WholeFrame)
    ->ArgName("high")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->MeasureProcessCPUTime();

} // namespace
