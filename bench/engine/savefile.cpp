/*
 * Measures writing and reading a save of 10,000 records under one key. Places() makes the same
 * records each time, and Place::ListFields names the fields that go to the file and come back.
 * Both benchmarks use the save "bench" and delete it at the end.
 */
#include "engine/services/SaveFile.h"
#include "engine/core/Text.h"

#include <benchmark/benchmark.h>

namespace {

struct Place
{
    int id = 0;
    std::string name;
    float x = 0, y = 0;
    std::vector<std::string> labels;
    void ListFields(Fields& fields) { fields("id", id)("name", name)("x", x)("y", y)("labels", labels); }
};

// A megabyte of JSON, as the end of a long run has it.
std::vector<Place> Places()
{
    std::vector<Place> places;
    // 7919 and 10000 share no factor, so the names are all different but out of order: record 2 is
    // called place_5838.
    for (int i = 0; i < 10000; ++i)
        places.push_back({i,
                          "place_" + ToText(i * 7919 % 10000),
                          0.37f * static_cast<float>(i),
                          1.0f / static_cast<float>(i + 1),
                          {"label_" + ToText(i % 97), "DevCreateDate"}});
    return places;
}

void WriteSave(benchmark::State& state)
{
    std::vector<Place> places = Places();
    SaveFile save("bench");
    save.Save("SaveAllData", places); // makes the key
    for (auto _ : state)
        save.Save("SaveAllData", places);
    state.counters["bytes"] = static_cast<double>(save.Content().size());
    save.Delete();
}
BENCHMARK(WriteSave)->Unit(benchmark::kMillisecond);

void ReadSave(benchmark::State& state)
{
    SaveFile save("bench");
    save.Save("SaveAllData", Places());
    for (auto _ : state)
    {
        // A fresh vector each time, so filling it from empty is part of the measured time.
        std::vector<Place> places;
        benchmark::DoNotOptimize(save.Load("SaveAllData", places));
    }
    save.Delete();
}
BENCHMARK(ReadSave)->Unit(benchmark::kMillisecond);

} // namespace
