#include "runstate/PlayData_Appellation.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "runstate/RowValues.h"

PlayData_Appellation::PlayData_Appellation(std::string_view id)
    : originalGameDataID(id), originalGameData(OrEmptyRow(GameDataManager::Instance().GetAppellation(id, true)))
{}

const Saved_PlayData_Appellation& PlayData_Appellation::GetSavedData()
{
    saveddata.originalGameDataID = originalGameDataID;
    saveddata.count = count;
    return saveddata;
}
