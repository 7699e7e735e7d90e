/*
 * Measures a large compiled story: loading it, playing it line by line, and taking and restoring a
 * snapshot. LargeStory() repeats one knot under numbered names and closes them into a ring, and
 * the three benchmarks share the resulting text. Each iteration of PlayLines reads up to the next
 * choice and takes the first one.
 */
#include "engine/core/Text.h"
#include "engine/story/Story.h"

#include <benchmark/benchmark.h>

namespace {
// One encounter as story compilers write it: text, a value of the game, a condition, two choices, visits counted.
constexpr std::string_view Knot =
    R"json("k{0}":[["^The road bends at milestone {0}, and ","ev",{"x()":"Owned","exArgs":0},"out",
"/ev","^ coins clink in your purse.","\n","ev",{"VAR?":"gold"},10,">=","/ev",[{"->":".^.b","c":true},{"b":["\n",
"^A pedlar looks you over.","\n","ev",{"VAR?":"gold"},1,"-",{"VAR=":"gold","re":true},"/ev",{"->":".^.^.^.13"},null]}],
"nop","\n",["ev",{"^->":"k{0}.0.15.$r1"},{"temp=":"$r"},"str",{"->":".^.s"},[{"#n":"$r1"}],"/str","/ev",
{"*":".^.^.c-0","flg":2},{"s":["^Go on",{"->":"$r","var":true},null]}],["ev",{"^->":"k{0}.0.16.$r1"},{"temp=":"$r"},
"str",{"->":".^.s"},[{"#n":"$r1"}],"/str","/ev",{"*":".^.^.c-1","flg":2},{"s":["^Rest by the fire",
{"->":"$r","var":true},null]}],{"c-0":["\n","^Dust, and more dust.","\n",{"->":"k{1}"},{"#f":5}],
"c-1":["\n","^You sleep badly.","\n",{"->":"k{1}"},{"#f":5}]}],{"#f":1}])json";

std::string LargeStory(int knots)
{
    std::string json = R"json({"inkVersion":21,"root":[[{"->":"k0"},null],"done",{)json";
    // Knot i leads to knot i + 1 and the last one back to k0, so the story never runs out. The
    // comma after each knot is right even for the last, as "global decl" follows.
    for (int i = 0; i < knots; ++i)
        json += ReplaceAll(ReplaceAll(Knot, "{0}", ToText(i)), "{1}", ToText((i + 1) % knots)) + ",";
    // A knot takes one gold if there are at least 10, so with this much the pedlar's branch is
    // played at every milestone however long the benchmark runs.
    return json + R"json("global decl":["ev",1000000000,{"VAR=":"gold"},"/ev","end",null]}],"listDefs":{}})json";
}

const std::string& TwoMegabytes()
{
    static const std::string json = LargeStory(2500);
    return json;
}

void Load(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(Story::Load(TwoMegabytes(), "large"));
    state.counters["MB"] = static_cast<double>(TwoMegabytes().size()) / 1e6;
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

void PlayLines(benchmark::State& state)
{
    auto story = Story::Load(TwoMegabytes(), "large");
    // Every knot calls Owned in its first line, so it must be bound before the first Continue.
    story->Bind("Owned", [] { return 12; });
    std::int64_t lines = 0;
    for (auto _ : state)
    {
        while (story->CanContinue())
        {
            benchmark::DoNotOptimize(story->Continue());
            ++lines;
        }
        // Both choices lead to the same next knot; without choosing, CanContinue would stay false
        // and later iterations would measure nothing.
        story->Choose(0);
    }
    // An iteration plays several lines, so the rate is given per line.
    state.SetItemsProcessed(lines);
}
BENCHMARK(PlayLines)->Unit(benchmark::kMicrosecond);

void SaveAndRestore(benchmark::State& state)
{
    auto story = Story::Load(TwoMegabytes(), "large");
    for (auto _ : state)
    {
        const Story::Snapshot before = story->Save();
        // The jump changes the state, so Restore has something to undo; afterwards each iteration
        // starts from the same place.
        story->GoToKnot("k7");
        story->Restore(before);
    }
}
BENCHMARK(SaveAndRestore)->Unit(benchmark::kMicrosecond);
} // namespace
