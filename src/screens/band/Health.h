#pragma once

#include "runstate/PlayData_Unit.h"

// What health bars show.
inline float HealthShare(const PlayData_Unit& unit)
{
    return unit.maxHP() > 0 ? static_cast<float>(unit.hp()) / static_cast<float>(unit.maxHP()) : 0;
}
