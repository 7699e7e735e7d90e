/*
 * Builds the lookup containers out of the rows that ReadTable keeps in tableFiles. Most containers
 * share those row objects; units, enemies, rewards, areas and sites are copied, because their
 * contents are completed here. The order matters: packages come before the tables that name them,
 * and stances before the units that receive them. The rows as read stay unchanged, since a later
 * load may build the containers from them again without parsing the file.
 */
#include "gamedata/GameDataManager.h"

#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Diary.h"
#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyActionPattern.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_EnemyState.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Language.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_Score.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageChangeBGTable.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "gamedata/OriginalGameData_Store.h"
#include "gamedata/OriginalGameData_Text.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "gamedata/OriginalGameData_UnitSkill.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "gamedata/OriginalGameData_Upgrade.h"

#include <algorithm>

template <class Row>
TableList<Row> GameDataManager::RowsOf(std::string_view table) const
{
    TableList<Row> rows;
    // A table that wasn't read gives an empty list and no error.
    auto file = tableFiles.find(table);
    if (file == tableFiles.end())
        return rows;
    rows.reserve(file->second.rows.size());
    for (const std::shared_ptr<iOriginalGameData>& row : file->second.rows)
        rows.push_back(std::static_pointer_cast<const Row>(row));
    return rows;
}

template <class Row>
static void FillDict(TableDict<Row>& dict, const TableList<Row>& rows)
{
    // Without the clear, rows that a new file no longer has would stay.
    dict.clear();
    dict.reserve(rows.size());
    // Of two rows with the same key the later one wins.
    for (const TableRow<Row>& row : rows)
        dict[std::string(row->key())] = row;
}

template <class Row>
void GameDataManager::Fill(TableDict<Row>& dict, std::string_view table) const
{
    FillDict(dict, RowsOf<Row>(table));
}

// Rows that belong together, under the text that they share.
template <class Row, class Groups>
static void FillGroups(Groups& groups, const TableList<Row>& rows, std::string Row::*group)
{
    // The member pointer picks the text to group by. Within a group the rows keep the order of the
    // table.
    groups.clear();
    for (const TableRow<Row>& row : rows)
        groups[(*row).*group].push_back(row);
}

void GameDataManager::FillContainers()
{
    Fill(playerdataDict, "PlayerDataTable");
    // Rewards, areas and sites open their packages through packageDict. Filled after them, it
    // would still be empty or hold the packages of the load before.
    Fill(packageDict, "PackageTable");
    FillLanguagesAndTexts();
    FillUnitsAndEnemies();
    FillRewards();
    FillAreas();
    FillSites();
    FillDiary();

    Fill(stageDict, "StageTable");
    Fill(stageSpawnInfoDict, "StageSpawnInfoTable");
    // The same rows once more: the dictionary above finds one by its key, the groups collect those
    // with the same id.
    FillGroups(spawnGroups, RowsOf<OriginalGameData_StageSpawnInfo>("StageSpawnInfoTable"),
               &OriginalGameData_StageSpawnInfo::id);
    Fill(skillDict, "SkillTable");
    Fill(unitSkillDict, "UnitSkillTable");
    Fill(unitBuffDict, "UnitBuffTable");
    staticSiteList = RowsOf<OriginalGameData_StaticSite>("StaticSiteTable");
    Fill(encounterDirectionDict, "EncounterDirectionTable");
    Fill(placeDict, "PlaceTable");
    Fill(storeDict, "StoreTable");
    Fill(projectileDict, "ProjectileTable");
    Fill(chapterDict, "ChapterTable");
    Fill(battleSlotDict, "BattleSlotTable");
    Fill(marchUnitAndEnemyDict, "MarchUnitAndEnemyTable");
    // Stays a list, as GetSiteInfoData takes the first row that fits and so depends on the order
    // of the table.
    siteInfoList = RowsOf<OriginalGameData_SiteInfo>("SiteInfoTable");
    Fill(dynamicCallStoryEncounterDict, "DynamicCallStoryEncounterTable");
    relicList = RowsOf<OriginalGameData_Relic>("RelicTable");
    FillDict(relicDict, relicList);
    Fill(appellationDict, "AppellationTable");
    scoreList = RowsOf<OriginalGameData_Score>("ScoreTable");
    stageChangeBGList = RowsOf<OriginalGameData_StageChangeBGTable>("StageChangeBGTable");
    Fill(previewSpawnTableDict, "PreviewSpawnTable");
    enemyActionPatternList = RowsOf<OriginalGameData_EnemyActionPattern>("EnemyActionPatternTable");
    FillGroups(actionPatterns, enemyActionPatternList, &OriginalGameData_EnemyActionPattern::EnemyID);
    Fill(enemySkillDict, "EnemySkillTable");
    Fill(enemyBuffDict, "EnemyBuffTable");
    achievementList = RowsOf<OriginalGameData_Achievement>("AchievementTable");
    FillDict(achievementDict, achievementList);

    // Two nested keys, name and then level, are more than FillDict can do. The clear removes
    // levels that a new file has dropped.
    upgradeDict.clear();
    for (const TableRow<OriginalGameData_Upgrade>& row : RowsOf<OriginalGameData_Upgrade>("UpgradeTable"))
        upgradeDict[row->upgradeName][row->level] = row;

    gameModeList = RowsOf<OriginalGameData_GameMode>("GameModeTable");
    FillDict(gameModeDict, gameModeList);
    // Picks out the NORMAL modes that ask for at least one tag; they remain in gameModeList as
    // well.
    gameModeList_OnlyLegacy.clear();
    for (const TableRow<OriginalGameData_GameMode>& mode : gameModeList)
        if (mode->type == eGameMode::NORMAL && !mode->condition_HasTagDict.empty())
            gameModeList_OnlyLegacy.push_back(mode);
}

