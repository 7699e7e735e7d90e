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
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/StoryWays.h"

#include <algorithm>
#include <set>

using Texts = std::vector<std::string>;

static const GameDataManager& Data() { return GameDataManager::Instance(); }

// A bad cell costs its row.
static bool HasLostRows(const std::string& table)
{
    const auto text = FileHelper::readStringFromGamedataFile(Data().GetTable(table + ".txt"));
    return text && !ReadGameTable(*FindGameTable(table), *text).faults.empty();
}

// ---- the road ----------------------------------------------------------------------------------------------------

namespace {

class Road
{
public:
    std::string WhatChapterLacks(const OriginalGameData_Chapter& row, int number, bool isLast) const
    {
        if (std::string lacking = WhatEndLacks(row, isLast); !lacking.empty())
            return lacking;
        for (const std::string& area : row.areaIDs)
            if (std::string lacking = WhatAreaLacks(area, number); !lacking.empty())
                return lacking;
        return std::ranges::none_of(row.areaIDs, IsOpenToAll) ? "an area for " + row.id : "";
    }

private:
    // The story at a chapter's end leads on by itself, to a chapter that it names or to any. Only the last one can't
    // do without.
    std::string WhatEndLacks(const OriginalGameData_Chapter& row, bool isLast) const
    {
        const std::string& story = row.endSiteStoryEncounter;
        if (!story.empty() && !stories.HasStory(story))
            return "the story " + story;
        const Texts next = stories.GivenTo("NextChapter", story);
        for (const std::string& chapter : next)
            if (!chapter.empty() && !Data().GetChapterData(chapter, false))
                return "the chapter " + chapter + " after " + row.id;
        const bool endsJourney = !stories.GivenTo("GotoLobby", story).empty();
        const bool leadsOn = endsJourney || (!isLast && (story.empty() || !next.empty()));
        return leadsOn ? "" : "the end of " + row.id;
    }

    std::string WhatAreaLacks(const std::string& id, int chapter) const
    {
        const auto area = Data().GetAreaData(id, false);
        return !area                                       ? "the area " + id
               : !IsOpen(area->startSite, chapter)         ? "the start of " + id
               : !CanOneBeMet(area->endSiteIDs, chapter)   ? "the goal of " + id
               : area->value_RangeLength.from < 2          ? "a way through " + id // from its start to its goal
               : !CanOneBeMet(area->dynamicSites, chapter) ? "places in " + id
                                                           : "";
    }

    // Whatever a band has, it can go there.
    static bool IsOpenToAll(const std::string& area)
    {
        const auto start = Data().GetSiteData(Data().GetAreaData(area, false)->startSite, false);
        return start->condition_HasTags.empty() && start->condition_HasNotTags.empty() &&
               start->conditionRange_Gold.empty() && start->conditionRange_Powder.empty() &&
               start->conditionRange_Potion.empty() && start->conditionRange_Fatigue.empty() &&
               start->conditionRange_BattleSlots.empty();
    }

    static bool IsOpen(const std::string& site, int chapter)
    {
        const auto row = Data().GetSiteData(site, false);
        return row && row->value_conditionRange_ChapterRange.CheckFromToValue(chapter);
    }

    // A list that names nothing asks for nothing.
    bool CanOneBeMet(const Texts& sites, int chapter) const
    {
        return sites.empty() || std::ranges::any_of(sites, [&](const std::string& site) {
                   return IsOpen(site, chapter) &&
                          std::ranges::any_of(Data().GetSiteData(site, false)->encounterIDs,
                                              [&](const std::string& id) { return IsKnownEncounter(id); });
               });
    }

    bool IsKnownEncounter(const std::string& id) const
    {
        return id == "@" || Data().GetStageData(id, false) || Data().GetRewardData(id, false) ||
               Data().GetStoreData(id, false) || Data().GetPlaceData(id, false) || stories.HasStory(id);
    }

    const StoryWays stories{Data().storyEncounterScript};
};

} // namespace

// ---- the starts --------------------------------------------------------------------------------------------------

static bool HasSoldiers(const OriginalGameData_PlayerData& start)
{
    const auto isOneAlive = [](const Texts& soldiers) {
        return std::ranges::any_of(soldiers, [](const std::string& id) {
            const auto soldier = Data().GetUnitData(id, false);
            return soldier && soldier->hp > 0;
        });
    };
    const auto store = start.startUnitCount > 0 ? Data().GetStoreData(start.startUnitRefStoreID, false) : nullptr;
    return isOneAlive(start.militias) || isOneAlive(start.archers) || isOneAlive(start.magicians) ||
           (store && store->value_unitCount.to > 0 && (isOneAlive(store->units) || isOneAlive(store->moreUnits)));
}

struct NumberedChapter // as a journey meets it
{
    std::string id;
    int number;
    bool isLast;
    auto operator<=>(const NumberedChapter&) const = default;
};

static std::string WhatStartLacks(const OriginalGameData_PlayerData& start, std::set<NumberedChapter>& chapters)
{
    constexpr int kMostChapters = 100;
    if (!HasSoldiers(start))
        return "soldiers for " + start.id;
    if (start.maxChapter < start.startChapter)
        return "chapters for " + start.id;
    for (int number = start.startChapter; number <= std::min(start.maxChapter, kMostChapters); ++number)
    {
        const bool isFixed = number == 1 && !start.startChapterID.empty();
        bool isThere = false;
        for (const auto& [id, row] : Data().chapterDict)
            if (isFixed ? id == start.startChapterID
                        : !id.empty() && row->value_AbleChapterRange.CheckFromToValue(number))
            {
                chapters.insert({id, number, number == start.maxChapter});
                isThere = true;
            }
        if (!isThere)
            return Format("chapter {0} for {1}", number, start.id);
    }
    return {};
}

// The title offers these roads whatever the tables say, and the lessons.
static std::string WhatTitleLacks()
{
    if (HasLostRows("GameModeTable"))
        return "a row of GameModeTable";
    for (const eGameMode type : {eGameMode::NORMAL, eGameMode::EASYMODE, eGameMode::HARDMODE})
        if (std::ranges::none_of(Data().gameModeDict, [&](const auto& mode) { return mode.second->type == type; }))
            return "the mode of a road";
    return Data().GetGameMode("MODE_Tutorial", false) ? "" : "the lessons";
}

std::string WhatJourneysLack()
{
    if (std::string lacking = WhatTitleLacks(); !lacking.empty())
        return lacking;
    for (const auto& [id, mode] : Data().gameModeDict)
        if (!mode->setPlayerDataID.empty() && !Data().GetPlayerData(mode->setPlayerDataID, false))
            return "the start " + mode->setPlayerDataID;
    std::set<NumberedChapter> chapters;
    for (const auto& [id, start] : Data().playerdataDict)
        if (std::string lacking = WhatStartLacks(*start, chapters); !lacking.empty())
            return lacking;
    const Road road;
    for (const auto& [id, number, isLast] : chapters)
        if (std::string lacking = road.WhatChapterLacks(*Data().GetChapterData(id, false), number, isLast);
            !lacking.empty())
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
