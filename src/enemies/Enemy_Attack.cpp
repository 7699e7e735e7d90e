#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/draw/Particles.h"
#include "framework/Common.h"
#include "framework/PooledEffect.h"
#include "projectiles/Arrow.h"
#include "runstate/Pick.h"
#include "units/Blow.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <utility>

using Stance = OriginalGameData_EnemyState;
using UnitState = eUnitState_Type;

Enemy::Strike Enemy::Attack()
{
    if (isStun() || isKnockBack())
    {
        AdvanceAttackWhileHeld();
        return {};
    }
    if (state == eEnemyState_Type::RUSH)
        return meetTarget && MayAttack() && attack() >= 1 ? StrikeInRush(*target) : Strike{};
    AdvanceAttackTime();
    if (!IsTimeToAttack() || !(meetTarget || attackNoMeetTarget))
        return {};

    const TableRow<Stance> kamikaze = originalEnemyStateData->kamikaze ? originalEnemyStateData : nullptr;
    attackNoMeetTargetTime = 0;
    TurnTo(*target);
    if (!projectile().empty() && !readyNearbyAttack)
        Shoot();
    else
        StrikeByHand();
    ++attackCount;
    areSlotsOld = true;
    return {.attacked = true, .kamikaze = kamikaze};
}

void Enemy::ResetAttackTime() { mAttackTime = attackNoMeetTargetTime = 0; }

bool Enemy::IgnoresStun() const { return mShellRemainCount > 0 && originalEnemyData->shell_ignoreStun; }

// Stuns and pushes hold an attack up, but not everybody's.
void Enemy::AdvanceAttackWhileHeld()
{
    const bool isUndisturbed = isStun() && originalEnemyData->immune_Stun_NoStopAttackTime;
    if (isStun() && !isUndisturbed && IgnoresStun())
        ResetAttackTime();
    else if (isUndisturbed || (isKnockBack() && noStopAttackTime_KnockBack) || IgnoresStun())
    {
        mAttackTime += DeltaTime();
        attackNoMeetTargetTime += DeltaTime();
    }
    KeepLastWait();
}

// The time that its weapon takes in any case
void Enemy::KeepLastWait()
{
    const float wait = originalEnemyData->minWaitAttackTime, interval = attackSpeed();
    if (wait > 0 && interval > 0)
        mAttackTime = std::min(mAttackTime, interval - wait);
}

// The time comes round and waits for a target within reach. Who has been held back doesn't strike out of the blue: it
// raises its weapon first.
void Enemy::AdvanceAttackTime()
{
    const bool isEngaged = meetTarget || attackNoMeetTarget;
    if (!isPaused)
        mAttackTime = isEngaged || !originalEnemyData->waitFirstAttack ? mAttackTime + DeltaTime() : 0;
    const float interval = attackSpeed();
    const bool wasHeldBack = std::exchange(attackInterval, interval) != interval && interval > 0;
    if (!isEngaged || wasHeldBack)
        KeepLastWait();
    if (interval > 0)
        mAttackTime = std::min(mAttackTime, interval);
}

bool Enemy::IsTimeToAttack() const
{
    const float interval = attackSpeed();
    return interval > 0 && mAttackTime >= interval && MayAttack();
}

// --- Shots

float Enemy::SecondsToShot() const
{
    const bool aims =
        meetTarget && !projectile().empty() && !readyNearbyAttack && !isStun() && !isKnockBack() && MayAttack();
    return aims ? std::max(SecondsToAttack(), 0.0f) : kFarthest;
}

void Enemy::Shoot()
{
    constexpr float kEverywhere = 2000; // from this range on
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const std::string& id = projectile();
    mAttackTime = 0;
    lastShotArrow = Battle().CreateProjectile(*this, *target, id);
    if (row.projectile_ContinuityCount >= 2)
        StartRoutine(
            coContinuityProjectile(row.projectile_ContinuityCount - 1, row.projectile_ContinuityTerm, target, id));
    if (row.projectile_TargetCount >= 2)
        StartRoutine(coMultiTargetProjectile(row.projectile_TargetCount - 1, row.projectile_TargetCountTerm, target, id,
                                             range() < kEverywhere ? range() : 0));
}

