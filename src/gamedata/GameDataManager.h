#pragma once

#include "framework/Singleton.h"
#include "gamedata/DataLists.h"
#include "gamedata/Languages.h"
#include "gamedata/RowModel.h"

#include <map>
#include <optional>
#include <unordered_map>

class PlayData_SiteInArea;
enum class eDiaryType : int;
enum class eEnemyState_Type : int;
enum class eUnitState_Type : int;
struct GameTable;
struct OriginalGameData_Achievement;
struct OriginalGameData_Appellation;
struct OriginalGameData_Area;
struct OriginalGameData_BattleSlot;
struct OriginalGameData_Chapter;
struct OriginalGameData_Diary;
struct OriginalGameData_DynamicCallStoryEncounter;
struct OriginalGameData_EncounterDirection;
struct OriginalGameData_Enemy;
struct OriginalGameData_EnemyActionPattern;
struct OriginalGameData_EnemyBuff;
struct OriginalGameData_EnemySkill;
struct OriginalGameData_EnemyState;
struct OriginalGameData_GameMode;
struct OriginalGameData_Language;
struct OriginalGameData_MarchUnitAndEnemy;
struct OriginalGameData_Package;
struct OriginalGameData_Place;
struct OriginalGameData_PlayerData;
struct OriginalGameData_PreviewSpawnTable;
struct OriginalGameData_Projectile;
struct OriginalGameData_Relic;
struct OriginalGameData_Reward;
struct OriginalGameData_Score;
struct OriginalGameData_Site;
struct OriginalGameData_SiteInfo;
struct OriginalGameData_Skill;
struct OriginalGameData_Stage;
struct OriginalGameData_StageChangeBGTable;
struct OriginalGameData_StageSpawnInfo;
struct OriginalGameData_StaticSite;
struct OriginalGameData_Store;
struct OriginalGameData_Text;
struct OriginalGameData_Unit;
struct OriginalGameData_UnitBuff;
struct OriginalGameData_UnitSkill;
struct OriginalGameData_UnitState;
struct OriginalGameData_Upgrade;

template <class T>
using TableDict = OrderedMap<std::string, TableRow<T>>;
template <class T>
using TableList = std::vector<TableRow<T>>;

// Where a package may stand for its encounters.
enum class PackageUse { StoryEncounter, RewardNextCounter, RewardBattleReward, SiteEncounterIDs, AreaDynamicSite };

// What to leave out when a package is opened.
struct PackageFilter
{
    const std::vector<std::string>* denieEncounterList = nullptr;
    bool denieprevBattle = false;
    const std::vector<std::string>* playedWaveList = nullptr; // first waves of the battles played
};

// The registry of the game's read-only data: 38 tables, the story script and the texts, with every lookup.
// Main thread only, apart from Instance().
class GameDataManager : public Singleton<GameDataManager>
{
public:
    eLanguages selectLanguage = eLanguages::KOREAN;

    // Loading. Tables come from the data cache, else from the copies that the game brings along.
    std::string AllLoadGameDataTable(bool refresh); // empty, or what the sites lack
    void LoadTextGameData();                        // the languages and texts only
    void ResetRead();                               // the next load reads everything anew
    void SetPlayerID(std::string_view id);          // the next load takes the table files that this player data names
    std::string GetTable(std::string_view defaultFileName) const;
    std::string_view storyEncounterFileName() const;

