/*
 * Saves, lists and clears the data files in the cache, with one JSON list for tables and one for
 * other files. Init_GameLoaderScene reads both lists into members once. Saving writes the file
 * first and then its list, and resets loaded so that the next AllLoadGameDataTable reads the
 * tables again. CopyBuiltInFile fills the same cache from the files that the game brings along,
 * but leaves alone a name that stands in either list.
 */
#include "gamedata/GameDataManager.h"

#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"

#include <algorithm>

static const char* const kTableList = "gamedatalist.txt";
static const char* const kFileList = "gamedatalist2.txt";

template <class Info>
static std::vector<Info> ReadList(const char* file, std::optional<std::vector<Info>> (*read)(std::string_view))
{
    // A list that is absent or can't be parsed counts as empty, so callers see no failure here.
    std::optional<std::string> text = FileHelper::readStringFromGamedataFile(file);
    return text ? read(*text).value_or(std::vector<Info>()) : std::vector<Info>();
}

// An entry without its file is forgotten, so that the next update fetches the file again.
template <class Info>
static void DropMissing(std::vector<Info>& list, std::string Info::*name)
{
    std::erase_if(list, [&](const Info& info) { return !FileHelper::ExistsGamedataFile(info.*name + ".txt"); });
}

void GameDataManager::RefreshGameDataTableList()
{
    gameDataTableList = ReadList(kTableList, ReadTableInfos);
    DropMissing(gameDataTableList, &GameDataTableInfo::tableName);
}

void GameDataManager::RefreshGameDataFileList()
{
    gameDataFileList = ReadList(kFileList, ReadFileInfos);
    DropMissing(gameDataFileList, &GameDataFileInfo::fileName);
}

void GameDataManager::Init_GameLoaderScene()
{
    // exchange sets the flag and gives back its old value, so the lists are read on the first call
    // only and CopyBuiltInFile can call this each time.
    if (std::exchange(listsRead, true))
        return;
    RefreshGameDataTableList();
    RefreshGameDataFileList();
}

std::string GameDataManager::GetLastedDataVer() const
{
    std::vector<std::string> stamps;
    // Reads the lists from disk and not from the members, so it needs no Init_GameLoaderScene
    // before it and also counts entries whose file is missing.
    for (const GameDataTableInfo& info : ReadList(kTableList, ReadTableInfos))
        stamps.push_back(info.updateDate);
    for (const GameDataFileInfo& info : ReadList(kFileList, ReadFileInfos))
        stamps.push_back(info.updateDate);
    // The smallest stamp counts, compared as text: "10" comes before "9", so stamps sort by time
    // only if their parts have a fixed width.
    return stamps.empty() ? "<Unknown>" : *std::min_element(stamps.begin(), stamps.end());
}

// The list goes first: whatever a killed game has left without it gives way to the built-in files.
void GameDataManager::AllClearGamedataTable()
{
    FileHelper::deleteStringFromGamedataFile(kTableList);
    for (const GameDataTableInfo& info : gameDataTableList)
        FileHelper::deleteStringFromGamedataFile(info.tableName + ".txt");
    // Read back rather than just cleared: if the list couldn't be deleted, the entries whose files
    // still exist stay known.
    RefreshGameDataTableList();
}

void GameDataManager::AllClearGamedataFile()
{
    FileHelper::deleteStringFromGamedataFile(kFileList);
    for (const GameDataFileInfo& info : gameDataFileList)
        FileHelper::deleteStringFromGamedataFile(info.fileName + ".txt");
    RefreshGameDataFileList();
}

// The entry of that name, made if there is none.
template <class Info>
static Info& EntryOf(std::vector<Info>& list, std::string Info::*name, std::string_view wanted)
{
    auto found = std::find_if(list.begin(), list.end(), [&](const Info& info) { return info.*name == wanted; });
    if (found != list.end())
        return *found;
    // The reference given back points into the vector and holds only until another entry is added.
    list.emplace_back().*name = wanted;
    return list.back();
}

bool GameDataManager::SaveGameDataTable(std::string_view tableName, std::string_view ver, std::string_view data,
                                        const DataSet& from)
{
    // The content goes first. If it can't be written, the list stays as it was and gets no entry
    // for it.
    if (!FileHelper::writeStringToGamedataFile(data, std::string(tableName) + ".txt"))
        return false;
    GameDataTableInfo& info = EntryOf(gameDataTableList, &GameDataTableInfo::tableName, tableName);
    info.updateDate = ver;
    info.dataName = from.name;
    info.dataID = from.id;
    loaded = false;
    // False here means that only the list failed: the file is on disk and its entry is in memory.
    return FileHelper::writeStringToGamedataFile(ToJson(gameDataTableList), kTableList);
}

bool GameDataManager::SaveGameDataFile(std::string_view fileName, std::string_view ver, std::string_view data,
                                       const DataSet* from)
{
    if (!FileHelper::writeStringToGamedataFile(data, std::string(fileName) + ".txt"))
        return false;
    GameDataFileInfo& info = EntryOf(gameDataFileList, &GameDataFileInfo::fileName, fileName);
    info.updateDate = ver;
    // Without a data set, an existing entry keeps the name and ID that it had.
    if (from)
    {
        info.dataName = from->name;
        info.dataID = from->id;
    }
    loaded = false;
    return FileHelper::writeStringToGamedataFile(ToJson(gameDataFileList), kFileList);
}

bool GameDataManager::CopyBuiltInFile(std::string_view name)
{
    Init_GameLoaderScene();
    auto isNamed = [&](const auto& list, auto member) {
        return std::any_of(list.begin(), list.end(), [&](const auto& info) { return info.*member == name; });
    };
    if (isNamed(gameDataTableList, &GameDataTableInfo::tableName) ||
        isNamed(gameDataFileList, &GameDataFileInfo::fileName))
        return false;

    std::string file = std::string(name) + ".txt";
    if (const std::optional<std::string> packed = ReadPackedFile(name)) // the bytes tell whether it is the same
    {
        if (FileHelper::StampOfGamedataFile(file) == FileHelper::StampOf(*packed))
            return false;
        const bool isWritten = WriteFileAtomically(FileHelper::pathForDocumentsGamedataFile(file), *packed);
        if (!isWritten) // on a full disk an older copy would be read instead of the game's own
            FileHelper::deleteStringFromGamedataFile(file);
        return isWritten;
    }
    std::optional<std::string> text = ReadBuiltInFile(name);
    // An absent cache file compares unequal to the text and is written. The result is true only if
    // something was written, not if the file was already the same.
    return text && FileHelper::ReadWithoutLinks(file) != text && FileHelper::writeStringToGamedataFile(*text, file);
}

void GameDataManager::DevSavePreviewData() const
{
    std::string lines;
    for (const auto& [id, row] : previewSpawnTableDict)
        lines += row->ToStr() + "\n";
    FileHelper::writeStringToGamedataFile_NoZipEncrpty(lines, "previewData_" + LocalTimeText("yyyy_MM_dd_HH_mm_ss"));
}
