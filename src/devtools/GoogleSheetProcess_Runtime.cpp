/*
 * Runs the screen on which developers load game data from spreadsheets. Order starts a routine,
 * Begin locks the screen and sets up password and file set, and a function of GoogleSheetHelper
 * asks the question; the routine then waits until waitRecv is false. Meanwhile Complete, hooked in
 * as the helper's callback, tells the outcome, unlocks the screen and redraws it. The chosen file
 * set ties it together: its label in the popup is kept in the settings and decides which sheet and
 * scripts are asked.
 */
#include "devtools/GoogleSheetProcess_Runtime.h"

#include "devtools/GoogleSheetHelper.h"
#include "devtools/UIGameDataTable.h"
#include "engine/core/Engine.h"
#include "engine/services/SpreadsheetScript.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/UpdateGameDataManager.h"
#include "frontend/WindowLanguage.h"
#include "gamedata/GameDataManager.h"
#include "persistence/HiScores.h"
#include "persistence/JourneyFiles.h"
#include "runstate/GameModes.h"

#include <algorithm>
#include <iterator>

static constexpr Colour kYellow{1, 0.92156863f, 0.015686275f, 1};

static void Tell(const std::string& text, Colour colour = Colour::white)
{
    ConsoleManager::instance().Log(text, true, colour);
}

void GoogleSheetProcess_Runtime::TellFault(const std::string& text)
{
    Tell(text, Colour{1, 0, 0, 1});
    ConsoleManager::instance().ShowShortLog();
    // Without a message box the log has to do.
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(text);
}

// ---- the scene ---------------------------------------------------------------------------------------------------

void GoogleSheetProcess_Runtime::OnStart()
{
    SetTimeScale(1);            // a battle may have been left standing
    JourneyFiles::ReadNewest(); // a journey may have led here
    // The helper's queue is static and may still hold questions from an earlier visit; they go
    // before this object hooks in its callback.
    GoogleSheetHelper::Forget();
    GoogleSheetHelper::completeResponseCallback = [this](const std::string& tag, const std::string& success,
                                                         const std::string& error) { Complete(tag, success, error); };
    GameDataManager::Instance().Init_GameLoaderScene();
    ConsoleManager::instance().Init();
    // Must come before the first order: Begin copies the password field back into
    // GameSpreadsheets, so the field has to hold the present password by then.
    RestoreWidgets();
    RefreshUI();
    Order(coFirstRun());
}

void GoogleSheetProcess_Runtime::OnDestroy()
{
    // If another instance has taken over, queue and callback are left alone, as they serve that
    // one now.
    if (Instance != this)
        return;
    Instance = nullptr;
    GoogleSheetHelper::Forget();
    // The callback holds this, so it must not outlive the object.
    GoogleSheetHelper::completeResponseCallback = {};
}

void GoogleSheetProcess_Runtime::RestoreWidgets()
{
    const Settings& kept = GameSettings();
    toggleAlwaysGamedataDownload->Set(kept.GetInt("toggleAlwaysGamedataDownload") == 1, false);
    toggleBattleView->Set(kept.GetInt("toggleBattleView") == 1, false);
    // Either source turns it on: with allowsCheats set, a kept 0 doesn't count.
    toggleCheat->Set(UpdateGameDataManager::allowsCheats || kept.GetInt("toggleCheat") == 1, false);
    toggleLinkRecentData->Set(kept.GetInt("toggleLinkRecentData") == 1, false);
    const std::string player = kept.GetText("playerID");
    inputPlayerID->SetValue(player.empty() ? "player" : player, false);
    inputPassword->password = true;
    inputPassword->SetValue(GameSpreadsheets().password, false);
    popupListScene->ChooseListed(kept.GetText("selectStartScene"));
}

// RestoreWidgets reads the same keys and takes 1 for on, so a key has to be changed in both
// places.
static void Keep(const char* key, const Toggle& toggle) { GameSettings().SetInt(key, toggle.Value()); }
void GoogleSheetProcess_Runtime::SaveUIStatus_ToggleAlwaysGamedataDownload()
{
    Keep("toggleAlwaysGamedataDownload", *toggleAlwaysGamedataDownload);
}
void GoogleSheetProcess_Runtime::SaveUIStatus_ToggleBattleView() { Keep("toggleBattleView", *toggleBattleView); }
void GoogleSheetProcess_Runtime::SaveUIStatus_ToggleCheat() { Keep("toggleCheat", *toggleCheat); }
void GoogleSheetProcess_Runtime::SaveUIStatus_ToggleLinkRecentData()
{
    Keep("toggleLinkRecentData", *toggleLinkRecentData);
}

