#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/Common.h"
#include "framework/PooledEffect.h"
#include "framework/SpriteRange.h"
#include "projectiles/Arrow.h"
#include "projectiles/HitValues.h"
#include "units/Blow.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

using EnemyState = eEnemyState_Type;

static void Shoot(Unit& archer, Enemy& enemy)
{
    Arrow* shot = GameProcess::sInstance->CreateProjectile(archer, enemy, archer.projectile());
    if (shot && archer.callLightingCountMax() > 0)
        shot->SetCallLightning(RandomInt(archer.callLightingCountMin(), archer.callLightingCountMax() + 1),
                               archer.originalUnitData->callLightingCount_onlyRange, true);
}

Unit::Deeds Unit::Attack(bool directionMode)
{
    if (isStun() || isHook())
        attackTime = effectTime = 0;
    if (isStun() || isHook() || isKnockBack())
        return {};
    if (state != eUnitState_Type::RUSH)
        return Fight(directionMode);

    Enemy* enemy = IsChargeDue() ? InWayOfRush(directionMode) : nullptr;
    if (enemy)
        StrikeInRush(*enemy);
    return {.charged = enemy != nullptr, .acted = enemy != nullptr};
}

// His time comes round and waits for a target within reach.
Unit::Deeds Unit::Fight(bool directionMode)
{
    const bool waits = originalUnitData->waitFirstAttack && !meetTarget;
    attackTime = waits ? 0 : attackTime + DeltaTime();
    if (attackSpeed() <= 0 || attackTime < attackSpeed())
        return {};
    ++attackCount;
    attackTime = attackSpeed(); // the first interval may have been a shorter one
    if (!meetTarget || !target)
        return {.acted = true};

    if (!projectile().empty() && !readyNearbyAttack)
    {
        attackTime = 0;
        TurnTo(*target);
        Shoot(*this, *target);
        return {.attacked = true, .acted = true};
    }
    // Who charges can't be met by hand.
    if (target->state == EnemyState::RUSH && !target->isStun() && !directionMode)
        return {.acted = true};
    attackTime = 0;
    StrikeByHand(*target);
    return {.attacked = true, .acted = true};
}

// --- Charges

// Whoever is told to charge again and again strikes no sooner.
bool Unit::IsChargeDue() const { return Battle().playBatteTime >= chargesAgainAt; }

// The first foe whom he runs into
Enemy* Unit::InWayOfRush(bool directionMode) const
{
    const bool meetsRushes = resetRush() || directionMode;
    for (Enemy* enemy : Battle().enemyList)
        if (enemy->hp >= 1 && (enemy->state != EnemyState::RUSH || meetsRushes) &&
            enemy->GetDistance(object->LocalPosition()) <= lastCheckAttackRange)
            return enemy;
    return nullptr;
}

void Unit::StrikeInRush(Enemy& enemy)
{
    attackTime = 0;
    chargesAgainAt = Battle().playBatteTime + attackSpeed();
    const float shownFor = originalUnitStateData->DamageBreakTime;
    if (!originalUnitStateData->DamageText.empty())
        FlashText(*label_HitText, originalUnitStateData->DamageText, shownFor / 2, 0, shownFor / 2);

    Strike(enemy, value_attackAngle_RangeColor());
    ShowRushHit(enemy);
    if (!HasChangeRushState_Buff())
        SetState(eUnitState_Type::DEFAULT, false);
    EndBuffsByHit(enemy);
}

void Unit::ShowRushHit(const Enemy& enemy)
{
    const bool isSmall = enemy.originalEnemyData->viewRushEffectOption_SmallKnockback;
    const Vec3 onHim = enemy.object->LocalPosition() + Vec3(0, 0, transform_Rush->LocalPosition().y);
    SpawnEffect(originalUnitData->effect_rush, isSmall ? PlaceOfHit(enemy) : onHim, &enemy, 2);
}

// --- Blows by hand

void Unit::StrikeByHand(Enemy& enemy)
{
    constexpr float kFanAlpha = 0.75f;
    ShowHit(enemy);
    Strike(enemy, value_attackAngle_RangeColor().WithAlpha(kFanAlpha));
    EndBuffsByHit(enemy);
}

void Unit::ShowHit(const Enemy& enemy)
{
    const OriginalGameData_Enemy& row = *enemy.originalEnemyData;
    const bool hasShell = enemy.mShellRemainCount > 0 && !row.shell_hitEffectName.empty();
    Object* effect =
        enemy.state == EnemyState::SHIELD
            ? SpawnEffect("hitAndShieldUnit", enemy.PlaceOf(*enemy.transform_Shield), &enemy, 3)
            : SpawnEffect(hasShell ? row.shell_hitEffectName : row.hitEffectName, PlaceOfHit(enemy), &enemy, 3);
    if (!effect)
        return;
    const Vec3 scale = effect->LocalScale();
    effect->SetLocalScale({enemy.flipX ? -std::abs(scale.x) : std::abs(scale.x), scale.y, scale.z});
}

