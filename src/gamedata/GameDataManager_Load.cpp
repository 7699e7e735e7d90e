/*
 * Reads the table files and the story script into memory and decides which copy of each file
 * serves. ReadIfChanged prefers the data cache to the built-in file and compares stamps, so that
 * an unchanged file isn't parsed again and its table keeps its rows. AllLoadGameDataTable runs the
 * whole chain: script, tables, containers, checks, story runtime. SetPlayerID sets the
 * replacements that GetTable gives out; they take effect when the tables are read next.
 */
#include "gamedata/GameDataManager.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataHost.h"
#include "gamedata/GameTables.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/StoryFiles.h"

#include <algorithm>
#include <unordered_set>
#include <utility>

// All tables are, but for the texts and the one that names the replacements.
static bool IsReplaceable(const GameTable& table)
{
    return table.name != "LanguageTable" && table.name != "PlayerDataTable";
}

std::string GameDataManager::AllLoadGameDataTable(bool refresh)
{
    // A refresh gets past this check, yet unchanged files still aren't parsed; ResetRead clears
    // the stamps if everything is to be read again.
    if (loaded && !refresh)
        return {};
    loaded = true;
    ReadStoryScript();
    for (const GameTable& table : GameTables())
    {
        const std::string file = std::string(table.name) + ".txt";
        ReadTable(table, IsReplaceable(table) ? GetTable(file) : file);
    }

    // The checks below look through the dictionaries, so these have to be filled first.
    FillContainers();
    std::string missing = SitesWithoutInfo();
    CheckPackagesInAllChapters();
    StartStoryRuntime();
    return missing;
}

void GameDataManager::LoadTextGameData()
{
    // Leaves loaded alone, so that a full load still reads the other tables. Both names must stand
    // in GameTables, since the result of FindGameTable is dereferenced at once.
    for (const char* table : {"LanguageTable", "TextTable"})
        ReadTable(*FindGameTable(table), std::string(table) + ".txt");
    FillLanguagesAndTexts();
}

void GameDataManager::ResetRead()
{
    // 0 is the stamp of no file, so each file that exists counts as changed at the next read. The
    // rows stay until then.
    for (auto& [name, file] : tableFiles)
        file.stamp = 0;
    startedScriptStamp = 0;
}

std::string_view GameDataManager::storyEncounterFileName() const
{
    return StoryScripts[static_cast<std::size_t>(selectLanguage)].name;
}

std::string GameDataManager::GetTable(std::string_view defaultFileName) const
{
    const std::string* change = changeTableDict.Get(defaultFileName);
    return change ? *change : std::string(defaultFileName);
}

void GameDataManager::SetPlayerID(std::string_view id)
{
    // Cleared even if the player turns out to be unknown, so that no replacement of the former
    // player stays.
    changeTableDict.clear();
    TableRow<OriginalGameData_PlayerData> player = GetPlayerData(id, true);
    if (!player)
        return;
    const std::vector<std::string>& change = player->tableChange;
    // The column holds pairs: {"SiteTable.txt", "SiteB.txt"} makes GetTable("SiteTable.txt") give
    // "SiteB.txt". The test i + 1 < size drops a last name without a partner and can't wrap around
    // on an empty list.
    for (std::size_t i = 0; i + 1 < change.size(); i += 2)
        if (IsPlainName(change[i + 1]))
            changeTableDict[change[i]] = change[i + 1];
        else
            ConsoleLogError("PlayerDataTable (" + player->id + "), column tableChange: " + change[i + 1] +
                            " is no file");
}

// The text of a file in the data cache, else of the one that the game brings along. Nothing if there is neither, or if
// it is still the one with the stamp.
static std::optional<std::string> ReadIfChanged(const std::string& file, std::string_view builtInName,
                                                std::size_t& stamp)
{
    // Stamp 0 means no file. With a known stamp of 7 and a cached one of 9, the text is read and 9
    // is kept; the next call finds 9 again and returns nothing. A cached file that can't be read
    // leaves the stamp alone and lets the built-in one serve.
    if (std::size_t cached = FileHelper::StampOfGamedataFile(file))
    {
        if (cached == stamp)
            return {};
        if (std::optional<std::string> text = FileHelper::readStringFromGamedataFile(file))
        {
            stamp = cached;
            return text;
        }
    }
    // ReadTable passes the table's own name here, so a replacement that is missing from the cache
    // falls back to the ordinary table.
    std::size_t builtIn = StampOfBuiltInFile(builtInName);
    if (builtIn == 0 || builtIn == stamp)
        return {};
    stamp = builtIn;
    return ReadBuiltInFile(builtInName);
}

