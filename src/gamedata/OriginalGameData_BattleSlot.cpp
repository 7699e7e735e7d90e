/*
 * Describes the columns of a battle slot row. The row has no Init of its own because nothing is
 * derived from its cells: the fields are used as they are read, and the key is the id. The table
 * is built once and shared.
 */
#include "gamedata/OriginalGameData_BattleSlot.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_BattleSlot::columns()
{
    using Row = OriginalGameData_BattleSlot;
    static const Columns all = {
        TRIMMED(id, unitID, icon, text, sound),
        AS_WRITTEN(accumulate, icon2, desc, posList, maxCount, fastAttack, autoRange, limitBoundaryY,
                   stopSpawnDirection_arriveProjectile, stopSpawnDirection_noRush, stopSpawnDirection_attack,
                   stopSpawnDirection_Time, stopSpawnDirection_MeetUnitX, stopSpawnDirection_AllDead,
                   direcitonAnimTimeScale, direcitonMoveScale, rushAnim_spawn, deadCountInBattles, exitCountInBattles,
                   coolTime, startCoolTime, warningCount, warningCountText),
        MEMBERS(standardPosX)};
    return all;
}