// Flag and panel change together: while able is false the panel is up and the buttons that look at
// mAbleOrder do nothing.
void GoogleSheetProcess_Runtime::SetAbleOrder(bool able)
{
    mAbleOrder = able;
    waitPanel->SetActive(!able);
}

// Shortens the id to its two ends: "abcdefghijkl" with the info "Main" gives "Main - abcde ~
// hijkl". An id below five units is shown whole on both sides, "abc ~ abc", so the cut never
// starts before 0. The label is also what ChosenSet compares and what the settings keep; with
// another format, a kept choice no longer matches.
static std::string LabelOf(const GameDataFileSetInfo& set)
{
    const int length = Utf16Length(set.id), shown = std::min(length, 5);
    return set.info + " - " + Utf16Cut(set.id, 0, shown) + " ~ " + Utf16Cut(set.id, length - shown, shown);
}

void GoogleSheetProcess_Runtime::RefreshUI()
{
    labelGetFileListTime->SetText(GoogleSheetHelper::gameDataFileSetList_UpdateTime);
    labelGetDataListTime->SetText(GoogleSheetHelper::gameDataTableAndFileLists_UpdateTime);
    popupListGameDataFile->Clear();
    // Sets without an id are skipped here as in ChosenSet, so the popup offers only what can be
    // found again.
    for (const GameDataFileSetInfo& set : GoogleSheetHelper::gameDataFileSetList)
        if (!set.id.empty())
            popupListGameDataFile->Add(LabelOf(set));
    popupListGameDataFile->ChooseListed(popupListGameDataFile->Value());
    RefreshGrid();
}

void GoogleSheetProcess_Runtime::RefreshGrid()
{
    // Walks a copy of the children, so that removing rows can't disturb the loop.
    for (Object* row : std::vector(grid->object->Children()))
    {
        row->SetActive(false);
        row->Destroy();
    }
    int number = 0;
    for (const DataFileDates& data : DataFileDates::All())
    {
        // Counted before the filter, so an entry keeps its shade and name in both views: the one
        // at position 3, counted from 0, is odd and called "uiGameDataTable 03" even when those
        // before it are hidden.
        const bool isOdd = number++ % 2 == 1; // also where others are left out
        if (toggleDiffView->Value() && !data.Differs())
            continue;
        Object* row = Instantiate("UIGameDataTable", grid->object);
        row->SetName(Format("uiGameDataTable {0:D2}", number - 1));
        row->Get<UIGameDataTable>()->SetData(data, isOdd);
    }
    grid->Reposition();
    if (auto* scroll = grid->object->GetInParents<ScrollView>())
    {
        scroll->UpdatePosition();
        scroll->ScrollTo(0);
    }
}

// ---- the chosen file set -----------------------------------------------------------------------------------------

const GameDataFileSetInfo* GoogleSheetProcess_Runtime::ChosenSet() const
{
    // The popup knows only labels, so each set's label is built again and compared; of two equal
    // ones the first wins. The result is null if none fits. It points into gameDataFileSetList and
    // is good only until a new list replaces that.
    const auto& sets = GoogleSheetHelper::gameDataFileSetList;
    const auto isChosen = [&](const auto& set) {
        return !set.id.empty() && LabelOf(set) == popupListGameDataFile->Value();
    };
    const auto chosen = std::ranges::find_if(sets, isChosen);
    return chosen == sets.end() ? nullptr : &*chosen;
}

// Pairs the file name of each story with its file id in the chosen set. Languages without an id
// are left out, and without a chosen set the result is empty.
std::vector<std::pair<std::string, std::string>> GoogleSheetProcess_Runtime::ScriptsOfSet() const
{
    std::vector<std::pair<std::string, std::string>> scripts;
    if (const GameDataFileSetInfo* set = ChosenSet())
        scripts = {{"StoryEncounterScript", set->storyencounterscript},
                   {"StoryEncounterScript_English", set->storyencounterscript_english},
                   {"StoryEncounterScript_Japanese", set->storyencounterscript_japanese},
                   {"StoryEncounterScript_Chinese_Simplified", set->storyencounterscript_chinese_simplified}};
    std::erase_if(scripts, [](const auto& script) { return script.second.empty(); });
    return scripts;
}

static constexpr const char* kSetKey = "selectGameDataFileName";

void GoogleSheetProcess_Runtime::ChooseKnownSet()
{
    // selectDataFile goes before the choice kept in the settings. The kept one must be read before
    // the save below, which writes to the same key.
    const std::string known = selectDataFile.empty() ? GameSettings().GetText(kSetKey) : selectDataFile;
    firstGameDataFileLoad = false;
    if (!known.empty())
        popupListGameDataFile->ChooseListed(known);
    SaveUIStatus_SelectFile();
}

