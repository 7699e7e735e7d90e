#pragma once

#include "engine/core/Ref.h"
#include "gamedata/RowModel.h"

class Enemy;
class Unit;
struct OriginalGameData_EnemyBuff;
struct PlayData_EnemyActionPatternPart;

// A buff on an enemy.
struct PlayData_EnemyBuff
{
    using Part = std::shared_ptr<PlayData_EnemyActionPatternPart>;
    PlayData_EnemyBuff(Part caller, Ref<Enemy> enemy, Ref<Unit> unit, std::string_view id, float time);
    PlayData_EnemyBuff(Part caller, Ref<Enemy> enemy, Ref<Unit> unit, TableRow<OriginalGameData_EnemyBuff> row,
                       float time);

    Part callActionPatternPart; // the step whose skill cast it, or none
    Ref<Enemy> parent_Enemy;    // who cast it
    Ref<Unit> parent_Unit;
    float remainTime = 0; // seconds
    std::string id;
    TableRow<OriginalGameData_EnemyBuff> originalData; // never null
};