// --- Blows

Vec3 Enemy::Away(const Object& from, const Object& whom)
{
    return (whom.LocalPosition() - from.LocalPosition()).Normalized();
}

void Enemy::StrikeByHand()
{
    const Stance& stance = *originalEnemyStateData;
    Unit& unit = *target;
    if (meetTarget)
        mAttackTime = 0;
    if (meetTarget && attack() >= 1)
    {
        ShowHit(unit);
        const bool isShielded = !stance.kamikaze && IsSafeBehindShield(unit);
        Hurt(unit, attack());
        PlayHitSound(&unit);
        Push(unit, isShielded);
    }
    else if (attackNoMeetTarget)
        PlayHitSound(nullptr);
    if (stance.attackAngle > 0 && stance.attackAngleRange > 0)
        StrikeAround(meetTarget ? &unit : nullptr, false);
}

// A charge ends with its blow. A shield throws it back.
Enemy::Strike Enemy::StrikeInRush(Unit& unit)
{
    const TableRow<Stance> row = originalEnemyStateData;
    const Vec3 way = delta_lastMove.Normalized();
    mAttackTime = 0;
    if (row->kamikaze)
        unit.BreakOff(false, true);
    Hurt(unit, attack());
    if (!row->kamikaze)
        PlayHitSound(&unit);

    const bool isShielded = IsSafeBehindShield(unit);
    if (isShielded)
        KnockBackAndStun(Away(*unit.object, *object) * unit.originalUnitStateData->knockbackDistance, 0,
                         unit.originalUnitStateData->knockbackSufferResist);
    Push(unit, isShielded);
    if (!isShielded && row->attackAngle > 0 && row->attackAngleRange > 0)
        StrikeAround(&unit, true);
    if (row->successAttackKnockback > 0)
        KnockBackAndStun(-way * row->successAttackKnockback, 0, 1);
    SpawnEffect(row->successAttackEffect, object->LocalPosition(), SortingOrder());
    unit.BreakOff(row->resetRush, row->resetShield);
    SetState(eEnemyState_Type::DEFAULT);
    return {.attacked = false, .kamikaze = row->kamikaze ? row : nullptr};
}

bool Enemy::IsSafeBehindShield(const Unit& unit) const
{
    return originalEnemyStateData->condition_noShield && unit.state == UnitState::SHIELD;
}

void Enemy::Hurt(Unit& unit, int damage, bool ignoreArmor)
{
    Battle().LogUnitDamage(this, unit.SetDamage(damage, this, ignoreArmor), unit);
}

void Enemy::Push(Unit& unit, bool isShielded)
{
    const Stance& stance = *originalEnemyStateData;
    if (!isShielded)
        unit.BreakOff(stance.resetRush, stance.resetShield);
    unit.KnockBackAndStun(Away(*object, *unit.object) * stance.knockbackDistance, isShielded ? 0 : stance.stunTime,
                          stance.knockbackSufferResist);
}

void Enemy::PlayHitSound(const Unit* unit) const
{
    const Stance& stance = *originalEnemyStateData;
    Battle().PlayAttackSound(stance.attackSoundOption, stance.sound_attacks, stance.selectShieldSound,
                             unit ? ShieldSounds(*unit->originalUnitStateData) : ShieldSounds());
}

void Enemy::ShowHit(const Unit& unit)
{
    const Vec3 here = object->LocalPosition(), there = unit.object->LocalPosition();
    const int order = std::max(SortingOrder(2), Common::GetSortingOrder(*unit.object, 3));
    const Vec3 side = there + (here - there).Normalized() * (size() / 4);
    const PooledEffect* effect =
        unit.state == UnitState::SHIELD
            ? SpawnEffect("hitAndShieldUnit", unit.PlaceOf(*unit.transform_Shield), order)
            : SpawnEffect("hitunit", {side.x, side.y, transform_Weapon->LocalPosition().y}, order);
    if (effect && unit.flipX)
        effect->object->SetLocalScale({-1, 1, 1});
}

