/*
 * Measures what 360 animated figures cost per frame, without a screen and without the host's step.
 * The layers are built once; each iteration then begins the batch anew, advances every layer by a
 * sixtieth of a second and draws it into the batch.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Figure.h"

#include <benchmark/benchmark.h>

#include <array>

// A full battle: every fighter has three layers, each with its own animation.
static void PoseAndBatchFighters(benchmark::State& state)
{
    constexpr int kFighters = 120;
    constexpr std::array kNames{"swordsman", "archer", "knight", "raider", "skeleton", "zombie"};
    Host host;
    std::vector<Figure*> layers;
    for (int i = 0; i < kFighters; ++i)
    {
        Object* fighter = Object::Create("fighter");
        // Twelve to a row: fighter 25 stands at x = 50 - 300 = -250 and y = 60 - 200 = -140.
        fighter->SetPosition({static_cast<float>(i % 12) * 50 - 300, static_cast<float>(i / 12) * 30 - 200, 0});
        for (const char* animation : {"Move_Shield", "Move_LowerBody", "Attack_UpperBody"})
        {
            Figure& layer = Object::Create(animation, fighter)->Add<Figure>();
            layer.SetAsset(kNames[static_cast<std::size_t>(i) % kNames.size()]);
            layer.Play(animation, true);
            // Each fighter starts a little later in its animations, so the figures don't move in
            // step.
            layer.SetTrackTime(static_cast<float>(i) * 0.037f);
            layers.push_back(&layer);
        }
    }
    Batch batch;
    for (auto _ : state)
    {
        batch.Begin();
        for (Figure* layer : layers)
        {
            layer->Advance(1 / 60.0f);
            layer->Draw(batch);
        }
        benchmark::DoNotOptimize(batch.Vertices().data());
    }
    // A part has four corners, so 4,000 vertices would be 1,000 parts; the batch is the one of the
    // last frame.
    state.counters["parts"] = static_cast<double>(batch.Vertices().size() / 4);
    state.counters["calls"] = static_cast<double>(batch.Steps().size());
}
BENCHMARK(PoseAndBatchFighters)->Unit(benchmark::kMicrosecond);
