#pragma once

#include "gamedata/HitEffects.h"

// A status effect on an enemy, such as fire.
struct PlayData_StatusEFfect
{
    eStatusEffect type{};
    float remainTime = 0;          // seconds; over at 0
    float remainDotDamageTime = 0; // until the next tick of damage
    int damageAdd = 0;             // on every hit taken meanwhile
    float damageMul = 1;
    float dotDamage_period = 0;
    int dotDamage = 0; // of one tick; none below 1
    eStatusEffect ignoreStatusEffectDamage_Status{};
};
