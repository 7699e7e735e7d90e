// Newer data files from the update server. It has two lists of what it offers, and the files themselves, all in the
// form in which the data cache keeps them.

#include "engine/core/Engine.h"
#include "engine/services/Web.h"
#include "engine/story/Story.h"
#include "engine/ui/Label.h"
#include "frontend/UpdateGameDataManager.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"
#include "gamedata/GameVersion.h"
#include "gamedata/JourneyNeeds.h"
#include "gamedata/StoryFiles.h"
#include "story/StoryFunctions.h"

#include <algorithm>

// What the server offers and this device doesn't have the same.
template <class Info>
static void AddNewOnes(std::vector<NewDataFile>& list, const std::vector<Info>& offered, const std::vector<Info>& here,
                       std::string Info::*name)
{
    const bool takesAll = GameSettings().GetInt("GameDataPatch") == 1;
    for (const Info& info : offered)
        if (takesAll || std::ranges::none_of(here, [&](const Info& own) {
                return own.*name == info.*name && own.updateDate == info.updateDate;
            }))
            list.push_back({info.*name, info.updateDate, std::is_same_v<Info, GameDataTableInfo>});
}

static bool HasRows(const GameTable& table)
{
    return !ReadGameTable(table, ReadBuiltInFile(table.name).value_or("")).rows.empty();
}

// A table must fit this game, which ignores columns that a newer one reads. One that some journeys read in place of
// another is at least a list of rows.
static std::string FaultOfTable(const std::string& name, const std::string& text)
{
    const GameTable* table = FindGameTable(name);
    if (!table)
        return IsListOfRows(text) ? "" : "it is no table";
    const TableText read = ReadGameTable(*table, text);
    if (read.readable && (!read.rows.empty() || !HasRows(*table)))
        return ""; // a bad cell costs its row, and is told of when the table is loaded
    return read.faults.empty() ? "it is empty" : read.faults.front().Text(name);
}

// Where stories call what only a newer game can do they end, and with them the road.
static std::string FaultOfScript(const std::string& name, const std::string& text)
{
    std::string error;
    const auto story = Story::Load(text, name, &error);
    if (!story || story->Knots().empty())
        return story ? "it is empty" : "it is no story. " + error;
    for (const StoryFunction& function : StoryFunctions())
        story->BindAny(function.name, function.arguments.size(), {});
    const auto missing = story->MissingFunctions();
    return missing.empty() ? "" : "this game has no function " + missing.front().name;
}

static std::string FaultOf(const NewDataFile& file, const FetchedFile& fetched)
{
    if (!fetched.text)
        return fetched.fault;
    const bool isScript =
        std::ranges::any_of(StoryScripts, [&](const auto& script) { return script.name == file.name; });
    if (file.isTable ? isScript : FindGameTable(file.name) != nullptr)
        return "the wrong list names it";
    return file.isTable ? FaultOfTable(file.name, *fetched.text) : FaultOfScript(file.name, *fetched.text);
}

static void TellEnd(const std::string& file, const std::string& why)
{
    LogWarning("The update of the game's data ended at " + file + ": " + why);
}

Routine UpdateGameDataManager::Execute_Process2()
{
    bool isRead = false;
    ShowStatus(label_checkdata);
    const RoutineHandle lists = StartRoutine(coReadLists(&isRead));
    co_await Ended(lists);
    if (isRead)
    {
        const RoutineHandle files = StartRoutine(coDownload());
        co_await Ended(files);
    }
    StartRoutine(Execute_Process99());
}

