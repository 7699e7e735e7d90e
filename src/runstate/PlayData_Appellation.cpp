#include "runstate/PlayData_Appellation.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "runstate/RowValues.h"

PlayData_Appellation::PlayData_Appellation(std::string_view id)
    : Saved_PlayData_Appellation{.originalGameDataID = std::string(id)},
      originalGameData(OrEmptyRow(GameDataManager::Instance().GetAppellation(id, true)))
{}
