/*
 * Keys each spawn row by its number, because the rows of one group share an id and would collide
 * on it.
 */
#include "gamedata/OriginalGameData_StageSpawnInfo.h"

#include "engine/core/Text.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_StageSpawnInfo::columns()
{
    using Row = OriginalGameData_StageSpawnInfo;
    static const Columns all = {TRIMMED(enemyID, startState), AS_WRITTEN(id, x, y, firstAttackTime)};
    return all;
}

void OriginalGameData_StageSpawnInfo::Init() { mKey = ToText(number); }
