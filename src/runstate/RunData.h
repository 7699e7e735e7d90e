#pragma once

#include "gamedata/RowModel.h"
#include "runstate/RunValues.h"

#include <optional>

struct OriginalGameData_PlayerData;
struct OriginalGameData_Unit;
struct PlayData_Appellation;
struct PlayData_BattleSlot;
struct PlayData_DynamicCallStoryEncounter;
struct PlayData_Relic;
struct PlayData_Unit;
struct UserData_Projectile;
struct UserData_Skill;
struct UserData_UnitSkill;

// Something to tell the player: about titles, or a relic just gained.
struct AppellationNoticeText
{
    bool topAppellation = false; // the top title changed
    std::string text;
    std::string getRelicID; // or empty
};

// A place in the formation, from its middle.
struct FormationPlace
{
    int x = 0, y = 0;
    bool operator==(const FormationPlace&) const = default;
};
std::vector<FormationPlace> FormationPlaces(const std::vector<int>& pairs);

// Everything a run consists of, and what one reads off it
struct RunData : RunValues
{
    int gold() const { return mGold; }
    int powder() const { return mPowder; }
    int fatigue() const { return mFatigue; }
    int potion() const;
    int arrow_fire() const;
    int arrow_thunder() const;
    int totalArrow() const;

    bool HasUnit(std::string_view unitID) const;
    bool HasAndHadUnit(std::string_view unitID) const;
    bool IsPartyFull() const;
    bool ComesToTheFront(const OriginalGameData_Unit& joining) const; // his own row may be full: he takes what is left
    int GetAliveUnitCount() const;
    bool IsNeedRevivalHeal() const;
    bool IsNeedAllHeal() const;
    int GetAbleRevivalSpiritUnit() const { return static_cast<int>(spiritUnitList.size()); }
    std::shared_ptr<PlayData_Unit> GetUnitData(int uniqueID) const;         // or null
    int GetBattleSlotUnitAndCallCount(std::string_view battleSlotID) const; // "allunit": all gathered soldiers
    int GetAllBattleSlotUnitCount() const;
    bool hasRelic(std::string_view id) const { return relicDict.contains(id); }
    int GetUpgradeLv(std::string_view upgradeID) const;

    int maxChapter() const;
    int warningCount_Arrow() const;
    int warningCount_Potion() const;
    int warning_Fatigue() const;

    // What the run follows
    TableRow<OriginalGameData_PlayerData> playerData; // never null
    std::vector<std::string> relicList_AllowGetInGameMode;
    std::vector<FormationPlace> MilitiaPos, ArcherPos, MagicianPos;

    // Resources
    int fatigueMax = 0, fatigue_SiteMove = 0, fatigue_FailBattle = 0;
    OrderedMap<std::string, float> skillWaitTimeDict;  // player's skill → seconds until its next use
    OrderedMap<std::string, int> skillRemainCountDict; // kNoLimit is never counted down
    OrderedMap<std::string, bool> skillFirstUseDict;   // not used yet: its start cool-down applies

    // Soldiers
    std::vector<std::shared_ptr<PlayData_Unit>> unitList;                // the party
    std::vector<std::shared_ptr<PlayData_Unit>> discardUnit;             // who found no place in it
    std::vector<std::shared_ptr<PlayData_Unit>> tmpUnitList_ForSaveData; // others that a saved run refers to
    OrderedMap<std::string, std::shared_ptr<PlayData_BattleSlot>> battleSlotDict;

    // Relics and titles
    OrderedMap<std::string, std::shared_ptr<PlayData_Relic>> relicDict;
    std::vector<std::shared_ptr<PlayData_Appellation>> appellationList; // only the title check changes it
    std::shared_ptr<PlayData_Appellation> topAppellation;               // or none
    std::vector<std::shared_ptr<PlayData_Appellation>> topAppellationHistoryList;
    OrderedMap<std::string, int> autoTagDict;    // what the titles held count as
    OrderedMap<std::string, bool> heldTitleDict; // their ids
    std::vector<AppellationNoticeText> addAppellationNoticeList;

    OrderedMap<std::string, int> killEnemyTagCountDict_thisBattle;

    // Rows seen through the upgrades
    OrderedMap<std::string, std::shared_ptr<UserData_Skill>> skillDict;
    OrderedMap<std::string, std::shared_ptr<UserData_UnitSkill>> unitSkillDict;
    OrderedMap<std::string, std::shared_ptr<UserData_Projectile>> projectileDict;
    mutable std::optional<float> m_unitRevivalHP, m_nextStage_healRatio; // until PrepareUpgradeValue
    mutable std::optional<int> m_strongWind_DotDamage, m_lighting_damage1;

    // Stories that call themselves
    std::vector<std::shared_ptr<PlayData_DynamicCallStoryEncounter>> dynamcCallStoryEncounterList;
    int checkDynamicCallEncunterGrade = 0; // lower grades must wait for the next call window
    std::vector<std::string> debug_allocDynamicEncounterList, debug_changeEncounterList; // a developer's wishes
};

// The current run for who only reads it, or null: what can happen to a run (UserDataManager) grows without them.
const RunData* ReadRun();
