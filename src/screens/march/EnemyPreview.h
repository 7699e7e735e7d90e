#pragma once

#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/RowModel.h"

#include <string>
#include <vector>

struct OriginalGameData_PreviewSpawnTable;
struct OriginalGameData_StageSpawnInfo;

// How the foes of a wave stand on the march before their battle.
struct PreviewOrder
{
    eArrivalPos battlePos = eArrivalPos::RIGHTMOST;
    float walk = 0; // so far to the right of their places they begin, and walk there
    float addPosX = 0, mulPosX = 1;
    bool flipX = false;
};

struct PreviewedEnemy
{
    TableRow<OriginalGameData_StageSpawnInfo> row;
    float x;
};

float HalfBreadth(const std::string& enemyID); // as it is seen by the road

// In the order of the table.
std::vector<PreviewedEnemy> LayOutEnemies(const std::vector<TableRow<OriginalGameData_StageSpawnInfo>>& wave,
                                          const OriginalGameData_PreviewSpawnTable& values, const PreviewOrder& order);
