#include "enemies/Enemy.h"

#include "battle/GameProcess.h"
#include "units/Unit.h"

#include <algorithm>

Enemy::Enemy() = default;
Enemy::~Enemy() = default;

GameProcess& Enemy::Battle() { return *GameProcess::sInstance; }

// --- Stats. Numbers are cut toward zero where they become whole.

static int WithBuffs(std::optional<int> changed, float own, std::optional<float> factor)
{
    return static_cast<int>((changed ? static_cast<float>(*changed) : own) * factor.value_or(1));
}

int Enemy::attack() const
{
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    return WithBuffs(enemyBuff_attack,
                     stance.attackMul * static_cast<float>(originalEnemyData->attack) +
                         static_cast<float>(stance.attackAdd),
                     enemyBuff_attack_LastMul);
}

int Enemy::armor() const
{
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    return WithBuffs(enemyBuff_armor,
                     stance.armorMul * static_cast<float>(originalEnemyData->armor) +
                         static_cast<float>(stance.armorAdd),
                     enemyBuff_armor_LastMul);
}

float Enemy::armorDamageMul() const
{
    const float ofShell = mShellRemainCount > 0 ? originalEnemyData->shell_armorDamageMulAdd : 0;
    return Clamp01(originalEnemyData->armorDamageMul + originalEnemyStateData->armorDamageMulAdd + ofShell);
}

int Enemy::minDamage() const
{
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    return enemyBuff_minDamage.value_or(
        stance.minDamageAdd + static_cast<int>(stance.minDamageMul * static_cast<float>(originalEnemyData->minDamage)));
}

float Enemy::attackSpeed() const
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    const float factor = enemyBuff_attackSpeed_LastMul.value_or(1);
    if (firstAttackTime > 0 && attackCount == 0)
        return firstAttackTime * factor;
    const bool isFirst = attackCount <= 0 && row.attackSpeed_First >= 0;
    const float own =
        OfShot(row.projecttile_First_AttackSpeed, attackCount, isFirst ? row.attackSpeed_First : row.attackSpeed);
    return (own * stance.attackSpeedMul + stance.attackSpeedAdd) * factor;
}

float Enemy::SecondsToAttack() const
{
    const float interval = attackSpeed(), seconds = interval - mAttackTime;
    return interval > 0 && seconds <= SecondsToStandStill() ? seconds : kFarthest;
}

// A charge strikes as it arrives.
float Enemy::SecondsToStrike() const
{
    if (!target || isStun() || isKnockBack())
        return kFarthest;
    if (state != eEnemyState_Type::RUSH)
        return meetTarget ? SecondsToAttack() : kFarthest;
    const float way = std::max(target->GetDistance(object->LocalPosition()) - range(), 0.0f), speed = moveSpeed();
    return speed > 0 ? way / speed + originalEnemyStateData->meetWaitTime : kFarthest;
}

float Enemy::range() const
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    const bool isFighting = row.range3 > 0 && mAttackTime > 0 && target && target->hp >= 1;
    return (isFighting ? row.range3 : row.range) * stance.rangeMul + stance.rangeAdd;
}

float Enemy::range2() const
{
    return originalEnemyData->range2 * originalEnemyStateData->range2Mul + originalEnemyStateData->range2Add;
}

float Enemy::moveSpeed() const
{
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    return (originalEnemyData->moveSpeed * stance.moveSpeedMul + stance.moveSpeedAdd) *
           enemyBuff_moveSpeed_LastMul.value_or(1);
}

float Enemy::stunTime_LastMul() const
{
    return enemyBuff_stunTimeLastMul.value_or(originalEnemyData->stunTime_LastMul);
}
float Enemy::fireTime_LastMul() const
{
    return enemyBuff_fireTimeLastMul.value_or(originalEnemyData->fireTime_LastMul);
}

float Enemy::sufferKnockbackWeight() const
{
    return mShellRemainCount > 0 ? originalEnemyData->shell_SufferKnockbackWeight
                                 : originalEnemyStateData->sufferKnockbackWeight;
}

float Enemy::attackBarrier_Range() const
{
    return enemyBuff_attackBarrier_Range.value_or(originalEnemyData->attackBarrier_Range);
}
int Enemy::attackBarrier_Damage() const
{
    return enemyBuff_attackBarrier_Damage.value_or(originalEnemyData->attackBarrier_Damage);
}
float Enemy::attackBarrier_Knockback() const
{
    return enemyBuff_attackBarrier_Knockback.value_or(originalEnemyData->attackBarrier_Knockback);
}
float Enemy::attackBarrier_StunTime() const
{
    return enemyBuff_attackBarrier_StunTime.value_or(originalEnemyData->attackBarrier_StunTime);
}

const std::string& Enemy::projectile() const
{
    return OfShot(originalEnemyData->projecttile_First, attackCount, originalEnemyData->projectile);
}

// --- Distances

float Enemy::GetDistance(Vec3 from) const { return DistanceToEdge(from, object->LocalPosition(), size()); }
float Enemy::GetDistanceForProjectile(Vec3 from) const
{
    return DistanceToEdge(from, object->LocalPosition(), projectileHitSize());
}
