#pragma once

#include "runstate/RunData.h"

class PlayData_SiteInArea;
enum class eDynamicCallStoryEncounterTiming : int;
enum class eUnitState_Type : int;
enum class eUnit_Type : int;
enum class eUpgradeStatName : int;
enum class eUpgrade_Type : int;
struct OriginalGameData_Appellation;
struct OriginalGameData_GameMode;
struct OriginalGameData_Score;
struct Saved_PlayData_BattleSlot;
struct Saved_PlayData_DynamicCallStoryEncounter;
struct Saved_PlayData_Relic;
struct Saved_PlayData_Unit;
struct Saved_UserDataManager;
struct TagCondition;

// The state of the current run, and the rules by which it changes. A run state works alone; what it asks of the later
// parts of the game goes through RunHost.
class UserDataManager : public RunData
{
public:
    static inline UserDataManager* sInstance = nullptr; // the newest one; null while there is none

    UserDataManager(); // a run without game modes
    ~UserDataManager();
    UserDataManager(const UserDataManager&) = delete;
    UserDataManager& operator=(const UserDataManager&) = delete;

    // The player data of a run: the developer's, else the first one used, unless a game mode brings its own
    static inline std::string playerDataID = "player", playerDataID_origin, playerDataID2;
    static std::string GetPlayerID(const std::vector<std::string>& modeList);
    void Init(std::vector<std::string> modes = {}, std::string playerID = {}); // a new run
    void Reset() { Init(); }

    // Saving. The soldiers are saved beside the run. A run that can't be restored leaves this one as it is. The tags
    // come back last, by a call of their own; until then the run earns neither titles nor game modes.
    Saved_UserDataManager GetSavedData();
    bool SetSavedData(const Saved_UserDataManager& data, const std::vector<Saved_PlayData_Unit>& units);
    void SetSavedData_Tag(const Saved_UserDataManager& data);

    // Resources. None falls below 0; whether one can afford something is the caller's question.
    void SetGold(int value);
    void SetPowder(int value);
    void SetFatigue(int value); // from 0 to fatigueMax
    void SetPotion(int value);
    void SetArrow_fire(int value);
    void SetArrow_thunder(int value);
    void SetTotalArrow(int value);
    int costPowder_arrow_fire();
    int costPowder_arrow_Thunder();

    // The party
    std::shared_ptr<PlayData_Unit> CreateUnit(std::string_view unitID, bool noAdd = false); // null: no such soldier
    std::shared_ptr<PlayData_Unit> CreateUnit(const Saved_PlayData_Unit& saved);
    void RemoveUnit(std::string_view unitID); // the first of his kind
    void RemoveUnit(int uniqueID, bool spirit);
    void DischargeUnit(int uniqueID);                          // with a goodbye: he isn't lost
    void TurnAway(const std::shared_ptr<PlayData_Unit>& unit); // who still waits for a place: the band keeps its own
    void AddMissingUnit(std::string_view unitID);
    bool AbleGetUnit(std::string_view unitID) const; // he may still join: he never did, doesn't wait, isn't promised

    // The formation: the place of the soldier unitIndexCnt of unitMaxCnt
    FormationPlace GetPos(eUnit_Type type, int unitIndexCnt, int unitMaxCnt) const;
    static FormationPlace GetPos_OtherUnit(int unitIndexCnt, int unitMaxCnt, const std::vector<int>& posList,
                                           bool autoRange);

