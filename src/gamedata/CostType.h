#pragma once

#include "engine/core/EnumNames.h"

// What a price can ask for.
NAMED_ENUM(eCostType, NONE, GOLD, POTION, POWDER, ARROW, NEEDREVIVAL, FATIGUE, FOOD)
