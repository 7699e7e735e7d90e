#pragma once

#include "gamedata/Enums.h"

// What a projectile does where it arrives, and how fast it flies there: for whoever looses one with values of his own
// instead of a row of the projectile table.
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
};