// While firstGameDataFileLoad is set nothing is written: Begin calls this before the first list
// has come, and the popup's value at that time would replace the choice kept from last time.
void GoogleSheetProcess_Runtime::SaveUIStatus_SelectFile() const
{
    if (!firstGameDataFileLoad)
        GameSettings().SetText(kSetKey, popupListGameDataFile->Value());
}

// ---- questions ---------------------------------------------------------------------------------------------------

static constexpr float kBeforeQuestion = 0.1f; // seconds in which the panel shows that it waits

// Starts a whole order, which may ask many questions. Inner routines use StartRoutine directly, so
// they share toldFault and hasFailed: a repeated fault stays quiet within one order but is told
// anew in the next, and hasFailed stays true once any question has failed.
void GoogleSheetProcess_Runtime::Order(Routine questions)
{
    toldFault.reset();
    hasFailed = false;
    StartRoutine(std::move(questions));
}

// Has to run before the question, because SendRequest copies fileSet when it is called. Without a
// chosen set, fileSet stays as it was.
void GoogleSheetProcess_Runtime::Begin(const std::string& what)
{
    SetAbleOrder(false);
    SaveUIStatus_SelectFile();
    Tell(what, kYellow);
    GameSpreadsheets().password = inputPassword->Value();
    if (const GameDataFileSetInfo* set = ChosenSet())
        GoogleSheetHelper::fileSet = {popupListGameDataFile->Value(), set->id};
}

// The text is taken by value, since the routine lives on after the caller's string is gone. It
// doesn't unlock the screen itself; Complete does that when the answer is in.
Routine GoogleSheetProcess_Runtime::coAsk(std::string what, void (*question)())
{
    Begin(what);
    co_await Seconds(kBeforeQuestion);
    question();
    co_await While(GoogleSheetHelper::waitRecv);
}

// Takes the same steps as coAsk, whose question can't have a parameter.
Routine GoogleSheetProcess_Runtime::coAskForTable(std::string name)
{
    Begin("Get GameData - " + name);
    co_await Seconds(kBeforeQuestion);
    GoogleSheetHelper::GetGameData(name);
    co_await While(GoogleSheetHelper::waitRecv);
}

// Of each script of the set, or of one.
Routine GoogleSheetProcess_Runtime::coAskForScripts(std::string what, ScriptQuestion question, std::string onlyOne)
{
    Begin(what);
    GameDataManager::Instance().RefreshGameDataFileList();
    co_await Seconds(kBeforeQuestion);
    // Fetched once into a local list, so the redraw after each answer can't change what is still
    // to be asked.
    const std::vector<std::pair<std::string, std::string>> scripts = ScriptsOfSet();
    for (std::size_t i = 0; i < scripts.size(); ++i)
    {
        if (!onlyOne.empty() && scripts[i].first != onlyOne)
            continue;
        // Complete has unlocked the screen after the answer before, so it is locked again for each
        // script.
        SetAbleOrder(false);
        question(scripts[i].first, scripts[i].second);
        co_await While(GoogleSheetHelper::waitRecv);
    }
    // Needed when nothing was asked, for want of a chosen set or a fitting script: no Complete
    // would then lift the lock that Begin set.
    SetAbleOrder(true);
}

// The list of sets must be answered first: on its arrival ChooseKnownSet picks the set whose
// scripts the second step asks about.
Routine GoogleSheetProcess_Runtime::coFirstRun()
{
    firstRunCoroutine = true;
    const RoutineHandle sets =
        StartRoutine(coAsk("Download GameDataFileSet List", GoogleSheetHelper::GetGameDataFileSetList));
    co_await Ended(sets);
    const RoutineHandle dates = StartRoutine(coUpdateGameDataTableAndFileInfo());
    co_await Ended(dates);
    firstRunCoroutine = false;
}

// Fetches what the server has, not the contents: the list of tables in one question, then the date
// of each script in a question of its own.
Routine GoogleSheetProcess_Runtime::coUpdateGameDataTableAndFileInfo()
{
    GameDataManager::Instance().RefreshGameDataTableList();
    const RoutineHandle tables =
        StartRoutine(coAsk("Update GameDataTable List", GoogleSheetHelper::GetGameDataTabeList));
    co_await Ended(tables);
    const RoutineHandle scripts = StartRoutine(
        coAskForScripts("GetGameDataFileUpdateDate All", GoogleSheetHelper::GetGameDataFileUpdateDate, ""));
    co_await Ended(scripts);
}

// The tables come in one answer and are kept or refused together; the scripts follow one by one,
// so a damaged one doesn't hold up the rest.
Routine GoogleSheetProcess_Runtime::coGetAllGameData()
{
    const RoutineHandle tables = StartRoutine(coAsk("Get All GameData", GoogleSheetHelper::GetAllGameDatas));
    co_await Ended(tables);
    const RoutineHandle scripts =
        StartRoutine(coAskForScripts("GetStoryEncounter ALL", GoogleSheetHelper::GetStoryEncounter, ""));
    co_await Ended(scripts);
}

