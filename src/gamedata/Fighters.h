#pragma once

#include "engine/core/EnumNames.h"

// The kinds of fighters, and the stances that they take.
NAMED_ENUM(eUnit_Type, MILITIA, ARCHER, MAGICIAN, ALL)
NAMED_ENUM(eEnemy_Type, MILITIA, ARCHER)
NAMED_ENUM(eUnitState_Type, DEFAULT, DEFAULT_NEARBY, SHIELD, BACK, RUSH, NONE, ALL, MAX)
NAMED_ENUM(eEnemyState_Type, DEFAULT, DEFAULT_NEARBY, RUSH, SHIELD, NONE, ALL, MAX)
