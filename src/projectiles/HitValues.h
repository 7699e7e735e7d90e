#pragma once

#include "units/Blow.h"

// What a projectile does where it arrives, and how fast it flies there.
struct HitValues
{
    float speed = 0;
    Blow hit;               // the one it is meant for
    float splashRadius = 0; // 0: nobody else
    Blow splash;            // those around him
};

// Read from a shot or a skill of the run
template <class Data>
HitValues ValuesOf(const Data& data, float speed, int damage, int splashDamage)
{
    return {.speed = speed,
            .hit = {.damage = damage,
                    .ignoreStatusEffectDamage_Status = data.ignoreStatusEffectDamage_Status(),
                    .ignoreArmor = data.ignoreArmor(),
                    .knockback = data.knockBack(),
                    .sufferResist = data.knockbackSufferResist(),
                    .stunTime = data.stunTime(),
                    .resetRush = data.resetRush(),
                    .resetShield = data.resetShield(),
                    .statusEffect = data.statusEffect(),
                    .statusEffect_Time = data.statusEffect_Time(),
                    .statusEffect_overlapping = data.statusEffect_overlapping()},
            .splashRadius = data.splashRadius(),
            .splash = {.damage = splashDamage,
                       .ignoreStatusEffectDamage_Status = data.splashIgnoreStatusEffectDamage_Status(),
                       .ignoreArmor = data.ignoreArmor(),
                       .knockback = data.splashKnockback(),
                       .sufferResist = data.splashKnockbackSufferResist(),
                       .stunTime = data.splashStunTime(),
                       .resetRush = data.splashResetRush(),
                       .resetShield = data.splashResetShield(),
                       .statusEffect = data.splashStatusEffect(),
                       .statusEffect_Time = data.splashStatusEffect_Time(),
                       .statusEffect_overlapping = data.splashStatusEffect_overlapping()}};
}

template <class Skill>
HitValues ValuesOfSkill(const Skill& skill)
{
    return ValuesOf(skill, skill.attackProjectileSpeed(), skill.damage(), skill.splashDamage());
}
