#pragma once

#include "engine/core/EnumNames.h"

// What a hit leaves behind and sounds like, and how it adds to what is there already.
NAMED_ENUM(eStatusEffect, NONE, RESET, ALL, FIRE)
NAMED_ENUM(eStatusEffect_Overlapping, MAX, MIN, ADD, REPLACE)
NAMED_ENUM(eUnitBuff_changeValueOverlap, MIN, MAX, ADD, REPLACE, AND, OR)
NAMED_ENUM(eAttackSoundOption, CHECK_SHIELD_OR_ATTACK_SOUND, ONLYSHIELD_SOUND, ONLYATTACK_SOUND, ATTACK_SHIELD_SOUND)
