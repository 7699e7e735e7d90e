#pragma once

#include "engine/core/Vector.h"

#include <string_view>

class Object;
class PooledEffect;

// An effect on the field, where it stays. "@" and an empty name are none.
PooledEffect* SpawnFieldEffect(Object* field, std::string_view name, Vec3 place, int order);
