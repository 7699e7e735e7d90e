/*
 * Builds jagged, branching flashes and draws them as ribbons while they last. Strike settles a
 * bolt's whole shape at once through Grow, which calls itself for side branches; afterwards
 * nothing but its age changes. Update adds to that age and drops bolts whose time is up, and Draw
 * works out from it how far the bolt has grown and how bright it is. Growth is measured along the
 * whole bolt, so a branch appears when its parent reaches the fork.
 */
#include "engine/draw/LightningBolt.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Ribbon.h"

#include <algorithm>

void LightningBolts::Strike(Vec3 from, Vec3 to, const BoltLook& look)
{
    // Height is added to y below, which flattens both ends into the picture: (3, 4, 2) becomes (3,
    // 6).
    Random dice(LookRandom().Next());
    Bolt bolt{{}, look, 0};
    Grow(bolt.branches, {from.x, from.y + from.z}, {to.x, to.y + to.z}, 0, look.width, look.generations, look, dice);
    bolts.push_back(std::move(bolt));
}

// Breaks a straight way in two again and again, each time moving the middle aside. Bends may send out a thinner and
// shorter branch of the same kind.
void LightningBolts::Grow(std::vector<Branch>& branches, Vec2 from, Vec2 to, float start, float width, int generations,
                          const BoltLook& look, Random& dice)
{
    struct Fork
    {
        Vec2 from, to;
        float start;
        int generations;
    };
    // Forks wait here until this line is stored, so that the trunk comes first among the branches.
    // Later passes keep the points already set, so a fork still begins on the line.
    std::vector<Fork> forks;
    std::vector<Vec2> line{from, to};
    const float whole = (to - from).Length();
    for (int left = generations; left > 0; --left)
    {
        std::vector<Vec2> finer;
        for (std::size_t i = 0; i + 1 < line.size(); ++i)
        {
            const Vec2 way = line[i + 1] - line[i], side{-way.y, way.x};
            // A piece from (0, 0) to (10, 0) has the side (0, 10); with a sway of 0.12 its middle
            // lands at x 5 and y between -1.2 and 1.2.
            const Vec2 middle = line[i] + way / 2 + side * dice.Float(-look.sway, look.sway);
            finer.push_back(line[i]);
            finer.push_back(middle);
            if (dice.Float01() >= look.forks)
                continue;
            const float along = (static_cast<float>(i) + 0.5f) / static_cast<float>(line.size() - 1);
            const Vec2 off = (way + side * dice.Float(-1, 1)).Normalized();
            const float length = std::min(dice.Float(0.08f, 0.25f), 1 - along) * whole; // none goes past the end
            forks.push_back({middle, middle + off * length, along, generations - 2});
        }
        finer.push_back(line.back());
        line = std::move(finer);
    }
    branches.push_back({std::move(line), width, start});
    constexpr float kThinnest = 0.3f; // of the trunk
    // Width halves at each fork: 1, 1/2, 1/4 of the trunk. Those of a quarter are still drawn but
    // send out nothing, which ends the recursion.
    if (width < look.width * kThinnest)
        return;
    for (const Fork& fork : forks)
        Grow(branches, fork.from, fork.to, start + (1 - start) * fork.start, width / 2, fork.generations, look, dice);
}

void LightningBolts::Update()
{
    for (Bolt& bolt : bolts)
        bolt.age += DeltaTime();
    std::erase_if(bolts, [](const Bolt& bolt) { return bolt.age >= bolt.look.seconds; });
}

void LightningBolts::Draw(Batch& batch)
{
    constexpr float kCoreWidth = 0.4f, kSoftEdge = 0.25f;
    for (const Bolt& bolt : bolts)
    {
        const BoltLook& look = bolt.look;
        const float share = bolt.age / look.seconds;
        const float grown = look.growth > 0 ? Clamp01(share / look.growth) : 1;
        // With a fade of 0.16, a bolt at 0.92 of its time has 0.08 / 0.16 = half its light.
        const float light = look.fade > 0 ? Clamp01((1 - share) / look.fade) : 1;
        auto draw = [&](float width, Colour colour, float strength, float soft) {
            for (const Branch& branch : bolt.branches)
                DrawBranch(batch, branch, grown, width, colour.WithAlpha(strength * light), soft);
        };
        batch.SetAdditive(true);
        draw(look.glowWidth, look.glowColour, look.glow, 1);
        batch.SetAdditive(false);
        draw(1, look.colour, 1, kSoftEdge);
        draw(kCoreWidth, look.core, 1, kSoftEdge);
    }
}

void LightningBolts::DrawBranch(Batch& batch, const Branch& branch, float until, float width, Colour colour, float soft)
{
    static std::vector<RibbonPoint> ribbon;
    ribbon.clear();
    const float last = static_cast<float>(branch.line.size() - 1);
    for (std::size_t i = 0; i < branch.line.size(); ++i)
    {
        const float along = static_cast<float>(i) / last;
        // In a branch that starts at 0.5, the point halfway along counts as 0.75 and waits until
        // the bolt has grown that far.
        if (branch.start + along * (1 - branch.start) > until)
            break;
        const float taper = branch.start > 0 ? 1 - along : 1; // branches run out, the trunk strikes
        ribbon.push_back({branch.line[i], branch.width * width * taper, colour});
    }
    DrawRibbon(batch, ribbon, soft);
}

void LightningBolts::Describe(TypeBuilder<LightningBolts>& type) { FIELDS(type, sortingOrder); }