void GameDataManager::ReadStoryScript()
{
    std::string name(storyEncounterFileName());
    // Another language gives another name. Stamp and text are reset together, so if the new script
    // isn't found there is none, instead of the one in the former language.
    if (std::exchange(scriptName, name) != name)
    {
        scriptStamp = 0;
        storyEncounterScript.clear();
    }
    if (std::optional<std::string> script = ReadIfChanged(name + ".txt", name, scriptStamp))
        storyEncounterScript = std::move(*script);
}

void GameDataManager::StartStoryRuntime()
{
    GameDataHost& host = GameDataHostNow();
    // Without a story window nothing is marked as started, so a later load can still start it.
    if (!host.HasStoryWindow() || startedScriptStamp == scriptStamp)
        return;
    startedScriptStamp = scriptStamp;
    host.InitInk();
}

// A journey keeps the texts that it began with, and what was downloaded may be older than the game. What the game has
// learned to say since stands in the newer ones.
static void AddNewerTexts(const GameTable& table, const std::string& text,
                          std::vector<std::shared_ptr<iOriginalGameData>>& rows)
{
    // Views are enough: rows grows by moving pointers, and the row objects themselves stay where
    // they are.
    std::unordered_set<std::string_view> known;
    for (const auto& row : rows)
        known.insert(row->key());
    // The first source that has a key wins. If rows holds A, the cached file A and B, and the
    // built-in one B and C, then B comes from the cache and C from the game.
    for (const auto& newer :
         {FileHelper::ReadWithoutLinks(std::string(table.name) + ".txt"), ReadBuiltInFile(table.name)})
        if (newer && *newer != text)
            for (auto& row : ReadGameTable(table, *newer).rows)
                if (known.insert(row->key()).second)
                    rows.push_back(std::move(row));
}

void GameDataManager::ReadTable(const GameTable& table, const std::string& file)
{
    TableFile& known = tableFiles[std::string(table.name)];
    // Stays false on the early return, which tells the checks after the load that this table has
    // nothing new.
    known.changed = false;
    std::optional<std::string> text = ReadIfChanged(file, table.name, known.stamp);
    if (!text || Trim(*text).empty())
        return; // the table keeps its rows

    TableText read = ReadGameTable(table, *text);
    for (const TableFault& fault : read.faults)
        ConsoleLogError(fault.Text(table.name));
    if (read.readable)
    {
        known.rows = std::move(read.rows);
        if (table.name == "LanguageTable")
            AddNewerTexts(table, *text, known.rows);
        known.changed = true;
        return;
    }
    // A spoilt file of the cache counts as missing: then the game's own one serves.
    std::string realFile = FileHelper::GetReadStringFromGamedataFileName(file);
    if (FileHelper::ExistsGamedataFile(realFile))
    {
        // The call below doesn't go round for ever if the file can't be deleted: known.stamp
        // already holds its stamp, so it then counts as unchanged and the rows stay.
        FileHelper::deleteStringFromGamedataFile(realFile);
        ReadTable(table, file);
    }
}

std::string GameDataManager::SitesWithoutInfo() const
{
    std::string missing;
    // No site is passed, so labels aren't tested: a row with this id or "@" whose tags hold is
    // enough.
    for (const auto& [id, site] : siteDict)
        if (!GetSiteInfoData(id, nullptr, false))
            missing += "id:" + id + " / File:" + GetTable("SiteTable.txt") + "\n";
    if (!missing.empty())
        ConsoleLogError("Sites without a row in SiteInfoTable:\n" + missing);
    return missing;
}

// A package that is to have a battle for every chapter must not leave the player without one.
void GameDataManager::CheckPackagesInAllChapters() const
{
    constexpr int kChapters = 10;
    // at throws for an unknown name, so ReadTable must have handled both tables before this.
    if (!tableFiles.at("PackageTable").changed && !tableFiles.at("StageTable").changed)
        return;
    for (const auto& [id, package] : packageDict)
    {
        if (!package->checkBattle_AllChapter || package->encounters.empty())
            continue;
        TableList<OriginalGameData_Stage> stages;
        for (const std::string& encounter : package->encounters)
            if (TableRow<OriginalGameData_Stage> stage = GetStageData(encounter, true))
                stages.push_back(stage);
        // If no stage takes chapter 5, one error names 5; a package without any stage gives ten
        // errors. size() - 1 can't wrap around, as empty packages were passed over above.
        for (int chapter = 1; chapter <= kChapters; ++chapter)
            if (std::none_of(stages.begin(), stages.end(), [&](const auto& stage) {
                    return stage->value_storyEncounterPackageCondition_Chapter.CheckFromToValue(chapter);
                }))
                LogError(Format("{0} {1} {2} no stage. chpater :{3}", id, package->encounters.back(),
                                package->encounters.size() - 1, chapter));
    }
}