// On the side that the foe turns to him, as high as his weapon
Vec3 Unit::PlaceOfHit(const Enemy& enemy) const
{
    const Vec3 here = object->LocalPosition(), there = enemy.object->LocalPosition();
    const Vec3 side = there + (here - there).Normalized() * (enemy.size() / 2);
    return {side.x, side.y, transform_Weapon->LocalPosition().y};
}

// An effect on the field in front of both whom it concerns
Object* Unit::SpawnEffect(const std::string& name, Vec3 place, const Enemy* enemy, int before)
{
    int order = Common::GetSortingOrder(*object, before);
    if (enemy)
        order = std::max(order, Common::GetSortingOrder(*enemy->object, before));
    const PooledEffect* effect = SpawnFieldEffect(object->Parent(), name, place, order);
    return effect ? effect->object : nullptr;
}

// --- What both have in common

void Unit::Strike(Enemy& enemy, Colour fan)
{
    TurnTo(enemy);
    const int lightnings = RandomInt(callLightingCountMin(), callLightingCountMax() + 1);
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    Battle().ResetTargetLightning();
    Blow{.damage = attack(),
         .ignoreStatusEffectDamage_Status = ignoreStatusEffectDamage_Status(),
         .knockback = knockbackDistance(),
         .sufferResist = stance.knockbackSufferResist,
         .stunTime = stunTime(),
         .resetRush = resetRush(),
         .resetShield = stance.resetShield,
         .statusEffect = statusEffect(),
         .statusEffect_Time = statusEffect_Time(),
         .statusEffect_overlapping = statusEffect_overlapping(),
         .sounds = &stance}
        .Land(enemy, object->LocalPosition());
    const bool callsLightning = lightnings >= 1 && (!originalUnitData->callLightingCount_onlyRain || Battle().rain());
    if (attackAngle() > 0 && attackAngleRange() > 0)
        StrikeAround(enemy, fan, callsLightning);
    if (callsLightning)
        CallLightning(enemy, lightnings);
}

// Everybody else within the angle of the blow. It goes by his strength alone, without what changes his attack.
void Unit::StrikeAround(const Enemy& middle, Colour fan, bool callsLightning)
{
    const Vec3 here = object->LocalPosition();
    const float direction = DirectionTo(here, middle.object->LocalPosition());
    ShowFan(direction, attackAngle(), attackAngleRange(), fan);

    const Blow blow{.damage = attackAngle_attackAdd() +
                              static_cast<int>(attackAngle_attackMul() * static_cast<float>(originalUnitData->attack)),
                    .ignoreStatusEffectDamage_Status = attackAngle_IgnoreStatusEffectDamage_Status(),
                    .knockback = attackAngle_Knockback(),
                    .sufferResist = originalUnitStateData->attackAngle_KnockbackSufferResist,
                    .stunTime = attackAngle_StunTime(),
                    .resetRush = attackAngle_splashResetRush(),
                    .resetShield = attackAngle_splashResetShield(),
                    .statusEffect = attackAngle_StatusEffect(),
                    .statusEffect_Time = attackAngle_StatusEffect_Time(),
                    .statusEffect_overlapping = attackAngle_StatusEffect_overlapping(),
                    .sounds = originalUnitStateData.get()};
    for (Enemy* enemy : Battle().enemyList)
    {
        if (enemy == &middle || enemy->GetDistance(here) > attackAngleRange() ||
            !IsWithin(attackAngle(), DirectionTo(here, enemy->object->LocalPosition()), direction))
            continue;
        blow.Land(*enemy, here);
        if (callsLightning)
            Battle().TargetLightning(*enemy, false);
    }
}

void Unit::CallLightning(Enemy& enemy, int count)
{
    GameProcess& battle = Battle();
    battle.TargetLightningShuffle();
    battle.TargetLightning(enemy, true);
    if (!originalUnitData->callLightingCount_firstMainTarget)
        battle.TargetLightningShuffle();
    battle.CallLightning(count, originalUnitData->callLightingCount_onlyRange, false);
}

// --- Shots of the player's skills

Arrow* Unit::ExcuteArrowSkill(std::string_view projectilePrefab, bool guideProjectile, const HitValues& values,
                              bool resetAtackTime)
{
    if (resetAtackTime)
        attackTime = 0;
    return target ? Battle().CreateProjectile(projectilePrefab, guideProjectile, *this, *target, values) : nullptr;
}
