/*
 * The kinds of weather, declared through NAMED_ENUM from the engine's EnumNames.h.
 */
#pragma once

#include "engine/core/EnumNames.h"

NAMED_ENUM(eWeather, NORMAL, RAIN, WIND, EVIL, RANDOM)
