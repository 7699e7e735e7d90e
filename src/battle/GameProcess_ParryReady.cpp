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

// The ring has closed a moment after shields begin to help: whoever raises them as it touches isn't too early. For what
// is gone by then it doesn't close.
constexpr float kLater = 0.1f, kStaysClosed = 0.1f;

// While something can be parried: seconds from now, below 0: ago
struct Chance
{
    float begins = kFarthest, ends = kFarthest;
};

// Something flies a straight way, and waits at its end. Whom does it pass within reach?
Chance Passes(Vec2 from, Vec2 to, float way, float speed, float waits, Vec2 place, float reach)
{
    const Vec2 ahead = (to - from).Normalized(), there = place - from;
    if (speed <= 0 || ahead == Vec2())
        return there.Length() <= reach ? Chance{-kLater} : Chance();
    const float along = there.x * ahead.x + there.y * ahead.y;
    const float half = std::sqrt(std::max(reach * reach - (there - ahead * along).SquaredLength(), 0.0f));
    const float enters = along - half, leaves = along + half;
    if (half <= 0 || leaves < 0 || enters > way)
        return {}; // it passes him, or somebody else is in between
    return {enters / speed, leaves < way ? leaves / speed : way / speed + waits};
}

Chance ChanceOfCharge(const Enemy& enemy, const Unit& unit)
{
    const float reach = unit.ParryingReach(enemy), speed = enemy.moveSpeed();
    if (reach == kNotSet || enemy.isStun())
        return {};
    const float way = enemy.GetDistance(unit.object->LocalPosition()) - reach;
    if (speed <= 0)
        return way > 0 ? Chance() : Chance{-kLater};
    return {way / speed};
}

// A shot flies for a blink only, so the ring begins while the bow is drawn.
Chance ChanceOfNextShot(const Enemy& enemy, const Unit& unit)
{
    const float draws = enemy.hp > 0 && enemy.target ? enemy.SecondsToShot() : kFarthest;
    const auto shot =
        draws < kFarthest ? GameDataManager::Instance().GetProjectileData(enemy.projectile(), false) : nullptr;
    const float reach = shot ? unit.ParryingReach(*shot, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return {};
    const Vec3 from = enemy.object->LocalPosition();
    const Chance flies =
        Passes(from.XY(), enemy.target->object->LocalPosition().XY(), enemy.target->GetDistanceForProjectile(from),
               shot->speed, shot->parrying_AddCheckTime, unit.object->LocalPosition().XY(), reach);
    return flies.begins < kFarthest ? Chance{draws + std::max(flies.begins, 0.0f), draws + flies.ends} : Chance();
}

Chance ChanceOfShot(const Arrow& arrow, const Unit& unit)
{
    const float reach = arrow.target_Unit ? unit.ParryingReach(*arrow.originalData, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return {};
    const Vec3 from = arrow.object->LocalPosition();
    const Chance flies = Passes(from.XY(), arrow.target_Unit->object->LocalPosition().XY(),
                                arrow.target_Unit->GetDistanceForProjectile(from), arrow.waitTime > 0 ? 0 : arrow.speed,
                                arrow.waitDamageTime ? arrow.damageWaitTime : arrow.originalData->parrying_AddCheckTime,
                                unit.object->LocalPosition().XY(), reach + static_cast<float>(arrow.parryingRange));
    return {std::max(flies.begins, arrow.SecondsToParrying()), flies.ends};
}

} // namespace

GameProcess::ParryChance GameProcess::NextParryChance() const
{
    ParryChance next;
    const float able = parrying.SecondsUntilAble(playerData());
    auto note = [&](const Unit* unit, Chance chance) {
        const float closes = chance.begins + kLater, seconds = std::max(closes, 0.0f);
        const bool lasts = chance.ends - closes >= kStaysClosed && chance.ends > 2 * kFixedStep; // until it is pressed
        if (chance.begins < kFarthest && lasts && seconds < next.seconds && seconds >= able)
            next = {unit, seconds};
    };
    for (const Unit* unit : battleUnitList)
    {
        if (!unit->CanRaiseShield())
            continue;
        for (const Enemy* enemy : enemyList)
        {
            note(unit, ChanceOfCharge(*enemy, *unit));
            note(unit, ChanceOfNextShot(*enemy, *unit));
        }
        for (const Arrow* arrow : arrowList)
            note(unit, ChanceOfShot(*arrow, *unit));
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
