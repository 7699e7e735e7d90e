/*
 * Looks up rows in the containers that FillContainers builds. Getters by key hand their dictionary
 * and a word for the log to Find, which gives a null row on a miss and logs it only if asked to.
 * Lookups by uid or by conditions go through lists, where the order of the table decides between
 * rows that match equally. The getters for groups return a reference to an empty list instead of
 * null. The tables must have been loaded before, or lookups find nothing.
 */
#include "gamedata/GameDataManager.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataHost.h"
#include "gamedata/OriginalGameData_Diary.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyState.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_Score.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "gamedata/OriginalGameData_Upgrade.h"

#include <algorithm>

static void LogMiss(std::string_view kind, std::string_view key)
{
    ConsoleLogError(std::string(kind) + " data를 찾을 수 없음 - " + std::string(key));
}

template <class Row>
static TableRow<Row> Find(const TableDict<Row>& dict, std::string_view key, bool errorlog, std::string_view kind)
{
    // The copied pointer shares ownership, so a row that the caller holds stays alive when a
    // reload replaces the dictionary.
    if (const TableRow<Row>* row = dict.Get(key))
        return *row;
    if (errorlog)
        LogMiss(kind, key);
    return nullptr;
}

TableRow<OriginalGameData_PlayerData> GameDataManager::GetPlayerData(std::string_view id, bool errorlog) const
{
    return Find(playerdataDict, id, errorlog, "player");
}

TableRow<OriginalGameData_Reward> GameDataManager::GetRewardData(std::string_view id, bool errorlog) const
{
    // This is the copy that FillRewards made, with its packages opened at load time; a reservation
    // made later doesn't show in it.
    return Find(rewardDict, id, errorlog, "rewardSet");
}

TableRow<OriginalGameData_Unit> GameDataManager::GetUnitData(std::string_view id, bool errorlog) const
{
    return Find(unitDict, id, errorlog, "unit");
}

TableRow<OriginalGameData_Enemy> GameDataManager::GetEnemyData(std::string_view id, bool errorlog) const
{
    return Find(enemyDict, id, errorlog, "enemy");
}

TableRow<OriginalGameData_Skill> GameDataManager::GetSkillData(std::string_view id, bool errorlog) const
{
    return Find(skillDict, id, errorlog, "skill");
}

TableRow<OriginalGameData_UnitSkill> GameDataManager::GetUnitSkillData(std::string_view id, bool errorlog) const
{
    return Find(unitSkillDict, id, errorlog, "unitskill");
}

TableRow<OriginalGameData_UnitBuff> GameDataManager::GetUnitBuffData(std::string_view id, bool errorlog) const
{
    return Find(unitBuffDict, id, errorlog, "unitbuff");
}

TableRow<OriginalGameData_Area> GameDataManager::GetAreaData(std::string_view id, bool errorlog) const
{
    return Find(areaDict, id, errorlog, "area");
}

TableRow<OriginalGameData_Site> GameDataManager::GetSiteData(std::string_view id, bool errorlog) const
{
    // FillSites has already resolved the packages and "$copyothersite:" entries in encounterIDs.
    return Find(siteDict, id, errorlog, "site");
}

TableRow<OriginalGameData_EncounterDirection> GameDataManager::GetEncounterDirectionData(std::string_view id,
                                                                                         bool errorlog) const
{
    return Find(encounterDirectionDict, id, errorlog, "EncounterDirectionData");
}

TableRow<OriginalGameData_Place> GameDataManager::GetPlaceData(std::string_view id, bool errorlog) const
{
    return Find(placeDict, id, errorlog, "place");
}

TableRow<OriginalGameData_Store> GameDataManager::GetStoreData(std::string_view id, bool errorlog) const
{
    return Find(storeDict, id, errorlog, "store");
}

TableRow<OriginalGameData_Projectile> GameDataManager::GetProjectileData(std::string_view id, bool errorlog) const
{
    return Find(projectileDict, id, errorlog, "projectile");
}

TableRow<OriginalGameData_Chapter> GameDataManager::GetChapterData(std::string_view id, bool errorlog) const
{
    return Find(chapterDict, id, errorlog, "chapter");
}

TableRow<OriginalGameData_BattleSlot> GameDataManager::GetBattleSlotData(std::string_view id, bool errorlog) const
{
    return Find(battleSlotDict, id, errorlog, "battleslot");
}

TableRow<OriginalGameData_Relic> GameDataManager::GetRelic(std::string_view id, bool errorlog) const
{
    return Find(relicDict, id, errorlog, "relic");
}

TableRow<OriginalGameData_Appellation> GameDataManager::GetAppellation(std::string_view id, bool errorlog) const
{
    return Find(appellationDict, id, errorlog, "appellation");
}