// Gives each actor the rows of its stances. The rows as read stay as they are and serve the next load.
template <class Actor, class State>
static TableList<Actor> WithStates(const TableList<Actor>& actors, const TableDict<State>& states,
                                   std::string State::*actorID)
{
    // The keys are views into the ids of actors, which outlives this map. Ids have to be unique:
    // emplace keeps the first actor of an id, and only that one gets stances.
    std::unordered_map<std::string_view, std::shared_ptr<Actor>> known;
    TableList<Actor> joined;
    for (const TableRow<Actor>& actor : actors)
    {
        // known and joined point to the same copy, so the stances set below also show in the list
        // that is returned.
        auto copy = std::make_shared<Actor>(*actor);
        known.emplace(actor->id, copy);
        joined.push_back(std::move(copy));
    }
    // A state whose ID names no actor is passed over.
    for (const auto& [key, state] : states)
        if (auto actor = known.find((*state).*actorID); actor != known.end())
            actor->second->stateDataDict.Set(state->state, state);
    return joined;
}

// A row that names a kind of soldiers ("ARCHER") or "ALL" is the stance of each of them who has no row of his own. He
// keeps the skin that he stands in.
static void GiveSharedStances(TableDict<OriginalGameData_UnitState>& rows,
                              const TableList<OriginalGameData_Unit>& units)
{
    using Row = OriginalGameData_UnitState;
    // The unit's own type is tried before ALL, and a key that is taken is skipped. An archer
    // without a row for a state gets the "ARCHER" row, and the "ALL" row only if there is none for
    // archers.
    for (const TableRow<OriginalGameData_Unit>& unit : units)
        for (int number = 0; number < static_cast<int>(eUnitState_Type::MAX); ++number)
            for (const eUnit_Type kind : {unit->type, eUnit_Type::ALL})
            {
                const auto state = static_cast<eUnitState_Type>(number);
                const std::string key = Row::GetKey(unit->id, state);
                const TableRow<Row>* shared = rows.Get(Row::GetKey(NameOf(kind), state));
                if (!shared || rows.contains(key))
                    continue;
                // A copy, because the shared row serves other units too. It needs his ID and key,
                // as WithStates joins by unitID and the dictionary finds by key.
                auto his = std::make_shared<Row>(**shared);
                his->unitID = unit->id;
                his->mKey = key;
                // Only an empty skin is filled in, from his DEFAULT row if there is one; a skin
                // named in the shared row stays.
                const TableRow<Row>* standing = rows.Get(Row::GetKey(unit->id, eUnitState_Type::DEFAULT));
                if (standing && his->animSkinName.empty())
                    his->animSkinName = (*standing)->animSkinName;
                rows[key] = std::move(his);
            }
}

void GameDataManager::FillUnitsAndEnemies()
{
    const TableList<OriginalGameData_Unit> units = RowsOf<OriginalGameData_Unit>("UnitTable");
    Fill(unitStateDict, "UnitStateTable");
    // Has to stand between filling and joining: it adds rows to unitStateDict, and WithStates
    // hands out what it finds there.
    GiveSharedStances(unitStateDict, units);
    unitList = WithStates(units, unitStateDict, &OriginalGameData_UnitState::unitID);
    // List and dictionary share the joined copies, so a lookup by uid and one by key find the same
    // stances.
    FillDict(unitDict, unitList);

    Fill(enemyStateDict, "EnemyStateTable");
    FillDict(enemyDict, WithStates(RowsOf<OriginalGameData_Enemy>("EnemyTable"), enemyStateDict,
                                   &OriginalGameData_EnemyState::enemyID));
}

void GameDataManager::FillRewards()
{
    TableList<OriginalGameData_Reward> rewards;
    for (const TableRow<OriginalGameData_Reward>& row : RowsOf<OriginalGameData_Reward>("RewardTable"))
    {
        // The copy lets the row in tableFiles keep its package names. If only PackageTable
        // changes, the next load opens those names anew, though RewardTable isn't parsed again.
        auto reward = std::make_shared<OriginalGameData_Reward>(*row);
        reward->nextEncounters = OpenPackages(row->nextEncounters, PackageUse::RewardNextCounter);
        reward->nextBattleRewards = OpenPackages(row->nextBattleRewards, PackageUse::RewardBattleReward);
        reward->nextRunawayBattleReward = OpenPackages(row->nextRunawayBattleReward, PackageUse::RewardBattleReward);
        rewards.push_back(std::move(reward));
    }
    FillDict(rewardDict, rewards);
}

