#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "framework/SpriteRange.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// The parry-ready mark, on the shield's button and on the ground about who could parry: a ring that closes round it.
// When it is there, shields go up.

GameProcess::ParryChance GameProcess::NextParryChance() const
{
    ParryChance next;
    auto note = [&next](const Unit* unit, float way, float speed) {
        const float seconds = speed > 0 ? std::max(way, 0.0f) / speed : kFarthest;
        if (seconds < next.seconds)
            next = {unit, seconds};
    };
    for (const Unit* unit : battleUnitList)
    {
        const auto& shield = unit->originalUnitData->stateDataDict.Get(eUnitState_Type::SHIELD);
        if (!shield || unit->hp <= 0 || unit->type() != eUnit_Type::MILITIA)
            continue;
        const Vec3 here = unit->object->LocalPosition();
        if (shield->addEffect_CheckRange > 0)
            for (const Enemy* enemy : enemyList)
                if (enemy->hp > 0 && enemy->state == eEnemyState_Type::RUSH && !enemy->isStun())
                    note(unit, enemy->GetDistance(here) - shield->addEffect_CheckRange, enemy->moveSpeed());
        if (shield->projectileParryingCheckRange > 0)
            for (const Arrow* arrow : arrowList)
                if (arrow->target_Unit == unit && arrow->IsAbleParrying())
                    note(unit, arrow->GetDistance_Parrying(here) - shield->projectileParryingCheckRange,
                         arrow->velocity.XY().Length());
    }
    return next;
}

void GameProcess::ShowParryReady()
{
    if (!parryReady)
        return;
    constexpr float kAhead = 0.9f, kWidest = 0.8f; // seconds; beyond the ring's own size
    const OriginalGameData_PlayerData& rules = playerData();
    const bool canParry = !IsSceneRunning() && IsBattleOn() && IsAbleParraying() &&
                          onActionUnitType[eUnit_Type::MILITIA] != eUnitState_Type::SHIELD;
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
