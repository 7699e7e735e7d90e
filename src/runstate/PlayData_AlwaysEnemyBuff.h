#pragma once

#include "engine/core/Ref.h"
#include "gamedata/RowModel.h"

class Enemy;
struct OriginalGameData_EnemyBuff;
struct OriginalGameData_EnemySkill;
struct OriginalGameData_UnitBuff;

// A buff that an enemy's skill keeps on one whole side.
struct PlayData_AlwaysEnemyBuff
{
    Ref<Enemy> caster;
    bool target_Enemy = false; // else the soldiers
    TableRow<OriginalGameData_EnemySkill> skillData;
    TableRow<OriginalGameData_EnemyBuff> enemyBuffData;
    TableRow<OriginalGameData_UnitBuff> unitBuffData;
    float buffTime = 0;
};
