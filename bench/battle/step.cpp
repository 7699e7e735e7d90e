// A step of a full battle. 60 soldiers against 60 foes: at most 0.4 ms; 150 against 150: 2.5 ms. Steps in which nobody
// is born or dies allocate nothing.

#include "../../tests/battle/BattleStage.h"
#include "../runstate/Allocations.h"
#include "enemies/Enemy.h"
#include "engine/core/Clocks.h"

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

void StepOfABattle(benchmark::State& state)
{
    const int fighters = static_cast<int>(state.range(0));
    LogCapture log;
    BattleStage stage;
    stage.PutRows("StageTable", R"({"id": "crowd", "stageTimes": [0], "wave1List": ["crowd"]})");
    stage.PutRows("StageSpawnInfoTable", Rows(fighters));
    std::vector<std::string> party;
    for (int i = 0; i < fighters; ++i)
        party.push_back(i % 2 ? "Unit_Archer" : "Unit_Swordsman");
    stage.StartRun(party);
    stage.StartFight("crowd");
    for (Unit* unit : stage.battle->battleUnitList)
        unit->hp = kUnbeatable;
    for (Enemy* enemy : stage.battle->enemyList)
        enemy->hp = kUnbeatable;
    stage.host->Step(500); // until they have met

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
BENCHMARK(StepOfABattle)->Arg(60)->Arg(150)->UseManualTime()->Iterations(1000)->Unit(benchmark::kMillisecond);

} // namespace
