/*
 * Measures how fast a run answers the terms that titles depend on, and a whole check of titles.
 * RunWithTitles() fills the tables and builds one run that all benchmarks share. Term asks by text
 * and also reports allocations, TermOfARow asks with a term prepared beforehand, and TitleCheck
 * goes through CheckAppellation.
 */
#include "Allocations.h"
#include "engine/core/Log.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"

#include <benchmark/benchmark.h>

// A run with a hundred titles to earn, each by two terms; it holds a few of them.
static UserDataManager& RunWithTitles()
{
    static std::unique_ptr<UserDataManager> run;
    if (run)
        return *run;
    LogCapture quiet;
    GameDataManager& tables = GameDataManager::Instance();
    // The tables are filled before the run is constructed further down.
    tables.playerdataDict["player"] = std::make_shared<OriginalGameData_PlayerData>();
    for (int i = 0; i < 100; ++i)
    {
        auto title = std::make_shared<OriginalGameData_Appellation>();
        title->id = "Title" + std::to_string(i);
        title->name = title->score_Tag = "kind";
        // Titles 0, 10, 20 and so on ask for $hadunit; the other ninety ask for a tag of their
        // own, such as deed7, which is never counted here.
        title->condition_HasTags = {"kind", i % 10 ? "deed" + std::to_string(i) : "$hadunit", "$and(kind;$gold)"};
        title->autoTags = {"honour" + std::to_string(i)};
        title->Init();
        tables.appellationDict[title->id] = title;
    }
    run = std::make_unique<UserDataManager>();
    run->SetGold(50);
    run->hadUnitList = {"one"};
    run->AddTagCount("kind", 3);
    return *run;
}

static void Term(benchmark::State& state, const char* term)
{
    const UserDataManager& run = RunWithTitles();
    benchmark::DoNotOptimize(run.GetTagCount(term)); // the first time reads the text
    // Taken after the first lookup, so the counter shows what the repeated ones allocate, summed
    // over all iterations.
    std::size_t before = allocations;
    for (auto _ : state)
        benchmark::DoNotOptimize(run.GetTagCount(term));
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK_CAPTURE(Term, tag, "kind");
BENCHMARK_CAPTURE(Term, absent_tag, "unkind");
BENCHMARK_CAPTURE(Term, gold, "$gold");
BENCHMARK_CAPTURE(Term, both, "$and(kind;$gold)");

static void TermOfARow(benchmark::State& state)
{
    const UserDataManager& run = RunWithTitles();
    // Made once outside the loop, so the timed call gets a ready term instead of a text.
    TermCounts terms = CountTerms({"$and(kind;$gold)"});
    for (auto _ : state)
        benchmark::DoNotOptimize(run.GetTagCount(terms[0]));
}
BENCHMARK(TermOfARow);

static void TitleCheck(benchmark::State& state)
{
    UserDataManager& run = RunWithTitles();
    // The run isn't reset between iterations, so titles it gains in one check are already held in
    // the next.
    for (auto _ : state)
        run.CheckAppellation("kind", {});
    state.counters["titles held"] = static_cast<double>(run.appellationList.size());
}
BENCHMARK(TitleCheck)->Unit(benchmark::kMicrosecond);