// A server that is broken breaks every answer: it is told once.
void GoogleSheetProcess_Runtime::Complete(const std::string& tag, const std::string& success, const std::string& error)
{
    if (!success.empty())
        Tell(success);
    else if (tag != toldFault)
        TellFault(error);
    // If four scripts fail in a row with the same tag, the first is told and the other three pass
    // silently. A success in between empties toldFault, so the next fault is told again.
    toldFault = success.empty() ? std::optional(tag) : std::nullopt;
    hasFailed |= success.empty();
    SetAbleOrder(true);
    RefreshUI();
    // Comes after RefreshUI, which has just put the new labels into the popup; before that, the
    // known one couldn't be found there.
    if (tag == "GAMEDATAFILESET_LIST")
        ChooseKnownSet();
}

// ---- buttons -----------------------------------------------------------------------------------------------------

void GoogleSheetProcess_Runtime::OnClickLoadGameDataFile()
{
    if (mAbleOrder)
        Order(coAsk("Download GameDataFileSet List", GoogleSheetHelper::GetGameDataFileSetList));
}

void GoogleSheetProcess_Runtime::OnClickLoadGameDataList()
{
    // mAbleOrder alone isn't enough: Complete sets it between the steps of the first run, and a
    // click then would start the same update twice.
    if (mAbleOrder && !firstRunCoroutine)
        Order(coUpdateGameDataTableAndFileInfo());
}

void GoogleSheetProcess_Runtime::OnClickGetAllGameData()
{
    if (mAbleOrder)
        Order(coGetAllGameData());
}

// Doesn't look at mAbleOrder; if another question is still out, the helper's queue makes this one
// wait.
void GoogleSheetProcess_Runtime::GetGameDataTable(const std::string& name) { Order(coAskForTable(name)); }

void GoogleSheetProcess_Runtime::GetStoryEncounterFile()
{
    Order(coAskForScripts("GetStoryEncounter ALL", GoogleSheetHelper::GetStoryEncounter, ""));
}

void GoogleSheetProcess_Runtime::OnClickAllClearGameData()
{
    Tell("Clear AllGameData", kYellow);
    GameDataManager::Instance().AllClearGamedataTable();
    GameDataManager::Instance().AllClearGamedataFile();
    Tell("Complete Clear AllGameData");
    // No question is asked here, so no Complete follows to redraw the grid.
    RefreshUI();
}

// Which modes there are stands in the tables, and here none may have been read yet.
void GoogleSheetProcess_Runtime::OnClickClearMode()
{
    GameDataManager::Instance().AllLoadGameDataTable(false);
    GameModes::ClearAllMode();
    HiScores::ClearHiScore();
    // Takes all settings along, including the toggles and the chosen file set of this screen.
    GameSettings().DeleteAll();
}

void GoogleSheetProcess_Runtime::OnClickGetAllMode()
{
    GameDataManager::Instance().AllLoadGameDataTable(false);
    GameModes::Cheat_GetAllMode();
}

void GoogleSheetProcess_Runtime::OnClick_Language()
{
    if (windowLanguage)
        windowLanguage->Show(true);
}

void GoogleSheetProcess_Runtime::Describe(TypeBuilder<GoogleSheetProcess_Runtime>& type)
{
    FIELDS(type, toggleFastMode, toggleAlwaysGamedataDownload, toggleBattleView, toggleCheat, toggleLinkRecentData,
           toggleDiffView, inputPassword, inputPlayerID, popupListGameDataFile, popupListScene, labelGetFileListTime,
           labelGetDataListTime, waitPanel, startPanel, grid, windowLanguage);
    HANDLERS(type, OnClickLoadGameDataFile, OnClickLoadGameDataList, OnClickGetAllGameData, OnClickAllClearGameData,
             OnClickClearMode, OnClickGetAllMode, OnClickStartGame, OnClickMakePacthFile, OnClick_Language,
             OnClick_ICloudReset, SaveUIStatus_ToggleAlwaysGamedataDownload, SaveUIStatus_ToggleBattleView,
             SaveUIStatus_ToggleCheat, SaveUIStatus_ToggleLinkRecentData, SaveUIStatus_ToggleFastMode, RefreshGrid);
}

void RegisterDataLoader()
{
    RegisterComponent<GoogleSheetProcess_Runtime>("GoogleSheetProcess_Runtime");
    RegisterComponent<UIGameDataTable>("UIGameDataTable");
    RegisterScene("GameDataLoader", [] {
        Instantiate("GoogleSheetProcess_Runtime", &Canvas());
        // Names the message box in which TellFault shows its text.
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"WindowMessageBox"};
    });
}