    // Lookups. Null on a miss, which goes to the console's error log if asked.
    TableRow<OriginalGameData_PlayerData> GetPlayerData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Stage> GetStageData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Reward> GetRewardData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Unit> GetUnitData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Unit> GetUnitData(int uid, bool errorlog) const;
    TableRow<OriginalGameData_UnitState> GetUnitStateData(std::string_view unitID, eUnitState_Type state,
                                                          bool errorlog) const;
    TableRow<OriginalGameData_Enemy> GetEnemyData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_EnemyState> GetEnemyStateData(std::string_view enemyID, eEnemyState_Type state,
                                                            bool errorlog) const;
    TableRow<OriginalGameData_Skill> GetSkillData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_UnitSkill> GetUnitSkillData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_UnitBuff> GetUnitBuffData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Area> GetAreaData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Site> GetSiteData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_StaticSite> GetStaticSite(std::string_view key) const;
    TableRow<OriginalGameData_EncounterDirection> GetEncounterDirectionData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Place> GetPlaceData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Store> GetStoreData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Projectile> GetProjectileData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Chapter> GetChapterData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_BattleSlot> GetBattleSlotData(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_MarchUnitAndEnemy> GetMarchUnitAndEnemy(bool enemy, std::string_view linkID,
                                                                      bool errorlog) const;
    TableRow<OriginalGameData_Relic> GetRelic(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_Appellation> GetAppellation(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_GameMode> GetGameMode(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_GameMode> GetGameMode(int uid, bool errorlog) const;
    TableRow<OriginalGameData_Score> GetScore(int uid, bool errorlog) const;
    TableRow<OriginalGameData_PreviewSpawnTable> GetPreviewSpawn(std::string_view id, bool errorlog) const;
    TableRow<OriginalGameData_DynamicCallStoryEncounter> GetDynamicCallStoryEncounter(std::string_view key,
                                                                                      bool errorlog) const;
    TableRow<OriginalGameData_EnemySkill> GetEnemySkill(std::string_view key, bool errorlog) const;
    TableRow<OriginalGameData_EnemyBuff> GetEnemyBuff(std::string_view key, bool errorlog) const;
    TableRow<OriginalGameData_Achievement> GetAchievement(std::string_view key, bool errorlog) const;
    TableRow<OriginalGameData_Upgrade> GetUpgradeData(std::string_view upgradeName, int level, bool errorlog) const;
    int GetUpgradeMaxLevel(std::string_view upgradeName, bool errorlog) const;
    // The first row for the site whose tags hold, and whose labels hold on the map's node if one is given.
    TableRow<OriginalGameData_SiteInfo> GetSiteInfoData(std::string_view id, const PlayData_SiteInArea* site,
                                                        bool errorlog) const;
    std::string SelectDiaryText(std::string_view situation, eDiaryType type, bool errorlog) const;

    // Rows that belong together, in table order; empty if there are none.
    const TableList<OriginalGameData_StageSpawnInfo>& GetSpawnGroup(std::string_view groupID) const;
    const TableList<OriginalGameData_EnemyActionPattern>& GetEnemyActionPatterns(std::string_view enemyID) const;

    // Texts in the selected language. They differ in what a missing key or an empty text gives; an empty answer
    // stands for none.
    std::string GetText(std::string_view id, bool ifempty_returnnull = false) const;
    std::string GetLanguageText(eLanguages language, std::string_view key, bool errorlog) const;
    std::string GetLanguageText(std::string_view key, bool errorlog, bool errorrt_null) const;
    // A text that is no key comes back as it is. Korean gets its particles and the chapter's number of evil towers.
    std::string CheckAndSetLanguageStr(std::string_view text, bool ifnullreturnnonull = true) const;
    std::string CheckAndSetLanguageStr(std::string_view text, eLanguages language, bool ifnullreturnnonull) const;

    // Packages: names that stand for several encounters.
    std::vector<std::string> ProcessPackage(const std::vector<std::string>& source, PackageUse use,
                                            const PackageFilter& filter = {}) const;
    std::vector<std::string> SelectInPackage(std::string_view packageID, PackageUse use,
                                             const PackageFilter& filter = {}) const;
    void ReservePackageInStoryEncounter(std::string_view packageID, std::string_view encounterID);
    void ResetReservePackageInStoryEncounter() { ReservePackageInStoryEncounterDict.clear(); }

    // The list files of the data cache
    void Init_GameLoaderScene();
    void RefreshGameDataTableList();
    void RefreshGameDataFileList();
    std::string GetLastedDataVer() const; // the oldest stamp of both lists, or "<Unknown>"
    void AllClearGamedataTable();
    void AllClearGamedataFile();
    bool SaveGameDataTable(std::string_view tableName, std::string_view ver, std::string_view data,
                           const DataSet& from = {});
    bool SaveGameDataFile(std::string_view fileName, std::string_view ver, std::string_view data,
                          const DataSet* from = nullptr); // none: the entry keeps what it says about its origin
    // Brings a file that comes with the game into the cache if it is missing there, or if what is there came with
    // another version of the game. What was downloaded stays. True if it was copied.
    bool CopyBuiltInFile(std::string_view name);
    void DevSavePreviewData() const;

    std::vector<GameDataTableInfo> gameDataTableList;
    std::vector<GameDataFileInfo> gameDataFileList;

    // The tables, each in its own order. Developer tools may add rows; the next load drops them.
    TableDict<OriginalGameData_Reward> rewardDict;
    TableDict<OriginalGameData_PlayerData> playerdataDict;
    TableDict<OriginalGameData_Enemy> enemyDict;
    TableDict<OriginalGameData_EnemyState> enemyStateDict;
    TableDict<OriginalGameData_Unit> unitDict;
    TableList<OriginalGameData_Unit> unitList;
    TableDict<OriginalGameData_UnitState> unitStateDict;
    TableDict<OriginalGameData_Stage> stageDict;
    TableDict<OriginalGameData_StageSpawnInfo> stageSpawnInfoDict;
    TableDict<OriginalGameData_Skill> skillDict;
    TableDict<OriginalGameData_UnitSkill> unitSkillDict;
    TableDict<OriginalGameData_UnitBuff> unitBuffDict;
    TableDict<OriginalGameData_Area> areaDict;
    TableList<OriginalGameData_StaticSite> staticSiteList;
    TableDict<OriginalGameData_Site> siteDict;
    OrderedMap<std::string, OrderedMap<int, TableRow<OriginalGameData_Upgrade>>> upgradeDict; // by name, then level
    TableDict<OriginalGameData_EncounterDirection> encounterDirectionDict;
    TableDict<OriginalGameData_Store> storeDict;
    TableDict<OriginalGameData_Place> placeDict;
    TableList<OriginalGameData_Diary> diaryList;
    TableDict<OriginalGameData_Projectile> projectileDict;
    TableDict<OriginalGameData_Chapter> chapterDict;
    TableDict<OriginalGameData_Package> packageDict;
    TableList<OriginalGameData_Text> textList;
    TableDict<OriginalGameData_BattleSlot> battleSlotDict;
    TableDict<OriginalGameData_MarchUnitAndEnemy> marchUnitAndEnemyDict;
    TableList<OriginalGameData_SiteInfo> siteInfoList;
    TableDict<OriginalGameData_DynamicCallStoryEncounter> dynamicCallStoryEncounterDict;
    TableList<OriginalGameData_Relic> relicList;
    TableDict<OriginalGameData_Relic> relicDict;
    TableDict<OriginalGameData_Appellation> appellationDict;
    TableList<OriginalGameData_GameMode> gameModeList;
    TableDict<OriginalGameData_GameMode> gameModeDict;
    TableList<OriginalGameData_GameMode> gameModeList_OnlyLegacy; // normal modes that conditions unlock
    TableList<OriginalGameData_Score> scoreList;
    TableList<OriginalGameData_StageChangeBGTable> stageChangeBGList;
    TableDict<OriginalGameData_PreviewSpawnTable> previewSpawnTableDict;
    TableDict<OriginalGameData_Language> languageDict;
    TableList<OriginalGameData_EnemyActionPattern> enemyActionPatternList;
    TableDict<OriginalGameData_EnemySkill> enemySkillDict;
    TableDict<OriginalGameData_EnemyBuff> enemyBuffDict;
    TableList<OriginalGameData_Achievement> achievementList;
    TableDict<OriginalGameData_Achievement> achievementDict;

    std::string storyEncounterScript;                     // the compiled stories of the selected language, or empty
    OrderedMap<std::string, std::string> changeTableDict; // table file → the file read in its place
    OrderedMap<std::string, std::string> ReservePackageInStoryEncounterDict; // package → its one encounter for now

private:
    friend class Singleton<GameDataManager>;
    GameDataManager() = default;

    // A table as its file has it. What other tables add goes into copies of its rows.
    struct TableFile
    {
        std::size_t stamp = 0; // of the stored bytes
        bool changed = false;  // by the last load
        std::vector<std::shared_ptr<iOriginalGameData>> rows;
    };

    // The stages of a load
    void ReadStoryScript();
    void ReadTable(const GameTable& table, const std::string& file);
    void FillContainers();
    void FillUnitsAndEnemies();
    void FillRewards();
    void FillAreas();
    void FillSites();
    void FillLanguagesAndTexts();
    void FillDiary();
    std::string SitesWithoutInfo() const;
    void CheckPackagesInAllChapters() const;
    void StartStoryRuntime();

    template <class Row>
    TableList<Row> RowsOf(std::string_view table) const;
    template <class Row>
    void Fill(TableDict<Row>& dict, std::string_view table) const;
    std::vector<std::string> OpenPackages(const std::vector<std::string>& ids, PackageUse use,
                                          bool heedReservations = false) const;
    bool StartsWithPlayedWave(std::string_view encounterID, const std::vector<std::string>* playedWaves) const;
    bool FitsChapter(std::string_view encounterID) const;

    bool loaded = false;
    bool listsRead = false;
    std::map<std::string, TableFile, std::less<>> tableFiles; // by table name
    std::string scriptName;
    std::size_t scriptStamp = 0, startedScriptStamp = 0; // of the script as read, and as last given to the story window
    std::unordered_map<std::string, TableList<OriginalGameData_StageSpawnInfo>, TextHash, std::equal_to<>> spawnGroups;
    std::unordered_map<std::string, TableList<OriginalGameData_EnemyActionPattern>, TextHash, std::equal_to<>>
        actionPatterns;
};
