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
    Object* shown; // moved from where it belongs; null for one who shows none
    float x, ground, y, width;
};

constexpr float kThick = 7, kHeadWidth = 22, kHeadHeight = 26, kHeadBelowBar = 20;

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
            const float width = actor->Sprite_GaugeHPBG->Size().x;
            const bool isSeen = left < at.x && at.x < right;
            const float x = isSeen ? Clamp(at.x, left + width / 2, right - width / 2) : at.x;
            bar->SetLocalX(x - at.x);
            bars.push_back(
                {bar->IsActiveSelf() ? bar : nullptr, x, at.y, at.y + actor->gauges->object->LocalPosition().y, width});
        }
}

// How badly a bar at this height stands in the way.
float Trouble(const Bar& bar, float y, const std::vector<Bar>& all)
{
    constexpr float kOtherBar = 10, kHead = 4;
    float trouble = 0;
    for (const Bar& other : all)
    {
        const float aside = std::abs(other.x - bar.x);
        if (&other == &bar || aside >= (bar.width + std::max(other.width, kHeadWidth)) / 2)
            continue;
        const float otherBar = other.y + (other.shown ? other.shown->LocalPosition().y : 0);
        if (other.shown && std::abs(otherBar - y) < kThick)
            trouble += kOtherBar;
        const bool isBehind = other.ground > bar.ground;
        if (isBehind && std::abs(other.y - kHeadBelowBar - y) < (kHeadHeight + kThick) / 2)
            trouble += kHead;
    }
    return trouble;
}

} // namespace

void SpreadHealthBars(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies, const Camera& view)
{
    constexpr std::array<float, 5> kPlaces{0, 8, -6, 16, 24};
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
        const float now = bar.shown->LocalPosition().y;
        float best = 0, least = kFarthest;
        for (const float place : kPlaces)
        {
            const float moves = std::abs(place - now);
            const float trouble =
                Trouble(bar, bar.y + place, bars) + std::abs(place) * kPerUnitAway + (moves > 1 ? kToMove : 0);
            if (trouble < least)
                least = trouble, best = place;
        }
        const float step = kSpeed * DeltaTime();
        bar.shown->SetLocalY(now + Clamp(best - now, -step, step));
    }
}