    // Battle slots: soldiers of a slot that gathers them, calls of another
    void AddBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount);
    void SetBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount);
    void RemoveBattleSlotUnitAndCallCount(std::string_view battleSlotID, int unitOrCallCount);
    void CheckAndAddBattleSlotUnitAndCallCount(std::string_view battleSlotID, int lost);
    int GetAbleAddBattleSlotUnitAndCallCount(std::string_view battleSlotID) const; // the room left

    // Healing and revival; shares are of maxHP. Only revival helps the fallen.
    void UseHealAllUnit(); // a potion for all; asks first if that leaves somebody lying
    void ProcessUseHealUnit();
    bool UseHeal2(PlayData_Unit& unit); // a potion for one fallen
    void UnitHealAndDamage(PlayData_Unit& unit, float share);
    void AllUnitHealAndDamage(float share);
    void UnitRevival(PlayData_Unit& unit, bool fullHPHeal);
    void AllUnitRevival();
    void UnitSetHPPercent_NoHeal(PlayData_Unit& unit, float share);
    void AllUnitSetHPPercent_NoHeal(float share);

    // Values of the player data, of upgrades and of the party together
    float unitFatalHPProb() const;
    float unitRevivalHP() const;
    float nextStage_healRatio() const;
    float nextStage_Damage_healRatio() const;
    int nextStage_addFatigue() const;
    float nextStage_subUnitDeadProb() const;
    int nextStage_KillBattleSlotUnit() const; // drawn anew each time
    bool statusEffect_Fire_Explosion() const;
    float statusEffect_Fire_Explosion_Range() const;
    std::string statusEffect_Fire_Explosion_Effect() const;
    int statusEffect_Fire_Explosion_Damage() const;
    float statusEffect_Fire_Explosion_DelayTime() const;
    float statusEffect_Fire_Explosion_Knockback() const;
    float statusEffect_Fire_Explosion_KnockbackSufferResist() const;
    float statusEffect_Fire_Explosion_StunTime() const;
    Colour statusEffect_Fire_Explosion_RangeColor() const;
    int lighting_damage1() const;
    int strongWind_DotDamage() const;

    // Tags. Their names are compared in lower case, without blanks around. Names that begin with "@" end with the
    // chapter.
    int AddTagCount(std::string_view tagName, int count);
    int SubTagCount(std::string_view tagName, int count);
    void OnTag(std::string_view tagName);
    void OffTag(std::string_view tagName);
    void ResetLocalTag();
    void EnemyTagKillCount(std::string_view enemyTag, int count);

    // Conditions: what a term of the condition language is worth now
    int GetTagCount(std::string_view term, bool noCheckAppellation = false) const;
    int GetTagCount(const CountedTerm& term) const; // of a table row: quicker
    int GetTagCount(const TagCondition& term, bool noCheckAppellation = false) const;
    bool IsOnTag(std::string_view term) const { return GetTagCount(term) > 0; }
    // Of the current run; without one they hold.
    static bool TagCheck(const TermCounts& has, const TermCounts& hasNot);
    bool Meets(const TermCounts& has, const TermCounts& hasNot) const; // the same of this run
    static bool IsLabelAndTagCheck(const PlayData_SiteInArea* site, const std::vector<std::string>& hasLabels,
                                   const std::vector<std::string>& hasNotLabels, const TermCounts& has,
                                   const TermCounts& hasNot);

    // Titles
    void CheckAppellation(std::string_view addTag, std::string_view subTag); // grants and takes them
    bool AddAppellation(std::string_view id);
    bool isGetAppellation(std::string_view id) const;
    bool HasAppellation(std::string_view id) const { return isGetAppellation(id); }
    std::shared_ptr<PlayData_Appellation> GetTopAppellation() const { return topAppellation; }
    std::shared_ptr<PlayData_Appellation> GetLastAppellation() const; // or null
    void AddNewAchievementList(int achievement);

    // Scores
    bool AbleGetScore_OnlyConditionTag(const OriginalGameData_Score& row) const;
    bool AbleGetScore(const OriginalGameData_Score& row, std::optional<int> knownCount = {},
                      bool skipCheckTag = false) const;
    int GetCalcScoreAdd(const OriginalGameData_Score& row) const;
    float GetCalcScoreMul(const OriginalGameData_Score& row) const;
    int GetScore() const; // kNoRankedScore: this run can't be ranked
    static constexpr int kNoRankedScore = -9999;

    // Encounters
    static bool IsPlayedEncounter(std::string_view id);
    // One of the encounters whose chapter it is, if possible not a battle of this area again; empty: none.
    std::string SelectStageEncounter_ConditionCheck(const std::vector<std::string>& encounters,
                                                    bool onlyExecuteOne) const;
    std::string SelectStageEncounter_ChapterConditionCheck(const std::vector<std::string>& encounters,
                                                           bool onlyExecuteOne) const
    {
        return SelectStageEncounter_ConditionCheck(encounters, onlyExecuteOne);
    }

    // Stories that call themselves. A call window reaches from one reset to the next.
    using StoryCall = std::shared_ptr<PlayData_DynamicCallStoryEncounter>;
    bool GetCheckCondition_DynamicCallStoryEncounter(const PlayData_DynamicCallStoryEncounter& call,
                                                     const PlayData_SiteInArea* site,
                                                     eDynamicCallStoryEncounterTiming timing,
                                                     bool ignoreWaitBeforeProbCheck, bool ignoreProb,
                                                     bool ignoreWaitMoveCount) const;
    std::vector<StoryCall> GetCheckCondition_DynamicCallStoryEncounter(const PlayData_SiteInArea* site,
                                                                       eDynamicCallStoryEncounterTiming timing,
                                                                       bool ignoreWaitBeforeProbCheck,
                                                                       bool ignoreProb) const;
    bool GetCheckCondition_DynamicCallStoryEncounter(std::string_view encounterID, const PlayData_SiteInArea* site,
                                                     eDynamicCallStoryEncounterTiming timing,
                                                     bool ignoreWaitBeforeProbCheck, bool ignoreProb,
                                                     bool ignoreWaitMoveCount) const;
    std::vector<StoryCall>
    GetCheckCondition_DynamicCallStoryEncounter_CheckEncounter(const PlayData_SiteInArea* site,
                                                               const std::vector<std::string>& played) const;
    void SelectDynamicCallStoryEncounter(PlayData_DynamicCallStoryEncounter& call);
    void ResetDynamicCallStoryEncounter();
    void ProcessCount_DynamicCallStoryEncounter(const PlayData_SiteInArea* site,
                                                eDynamicCallStoryEncounterTiming timing,
                                                const std::vector<std::string>& played);
    void ProcessMoveCount_DynamicCallStoryEncounter();

    // Encounters that wait at a named location, and orders for the next area
    void RegisterEncounter(std::string_view location, std::string_view encounter);
    void UnRegisterEncounter(std::string_view location);
    std::string GetRegisterEncounter(std::string_view location) const; // or empty
    std::string TakeRegisterEncounter(std::string_view location);      // it waits there no longer
    void ResetLocalRegisterEncounter();
    void Add_StartAreaAndLabelCheck_ChangeSite(std::string_view encounter, std::string_view needLabels,
                                               std::string_view prohibitedLabels, std::string_view siteID);
    void Add_StartAreaAndLabelCheck_AddLabel(std::string_view encounter, std::string_view needLabels,
                                             std::string_view prohibitedLabels, std::string_view addLabels,
                                             int count_min, int count_max);

    // Relics
    static bool IsUnlockRelic(std::string_view id); // it can appear at all
    bool AbleGetRelic(std::string_view id, bool checkHad) const;
    bool AddRelic(std::string_view id, bool checkHad, bool initRelic);
    bool RemoveRelic(std::string_view id);
    bool UseRelic(std::string_view id);
    // The slot that a relic calls, with as many calls as there are of the relic; null if it calls none or isn't held.
    std::shared_ptr<PlayData_BattleSlot> OpenBattleSlotOfRelic(std::string_view id);
    bool GetNewRelic() const;
    bool GetRecommandRelic() const;
    int GetAllRelicCount(bool onlyOutGame) const;

    // Upgrades, and what those owned add to a stat
    void Upgrade(std::string_view upgradeID, int lv, bool noUsePowder, bool init); // to that level
    bool AbleUpgrade(std::string_view id, bool powercheck_skip) const;
    bool AbleUpgrade() const; // any of them
    bool AllUpgradeComplete() const;
    void UpgradeReset_OnlyTest() { UpgradeLvDict.clear(); }
    void PrepareUpgradeValue(); // forgets every value that upgrades went into
    float GetUpgradeStat(eUnit_Type unitType, eUnitState_Type unitState, std::string_view unitid,
                         std::string_view group, eUpgradeStatName statName, bool noGetAllState = false) const;
    float GetUpgradeStat(eUnit_Type unitType, eUnitState_Type unitState, eUpgradeStatName statName,
                         bool noGetAllState = false) const;
    float GetUpgradeTargetIDStat(eUpgrade_Type type, std::string_view targetid, eUpgradeStatName statName) const;
    float GetUpgradeTargetIDStat_UnitGroup(eUnitState_Type unitState, std::string_view group, eUpgradeStatName statName,
                                           bool noGetAllState = false) const;
    std::vector<std::string> GetUpgradeStat_Str(eUnit_Type unitType, eUnitState_Type unitState, std::string_view unitid,
                                                std::string_view group, eUpgradeStatName statName) const;

    // Rows seen through the upgrades; null if the table has none
    std::shared_ptr<UserData_Skill> GetSkillData(std::string_view id, bool errorlog);
    std::shared_ptr<UserData_UnitSkill> GetUnitSkillData(std::string_view id, bool errorlog);
    std::shared_ptr<UserData_Projectile> GetProjectileData(std::string_view id, bool errorlog);

    // Kept over the runs, in the settings
    static std::string lastMoveSiteID();
    static int saveload_count();
    static int saveload_viewmsg_count();
    static void SetLastMoveSiteID(std::string_view value);
    static void SetSaveload_count(int value);
    static void SetSaveload_viewmsg_count(int value);

