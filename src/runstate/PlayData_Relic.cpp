#include "runstate/PlayData_Relic.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/RowValues.h"

PlayData_Relic::PlayData_Relic(std::string_view id)
    : originalGameDataID(id), originalGameData(OrEmptyRow(GameDataManager::Instance().GetRelic(id, true)))
{}

const Saved_PlayData_Relic& PlayData_Relic::GetSavedData()
{
    saveddata.originalGameDataID = originalGameDataID;
    saveddata.count = count;
    saveddata.newMark = newMark;
    return saveddata;
}
