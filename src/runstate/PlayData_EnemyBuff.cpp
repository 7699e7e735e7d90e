/*
 * Builds a buff on an enemy from a buff id or from a table row; the id version looks the row up
 * and hands over to the other.
 */
#include "runstate/PlayData_EnemyBuff.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "runstate/PlayData_EnemyActionPattern.h"

PlayData_EnemyBuff::PlayData_EnemyBuff(Part caller, Ref<Enemy> enemy, Ref<Unit> unit, std::string_view id, float time)
    : PlayData_EnemyBuff(std::move(caller), enemy, unit, GameDataManager::Instance().GetEnemyBuff(id, true), time)
{
    // The other constructor took id from the row; the requested one replaces it, so it is kept
    // even when the lookup finds no row.
    this->id = id;
}

PlayData_EnemyBuff::PlayData_EnemyBuff(Part caller, Ref<Enemy> enemy, Ref<Unit> unit,
                                       TableRow<OriginalGameData_EnemyBuff> row, float time)
    : callActionPatternPart(std::move(caller)), parent_Enemy(enemy), parent_Unit(unit), remainTime(time),
      originalData(OrEmptyRow(std::move(row)))
{
    id = originalData->id;
}