void GameDataManager::FillAreas()
{
    TableList<OriginalGameData_Area> areas;
    for (const TableRow<OriginalGameData_Area>& row : RowsOf<OriginalGameData_Area>("AreaTable"))
    {
        auto area = std::make_shared<OriginalGameData_Area>(*row);
        // An entry that is no package passes through as it is.
        area->dynamicSites = OpenPackages(row->dynamicSites, PackageUse::AreaDynamicSite);
        areas.push_back(std::move(area));
    }
    FillDict(areaDict, areas);
}

// Has to be in lower case, as IsCopy compares it with the lowered start of an entry.
static constexpr std::string_view kCopy = "$copyothersite:";

// substr stops at the end of a shorter text, so an entry may have any length. "$CopyOtherSite:S1"
// counts as a copy too.
static bool IsCopy(std::string_view encounter) { return ToLower(encounter.substr(0, kCopy.size())) == kCopy; }

// Appends the encounters of a site, and in place of "$copyothersite:" entries those of the sites that they name.
// A site that comes by itself again adds nothing.
static void CollectEncounters(const TableDict<OriginalGameData_Site>& sites, std::string_view id,
                              std::vector<std::string_view>& path, std::vector<std::string>& encounters)
{
    // The error names path.front(), so the first call, whose path is empty, must be for a site
    // that is in the dictionary.
    const TableRow<OriginalGameData_Site>* site = sites.Get(id);
    if (!site || std::find(path.begin(), path.end(), id) != path.end())
        return ConsoleLogError("SiteTable (" + std::string(path.front()) +
                               "), column encounterIDs: can't copy the site " + std::string(id));
    // path holds the sites that are open now, not all that were seen. With A = {"x", copy of B}
    // and B = {"y", copy of A}, collecting A gives "x", "y" and an error for the inner A. The
    // pop_back below lets one site be copied twice side by side.
    path.push_back(id);
    for (const std::string& entry : (*site)->encounterIDs)
        if (IsCopy(entry))
            CollectEncounters(sites, std::string_view(entry).substr(kCopy.size()), path, encounters);
        else
            encounters.push_back(entry);
    path.pop_back();
}

// Packages first: they may hold sites to copy.
void GameDataManager::FillSites()
{
    std::vector<std::shared_ptr<OriginalGameData_Site>> sites;
    for (const TableRow<OriginalGameData_Site>& row : RowsOf<OriginalGameData_Site>("SiteTable"))
    {
        sites.push_back(std::make_shared<OriginalGameData_Site>(*row));
        sites.back()->encounterIDs = OpenPackages(row->encounterIDs, PackageUse::SiteEncounterIDs);
    }
    // siteDict points to the same objects as sites, so the lists assigned through sites below show
    // in the dictionary. It must be filled first, since CollectEncounters finds the sites through
    // it.
    FillDict(siteDict, TableList<OriginalGameData_Site>(sites.begin(), sites.end()));
    for (const std::shared_ptr<OriginalGameData_Site>& site : sites)
        if (std::any_of(site->encounterIDs.begin(), site->encounterIDs.end(), IsCopy))
        {
            // The result goes into a list of its own and is assigned after the walk, which still
            // reads the old entries and holds views into them.
            std::vector<std::string_view> path;
            std::vector<std::string> encounters;
            CollectEncounters(siteDict, site->id, path, encounters);
            site->encounterIDs = std::move(encounters);
        }
}

// Whether the text can be filled with that many values.
static bool IsFormat(std::string_view text, std::size_t values)
{
    // The values are empty strings and the formatted text is thrown away: only the verdict in
    // isSound matters.
    bool isSound = true;
    FormatList(text, std::vector<std::string>(values), &isSound);
    return isSound;
}

void GameDataManager::FillLanguagesAndTexts()
{
    constexpr std::size_t kValues = 6;
    Fill(languageDict, "LanguageTable");
    textList = RowsOf<OriginalGameData_Text>("TextTable");
    // Checked only if the file was read anew, or each load would log the same errors again. A
    // faulty text is logged but stays in textList.
    if (tableFiles["TextTable"].changed)
        for (const TableRow<OriginalGameData_Text>& row : textList)
            if (!IsFormat(row->text, kValues))
                ConsoleLogError(row->id + " 의 string format error > " + row->text);
}

void GameDataManager::FillDiary()
{
    constexpr std::size_t kValues = 8;
    // Rows with the same mKey are all kept, for SelectDiaryText to choose among.
    diaryList = RowsOf<OriginalGameData_Diary>("DiaryTable");
    if (tableFiles["DiaryTable"].changed)
        for (const TableRow<OriginalGameData_Diary>& row : diaryList)
            if (!IsFormat(row->text, kValues))
                ConsoleLogError(row->mKey + " 의 string format error");
}