private:
    // Init, and its stages
    static std::string PlayerDataOf(const std::vector<std::string>& modes, std::string id);
    void StartRun(std::vector<std::string> modes, const std::string& playerID);
    void ChoosePlayerData(const std::string& playerID);
    void TakeSkills(const std::vector<std::string>& skills);
    void TakeResources();
    void TakeBelongings();
    void ListRelicsForModes();
    void TakeGameModes();
    void TakeGameMode(const OriginalGameData_GameMode& mode);
    void TakeRelicsOfMode(const OriginalGameData_GameMode& mode);
    std::string DrawRelicForMode() const; // or empty
    void TakeSoldiers();
    void ListStoryCalls();
    void MarkClearedAchievements();

    void CheckNewModes(); // the player may have earned a game mode
    void KeepKnownUpgrades();
    void RestoreUnits(const std::vector<Saved_PlayData_Unit>& units);
    void RestoreBattleSlots(const OrderedMap<std::string, Saved_PlayData_BattleSlot>& slots);
    void RestoreRelics(const OrderedMap<std::string, Saved_PlayData_Relic>& relics);
    void RestoreStoryCalls(const std::vector<Saved_PlayData_DynamicCallStoryEncounter>& saved);
    void RestoreTitles(const Saved_UserDataManager& data);
    void IndexTitles();
    bool TitleHolds(const OriginalGameData_Appellation& row) const;
    void TakeLostTitles(std::vector<std::string>& messages);
    void GrantTitles(std::vector<std::string>& messages);
    bool ChooseTopTitle(std::string_view addTag, std::string_view subTag, std::vector<std::string>& messages);

    // While a saved run is put together, what it holds must not earn titles and game modes.
    bool restoring = false;
};

inline UserDataManager& Run() { return *UserDataManager::sInstance; } // where there is one

// What belongs to the run's difficulty
template <class T>
T ByDifficulty(T easy, T normal, T hard)
{
    return Run().IsOnTag("EASYMODE") ? easy : Run().IsOnTag("HARDMODE") ? hard : normal;
}
