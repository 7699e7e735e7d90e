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
constexpr float kSeen = 0.3f; // that it is seen before it closes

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
    const float reach = unit.ParryingReach(enemy);
    if (reach == kNotSet || enemy.isStun() || !enemy.target)
        return {};
    const Vec3 from = enemy.object->LocalPosition();
    return Passes(from.XY(), enemy.target->object->LocalPosition().XY(), enemy.target->GetDistance(from),
                  enemy.moveSpeed(), enemy.originalEnemyStateData->meetWaitTime, unit.object->LocalPosition().XY(),
                  reach + enemy.size() / 2);
}

// A shot flies for a blink only, so the ring begins while the bow is drawn.
Chance ChanceOfNextShot(const Enemy& enemy, const Enemy::NextShot& next, const Unit& unit)
{
    const auto shot = GameDataManager::Instance().GetProjectileData(next.projectile, false);
    const float reach = shot ? unit.ParryingReach(*shot, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return {};
    const Vec3 from = enemy.arrowStart();
    const Chance flies =
        Passes(from.XY(), next.at->object->LocalPosition().XY(), next.at->GetDistanceForProjectile(from), shot->speed,
               shot->parrying_AddCheckTime, unit.object->LocalPosition().XY(), reach);
    return flies.begins < kFarthest ? Chance{next.seconds + std::max(flies.begins, 0.0f), next.seconds + flies.ends}
                                    : Chance();
}

Chance ChanceOfShot(const Arrow& arrow, const Unit& unit)
{
    const float reach = arrow.target_Unit ? unit.ParryingReach(*arrow.originalData, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return {};
    const Vec3 from = arrow.object->LocalPosition();
    const float waits = arrow.originalData->parrying_AddCheckTime; // at its end; some wait before they fly
    const float flies = arrow.waitDamageTime ? arrow.damageWaitTime - waits : std::max(arrow.waitTime, 0.0f);
    const Chance chance =
        Passes(from.XY(), arrow.target_Unit->object->LocalPosition().XY(),
               arrow.target_Unit->GetDistanceForProjectile(from), arrow.onlyCheckWaitTime ? 0 : arrow.speed, waits,
               unit.object->LocalPosition().XY(), reach + static_cast<float>(arrow.parryingRange));
    return {std::max(chance.begins + flies, arrow.SecondsToParrying()), chance.ends + flies};
}

} // namespace

ParryChance GameProcess::NextParryChance() const
{
    ParryChance next, followed;
    const float able = IsAbleParraying() ? kNotSet : parrying.SecondsUntilAble(playerData());
    auto note = [&](const Unit* unit, const Component* from, Chance chance) {
        ParryChance& best = ring.from == from ? followed : next;
        const float closes = std::max(chance.begins, able) + kLater, seconds = std::max(closes, 0.0f);
        const bool lasts = chance.ends - closes >= kStaysClosed && chance.ends > 2 * kFixedStep; // until it is pressed
        if (chance.begins < kFarthest && lasts && seconds < best.seconds && (&best == &followed || seconds >= kSeen))
            best = {unit, from, seconds};
    };
    for (const Unit* unit : battleUnitList)
    {
        if (!unit->CanRaiseShield())
            continue;
        for (const Enemy* enemy : enemyList)
        {
            note(unit, enemy, ChanceOfCharge(*enemy, *unit));
            for (const Enemy::NextShot& shot : enemy->NextShots())
                note(unit, enemy, ChanceOfNextShot(*enemy, shot, *unit));
        }
        for (const Arrow* arrow : arrowList)
            note(unit, arrow->caster_Enemy ? static_cast<const Component*>(arrow->caster_Enemy.Get()) : arrow,
                 ChanceOfShot(*arrow, *unit));
    }
    return followed.unit ? followed : next;
}

// The ring stays with the one that it began with, and closes evenly. A push holds nobody up for long.
void GameProcess::FollowParryChance(ParryChance next)
{
    constexpr float kMoment = 0.2f, kHurries = 2;
    const float step = DeltaTime();
    if (next.from && next.from == ring.from && next.seconds <= ring.seconds + kMoment)
        next.seconds = std::clamp(next.seconds, ring.seconds - kHurries * step, ring.seconds);
    else if (ring.from && ring.unit && ring.seconds > 0 && ring.lost < kMoment &&
             parrying.SecondsUntilAble(playerData()) <= ring.seconds)
        next = {ring.unit, ring.from, std::max(ring.seconds - step, std::min(ring.seconds, kLater)), ring.lost + step};
    ring = next;
}

void GameProcess::ShowParryReady()
{
    if (!parryReady)
        return;
    constexpr float kAhead = 0.9f, kWidest = 0.8f; // seconds; beyond the ring's own size
    const OriginalGameData_PlayerData& rules = playerData();
    FollowParryChance(NextParryChance());
    const bool isComing = ring.seconds <= kAhead && !IsSceneRunning() && IsBattleOn();
    if (!isComing)
        ring = {};
    const float share = ring.seconds / kAhead, scale = 1 + kWidest * share;
    const float alpha = ring.seconds > 0 ? 0.35f + 0.5f * (1 - share) : 1;

    parryReady->object->SetActive(isComing && rules.viewParryingAble_Shield);
    parryReady->object->SetLocalScale({scale, scale, 1});
    parryReady->SetAlpha(alpha);
    ShowParryReadyOnGround(isComing && rules.viewParryingAble_Land ? ring.unit.Get() : nullptr, scale, alpha);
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
