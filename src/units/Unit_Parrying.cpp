#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

// Who can parry what. Raised shields go by it, and so do the ring that tells when to raise them, the hints of the
// lessons, and the mark on a shield.

using enum eUnitState_Type;

static float SecondsToLand(Knockback push)
{
    constexpr int kMost = 100;
    int steps = 0;
    for (; push.isKnockBack() && steps < kMost; ++steps)
    {
        push.FlyOn();
        push.EndIfSlow(push.knockBackPower.Length() * kFixedStep);
    }
    return static_cast<float>(steps) * kFixedStep;
}

bool Unit::IsPushedForABlink() const
{
    constexpr float kBlink = 0.13f;
    return SecondsToLand(*this) <= kBlink;
}

// The player's order goes to the militia; some don't take it, others not now.
float Unit::SecondsToRaiseShield() const
{
    const bool takesIt = hp >= 1 && type() == eUnit_Type::MILITIA && originalUnitData->ableActionControl &&
                         HasState(SHIELD) && !backAction && !IgnoresOrders();
    if (!takesIt || isHook() || isOnlyRush_IgnoreUserInputState)
        return kFarthest;
    return HasToWait(SHIELD) ? std::max({currentStunTime, SecondsToLand(*this), kFixedStep}) : 0;
}

float Unit::ParryingReach(const Enemy& enemy) const
{
    const auto& shield = originalUnitData->stateDataDict.Get(SHIELD);
    if (!shield || enemy.hp < 1 || shield->addEffect_Range <= 0 ||
        unitBuff_addEffect_Time.value_or(shield->addEffect_Time) != 0)
        return kNotSet;
    const eEnemyState_Type condition = shield->addEffect_Condition_EnemyState;
    return condition == eEnemyState_Type::NONE || condition == enemy.state ? shield->addEffect_CheckRange : kNotSet;
}

float Unit::ParryingReach(const OriginalGameData_Projectile& shot, eUnitState_Type stance) const
{
    const auto& row = originalUnitData->stateDataDict.Get(stance);
    return shot.CanBeParried() && row && row->projectileParryingRange > 0 ? row->projectileParryingCheckRange : kNotSet;
}

bool Unit::CanParry(const Enemy& enemy) const
{
    return enemy.GetDistance(object->LocalPosition()) <= ParryingReach(enemy);
}

// Also what flies at somebody else
bool Unit::CanParry(const Arrow& arrow, eUnitState_Type stance) const
{
    return arrow.target_Unit && arrow.IsAbleParrying() &&
           arrow.GetDistance_Parrying(object->LocalPosition()) <= ParryingReach(*arrow.originalData, stance);
}

// --- As he raises his shield. The battle lets all parry together when everybody has acted.

void Unit::ParryEnemy()
{
    if (std::ranges::none_of(Battle().enemyList, [this](const Enemy* enemy) { return CanParry(*enemy); }))
        return;
    parryingSuccess = true;
    Battle().RequestEnemyParrying(*this);
}

void Unit::ParryProjectile()
{
    const auto& arrows = Battle().arrowList;
    auto found = std::ranges::find_if(arrows, [this](const Arrow* arrow) { return CanParry(*arrow, state); });
    if (found == arrows.end())
        return;
    Arrow& arrow = **found;
    const bool wasShown = arrow.viewOnlyOneParrying && std::exchange(arrow.processViewOnlyOneParrying, true);
    parryingSuccess = true;
    parryingSuccess_Effect = wasShown ? "@" : arrow.parryingEffect;
    Battle().RequestProjectileParrying(*this);
}

// --- If he were told to now

float Unit::GetParryingAbleAndDis(bool monster, bool arrow) const
{
    if (!CanRaiseShield())
        return kNotSet;
    const Vec3 here = object->LocalPosition();
    float nearest = kFarthest;
    if (arrow)
        for (const Arrow* shot : Battle().arrowList)
            if (CanParry(*shot, SHIELD))
                nearest = std::min(nearest, shot->GetDistance_Parrying(here));
    if (monster && nearest == kFarthest)
        for (const Enemy* enemy : Battle().enemyList)
            if (CanParry(*enemy))
                nearest = std::min(nearest, enemy->GetDistance(here));
    return nearest < kFarthest ? nearest : kNotSet;
}
