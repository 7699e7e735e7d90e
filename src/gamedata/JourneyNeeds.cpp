#include "gamedata/JourneyNeeds.h"

#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_Store.h"

#include <algorithm>
#include <set>

using Texts = std::vector<std::string>;

static const GameDataManager& Data() { return GameDataManager::Instance(); }

// Each knot of the compiled stories stands behind its name.
static bool HasStory(const std::string& knot)
{
    return Data().storyEncounterScript.find("\"" + knot + "\":") != std::string::npos;
}

// A bad cell costs its row.
static bool HasLostRows(const std::string& table)
{
    const auto text = FileHelper::readStringFromGamedataFile(Data().GetTable(table + ".txt"));
    return text && !ReadGameTable(*FindGameTable(table), *text).faults.empty();
}

// ---- the road ----------------------------------------------------------------------------------------------------

static bool IsKnownEncounter(const std::string& id)
{
    return id == "@" || Data().GetStageData(id, false) || Data().GetRewardData(id, false) ||
           Data().GetStoreData(id, false) || Data().GetPlaceData(id, false) || HasStory(id);
}

static bool IsOpen(const std::string& site, int chapter)
{
    const auto row = Data().GetSiteData(site, false);
    return row && row->value_conditionRange_ChapterRange.CheckFromToValue(chapter);
}

// A list that names nothing asks for nothing.
static bool CanOneBeMet(const Texts& sites, int chapter)
{
    return sites.empty() || std::ranges::any_of(sites, [&](const std::string& site) {
               return IsOpen(site, chapter) &&
                      std::ranges::any_of(Data().GetSiteData(site, false)->encounterIDs, IsKnownEncounter);
           });
}

static std::string WhatAreaLacks(const std::string& id, int chapter)
{
    const auto area = Data().GetAreaData(id, false);
    return !area                                       ? "the area " + id
           : !IsOpen(area->startSite, chapter)         ? "the start of " + id
           : !CanOneBeMet(area->endSiteIDs, chapter)   ? "the goal of " + id
           : !CanOneBeMet(area->dynamicSites, chapter) ? "places in " + id
                                                       : "";
}

static std::string WhatChapterLacks(const OriginalGameData_Chapter& row, int chapter)
{
    if (!row.endSiteStoryEncounter.empty() && !HasStory(row.endSiteStoryEncounter))
        return "the story " + row.endSiteStoryEncounter;
    for (const std::string& area : row.areaIDs)
        if (std::string lacking = WhatAreaLacks(area, chapter); !lacking.empty())
            return lacking;
    return row.areaIDs.empty() ? "an area for " + row.id : "";
}

// ---- the starts --------------------------------------------------------------------------------------------------

static bool HasSoldiers(const OriginalGameData_PlayerData& start)
{
    const auto isAnyKnown = [](const Texts& soldiers) {
        return std::ranges::any_of(soldiers, [](const auto& id) { return Data().GetUnitData(id, false) != nullptr; });
    };
    const auto store = start.startUnitCount > 0 ? Data().GetStoreData(start.startUnitRefStoreID, false) : nullptr;
    return isAnyKnown(start.militias) || isAnyKnown(start.archers) || isAnyKnown(start.magicians) ||
           (store && (isAnyKnown(store->units) || isAnyKnown(store->moreUnits)));
}

using NumberedChapters = std::set<std::pair<std::string, int>>; // with the number that each has in the journey

static std::string WhatStartLacks(const OriginalGameData_PlayerData& start, NumberedChapters& chapters)
{
    constexpr int kMostChapters = 100;
    if (!HasSoldiers(start))
        return "soldiers for " + start.id;
    for (int number = start.startChapter; number <= std::min(start.maxChapter, kMostChapters); ++number)
    {
        const bool isFixed = number == 1 && !start.startChapterID.empty();
        bool isThere = false;
        for (const auto& [id, row] : Data().chapterDict)
            if (isFixed ? id == start.startChapterID : row->value_AbleChapterRange.CheckFromToValue(number))
            {
                chapters.emplace(id, number);
                isThere = true;
            }
        if (!isThere)
            return Format("chapter {0} for {1}", number, start.id);
    }
    return {};
}

std::string WhatJourneysLack()
{
    if (HasLostRows("ChapterTable")) // stories lead to them by name
        return "a row of ChapterTable";
    for (const auto& [id, mode] : Data().gameModeDict)
        if (!mode->setPlayerDataID.empty() && !Data().GetPlayerData(mode->setPlayerDataID, false))
            return "the start " + mode->setPlayerDataID;
    NumberedChapters chapters;
    for (const auto& [id, start] : Data().playerdataDict)
        if (std::string lacking = WhatStartLacks(*start, chapters); !lacking.empty())
            return lacking;
    for (const auto& [id, number] : chapters)
        if (std::string lacking = WhatChapterLacks(*Data().GetChapterData(id, false), number); !lacking.empty())
            return lacking;
    return chapters.empty() ? "a start" : "";
}

// ---- updates -----------------------------------------------------------------------------------------------------

static constexpr const char *kWhole = "WholeUpdate", *kRefused = "RefusedUpdate";

void NoteWholeUpdate(const std::string& offer) { GameSettings().SetText(kWhole, offer); }
bool IsRefusedUpdate(const std::string& offer) { return GameSettings().GetText(kRefused) == offer; }

static std::vector<GameDataTableInfo> Downloads()
{
    GameDataManager& data = GameDataManager::Instance();
    data.RefreshGameDataTableList();
    data.RefreshGameDataFileList();
    std::vector<GameDataTableInfo> all = data.gameDataTableList;
    for (const GameDataFileInfo& file : data.gameDataFileList)
        all.push_back({file.fileName, file.updateDate, file.dataName, file.dataID});
    return all;
}

// False if there is nothing to drop. Texts stay: they may ask for a newer game. So does what a developer has loaded.
static bool DropDownloads()
{
    const std::vector<GameDataTableInfo> all = Downloads();
    const auto isTexts = [](const auto& file) { return file.tableName == "LanguageTable"; };
    const auto isOfDeveloper = [](const auto& file) { return !file.dataID.empty(); };
    if (std::ranges::all_of(all, isTexts) || std::ranges::any_of(all, isOfDeveloper))
        return false;
    const auto texts = std::ranges::find_if(all, isTexts);
    const auto text = texts == all.end() ? std::nullopt : FileHelper::ReadWithoutLinks(texts->tableName + ".txt");
    GameSettings().SetText(kRefused, GameSettings().GetText(kWhole));
    GameDataManager& data = GameDataManager::Instance();
    data.AllClearGamedataTable();
    data.AllClearGamedataFile();
    for (const GameDataTableInfo& file : all)
        data.CopyBuiltInFile(file.tableName);
    if (text)
        data.SaveGameDataTable(texts->tableName, texts->updateDate, *text);
    return true;
}

void LoadTriedTables()
{
    GameDataManager::Instance().AllLoadGameDataTable(true);
    const std::string lacking = WhatJourneysLack();
    if (lacking.empty())
        return;
    LogError("Journeys can't be played with these tables: they lack " + lacking);
    if (DropDownloads())
        GameDataManager::Instance().AllLoadGameDataTable(true);
}
