/*
 * Measures a frame of one large particle effect: moving it by a sixtieth of a second and drawing
 * it into a batch. The recipe is written to a content folder of its own under the data folder,
 * which links to the game's art, and the host is started on that folder.
 */
#include "engine/draw/Particles.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"

#include <benchmark/benchmark.h>

// 2,000 particles in the air, with births and deaths in every frame.
static void MoveAndBatchParticles(benchmark::State& state)
{
    Host::Options options;
    const auto game = options.folders.content;
    // The game's folder was copied above because the link below still needs it as its target.
    options.folders.content = options.folders.data / "content";
    std::filesystem::create_directories(options.folders.content / "particles");
    // Takes the failure when an earlier run has left the link; without it the call would throw.
    std::error_code exists;
    std::filesystem::create_directory_symlink(game / "art", options.folders.content / "art", exists);
    WriteFileAtomically(options.folders.content / "particles/many.json",
                        R"({"loops": true, "world": true, "emitters": [{"picture": ["effects/ember", "effects/spark-3"],
                            "rate": 1000, "life": 2, "speed": [10, 200], "angle": [0, 360], "pull": [0, -80],
                            "drag": 0.8, "spin": [-90, 90], "fade": [[0, 0], [0.2, 1], [1, 0]]}]})");
    Host host(options);
    ParticleSystem& system = Object::Create("effect")->Add<ParticleSystem>();
    system.SetAutomaticSeed(false);
    system.SetRecipe("many");
    // At 1,000 births a second and a life of 2 s, about 2,000 are alive after two seconds; three
    // seconds reach that steady state before timing.
    system.Simulate(3);
    Batch batch;
    for (auto _ : state)
    {
        batch.Begin();
        system.Simulate(1 / 60.0f, false, false);
        system.Draw(batch);
        benchmark::DoNotOptimize(batch.Vertices().data());
    }
    state.counters["particles"] = system.Count();
}
BENCHMARK(MoveAndBatchParticles)->Unit(benchmark::kMicrosecond);
