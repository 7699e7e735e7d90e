/*
 * The languages a player can select, which AddName compares by member.
 */
#pragma once

#include "engine/core/EnumNames.h"

NAMED_ENUM(eLanguages, KOREAN, ENGLISH, JAPANESE, CHINESE_SIMPLIFIED)
