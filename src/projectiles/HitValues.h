#pragma once

#include "units/Blow.h"

// What a projectile does where it arrives, and how fast it flies there.
struct HitValues
{
    float speed = 0;

    // The one it hits
    int damage = 0;
    float knockback = 0, knockbackSufferResist = 1, stunTime = 0;
    bool resetRush = false, resetShield = false;
    eStatusEffect ignoreStatusEffectDamage_Status{};
    eStatusEffect statuseffect{};
    float statuseffect_time = 0;
    eStatusEffect_Overlapping statuseffect_overlap{};

    // Those around
    float splashRadius = 0; // 0: nobody
    int splashDamage = 0;
    float splashKnockback = 0, splashKnockbackSufferResist = 1, splashStunTime = 0;
    bool splashResetRush = false, splashResetShield = false;
    eStatusEffect splashIgnoreStatusEffectDamage_Status{};
    eStatusEffect splashStatuseffect{};
    float splashStatuseffect_time = 0;
    eStatusEffect_Overlapping splashStatuseffect_overlap{};

    bool ignoreArmor = false; // of both

    Blow OnTarget() const;
    Blow OnOthers() const;
};

inline Blow HitValues::OnTarget() const
{
    return {.damage = damage,
            .ignoreStatusEffectDamage_Status = ignoreStatusEffectDamage_Status,
            .ignoreArmor = ignoreArmor,
            .knockback = knockback,
            .sufferResist = knockbackSufferResist,
            .stunTime = stunTime,
            .resetRush = resetRush,
            .resetShield = resetShield,
            .statusEffect = statuseffect,
            .statusEffect_Time = statuseffect_time,
            .statusEffect_overlapping = statuseffect_overlap};
}

inline Blow HitValues::OnOthers() const
{
    return {.damage = splashDamage,
            .ignoreStatusEffectDamage_Status = splashIgnoreStatusEffectDamage_Status,
            .ignoreArmor = ignoreArmor,
            .knockback = splashKnockback,
            .sufferResist = splashKnockbackSufferResist,
            .stunTime = splashStunTime,
            .resetRush = splashResetRush,
            .resetShield = splashResetShield,
            .statusEffect = splashStatuseffect,
            .statusEffect_Time = splashStatuseffect_time,
            .statusEffect_overlapping = splashStatuseffect_overlap};
}

// Read from a shot or a skill of the run
template <class Data>
HitValues ValuesOf(const Data& data, float speed, int damage, int splashDamage)
{
    return {.speed = speed,
            .damage = damage,
            .knockback = data.knockBack(),
            .knockbackSufferResist = data.knockbackSufferResist(),
            .stunTime = data.stunTime(),
            .resetRush = data.resetRush(),
            .resetShield = data.resetShield(),
            .ignoreStatusEffectDamage_Status = data.ignoreStatusEffectDamage_Status(),
            .statuseffect = data.statusEffect(),
            .statuseffect_time = data.statusEffect_Time(),
            .statuseffect_overlap = data.statusEffect_overlapping(),
            .splashRadius = data.splashRadius(),
            .splashDamage = splashDamage,
            .splashKnockback = data.splashKnockback(),
            .splashKnockbackSufferResist = data.splashKnockbackSufferResist(),
            .splashStunTime = data.splashStunTime(),
            .splashResetRush = data.splashResetRush(),
            .splashResetShield = data.splashResetShield(),
            .splashIgnoreStatusEffectDamage_Status = data.splashIgnoreStatusEffectDamage_Status(),
            .splashStatuseffect = data.splashStatusEffect(),
            .splashStatuseffect_time = data.splashStatusEffect_Time(),
            .splashStatuseffect_overlap = data.splashStatusEffect_overlapping(),
            .ignoreArmor = data.ignoreArmor()};
}

template <class Skill>
HitValues ValuesOfSkill(const Skill& skill)
{
    return ValuesOf(skill, skill.attackProjectileSpeed(), skill.damage(), skill.splashDamage());
}
