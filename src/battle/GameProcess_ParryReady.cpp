#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "framework/SpriteRange.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// The parry-ready mark, on the shield's button and on the ground about who could parry: a ring that closes round it.
// When it touches, shields go up; those that are up already are raised anew.

// The ring has closed a moment after shields begin to help: whoever raises them as it touches isn't too early.
static float SecondsToRing(float way, float speed)
{
    constexpr float kLater = 0.1f;
    if (speed > 0)
        return std::max(way / speed + kLater, 0.0f);
    return way > 0 ? kFarthest : 0;
}

// A charge, or a shot: that flies for a blink only, so the ring begins while the bow is drawn.
static float SecondsToRing(const Enemy& enemy, const Unit& unit, const OriginalGameData_UnitState& shield)
{
    const Vec3 here = unit.object->LocalPosition();
    const float ofCharge = shield.addEffect_CheckRange, ofShot = shield.projectileParryingCheckRange;
    if (enemy.hp <= 0 || enemy.isStun())
        return kFarthest;
    if (enemy.state == eEnemyState_Type::RUSH)
        return ofCharge > 0 ? SecondsToRing(enemy.GetDistance(here) - ofCharge, enemy.moveSpeed()) : kFarthest;
    const float draws = enemy.target == &unit && ofShot > 0 ? enemy.SecondsToShot() : kFarthest;
    const auto shot =
        draws < kFarthest ? GameDataManager::Instance().GetProjectileData(enemy.projectile(), false) : nullptr;
    if (!shot || shot->moveTypeAfterParrying == eMoveTypeAfterParrying::none)
        return kFarthest;
    const float way = (enemy.object->LocalPosition() - here).XY().Length() - ofShot;
    return draws + SecondsToRing(std::max(way, 0.0f), shot->speed);
}

GameProcess::ParryChance GameProcess::NextParryChance() const
{
    ParryChance next;
    auto note = [&next](const Unit* unit, float seconds) {
        if (seconds < next.seconds)
            next = {unit, seconds};
    };
    for (const Unit* unit : battleUnitList)
    {
        const auto& shield = unit->originalUnitData->stateDataDict.Get(eUnitState_Type::SHIELD);
        if (!shield || unit->hp <= 0 || unit->type() != eUnit_Type::MILITIA)
            continue;
        for (const Enemy* enemy : enemyList)
            note(unit, SecondsToRing(*enemy, *unit, *shield));
        const float ofShot = shield->projectileParryingCheckRange;
        if (ofShot > 0)
            for (const Arrow* arrow : arrowList)
                if (arrow->target_Unit == unit && arrow->IsAbleParrying())
                    note(unit, SecondsToRing(arrow->GetDistance_Parrying(unit->object->LocalPosition()) - ofShot,
                                             arrow->velocity.XY().Length()));
    }
    return next;
}

void GameProcess::ShowParryReady()
{
    if (!parryReady)
        return;
    constexpr float kAhead = 0.9f, kWidest = 0.8f; // seconds; beyond the ring's own size
    const OriginalGameData_PlayerData& rules = playerData();
    const bool canParry = !IsSceneRunning() && IsBattleOn() && IsAbleParraying();
    const ParryChance next = canParry ? NextParryChance() : ParryChance();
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
