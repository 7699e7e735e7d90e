#include "gamedata/GameTables.h"

#include "engine/core/Text.h"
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
#include <nlohmann/json.hpp>
#include <unordered_map>

template <class Row>
static GameTable Table(std::string_view name, bool keysRepeat = false)
{
    return {name, &Row::columns, [] { return std::shared_ptr<iOriginalGameData>(std::make_shared<Row>()); },
            keysRepeat};
}

const std::vector<GameTable>& GameTables()
{
    static const std::vector<GameTable> tables = {
        Table<OriginalGameData_Language>("LanguageTable"),
        Table<OriginalGameData_PlayerData>("PlayerDataTable"),
        Table<OriginalGameData_Package>("PackageTable"),
        Table<OriginalGameData_Reward>("RewardTable"),
        Table<OriginalGameData_Unit>("UnitTable"),
        Table<OriginalGameData_UnitState>("UnitStateTable"),
        Table<OriginalGameData_Enemy>("EnemyTable"),
        Table<OriginalGameData_EnemyState>("EnemyStateTable"),
        Table<OriginalGameData_Stage>("StageTable"),
        Table<OriginalGameData_StageSpawnInfo>("StageSpawnInfoTable"),
        Table<OriginalGameData_Skill>("SkillTable"),
        Table<OriginalGameData_UnitSkill>("UnitSkillTable"),
        Table<OriginalGameData_UnitBuff>("UnitBuffTable"),
        Table<OriginalGameData_Area>("AreaTable"),
        Table<OriginalGameData_StaticSite>("StaticSiteTable"),
        Table<OriginalGameData_Site>("SiteTable"),
        Table<OriginalGameData_Upgrade>("UpgradeTable"),
        Table<OriginalGameData_EncounterDirection>("EncounterDirectionTable"),
        Table<OriginalGameData_Place>("PlaceTable"),
        Table<OriginalGameData_Store>("StoreTable"),
        Table<OriginalGameData_Diary>("DiaryTable", true),
        Table<OriginalGameData_Projectile>("ProjectileTable"),
        Table<OriginalGameData_Chapter>("ChapterTable"),
        Table<OriginalGameData_Text>("TextTable"),
        Table<OriginalGameData_BattleSlot>("BattleSlotTable"),
        Table<OriginalGameData_MarchUnitAndEnemy>("MarchUnitAndEnemyTable"),
        Table<OriginalGameData_SiteInfo>("SiteInfoTable"),
        Table<OriginalGameData_DynamicCallStoryEncounter>("DynamicCallStoryEncounterTable"),
        Table<OriginalGameData_Relic>("RelicTable"),
        Table<OriginalGameData_Appellation>("AppellationTable"),
        Table<OriginalGameData_GameMode>("GameModeTable"),
        Table<OriginalGameData_Score>("ScoreTable", true),
        Table<OriginalGameData_StageChangeBGTable>("StageChangeBGTable", true),
        Table<OriginalGameData_PreviewSpawnTable>("PreviewSpawnTable"),
        Table<OriginalGameData_EnemyActionPattern>("EnemyActionPatternTable"),
        Table<OriginalGameData_EnemySkill>("EnemySkillTable"),
        Table<OriginalGameData_EnemyBuff>("EnemyBuffTable"),
        Table<OriginalGameData_Achievement>("AchievementTable"),
    };
    return tables;
}

const GameTable* FindGameTable(std::string_view name)
{
    for (const GameTable& table : GameTables())
        if (table.name == name)
            return &table;
    return nullptr;
}

bool IsListOfRows(std::string_view text)
{
    const auto rows = IsTooLargeForTable(text) ? nlohmann::json() : nlohmann::json::parse(text, nullptr, false);
    return rows.is_array() && std::ranges::all_of(rows, [](const auto& row) { return row.is_object(); });
}

TableText ReadGameTable(const GameTable& table, std::string_view text, bool reportUnknownColumns)
{
    TableText read = ReadTableText(text, table.columns(), table.newRow, reportUnknownColumns);
    if (table.keysRepeat)
        return read;
    std::unordered_map<std::string_view, int> rowOfKey;
    std::erase_if(read.rows, [&](const std::shared_ptr<iOriginalGameData>& row) {
        auto [known, isNew] = rowOfKey.emplace(row->key(), row->number);
        if (!isNew)
            read.faults.push_back(
                {row->number, std::string(row->key()), {}, "its key is that of row " + ToText(known->second)});
        return !isNew;
    });
    return read;
}
