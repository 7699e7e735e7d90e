// What the main thread pays to count a battle: each event at most 5 microseconds.

#include "analytics/AnalyticsGate.h"
#include "analytics/BattleEvents.h"
#include "battle/BattleStage.h"
#include "enemies/Enemy.h"
#include "engine/services/Analytics.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace {

// A started battle for the benchmarks below, with the gate for events open or closed as the caller
// asks.
class CountedBattle : public BattleStage
{
public:
    explicit CountedBattle(bool isCounted)
    {
        StartRun({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Archer", "Unit_Archer",
                  "Unit_Archer", "Unit_Archer"});
        StartFight("moor_01");
        // Set last, so the run and the fight start with the gate as it was before; the
        // constructor's argument governs what is logged from here on.
        AnalyticsGate::firebaseInit = isCounted;
    }
    // The flag is static and outlives the stage, so it is put back to false for the next
    // benchmark.
    ~CountedBattle() override { AnalyticsGate::firebaseInit = false; }

private:
    LogCapture log;
};

void HitOfASoldier(benchmark::State& state)
{
    const CountedBattle stage(true);
    const Enemy* foe = stage.battle->enemyList.front();
    const Unit& unit = *stage.battle->battleUnitList.front();
    for (auto _ : state)
        stage.battle->LogUnitDamage(foe, 3, unit);
}

// As in a game, where the events of a battle are written long before the next one.
template <class Log>
void Measure(benchmark::State& state, Log log)
{
    // Argument 0 measures the call with the gate closed, 1 with it open.
    const CountedBattle stage(state.range(0) != 0);
    for (auto _ : state)
    {
        const auto start = std::chrono::steady_clock::now();
        log(*stage.battle);
        // The second clock reading comes before Flush, so the time handed over covers the log call
        // and not the writing out.
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        GameAnalytics().Flush();
    }
}
void StartOfABattle(benchmark::State& state) { Measure(state, BattleEvents::Log_FireBase_BattleStart); }
void EndOfABattle(benchmark::State& state)
{
    Measure(state, [](const GameProcess& battle) { BattleEvents::Log_FireBase_BattleResult(battle, true); });
}

} // namespace

BENCHMARK(HitOfASoldier);
// The count is fixed because the library would otherwise choose it by the tiny manual time, and
// the untimed flushes would make the run very long.
BENCHMARK(StartOfABattle)->ArgName("counted")->Arg(0)->Arg(1)->UseManualTime()->Iterations(20000);
BENCHMARK(EndOfABattle)->ArgName("counted")->Arg(0)->Arg(1)->UseManualTime()->Iterations(20000); // two events