// Everybody else within the angle of the blow. It goes by its strength alone, without what changes its attack.
void Enemy::StrikeAround(const Unit* spared, bool rushes)
{
    const Stance& stance = *originalEnemyStateData;
    const Vec3 here = object->LocalPosition();
    const float direction = DirectionTo(here, target ? target->object->LocalPosition() : here + delta_lastMove);
    const bool bursts = rushes && stance.kamikaze; // which is seen and heard by itself
    if (!stance.attackRangeColor.empty() && !bursts)
        ShowFan(direction, stance.attackAngle, stance.attackAngleRange, stance.value_attackRangeColor);

    const int damage = stance.attackAngle_attackAdd +
                       static_cast<int>(stance.attackAngle_attackMul * static_cast<float>(originalEnemyData->attack));
    for (Unit* unit : Battle().battleUnitList)
    {
        if (unit == spared || unit->hp < 1 || unit->GetDistance(here) > stance.attackAngleRange ||
            !IsWithin(stance.attackAngle, DirectionTo(here, unit->object->LocalPosition()), direction))
            continue;
        Hurt(*unit, damage);
        if (!bursts)
            PlayHitSound(unit);
        const bool isShielded = !stance.kamikaze && IsSafeBehindShield(*unit);
        if (!isShielded)
            unit->BreakOff(stance.attackAngle_splashResetRush, rushes && stance.attackAngle_splashResetShield);
        unit->KnockBackAndStun(Away(*object, *unit->object) * stance.attackAngle_Knockback,
                               isShielded ? 0 : stance.attackAngle_StunTime, stance.attackAngle_KnockbackSufferResist);
    }
}

// --- After the attack

void Enemy::ShowAttack()
{
    remainAfterAtackWaitTime = originalEnemyData->afterAtackWaitTime;
    SpawnEffect(originalEnemyData->attackEffect, object->LocalPosition(), SortingOrder());
}

// It dies of its own attack, which nobody can boast of.
void Enemy::Burst(const Stance& stance)
{
    hp = 0;
    checkEnemyTagKill = true;
    Kill(false, false, false);
    SpawnEffect(stance.kamikazeEffect, PlaceOf(*transform_Dead), SortingOrder());
    Battle().PlaySound(stance.kamikazeSound);
    if (!stance.attackRangeColor.empty())
        ShowCircle(stance.value_attackRangeColor, stance.attackAngleRange);
}

// --- The barrier: whoever comes too close is struck in every step.

void Enemy::StrikeAllWithinBarrier()
{
    if (attackBarrier_Range() > 0)
        for (Unit* unit : Battle().battleUnitList)
            if (unit->hp >= 1)
                ProcessAttackBarrier(*unit);
}

bool Enemy::ProcessAttackBarrier(Unit& unit)
{
    const float reach = attackBarrier_Range(), push = attackBarrier_Knockback(), stuns = attackBarrier_StunTime();
    const Vec3 here = object->LocalPosition();
    if (hp <= 0 || reach <= 0 || unit.hp <= 0 || unit.isKnockBack() ||
        (originalEnemyData->skipAttackBarrier_stun && isStun()) || unit.GetSqrMagnitude(here) > reach * reach ||
        unit.GetDistance(here) > reach)
        return false;
    if (attackBarrier_Damage() > 0)
        Hurt(unit, attackBarrier_Damage());
    const std::vector<std::string>& sounds = originalEnemyData->attackBarrier_HitSound;
    if (!sounds.empty())
        Battle().PlaySound(Pick(sounds, LookRandom()));
    if (stuns > 0 || push > 0)
    {
        unit.KnockBackAndStun(Away(*object, *unit.object) * push, unit.state == UnitState::SHIELD ? 0 : stuns, 1);
        unit.BreakOff(true, false);
    }
    return true;
}