TableRow<OriginalGameData_GameMode> GameDataManager::GetGameMode(std::string_view id, bool errorlog) const
{
    return Find(gameModeDict, id, errorlog, "gameMode");
}

TableRow<OriginalGameData_PreviewSpawnTable> GameDataManager::GetPreviewSpawn(std::string_view id, bool errorlog) const
{
    return Find(previewSpawnTableDict, id, errorlog, "previewSpawn");
}

TableRow<OriginalGameData_DynamicCallStoryEncounter> GameDataManager::GetDynamicCallStoryEncounter(std::string_view key,
                                                                                                   bool errorlog) const
{
    return Find(dynamicCallStoryEncounterDict, key, errorlog, "DynamicCallStoryEncounter");
}

TableRow<OriginalGameData_EnemySkill> GameDataManager::GetEnemySkill(std::string_view key, bool errorlog) const
{
    return Find(enemySkillDict, key, errorlog, "EnemySkill");
}

TableRow<OriginalGameData_EnemyBuff> GameDataManager::GetEnemyBuff(std::string_view key, bool errorlog) const
{
    return Find(enemyBuffDict, key, errorlog, "EnemyBuff");
}

TableRow<OriginalGameData_Achievement> GameDataManager::GetAchievement(std::string_view key, bool errorlog) const
{
    return Find(achievementDict, key, errorlog, "Achievement");
}

TableRow<OriginalGameData_Stage> GameDataManager::GetStageData(std::string_view id, bool errorlog) const
{
    // An empty id is an ordinary miss and isn't logged even if errorlog is set, as when
    // CheckPackagesInAllChapters passes on an empty entry of a package.
    return Find(stageDict, id, errorlog && !id.empty(), "stage");
}

TableRow<OriginalGameData_MarchUnitAndEnemy> GameDataManager::GetMarchUnitAndEnemy(bool enemy, std::string_view linkID,
                                                                                   bool errorlog) const
{
    // Units and enemies stand in one table, so the flag is part of the key.
    return Find(marchUnitAndEnemyDict, OriginalGameData_MarchUnitAndEnemy::GetKey(enemy, linkID), errorlog,
                "marchUnitAndEnemy");
}

TableRow<OriginalGameData_UnitState> GameDataManager::GetUnitStateData(std::string_view unitID, eUnitState_Type state,
                                                                       bool errorlog) const
{
    // Logged whatever errorlog says: an unknown unit is always reported, and errorlog decides only
    // about the missing stance. With errorlog set, an unknown unit therefore gives two messages.
    TableRow<OriginalGameData_Unit> unit = GetUnitData(unitID, true);
    // Stances shared by a kind or by "ALL" need no second look here, since GiveSharedStances has
    // already given each unit rows of its own.
    TableRow<OriginalGameData_UnitState> row = unit ? unit->stateDataDict.Get(state) : nullptr;
    if (!row && errorlog)
        LogMiss("unitstate", OriginalGameData_UnitState::GetKey(unitID, state));
    return row;
}

TableRow<OriginalGameData_EnemyState> GameDataManager::GetEnemyStateData(std::string_view enemyID,
                                                                         eEnemyState_Type state, bool errorlog) const
{
    // As with units, an unknown enemy is logged in any case. Enemies get no shared stances, so a
    // row has to name the enemy itself.
    TableRow<OriginalGameData_Enemy> enemy = GetEnemyData(enemyID, true);
    TableRow<OriginalGameData_EnemyState> row = enemy ? enemy->stateDataDict.Get(state) : nullptr;
    if (!row && errorlog)
        LogMiss("enemystate", OriginalGameData_EnemyState::GetKey(enemyID, state));
    return row;
}

template <class Row>
static TableRow<Row> FindNumber(const TableList<Row>& rows, int uid, bool errorlog, std::string_view kind)
{
    // Walks the rows in table order, so of two rows with the same uid the first is found, whereas
    // Find gives the last of two with the same key.
    auto found = std::find_if(rows.begin(), rows.end(), [&](const TableRow<Row>& row) { return row->uid == uid; });
    if (found != rows.end())
        return *found;
    if (errorlog)
        LogMiss(kind, "uid:" + ToText(uid));
    return nullptr;
}

TableRow<OriginalGameData_Unit> GameDataManager::GetUnitData(int uid, bool errorlog) const
{
    return FindNumber(unitList, uid, errorlog, "unit");
}

TableRow<OriginalGameData_GameMode> GameDataManager::GetGameMode(int uid, bool errorlog) const
{
    return FindNumber(gameModeList, uid, errorlog, "gameMode");
}

TableRow<OriginalGameData_Score> GameDataManager::GetScore(int uid, bool errorlog) const
{
    return FindNumber(scoreList, uid, errorlog, "score");
}

