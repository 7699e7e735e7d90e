// The way from the data loader into the game, or into a patch folder.

#include "devtools/GoogleSheetHelper.h"
#include "devtools/GoogleSheetProcess_Runtime.h"
#include "devtools/UIGameDataTable.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "framework/ConsoleManager.h"
#include "frontend/UpdateGameDataManager.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

namespace fs = std::filesystem;

void GoogleSheetProcess_Runtime::OnClickStartGame()
{
    if (!mAbleOrder)
        return;
    startPanel->SetActive(true);
    UpdateGameDataManager::allowsCheats = toggleCheat->Value(); // also if the game begins with its first scene
    ConsoleManager::noCheat = !toggleCheat->Value();
    ConsoleManager::noLinkRecentData = !toggleLinkRecentData->Value();
    Explore().battleViewMode = toggleBattleView->Value();
    const std::string player = inputPlayerID->Value();
    UserDataManager::playerDataID = UserDataManager::playerDataID2 = UserDataManager::playerDataID_origin = player;
    GameSettings().SetText("playerID", player);
    GameSettings().SetText("selectStartScene", popupListScene->Value());
    GameSettings().Flush();
    Prepare(false);
}

void GoogleSheetProcess_Runtime::OnClickMakePacthFile()
{
    if (mAbleOrder)
        Prepare(true);
}

void GoogleSheetProcess_Runtime::Prepare(bool makesFolder)
{
    if (toggleAlwaysGamedataDownload->Value())
        Order(coBringUpToDate(makesFolder));
    else
        Finish(makesFolder);
}

// Each file that differs is asked for once: one that the server lacks, or dates otherwise in its list, can't hold up
// the start.
Routine GoogleSheetProcess_Runtime::coBringUpToDate(bool makesFolder)
{
    const RoutineHandle dates = StartRoutine(coUpdateGameDataTableAndFileInfo());
    co_await Ended(dates);
    const std::vector<DataFileDates> all = DataFileDates::All();
    if (!hasFailed && std::ranges::all_of(all, &DataFileDates::Differs))
    {
        const RoutineHandle everything = StartRoutine(coGetAllGameData());
        co_await Ended(everything);
    }
    else
        for (std::size_t i = 0; i < all.size() && !hasFailed; ++i)
            if (all[i].Differs() && !all[i].server.empty())
            {
                const RoutineHandle one =
                    StartRoutine(all[i].file ? coAskForScripts("GetStoryEncounter - " + all[i].name,
                                                               GoogleSheetHelper::GetStoryEncounter, all[i].name)
                                             : coAskForTable(all[i].name));
                co_await Ended(one);
            }
    if (hasFailed)
        GiveUp("");
    else
        Finish(makesFolder);
}

void GoogleSheetProcess_Runtime::Finish(bool makesFolder)
{
    if (makesFolder)
        return MakePacthFile();
    startPanel->SetActive(true);
    if (const std::string fault = GameDataManager::Instance().AllLoadGameDataTable(true); !fault.empty())
        GiveUp(fault);
    else
        StartRoutine(coStartGame());
}

void GoogleSheetProcess_Runtime::GiveUp(const std::string& why)
{
    SetAbleOrder(true);
    startPanel->SetActive(false);
    if (!why.empty())
        TellFault(why);
}

Routine GoogleSheetProcess_Runtime::coStartGame()
{
    co_await Seconds(0.2f);
    ConsoleManager::instance().HideLog();
    LoadScene(Explore().battleViewMode ? "battle" : popupListScene->Value());
}

// The cache's files as they are: an update server offers them in this form.
void GoogleSheetProcess_Runtime::MakePacthFile()
{
    const GameDataManager& data = GameDataManager::Instance();
    std::vector<std::string> names = {"gamedatalist.txt", "gamedatalist2.txt"};
    for (const GameDataTableInfo& table : data.gameDataTableList)
        names.push_back(table.tableName + ".txt");
    for (const GameDataFileInfo& file : data.gameDataFileList)
        names.push_back(file.fileName + ".txt");

    const fs::path folder = GameFolders().data.parent_path() / ("Patch_" + LocalTimeText("yyyy_MM_dd_hh_mm_ss"));
    std::error_code fault;
    fs::create_directories(folder, fault);
    for (const std::string& name : names)
        if (FileHelper::ExistsGamedataFile(name) && !fault)
        {
            LogInfo((folder / name).string());
            fs::copy_file(FileHelper::pathForDocumentsGamedataFile(name), folder / name,
                          fs::copy_options::overwrite_existing, fault);
        }
    if (fault)
        return GiveUp(folder.string() + ": " + fault.message());
    SetAbleOrder(true);
    startPanel->SetActive(false);
    ConsoleManager::instance().Log("complete", true, Colour::white);
    ConsoleManager::instance().ShowShortLog();
}
