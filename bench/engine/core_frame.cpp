// What a frame costs before the game does anything, and what everyday calls cost.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"

#include <benchmark/benchmark.h>

namespace {

// The smallest component that still takes part in a frame: an empty step, a routine that sleeps
// and one that wakes in every frame.
class Stepped : public Component
{
public:
    void Update() override {}
    // A million seconds is more than eleven days, so the routine is still waiting when a benchmark
    // ends.
    Routine coWait() { co_await Seconds(1e6f); }
    Routine coFrames()
    {
        for (;;)
            co_await NextFrame();
    }
};

// 5,000 live components with an empty step, 500 waiting routines and 500 tweens: at most 0.15 ms.
void BM_Frame(benchmark::State& state)
{
    Host host;
    for (int i = 0; i < 5000; ++i)
    {
        auto& stepped = Object::Create("stepped")->Add<Stepped>();
        // Every tenth of the 5,000 gets a routine and a tween, which makes 500 of each.
        if (i % 10 == 0)
        {
            stepped.StartRoutine(stepped.coWait());
            Tween(0, 1, 1e6f, [](float value) { benchmark::DoNotOptimize(value); });
        }
    }
    for (auto _ : state)
        host.Step();
}
BENCHMARK(BM_Frame)->Unit(benchmark::kMicrosecond);

void BM_SpawnAndDespawn(benchmark::State& state)
{
    RegisterTemplate("stepped", [](Object& root) { root.Add<Stepped>(); });
    Host host;
    Object* field = Object::Create("field");
    // These 200 are never despawned, so the timed pair works beside objects that stay in use.
    for (int i = 0; i < 200; ++i)
        Spawn("Pool", "stepped", field);
    // Each spawned object goes back at once, so the number in use is the same at the start of
    // every iteration.
    for (auto _ : state)
        Despawn(Spawn("Pool", "stepped", field));
}
BENCHMARK(BM_SpawnAndDespawn);

void BM_StartRoutine(benchmark::State& state)
{
    Host host;
    auto& stepped = Object::Create("stepped")->Add<Stepped>();
    for (auto _ : state)
    {
        stepped.StartRoutine(stepped.coWait());
        stepped.StopRoutines();
        // The step belongs to the measured time, together with the start and the stop.
        host.Step(1, 0);
    }
}
BENCHMARK(BM_StartRoutine);

void BM_ResumeRoutines(benchmark::State& state)
{
    Host host;
    auto& stepped = Object::Create("stepped")->Add<Stepped>();
    for (int i = 0; i < 500; ++i)
        stepped.StartRoutine(stepped.coFrames());
    for (auto _ : state)
        host.Step();
    // One step resumes 500 routines, so the reported rate is resumes per second, not frames.
    state.SetItemsProcessed(state.iterations() * 500);
}
BENCHMARK(BM_ResumeRoutines)->Unit(benchmark::kMicrosecond);

void BM_ReadReference(benchmark::State& state)
{
    Host host;
    Ref<Stepped> reference = &Object::Create("stepped")->Add<Stepped>();
    for (auto _ : state)
        benchmark::DoNotOptimize(reference.Get());
}
BENCHMARK(BM_ReadReference);

} // namespace
