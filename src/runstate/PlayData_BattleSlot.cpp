#include "runstate/PlayData_BattleSlot.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/RowValues.h"

#include <algorithm>

PlayData_BattleSlot::PlayData_BattleSlot(std::string_view battleSlotID, int unitCount, int callCount)
    : Saved_PlayData_BattleSlot{.originalDataID = std::string(battleSlotID), .uniqueID = cnt++, .callCount = callCount},
      originalGameData(OrEmptyRow(GameDataManager::Instance().GetBattleSlotData(battleSlotID, true)))
{
    SetUnitCount(unitCount);
    waitCoolTime = maxCoolTime(); // a relic may bring it into a battle that goes on
}

void PlayData_BattleSlot::SetUnitCount(int value)
{
    mUnitCount = std::max(std::min(value, originalGameData->maxCount), 0);
}

float PlayData_BattleSlot::maxCoolTime() const
{
    const OriginalGameData_BattleSlot& row = *originalGameData;
    return executeCount == 0 && row.startCoolTime >= 0 ? row.startCoolTime : row.coolTime;
}
