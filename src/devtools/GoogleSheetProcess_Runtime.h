#pragma once

#include "engine/core/Component.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

class Label;
class Grid;
class PopupList;
class TextInput;
class Toggle;
class WindowLanguage;
struct Colour;
struct GameDataFileSetInfo;
template <class T>
class TypeBuilder;

// The scene of those who make the game's data. It shows which tables and stories differ from those in the developers'
// spreadsheets, fetches them into the data cache, and starts the game with them.
class GoogleSheetProcess_Runtime : public Component
{
public:
    static inline GoogleSheetProcess_Runtime* Instance = nullptr; // null while its scene isn't loaded

    // Buttons
    void OnClickLoadGameDataFile(); // which file sets are there?
    void OnClickLoadGameDataList(); // what is in the chosen one, and how old?
    void OnClickGetAllGameData();
    void OnClickAllClearGameData();
    void OnClickClearMode(); // forgets game modes, the best score and all settings
    void OnClickGetAllMode();
    void OnClickStartGame();
    void OnClickMakePacthFile(); // a folder for the update server
    void OnClick_Language();
    void OnClick_ICloudReset() {} // there is nothing to reset on these devices
    void GetGameDataTable(const std::string& name);
    void GetStoryEncounterFile();

    // Toggles keep their state in the settings.
    void SaveUIStatus_ToggleAlwaysGamedataDownload();
    void SaveUIStatus_ToggleBattleView();
    void SaveUIStatus_ToggleCheat();
    void SaveUIStatus_ToggleLinkRecentData();
    void SaveUIStatus_ToggleFastMode() {} // nothing is slower without it any more
    void RefreshGrid();

    bool ableOrder() const { return mAbleOrder; }

    void OnCreate() override { Instance = this; }
    void OnStart() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<GoogleSheetProcess_Runtime>& type);

    Toggle *toggleFastMode = nullptr, *toggleAlwaysGamedataDownload = nullptr, *toggleBattleView = nullptr,
           *toggleCheat = nullptr, *toggleLinkRecentData = nullptr, *toggleDiffView = nullptr;
    TextInput *inputPassword = nullptr, *inputPlayerID = nullptr;
    PopupList *popupListGameDataFile = nullptr, *popupListScene = nullptr;
    Label *labelGetFileListTime = nullptr, *labelGetDataListTime = nullptr;
    Object *waitPanel = nullptr, *startPanel = nullptr; // while a question is out; while the game starts
    Grid* grid = nullptr;
    WindowLanguage* windowLanguage = nullptr;
    std::string selectDataFile; // the file set that is chosen whatever the settings say

private:
    // Questions
    void Order(Routine questions);
    void SetAbleOrder(bool able);
    void Begin(const std::string& what);
    Routine coAsk(std::string what, void (*question)());
    Routine coAskForTable(std::string name);
    using ScriptQuestion = void (*)(const std::string& fileName, const std::string& fileId);
    Routine coAskForScripts(std::string what, ScriptQuestion question, std::string onlyOne);
    Routine coFirstRun();
    Routine coUpdateGameDataTableAndFileInfo();
    Routine coGetAllGameData();
    static void TellFault(const std::string& text);
    void Complete(const std::string& tag, const std::string& success, const std::string& error);

    // The chosen file set
    const GameDataFileSetInfo* ChosenSet() const;                          // or null
    std::vector<std::pair<std::string, std::string>> ScriptsOfSet() const; // file name, document
    void ChooseKnownSet();
    void SaveUIStatus_SelectFile() const;

    // The start of the game, or of a patch folder
    void Prepare(bool makesFolder);
    Routine coBringUpToDate(bool makesFolder);
    void Finish(bool makesFolder);
    void GiveUp(const std::string& why);
    void MakePacthFile();
    Routine coStartGame();

    void RestoreWidgets();
    void RefreshUI();

    bool mAbleOrder = true, firstRunCoroutine = false, firstGameDataFileLoad = true;
    bool hasFailed = false;               // one of the questions since the last order
    std::optional<std::string> toldFault; // by its tag: one order tells it once
};

void RegisterDataLoader(); // the scene "GameDataLoader"
