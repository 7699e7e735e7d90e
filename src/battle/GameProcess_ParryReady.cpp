#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// The parry-ready mark on the shield: a ring that closes round it. When it is there, shields go up.

// The charge or shot that can be parried first: how long until it is near enough.
float GameProcess::SecondsToParry() const
{
    float soonest = kNotSet;
    auto note = [&soonest](float way, float speed) {
        const float seconds = speed > 0 ? std::max(way, 0.0f) / speed : kFarthest;
        if (soonest == kNotSet || seconds < soonest)
            soonest = seconds;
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
                    note(enemy->GetDistance(here) - shield->addEffect_CheckRange, enemy->moveSpeed());
        if (shield->projectileParryingCheckRange > 0)
            for (const Arrow* arrow : arrowList)
                if (arrow->target_Unit == unit && arrow->IsAbleParrying())
                    note(arrow->GetDistance_Parrying(here) - shield->projectileParryingCheckRange,
                         arrow->velocity.XY().Length());
    }
    return soonest;
}

void GameProcess::ShowParryReady()
{
    if (!parryReady)
        return;
    constexpr float kAhead = 0.9f, kWidest = 0.8f; // seconds; beyond the ring's own size
    const bool canParry = playerData().viewParryingAble_Shield && !IsSceneRunning() && IsBattleOn() &&
                          IsAbleParraying() && onActionUnitType[eUnit_Type::MILITIA] != eUnitState_Type::SHIELD;
    const float seconds = canParry ? SecondsToParry() : kNotSet;
    const bool isComing = seconds != kNotSet && seconds <= kAhead;
    parryReady->object->SetActive(isComing);
    if (!isComing)
        return;
    const float share = seconds / kAhead, scale = 1 + kWidest * share;
    parryReady->object->SetLocalScale({scale, scale, 1});
    parryReady->SetAlpha(seconds > 0 ? 0.35f + 0.5f * (1 - share) : 1);
}