TableRow<OriginalGameData_StaticSite> GameDataManager::GetStaticSite(std::string_view key) const
{
    // The first match counts. A miss isn't logged, so the caller has to test the result.
    for (const TableRow<OriginalGameData_StaticSite>& row : staticSiteList)
        if (row->mKey == key)
            return row;
    return nullptr;
}

TableRow<OriginalGameData_Upgrade> GameDataManager::GetUpgradeData(std::string_view upgradeName, int level,
                                                                   bool errorlog) const
{
    // Looks for the name first and then for the level within it. The number in the message tells
    // which step failed: 1 for an unknown name, 2 for a known name without that level, as when
    // levels 1 to 3 exist and 4 is asked for.
    const auto* levels = upgradeDict.Get(upgradeName);
    const TableRow<OriginalGameData_Upgrade>* row = levels ? levels->Get(level) : nullptr;
    if (row)
        return *row;
    if (errorlog)
        ConsoleLogError(Format("upgrade data를 찾을 수 없음{0} - {1} {2}", levels ? 2 : 1, upgradeName, level));
    return nullptr;
}

int GameDataManager::GetUpgradeMaxLevel(std::string_view upgradeName, bool errorlog) const
{
    const auto* levels = upgradeDict.Get(upgradeName);
    if (!levels && errorlog)
        ConsoleLogError("upgrade data를 찾을 수 없음1 - " + std::string(upgradeName));
    // Levels needn't be in order: 1, 3 and 2 give 3. An unknown name gives 0, so 0 means that
    // there is nothing to reach.
    int highest = 0;
    if (levels)
        for (const auto& [level, row] : *levels)
            highest = std::max(highest, level);
    return highest;
}

static bool TagsHold(const OriginalGameData_SiteInfo& row)
{
    const GameDataHost& host = GameDataHostNow();
    // A term is met from its count upward. With a count of 3, having 2 fails as a required tag and
    // passes as a forbidden one; having 3 does the opposite.
    auto reaches = [&](const CountedTerm& term) { return host.GetTagCount(term) >= term.count; };
    // Without run state the tags aren't counted and the row holds. Empty conditions hold too, as
    // all_of and none_of are true for an empty range.
    return !host.HasRunState() ||
           (std::all_of(row.condition_HasTagDict.begin(), row.condition_HasTagDict.end(), reaches) &&
            std::none_of(row.condition_HasNotTagDict.begin(), row.condition_HasNotTagDict.end(), reaches));
}

TableRow<OriginalGameData_SiteInfo>
GameDataManager::GetSiteInfoData(std::string_view id, const PlayData_SiteInArea* site, bool errorlog) const
{
    // The first row that fits wins, and "@" fits every id. A row for one id therefore has to stand
    // above an "@" row with the same conditions, or it is never reached.
    for (const TableRow<OriginalGameData_SiteInfo>& row : siteInfoList)
        if ((row->id == id || row->id == "@") &&
            (!site ||
             GameDataHostNow().CheckLabel(*site, row->condition_HasLabelList, row->condition_HasNotLabelList)) &&
            TagsHold(*row))
            return row;
    if (errorlog)
        LogMiss("site info", id);
    return nullptr;
}

std::string GameDataManager::SelectDiaryText(std::string_view situation, eDiaryType type, bool errorlog) const
{
    std::string key = OriginalGameData_Diary::GetKey(situation, type);
    // Rows that share a situation and type are alternatives, which is why diaryList is a list: a
    // dictionary would keep only one of them. The pointers save copying the texts that aren't
    // chosen.
    std::vector<const std::string*> texts;
    for (const TableRow<OriginalGameData_Diary>& row : diaryList)
        if (row->mKey == key)
            texts.push_back(&row->text);
    // Relies on Int leaving out its upper bound, since size() is no valid index: 3 texts allow 0,
    // 1 and 2.
    if (!texts.empty())
        return *texts[static_cast<std::size_t>(LookRandom().Int(0, static_cast<int>(texts.size())))];
    if (errorlog)
        LogMiss("diary", std::string(situation) + " " + std::string(NameOf(type)));
    return {};
}

const TableList<OriginalGameData_StageSpawnInfo>& GameDataManager::GetSpawnGroup(std::string_view groupID) const
{
    // The static list gives an unknown group something valid to refer to. A reference into
    // spawnGroups holds only until the next load clears the groups.
    static const TableList<OriginalGameData_StageSpawnInfo> none;
    auto found = spawnGroups.find(groupID);
    return found == spawnGroups.end() ? none : found->second;
}

const TableList<OriginalGameData_EnemyActionPattern>&
GameDataManager::GetEnemyActionPatterns(std::string_view enemyID) const
{
    static const TableList<OriginalGameData_EnemyActionPattern> none;
    // The patterns of an enemy come in the order of their table, as FillGroups appends them.
    auto found = actionPatterns.find(enemyID);
    return found == actionPatterns.end() ? none : found->second;
}
