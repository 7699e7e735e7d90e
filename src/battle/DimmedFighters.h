#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"

#include <vector>

class Enemy;
class GameProcess;
class Unit;

// While a skill is chosen, those who have no part in it grow dim.
class DimmedFighters
{
public:
    void Dim(GameProcess& battle);
    void Light(GameProcess& battle); // as they were

private:
    std::vector<std::pair<Ref<Unit>, Colour>> units; // and what they looked like
    std::vector<std::pair<Ref<Enemy>, Colour>> enemies;
};
