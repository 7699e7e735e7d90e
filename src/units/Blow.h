#pragma once

#include "engine/core/Vector.h"
#include "gamedata/HitEffects.h"

class Enemy;
struct OriginalGameData_UnitState;

// What a soldier does to a foe whom he reaches.
struct Blow
{
    int damage = 0;
    eStatusEffect ignoreStatusEffectDamage_Status{};
    bool ignoreArmor = false;
    float knockback = 0, sufferResist = 1, stunTime = 0;
    bool resetRush = false, resetShield = false; // breaks off his charge, beats down his shield
    eStatusEffect statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};
    const OriginalGameData_UnitState* sounds = nullptr; // the stance that sounds on his body or shield; null: silent

    void Land(Enemy& enemy, Vec3 from) const; // pushes him away from there
};

// Clockwise from straight up, in degrees from 0 to 360.
float DirectionTo(Vec3 from, Vec3 to);
// Cut to whole units; 0 for what has no end.
float WholeUnits(float length);
// Whether two directions lie within an angle, one of them in its middle.
bool IsWithin(float angle, float direction, float middle);
