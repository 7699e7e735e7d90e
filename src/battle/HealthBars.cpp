#include "battle/HealthBars.h"

#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Sprite.h"
#include "units/Unit.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

struct Bar
{
    Object* shown;      // moved from where it belongs; null for one who shows none
    float x, ground, y; // the last: of an ordinary bar over his head
    Vec2 size;
};

constexpr float kHeadWidth = 22, kHeadHeight = 26, kHeadBelowBar = 20, kApart = 1;

template <class Actor>
void Gather(const std::vector<Actor*>& actors, const Camera& view, std::vector<Bar>& bars)
{
    constexpr float kMargin = 6;
    const float left = view.Left() + kMargin, right = view.Right() - kMargin;
    for (const Actor* actor : actors)
        if (actor->hp > 0)
        {
            const Vec3 at = actor->object->Position();
            Object* bar = actor->Sprite_GaugeHPBG->object;
            const Vec2 size = actor->Sprite_GaugeHPBG->Size();
            const bool isSeen = left < at.x && at.x < right;
            const float x = isSeen ? Clamp(at.x, left + size.x / 2, right - size.x / 2) : at.x;
            bar->SetLocalX(x - at.x);
            bars.push_back(
                {bar->IsActiveSelf() ? bar : nullptr, x, at.y, at.y + actor->gauges->object->LocalPosition().y, size});
        }
}

// How badly a bar at this height stands in the way.
float Trouble(const Bar& bar, float y, const std::vector<Bar>& all)
{
    constexpr float kOtherBar = 10, kHead = 6;
    float trouble = 0;
    for (const Bar& other : all)
    {
        const float aside = std::abs(other.x - bar.x);
        if (&other == &bar || aside >= (bar.size.x + std::max(other.size.x, kHeadWidth)) / 2)
            continue;
        const float otherBar = other.y + (other.shown ? other.shown->LocalPosition().y : 0);
        if (other.shown && std::abs(otherBar - y) < (bar.size.y + other.size.y) / 2 + kApart)
            trouble += kOtherBar;
        const bool isBehind = other.ground > bar.ground;
        if (isBehind && std::abs(other.y - kHeadBelowBar - y) < (kHeadHeight + bar.size.y + kApart) / 2)
            trouble += kHead;
    }
    return trouble;
}

} // namespace

float RestOfHealthBar(float thickness)
{
    constexpr float kOrdinary = 6;
    return thickness - kOrdinary;
}

void SpreadHealthBars(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies, const Camera& view)
{
    constexpr std::array<float, 6> kPlaces{0, 8, -6, 16, 24, 34};
    constexpr float kPerUnitAway = 0.15f, kToMove = 2; // trouble
    constexpr float kSpeed = 60;                       // units a second
    static std::vector<Bar> bars;                      // only for the call
    bars.clear();
    Gather(units, view, bars);
    Gather(enemies, view, bars);
    for (const Bar& bar : bars)
    {
        if (!bar.shown)
            continue;
        const float now = bar.shown->LocalPosition().y, rest = RestOfHealthBar(bar.size.y);
        float best = 0, least = kFarthest;
        for (const float place : kPlaces)
        {
            const float moves = std::abs(rest + place - now);
            const float trouble =
                Trouble(bar, bar.y + rest + place, bars) + std::abs(place) * kPerUnitAway + (moves > 1 ? kToMove : 0);
            if (trouble < least)
                least = trouble, best = rest + place;
        }
        const float step = kSpeed * DeltaTime();
        bar.shown->SetLocalY(now + Clamp(best - now, -step, step));
    }
}