Routine UpdateGameDataManager::coFetch(std::string name, FetchedFile* file)
{
    constexpr std::size_t kLargest = 16 << 20; // bytes
    if (!IsSafeAddress(UpdateServer()))
    {
        file->fault = "the server's address doesn't begin with https://";
        co_return;
    }
    const WebCall www =
        SendWebRequest({.address = UpdateServer() + name, .timeOut = timeOutLimit, .largestReply = kLargest});
    co_await Until([&www] { return www.Reply() != nullptr; });
    const WebReply& reply = *www.Reply();
    file->isNone = reply.status / 100 == 4;
    file->hasCome = reply.outcome == Outcome::Done;
    file->isAnswered = reply.status != 0 && reply.outcome != Outcome::TimedOut;
    if (reply.outcome == Outcome::Done)
        file->text = FileHelper::DecryptStr(reply.body);
    if (!file->text)
        file->fault = reply.outcome == Outcome::Done ? "it can't be read" : reply.fault;
}

// A server may lack one of them: who changes tables alone has no list of other files.
Routine UpdateGameDataManager::coReadLists(bool* isRead)
{
    constexpr const char* kNothing = "[]";
    FetchedFile files, tables;
    const RoutineHandle first = StartRoutine(coFetch("gamedatalist2.txt", &files));
    co_await Ended(first);
    if (files.isAnswered)
    {
        const RoutineHandle second = StartRoutine(coFetch("gamedatalist.txt", &tables));
        co_await Ended(second);
    }
    if (!tables.isAnswered || (!files.text && !tables.text))
    {
        TellEnd("its lists", files.text ? tables.fault : files.fault);
        co_return;
    }
    const auto offeredFiles = ReadFileInfos(files.text.value_or(kNothing));
    const auto offeredTables = ReadTableInfos(tables.text.value_or(kNothing));
    if (!offeredFiles || !offeredTables)
    {
        TellEnd("its lists", "they are none");
        co_return;
    }
    const std::string lists = ApplicationVersion() + files.text.value_or("") + tables.text.value_or("");
    offer = ToText(FileHelper::StampOf(lists)); // a newer game may know more
    if (IsRefusedUpdate(offer) && GameSettings().GetInt("GameDataPatch") == 0)
        co_return;
    GameDataManager& data = GameDataManager::Instance();
    data.RefreshGameDataFileList();
    data.RefreshGameDataTableList();
    AddNewOnes(downloadList, *offeredTables, data.gameDataTableList, &GameDataTableInfo::tableName);
    AddNewOnes(downloadList, *offeredFiles, data.gameDataFileList, &GameDataFileInfo::fileName);
    if ((files.text || files.isNone) && (tables.text || tables.isNone))
        GameSettings().SetInt("GameDataPatch", 0);
    *isRead = true;
}

// What has arrived is kept, also if the rest doesn't come. A file that the server lacks, or that isn't fit for this
// game, keeps none of the others away.
Routine UpdateGameDataManager::coDownload()
{
    GameDataManager& data = GameDataManager::Instance();
    const std::string progress = data.CheckAndSetLanguageStr("Download {0}/{1}");
    ShowStatus(label_downloaddata);
    NoteWholeUpdate({});
    bool isWhole = true;
    for (std::size_t i = 0; i < downloadList.size(); ++i)
    {
        const NewDataFile& file = downloadList[i];
        label_downloaddata->SetText(Format(progress, i, downloadList.size()));
        FetchedFile fetched;
        const RoutineHandle fetch = StartRoutine(coFetch(file.name + ".txt", &fetched));
        co_await Ended(fetch);
        if (!fetched.isAnswered)
        {
            TellEnd(file.name, fetched.fault);
            co_return;
        }
        isWhole = isWhole && (fetched.hasCome || fetched.isNone);
        const std::string fault = FaultOf(file, fetched);
        if (!fault.empty())
            LogWarning("The new " + file.name + " isn't taken: " + fault);
        else if (!(file.isTable ? data.SaveGameDataTable(file.name, file.updateDate, *fetched.text)
                                : data.SaveGameDataFile(file.name, file.updateDate, *fetched.text)))
        {
            TellEnd(file.name, "it can't be stored");
            co_return;
        }
        co_await NextFrame();
    }
    if (isWhole)
        NoteWholeUpdate(offer);
}
