#pragma once

#include "engine/core/Ref.h"
#include "gamedata/Fighters.h"
#include "gamedata/RowModel.h"

class Enemy;
class Unit;
struct OriginalGameData_UnitBuff;

// A buff on a soldier.
struct PlayData_UnitBuff
{
    Ref<Unit> parent_unit; // who cast it
    Ref<Enemy> parent_enemy;
    float remainTime = 0, remainStarTime = 0; // seconds: left, and at the start
    Ref<Enemy> target;
    eUnitState_Type conditionState = eUnitState_Type::ALL; // the stance in which it counts
    std::string id;
    TableRow<OriginalGameData_UnitBuff> originalData;
    bool viewRemainTime = false;
};
