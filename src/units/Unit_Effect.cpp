#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/SpriteRadialFill.h"
#include "framework/SpriteRange.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "units/Blow.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

// The effect of a stance: every few seconds, at its beginning, or when he parries.

// It isn't reset here: the next stance begins anew, and without one the effect goes on.
void Unit::AdvanceEffect()
{
    if (isStun() || isHook() || isKnockBack())
        effectTime = 0;
    else if (addEffect_Time() > 0)
    {
        const OriginalGameData_UnitState& stance = *originalUnitStateData;
        const bool waits = (stance.addEffect_Condition_NoAttackTimeCheck && meetTarget) || Battle().pause();
        effectTime = waits ? 0 : effectTime + DeltaTime();
        if (effectTime >= addEffect_Time())
            ProcessEffect(stance.addEffect_Range, 0, {}, 0, 0, nullptr, false);
    }
}

int Unit::ProcessEffect(float range, float checkRange, std::optional<Colour> targetChanageColor, float time1,
                        float time2, const std::vector<Enemy*>* enemyList, bool parryingCheck)
{
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    int reached = 0;
    if (range > 0)
        for (Enemy* enemy : enemyList ? *enemyList : Battle().enemyList)
        {
            const float distance = enemy->GetDistance(object->LocalPosition());
            if (distance > range || !ProcessEffect(*enemy, distance, range, checkRange))
                continue;
            ++reached;
            if (targetChanageColor)
                enemy->RequestColorChanage(*targetChanageColor, time1, time2);
        }
    if (parryingCheck && Battle().currentWave <= 1)
        Battle().parrying_Count_1wave += reached;
    if (reached > 0)
        ShowRing(range, stance.value_addEffect_RangeColor);
    if (stance.addEffect_ChangeState != eUnitState_Type::NONE)
        SetState(stance.addEffect_ChangeState, false);
    ShowFloatingText(*label_AddEffectFloatingText, stance.addEffect_FloatingText);
    return reached;
}

// On one foe. False if he isn't in the stance that it is for.
bool Unit::ProcessEffect(Enemy& enemy, float distance, float range, float checkRange)
{
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    const auto any = eEnemyState_Type::NONE;
    if (stance.addEffect_Condition_EnemyState != any && stance.addEffect_Condition_EnemyState != enemy.state)
        return false;

    const float push = addEffect_knockbackDistance(), weakest = GameProcess::playerData().parryingMinWeight;
    if (push > 0 || addEffect_stunTime() > 0)
    {
        const float share = range > checkRange ? Clamp01((distance - checkRange) / (range - checkRange)) : 0;
        enemy.KnockBackAndStun(DrawDirection(enemy).Normalized() * (push + share * (push * weakest - push)),
                               addEffect_stunTime(), stance.addEffect_knockbackSufferResist);
    }
    const bool hasShell = enemy.mShellRemainCount > 0;
    if (addEffect_Damage() >= 1)
        enemy.SetDamage(addEffect_Damage(), addEffect_IgnoreStatusEffectDamage_Status(), false);
    if (stance.addEffect_EnemySetState != any)
        enemy.SetState(stance.addEffect_EnemySetState);
    enemy.BreakOff(stance.addEffect_resetRush, stance.addEffect_resetShield && !hasShell);
    Battle().PlaySound(stance.sound_addEffectStarts);
    enemy.AddStatusEffect(addEffect_StatusEffect(), addEffect_StatusEffect_Time(), addEffect_StatusEffect_overlapping(),
                          hasShell);
    return true;
}

// Away from him. Who is parried on his way is thrown back along it, and a little up or down.
Vec3 Unit::DrawDirection(const Enemy& enemy) const
{
    constexpr float kLevel = 0.01f;
    const Vec3 there = enemy.object->LocalPosition(), away = (there - object->LocalPosition()).Normalized();
    if (state != eUnitState_Type::SHIELD || !enemy.prevMovePos_NoMeetWaitTime)
        return away;

    const OriginalGameData_PlayerData& tuning = GameProcess::playerData();
    Vec3 way = Lerp((*enemy.prevMovePos_NoMeetWaitTime - there).Normalized(), away, tuning.parryingSpreadLerp);
    const bool isLevel = std::abs(way.y) <= kLevel;
    const bool goesDown = isLevel ? RandomFloat(0, 1) > 0.5f : way.y < 0;
    const float steep = (isLevel ? tuning.parryingSpreadMin : std::max(std::abs(way.y), tuning.parryingSpreadMin)) +
                        tuning.value_parryingSpreadRandom.GetValue();
    way.y = (goesDown ? -steep : steep) * (1 + tuning.parryingSpreadWeight);
    return way;
}

void Unit::ShowRing(float range, Colour colour)
{
    constexpr float kFades = 0.6666667f;
    SpriteRadialFill* ring = Sprite_EffectRange;
    ring->object->SetActive(true);
    ring->SetSortingOrder(SpriteRange::kOnGround);
    ring->SetWidth(2 * range);
    ring->SetHeight(2 * range);
    ring->SetColor(colour);
    CancelTweens(ring->object);
    Tween(colour.a, 0, kFades, [ring](float alpha) { ring->SetAlpha(alpha); },
          {.owner = ring->object, .done = [ring] { ring->object->SetActive(false); }});
}
