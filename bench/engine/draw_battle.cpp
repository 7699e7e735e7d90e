// A full battle on the screen: 120 fighters of three layers each with shadow and health bar, 200 arrows, a place.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Frame.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/SpriteRenderer.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <iterator>

namespace {

// With twelve fighters to a row, 120 of them fill ten rows.
constexpr int kFighters = 120, kArrows = 200;

void AddPlace(const char* name, std::vector<std::string> layers, int order)
{
    auto& place = Object::Create(name)->Add<Scenery>();
    place.SetPlace("moor");
    place.SetLayers(std::move(layers));
    place.SetSortingOrder(order);
}

// Returns the sprite so that the caller can change it further, as the health bar does with its
// tint and the arrows with their rotation.
SpriteRenderer& AddSprite(Object& parent, const char* picture, Vec3 at, Vec2 size, int order)
{
    Object* object = Object::Create("sprite", &parent);
    object->SetLocalPosition(at);
    auto& sprite = object->Add<SpriteRenderer>();
    sprite.SetPicture(picture);
    sprite.SetSize(size);
    sprite.SetSortingOrder(order);
    return sprite;
}

void AddFighter(int number)
{
    // Twelve kinds and twelve columns: fighters in one column are of the same kind, and those in
    // one row all differ.
    static constexpr const char* kKinds[] = {"swordsman", "archer", "captain",    "knight",
                                             "militia",   "hammer", "raider",     "axeman",
                                             "skeleton",  "zombie", "shieldwall", "lantern-eater"};
    static constexpr const char* kPlays[] = {"Attack_Shield", "Move_LowerBody", "Attack_UpperBody"};
    // Fighter 25 stands in row 2 and column 1, so at y = -200 + 2 * 28 = -144 and x = -330 + 60 =
    // -270.
    const float y = -200 + static_cast<float>(number / 12) * 28;
    Object* fighter = Object::Create("fighter");
    fighter->SetLocalPosition({-330 + static_cast<float>(number % 12) * 60, y});
    // The order follows from the height on the field, and the parts of a fighter are stacked
    // around it: shadow one below, the three layers on it, health frame one above and its fill two
    // above.
    const int order = SortingOrderAt(y);
    AddSprite(*fighter, "effects/figure-shadow", {}, {70, 12}, order - 1);
    for (const char* play : kPlays)
    {
        auto& layer = Object::Create("layer", fighter)->Add<Figure>();
        layer.SetAsset(kKinds[number % std::size(kKinds)]);
        layer.Play(play);
        // Shifts each fighter by 0.07 s against the one before, so that they don't all show the
        // same pose; fighter 10 starts at 0.7 s.
        layer.SetTrackTime(static_cast<float>(number) * 0.07f);
        layer.SetSortingOrder(order);
    }
    AddSprite(*fighter, "health-frame", {0, 110}, {40, 6}, order + 1);
    AddSprite(*fighter, "health-fill", {0, 110}, {30, 4}, order + 2).SetTint({0.85f, 0.7f, 0.4f, 1});
}

// The battle lives from the first benchmark to the end of the program.
Host& Battle()
{
    // Must stand before isBuilt: static locals are initialised in the order in which control
    // reaches them, and the objects are created in a living host.
    static Host host;
    // The value means nothing; its initialiser runs once, so a second benchmark gets the same
    // battle and not another 120 fighters on top.
    static const bool isBuilt = [] {
        Object::Create("eye")->Add<Camera>();
        // The two orders lie far below and far above those of the arrows, 0 to 199, so the place
        // encloses the battle.
        AddPlace("behind", {"sky", "moon", "clouds", "far", "middle", "near", "ground"}, -30000);
        AddPlace("before", {"foreground"}, 30000);
        for (int i = 0; i < kFighters; ++i)
            AddFighter(i);
        Object* arrows = Object::Create("arrows");
        // The multipliers scatter the arrows without random numbers, so the picture is the same in
        // every run. Arrow 20 gets x = 740 % 700 - 350 = -310, y = 1060 % 400 - 200 = 60 and a
        // rotation of 140.
        for (int i = 0; i < kArrows; ++i)
            AddSprite(*arrows, "effects/arrow",
                      {static_cast<float>(i * 37 % 700 - 350), static_cast<float>(i * 53 % 400 - 200), 60}, {45, 9}, i)
                .object->SetLocalRotation(static_cast<float>(i * 7));
        return true;
    }();
    static_cast<void>(isBuilt);
    return host;
}

// Counts the steps that draw triangles; steps of other kinds in the batch are left out.
int DrawCalls(const Batch& batch)
{
    return static_cast<int>(std::ranges::count(batch.Steps(), Batch::Step::Kind::Triangles, &Batch::Step::kind));
}

// What one core does for a frame: moving and posing all figures, and gathering the picture.
void PoseAndGather(benchmark::State& state)
{
    Host& host = Battle();
    Batch batch;
    for (auto _ : state)
    {
        host.Step();
        GatherFrame(batch);
    }
    // Read after the loop, so both counters describe the last frame and are no sum over the
    // iterations.
    state.counters["draw calls"] = DrawCalls(batch);
    state.counters["vertices"] = static_cast<double>(batch.Vertices().size());
}
BENCHMARK(PoseAndGather)->Unit(benchmark::kMillisecond);

// The whole frame, with the pixels read back: on a machine without a GPU all cores draw.
void WholeFrame(benchmark::State& state)
{
    Host& host = Battle();
    TheScreenEffects().bloom = state.range(0);
    // One frame is drawn before timing, so that work needed just once for this setting isn't
    // counted.
    DrawFrame();
    for (auto _ : state)
    {
        host.Step();
        benchmark::DoNotOptimize(DrawFrame());
    }
    // The effects are shared by the program, so bloom must not stay on for whatever draws next.
    TheScreenEffects().bloom = false;
}
BENCHMARK(WholeFrame)
    ->ArgName("bloom")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->MeasureProcessCPUTime();

} // namespace
