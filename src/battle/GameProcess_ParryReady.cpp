#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "framework/SpriteRange.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

// The parry-ready mark, on the shield's button and on the ground about who could parry: a ring that closes round it.
// When it touches, shields go up; those that are up already are raised anew.

namespace {

// The ring has closed a moment after shields begin to help: whoever raises them as it touches isn't too early.
constexpr float kLater = 0.1f;

// Until something on a straight way comes within reach of a place; below 0: since. It may stand still there.
float SecondsInto(Vec2 from, Vec2 to, float speed, Vec2 place, float reach)
{
    const Vec2 way = (to - from).Normalized(), there = place - from;
    if (speed <= 0 || way == Vec2())
        return there.Length() <= reach ? -kLater : kFarthest;
    const float along = there.x * way.x + there.y * way.y;
    const float half = reach * reach - (there - way * along).SquaredLength();
    if (half < 0 || along + std::sqrt(half) < 0 || along - std::sqrt(half) > (to - from).Length())
        return kFarthest; // it passes him, or somebody else is in between
    return (along - std::sqrt(half)) / speed;
}

float SecondsOfCharge(const Enemy& enemy, const Unit& unit)
{
    const float reach = unit.ParryingReach(enemy), speed = enemy.moveSpeed();
    if (reach == kNotSet || enemy.isStun())
        return kFarthest;
    const float way = enemy.GetDistance(unit.object->LocalPosition()) - reach;
    if (speed <= 0)
        return way > 0 ? kFarthest : -kLater;
    return way / speed;
}

// A shot flies for a blink only, so the ring begins while the bow is drawn.
float SecondsOfNextShot(const Enemy& enemy, const Unit& unit)
{
    const float draws = enemy.hp > 0 && enemy.target ? enemy.SecondsToShot() : kFarthest;
    const auto shot =
        draws < kFarthest ? GameDataManager::Instance().GetProjectileData(enemy.projectile(), false) : nullptr;
    const float reach = shot ? unit.ParryingReach(*shot, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return kFarthest;
    const float flies = SecondsInto(enemy.object->LocalPosition().XY(), enemy.target->object->LocalPosition().XY(),
                                    shot->speed, unit.object->LocalPosition().XY(), reach);
    return flies < kFarthest ? draws + std::max(flies, 0.0f) : kFarthest;
}

float SecondsOfShot(const Arrow& arrow, const Unit& unit)
{
    const float reach = arrow.target_Unit ? unit.ParryingReach(*arrow.originalData, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return kFarthest;
    const float flies = SecondsInto(arrow.object->LocalPosition().XY(), arrow.target_Unit->object->LocalPosition().XY(),
                                    arrow.velocity.XY().Length(), unit.object->LocalPosition().XY(),
                                    reach + static_cast<float>(arrow.parryingRange));
    return std::max(flies, arrow.SecondsToParrying());
}

} // namespace

GameProcess::ParryChance GameProcess::NextParryChance() const
{
    ParryChance next;
    const float able = parrying.SecondsUntilAble(playerData());
    auto note = [&](const Unit* unit, float seconds) {
        seconds = seconds < kFarthest ? std::max(seconds + kLater, 0.0f) : kFarthest;
        if (seconds < next.seconds && seconds >= able)
            next = {unit, seconds};
    };
    for (const Unit* unit : battleUnitList)
    {
        if (!unit->CanRaiseShield())
            continue;
        for (const Enemy* enemy : enemyList)
            note(unit, std::min(SecondsOfCharge(*enemy, *unit), SecondsOfNextShot(*enemy, *unit)));
        for (const Arrow* arrow : arrowList)
            note(unit, SecondsOfShot(*arrow, *unit));
    }
    return next;
}

void GameProcess::ShowParryReady()
{
    if (!parryReady)
        return;
    constexpr float kAhead = 0.9f, kWidest = 0.8f; // seconds; beyond the ring's own size
    const OriginalGameData_PlayerData& rules = playerData();
    const ParryChance next = !IsSceneRunning() && IsBattleOn() ? NextParryChance() : ParryChance();
    const bool isComing = next.seconds <= kAhead;
    const float share = next.seconds / kAhead, scale = 1 + kWidest * share;
    const float alpha = next.seconds > 0 ? 0.35f + 0.5f * (1 - share) : 1;

    parryReady->object->SetActive(isComing && rules.viewParryingAble_Shield);
    parryReady->object->SetLocalScale({scale, scale, 1});
    parryReady->SetAlpha(alpha);
    ShowParryReadyOnGround(isComing && rules.viewParryingAble_Land ? next.unit : nullptr, scale, alpha);
}

void GameProcess::ShowParryReadyOnGround(const Unit* unit, float scale, float alpha)
{
    constexpr float kAboutHim = 120, kFlat = 0.4f; // as the eye sees the ground
    constexpr Colour kLantern{1, 0.91f, 0.72f, 1};
    if (!unit)
    {
        if (parryReadyOnGround)
            Despawn(parryReadyOnGround->object);
        parryReadyOnGround = nullptr;
        return;
    }
    if (!parryReadyOnGround)
        parryReadyOnGround = CreateCircleArea(BattleGroundParent, {});
    if (!parryReadyOnGround)
        return;
    parryReadyOnGround->object->SetLocalPosition(unit->object->LocalPosition());
    const float width = kAboutHim * scale;
    parryReadyOnGround->SetSize(width);
    parryReadyOnGround->object->SetLocalScale({width, width * kFlat, 1});
    parryReadyOnGround->SetColor(kLantern.WithAlpha(alpha));
}
