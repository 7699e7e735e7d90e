// A screen of texts that don't change must cost next to nothing.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"

#include <benchmark/benchmark.h>

// Windows and screens as their pictures show them, gathered for one frame.
static void DrawLayout(benchmark::State& state, const char* name)
{
    Host host;
    Layouts::BuildPicture(name);
    // One step before timing, so the first step of the new layout isn't part of the measured
    // frames.
    host.Step(1, 0);
    Batch batch;
    for (auto _ : state)
    {
        batch.Begin();
        DrawInterface(batch);
        benchmark::DoNotOptimize(batch.Vertices().data());
    }
    // The vertices of the last frame, not a sum, as each iteration begins the batch anew.
    state.counters["vertices"] = static_cast<double>(batch.Vertices().size());
}
// The second argument becomes part of the benchmark's name, the third is the layout that
// DrawLayout builds.
BENCHMARK_CAPTURE(DrawLayout, achievements, "WindowAchievement")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DrawLayout, battle, "GameProcess")->Unit(benchmark::kMicrosecond);

// The cost of the host's step alone: the texts are set once before the loop and nothing is drawn.
static void StepUnchangedLabels(benchmark::State& state)
{
    Host host;
    for (int i = 0; i < 200; ++i)
    {
        auto& label = Object::Create("label", &Canvas())->Add<Label>();
        label.SetSize({600, 200});
        label.SetText("The villagers call you [ffc467]Friend of Ghosts[-] from now on.");
    }
    for (auto _ : state)
        host.Step();
}
BENCHMARK(StepUnchangedLabels)->Unit(benchmark::kMicrosecond);

static void DrawUnchangedLabels(benchmark::State& state)
{
    Host host;
    for (int i = 0; i < 200; ++i)
    {
        Object* made = Object::Create("label", &Canvas());
        // From -600 to 594 in steps of 6, so the labels, each 200 high, overlap heavily.
        made->SetLocalPosition({0, static_cast<float>(i * 6 - 600)});
        auto& label = made->Add<Label>();
        label.SetSize({600, 200});
        label.SetText("The villagers call you [ffc467]Friend of Ghosts[-] from now on.");
    }
    Batch batch;
    for (auto _ : state)
    {
        batch.Begin();
        DrawInterface(batch);
        benchmark::DoNotOptimize(batch.Vertices().data());
    }
}
BENCHMARK(DrawUnchangedLabels)->Unit(benchmark::kMicrosecond);

// The opposite case: a text that changes in every iteration.
static void LayOutOneText(benchmark::State& state)
{
    Host host;
    auto& label = Object::Create("label", &Canvas())->Add<Label>();
    label.SetSize({600, 200});
    bool odd = false;
    for (auto _ : state)
    {
        // The two texts take turns, beginning with the knight, so SetText never gets the text that
        // the label already has.
        label.SetText((odd = !odd) ? "A knight of the crown bars the old road." : "The toll tonight is ten gold.");
        // Asks for a result that depends on the layout, so the measured time includes laying the
        // text out.
        benchmark::DoNotOptimize(label.PrintedHeight());
    }
}
BENCHMARK(LayOutOneText)->Unit(benchmark::kMicrosecond);

static void LayOutPassage(benchmark::State& state)
{
    Host host;
    auto& label = Object::Create("label", &Canvas())->Add<Label>();
    label.SetSize({600, 200});
    // Japanese has no spaces between words, so lines of this passage can't be broken at spaces as
    // in the English texts. The two literals join into one text.
    label.SetText("沼は一本の杭で終わる。消えた灯と鐘が下がっている。誰かが名のうしろに「まだ来ない」と書き足した。"
                  "女の子はひと晩じゅう、引っ越した人たちの行き先を数えている。");
    for (auto _ : state)
    {
        // The text stays the same here, so the layout has to be asked for explicitly.
        label.LayOutAnew();
        benchmark::DoNotOptimize(label.LineCount());
    }
}
BENCHMARK(LayOutPassage)->Unit(benchmark::kMicrosecond);
