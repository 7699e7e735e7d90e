#pragma once

#include <optional>
#include <string>

// What the buffs on a foe make of its stats. A stat that no buff touches is absent.
struct EnemyBuffValues
{
    std::optional<float> enemyBuff_attackBarrier_Range, enemyBuff_attackBarrier_Knockback;
    std::optional<float> enemyBuff_attackBarrier_StunTime;
    std::optional<int> enemyBuff_attackBarrier_Damage;
    std::optional<int> enemyBuff_attack, enemyBuff_armor, enemyBuff_minDamage;
    // These multiply the finished stat.
    std::optional<float> enemyBuff_attack_LastMul, enemyBuff_armor_LastMul;
    std::optional<float> enemyBuff_attackSpeed_LastMul, enemyBuff_moveSpeed_LastMul;
    std::optional<float> enemyBuff_stunTimeLastMul, enemyBuff_fireTimeLastMul;
    // It swallows thunder and fire arrows, and answers after that time with that projectile; empty: it doesn't.
    std::optional<float> enemyBuff_absorb_arrowthunder_counterAttackTime, enemyBuff_absorb_arrowfire_counterAttackTime;
    std::string enemyBuff_absorb_arrowthunder_counterProjectileID, enemyBuff_absorb_arrowfire_counterProjectileID;
};
