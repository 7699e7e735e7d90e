/*
 * Judges shots in flight, one step at a time: a table of named questions, each with a check and a
 * number, goes out as a span, while Who and How put the shot into words. The span points at
 * constant data, so it stays good for the whole run.
 */
#include "ShotSight.h"

#include "enemies/Enemy.h"
#include "engine/core/Object.h"
#include "engine/core/Text.h"
#include "projectiles/Arrow.h"

#include <algorithm>
#include <cmath>

namespace {

// A volley before the battle also meets those who are still coming.
bool StaysAboutTheField(const ShotSight& sight)
{
    // A foe at x 2100 widens the bounds to 2100 on both sides; without one, or with a nearer one,
    // 1500 holds. Depth stays at 1500.
    constexpr float kFar = 1500;
    const Vec3 at = sight.shot.object->LocalPosition();
    const Enemy* foe = sight.shot.target_Enemy.Get();
    return std::abs(at.x) < std::max(kFar, foe ? foe->object->LocalPosition().x : 0) && std::abs(at.y) < kFar;
}

constexpr Question<ShotSight> kQuestions[] = {
    {"A shot arrives", [](const ShotSight&) { return false; }, 12},
    {"Shots stay about the field", StaysAboutTheField, 0.1f},
};

} // namespace

std::span<const Question<ShotSight>> QuestionsOfShots() { return kQuestions; }

std::string ShotSight::Who() const
{
    return shot.originalData && !shot.originalData->id.empty() ? shot.originalData->id : "an arrow of the player's";
}

std::string ShotSight::How() const
{
    const Vec3 at = shot.object->LocalPosition();
    return Format("from {0},{1} to {2},{3} at speed {4}{5}{6}", std::lround(before.x), std::lround(before.y),
                  std::lround(at.x), std::lround(at.y), shot.speed, shot.parrying ? ", parried" : "",
                  shot.isDone ? ", has struck" : "");
}
