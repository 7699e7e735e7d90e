#include "persistence/SaveLoadHelper.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AutoSave.h"
#include "persistence/JourneyFiles.h"
#include "persistence/SavedAllData.h"
#include "persistence/SlainFoes.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"

static constexpr std::string_view kKey = "SaveAllData";

static std::string MarkerOf(std::string_view slot) { return "savedfile_" + std::string(slot); }

// A run is over in the moment in which the settings say so, together with what it earned. Its file goes after that.
enum Marker { kNone, kSaved, kIsOver };
static int MarkerNow(std::string_view slot) { return GameSettings().GetInt(MarkerOf(slot)); }

// Whatever is in it: who wants to go on is told when that can't be.
bool SaveLoadHelper::IsSaved(std::string_view slot)
{
    return MarkerNow(slot) == kSaved && SaveFile(slot).State() != eSaveState::NONE;
}

void SaveLoadHelper::SettleAtStart(std::string_view slot)
{
    SavedAllData data;
    if (MarkerNow(slot) == kIsOver)
        return DeleteSave(slot);
    if (LoadData(slot, data) == eSaveState::NONE)
        return;
    GameSettings().SetInt(MarkerOf(slot), kSaved);
    SlainFoes::Keep(data.slainFoes);
}

eSaveState SaveLoadHelper::LoadData(std::string_view slot, SavedAllData& data)
{
    Settle();
    const SaveFile file(slot);
    const bool isRead = file.Load(kKey, data);
    const eSaveState state = file.State();
    const bool isSound = state == eSaveState::GOOD || state == eSaveState::PREVIOUS;
    return isSound && !isRead ? eSaveState::DAMAGED : state;
}

// The end and what the player has achieved reach the disk first, in one write: a game that is killed has kept the run
// as it was, or all of that. On a full disk the older file makes room for it, and at last the run itself.
void SaveLoadHelper::DeleteSave(std::string_view slot)
{
    if (writing.valid())
        writing.get();
    ++writes;
    SaveFile file(slot);
    file.DeletePrevious();
    if (MarkerNow(slot) != kNone)
        GameSettings().SetInt(MarkerOf(slot), kIsOver);
    GameSettings().Flush();
    file.Delete();
    if (file.State() == eSaveState::NONE)
        GameSettings().Delete(MarkerOf(slot));
    AutoSave::SetAutoSave_RestMoveCount();
    Forget();
    GameSettings().Flush();
}

void SaveLoadHelper::SaveToTmpSaveFile(std::string_view slot)
{
    if (!IsDebugBuild())
        return LogWarning("Saves are deciphered for developers only");
    const std::string content = SaveFile(slot).Content();
    const auto path = FileHelper::pathForDocumentsGamedataFile("tmpSaveFile_" + SavedRecordDate());
    LogInfo("SaveToTmpSaveFile - " + path.string());
    LogInfo("SaveToTmpSaveFile - length " + ToText(content.size()));
    if (!content.empty())
        WriteFileAtomically(path, content);
}

// ---- a snapshot ---------------------------------------------------------------------------------------------------

// Battles that teach are played again. And what isn't a run mustn't take the place of one.
static bool CanBeSaved()
{
    if (Tutorial().tutorialIdx == TutorialState::kBattles)
        return false;
    if (UserDataManager::sInstance && Explore().currentSite && !Explore().gameOver())
        return true;
    LogWarning("There is no run to save");
    return false;
}

// On the way, and in the middle of an encounter, the camp before it counts.
static bool IsAtRest()
{
    const JourneyPhase& journey = Explore();
    return journey.phase != Phase::March && (journey.playing == Playing::Nothing || journey.playing == Playing::Store);
}

static std::shared_ptr<const SavedAllData> MakeSnapshot()
{
    auto snapshot = std::make_shared<SavedAllData>();
    snapshot->userDataManager = Run().GetSavedData();
    for (const auto* units : {&Run().unitList, &Run().discardUnit})
        for (const auto& unit : *units)
            snapshot->ReserveSave(*unit);
    RunHostNow().FillSave(*snapshot);
    const Random::State random = RuleRandom().Save();
    snapshot->ruleRandom = {static_cast<std::int64_t>(random.value), static_cast<std::int64_t>(random.increment)};
    snapshot->isSecondSet = JourneyFiles::isSecondSet;
    snapshot->slainFoes = SlainFoes::Reached();
    return snapshot;
}

bool SaveLoadHelper::Save(bool direct, std::string_view slot)
{
    if (!CanBeSaved())
        return false;
    ConsoleManager::instance().Log("start - save", true);
    if (IsAtRest())
    {
        auto snapshot = MakeSnapshot();
        Settle();
        savedData = std::move(snapshot);
        requestSaveFileName = slot;
        StartWriting();
    }
    if (direct)
        toldOfRun = toldOfSettings = false; // whoever asks for it is answered
    const bool isDone = !direct || ProcessSave();
    ConsoleManager::instance().Log("end - save", true);
    return isDone;
}

// ---- to disk ------------------------------------------------------------------------------------------------------

bool SaveLoadHelper::ProcessSave()
{
    if (requestSaveFileName.empty())
    {
        LogInfo("ProcessSave - null");
        return true;
    }
    LogInfo("ProcessSave - " + requestSaveFileName);
    Settle();
    if (!isOnDisk) // once more: there may be room now
    {
        StartWriting();
        Settle();
    }
    if (!isOnDisk)
        return false;
    AutoSave::SetAutoSave_RestMoveCount();
    GameSettings().Flush(); // what the player has achieved counts as saved with it
    Forget();
    LogInfo("ProcessSave - end ");
    return true;
}

// What was achieved until here comes first: nobody earns it again after this save. So does the marker, which says
// nothing without a file: whenever the game is killed, a whole save is offered again.
static void Mark(std::string_view slot)
{
    GameSettings().SetInt(MarkerOf(slot), kSaved);
    GameSettings().Flush();
}

void SaveLoadHelper::StartWriting()
{
    isOnDisk = false;
    if (!JourneyFiles::KeepCopies())
        return Heed(false, toldOfRun, "text_savefail");
    Mark(requestSaveFileName);
    auto write = [file = SaveFile(requestSaveFileName), data = savedData, number = ++writes]() mutable {
        const bool isDone = file.Save(kKey, *data);
        OnMainThread([number] {
            if (number == writes)
                Settle();
        });
        return isDone;
    };
    writing = std::async(std::launch::async, std::move(write));
}

// Waits for the running write, if there is one, and heeds how it went.
void SaveLoadHelper::Settle()
{
    if (!writing.valid())
        return;
    isOnDisk = writing.get();
    if (isOnDisk)
        SlainFoes::Keep(savedData->slainFoes);
    Heed(isOnDisk, toldOfRun, "text_savefail");
}

void SaveLoadHelper::HeedSettings(bool areWritten) { Heed(areWritten, toldOfSettings, "text_progress_notkept"); }

void SaveLoadHelper::Heed(bool isDone, bool& isTold, std::string_view text)
{
    const bool canTell = WindowMessageBox::sInstance;
    if (!isDone && canTell && !toldOfRun && !toldOfSettings)
        WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText(text));
    isTold = !isDone && canTell;
}

void SaveLoadHelper::Forget()
{
    requestSaveFileName.clear();
    savedData.reset();
}
