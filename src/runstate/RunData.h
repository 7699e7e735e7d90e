#pragma once

#include "gamedata/RowModel.h"
#include "runstate/StartAreaAndLabelCheck.h"

#include <optional>

struct OriginalGameData_PlayerData;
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

// Everything a run consists of. Ids are those of the tables.
struct RunData
{
    // What the run follows
    TableRow<OriginalGameData_PlayerData> playerData; // never null
    std::vector<std::string> modeList;                // the game modes chosen for this run
    std::vector<std::string> relicList_AllowGetInGameMode;
    std::vector<FormationPlace> MilitiaPos, ArcherPos, MagicianPos;

    // Where it has come to
    int chapter = 1, visitSite = 0, day = -1;
    std::vector<std::string> playedAreaList;

    // Resources. Potions and arrows are the uses left of their skills.
    int mGold = 0, mFood = 0, mPowder = 0, mFatigue = 0;
    int fatigueMax = 0, fatigue_SiteMove = 0, fatigue_FailBattle = 0;
    OrderedMap<std::string, float> skillWaitTimeDict;  // player's skill → seconds until its next use
    OrderedMap<std::string, int> skillRemainCountDict; // kNoLimit is never counted down
    OrderedMap<std::string, bool> skillFirstUseDict;   // not used yet: its start cool-down applies

    // Soldiers
    std::vector<std::shared_ptr<PlayData_Unit>> unitList;                  // the party
    std::vector<std::shared_ptr<PlayData_Unit>> discardUnit;               // who found no place in it
    std::vector<std::shared_ptr<PlayData_Unit>> tmpUnitList_ForSaveData;   // others that a saved run refers to
    std::vector<std::string> hadUnitList, missingUnitList, spiritUnitList; // who ever joined, went away, fell
    std::vector<std::string> ReserveGetUnitList;                           // promised by a story
    OrderedMap<std::string, int> upgradeUnitLvDict;                        // soldier → level of new ones
    int dischargeUnitCount = 0, reviveUnitCnt = 0;
    std::string unitUpgradeHashCode; // what the upgrade screen showed last
    OrderedMap<std::string, std::shared_ptr<PlayData_BattleSlot>> battleSlotDict;
    OrderedMap<std::string, int> killBattleSlotUnitCountDict;

    // Relics
    OrderedMap<std::string, std::shared_ptr<PlayData_Relic>> relicDict;
    std::vector<std::string> hadAndHasRelicList, ReserveGetRelicList;
    int getRelicCount = 0; // those of the start don't count

    // Tags, titles and deeds
    OrderedMap<std::string, int> tagDict;
    std::vector<std::shared_ptr<PlayData_Appellation>> appellationList; // only the title check changes it
    std::shared_ptr<PlayData_Appellation> topAppellation;               // or none
    std::vector<std::shared_ptr<PlayData_Appellation>> topAppellationHistoryList;
    OrderedMap<std::string, int> autoTagDict;    // what the titles held count as
    OrderedMap<std::string, bool> heldTitleDict; // their ids
    std::vector<AppellationNoticeText> addAppellationNoticeList;
    std::vector<int> newAchievementList;

    // Battles
    OrderedMap<std::string, int> killEnemyTagCountDict, killEnemyTagCountDict_thisBattle;
    int winningstreak_max = 0, winningstreak_count = 0, failcount = 0;
    bool noExitBattleslot_fatigue = true, noDamageUnit_fatigue = true;
    bool chapter10BattleClear_NoDeadNattleslot = false, chapter10BattleClear_NoDeadUnit = false;
    bool chapter10BattleClear_1waveclear = false, chapter10BattleClear_8battleunit = false;
    bool chapter10BattleClear_8nobattleunit = false;

    // Upgrades, and the rows seen through them
    OrderedMap<std::string, int> UpgradeLvDict;
    OrderedMap<std::string, std::shared_ptr<UserData_Skill>> skillDict;
    OrderedMap<std::string, std::shared_ptr<UserData_UnitSkill>> unitSkillDict;
    OrderedMap<std::string, std::shared_ptr<UserData_Projectile>> projectileDict;
    mutable std::optional<float> m_unitRevivalHP, m_nextStage_healRatio; // until PrepareUpgradeValue
    mutable std::optional<int> m_strongWind_DotDamage, m_lighting_damage1;

    // Encounters to come
    std::vector<std::shared_ptr<PlayData_DynamicCallStoryEncounter>> dynamcCallStoryEncounterList;
    int checkDynamicCallEncunterGrade = 0;                      // lower grades must wait for the next call window
    OrderedMap<std::string, std::string> RegisterEncounterDict; // location → encounter
    std::vector<StartAreaAndLabelCheck_ChangeSiteData> startAreaAndLabelCheck_ChangeSiteDataList;
    std::vector<StartAreaAndLabelCheck_AddLabel> startAreaAndLabelCheck_AddLabelList;
    std::vector<std::string> debug_allocDynamicEncounterList, debug_changeEncounterList; // a developer's wishes
};
