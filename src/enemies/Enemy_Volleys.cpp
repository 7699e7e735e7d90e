#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// Shots that follow the first one. They come over the frames, and end with whoever shoots.

using Targets = std::vector<Ref<Unit>>;

static constexpr int kMostShots = 100; // whatever the tables say

void Enemy::ShootAt(const Ref<Unit>& unit, std::string_view projectileID)
{
    if (unit)
        lastShotArrow = Battle().CreateProjectile(*this, *unit, projectileID);
}

// One after the other
Routine Enemy::coVolley(Targets targets, float term, std::string projectileID)
{
    float wait = term;
    for (std::size_t next = 0; next < targets.size() && hp > 0 && !Battle().viewEndDirection;)
    {
        co_await NextFrame();
        if (!Battle().pause())
            wait -= DeltaTime();
        if (wait >= 0)
            continue;
        ShootAt(targets[next++], projectileID);
        wait = term;
    }
}

// A burst at one soldier, even if he falls meanwhile
Routine Enemy::coContinuityProjectile(int shots, float term, Ref<Unit> unit, std::string projectileID)
{
    const int most = std::clamp(shots, 0, kMostShots);
    return coVolley(Targets(static_cast<std::size_t>(most), unit), term, std::move(projectileID));
}

// At the others, the farthest first. Those who come one after the other may be aimed at several times.
Routine Enemy::coMultiTargetProjectile(int shots, float term, Ref<Unit> first, std::string projectileID,
                                       float limitRange)
{
    const auto most = static_cast<std::size_t>(std::clamp(shots, 0, kMostShots));
    Targets targets = SoldiersByDistance(false);
    std::erase(targets, first);
    const std::size_t others = targets.size();
    for (std::size_t i = 0; others > 0 && term > 0 && targets.size() < most; ++i)
        targets.push_back(targets[i]);
    if (limitRange > 0)
        std::erase_if(targets,
                      [&](const Ref<Unit>& unit) { return unit->GetDistance(object->LocalPosition()) > limitRange; });
    targets.resize(std::min(targets.size(), most));
    return term > 0 ? coVolley(std::move(targets), term, std::move(projectileID))
                    : coSalvo(std::move(targets), std::move(projectileID));
}

Routine Enemy::coSalvo(Targets targets, std::string projectileID)
{
    for (const Ref<Unit>& unit : targets)
        ShootAt(unit, projectileID);
    co_return;
}

// One at each of so many soldiers
Routine Enemy::coAutoTargetingProjectile(float delayTime, int shots, std::string projectileID, bool nearFirst)
{
    for (float wait = delayTime; wait >= 0;)
    {
        co_await NextFrame();
        if (hp <= 0 || Battle().viewEndDirection)
            co_return;
        if (!Battle().pause())
            wait -= DeltaTime();
    }
    Targets targets = SoldiersByDistance(nearFirst);
    targets.resize(std::min(targets.size(), static_cast<std::size_t>(std::clamp(shots, 0, kMostShots))));
    for (const Ref<Unit>& unit : targets)
        ShootAt(unit, projectileID);
}

Targets Enemy::SoldiersByDistance(bool nearFirst) const
{
    Targets soldiers;
    for (Unit* unit : Battle().battleUnitList)
        if (unit->hp > 0)
            soldiers.push_back(unit);
    std::ranges::stable_sort(soldiers, [&](const Ref<Unit>& a, const Ref<Unit>& b) {
        const float toA = a->GetSqrMagnitude(object->LocalPosition()),
                    toB = b->GetSqrMagnitude(object->LocalPosition());
        return nearFirst ? toA < toB : toA > toB;
    });
    return soldiers;
}
