#pragma once

#include "engine/core/OrderedMap.h"
#include "framework/Singleton.h"
#include "persistence/GlobalPlayData_Achievement.h"

#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Everything that outlasts the runs, besides game modes: achievements, game overs, soldiers that were ever upgraded.
// It stands in the settings and is copied to the cloud after each change.
class AchievementManager : public Singleton<AchievementManager>
{
public:
    GlobalPlayData_Achievement* GetAchievement(std::string_view id); // null if no row has this id
    void InitAchievement(bool reset); // builds the records, if need be; records that are there stay the same objects

    // What is kept
    int GetAchievement_Value(std::string_view id) const;
    bool GetAchievement_Clear(std::string_view id) const;
    void SetAchievement(std::string_view id, int value, bool clear);
    void KeepValues(const OrderedMap<std::string, int>& values); // by id; what is kept already stays, if it is more
    void DeleteAchievement(std::string_view id);
    void AddGameOverCount();
    int GetGameOverCount() const;
    void SetUnitUpgrade(std::string_view id);
    int GetUnitUpgrade(std::string_view id) const;
    bool IsAllUnitUpgrade() const; // every soldier who can be
    void ResetAchievement();       // the player begins anew; the saved run goes too

    // Check points: achievements whose time has come, and whose conditions hold, are cleared for good. True if any
    // changed.
    bool CheckAndProcessInLobby();
    bool CheckAndProcessInCamping();
    bool CheckAndProcessInBattle(); // counts the foes slain in it, too
    bool CheckAndProcessInGameClear();
    bool CheckAndProcessInUpgradeAfter();
    bool CheckAndProcessInStoryEncounter(); // told like titles, not by the queue

    // Cleared ones whose notice is still to be shown, oldest first. It outlasts the game's end.
    std::vector<std::string> newClearAchievementList;
    void SaveNewClearAchievement();
    void RemoveNewClearAchievement(const std::string& id); // it was shown, or can't be

    // Whether the list of deeds holds something that the player hasn't seen
    static inline std::string (*deedsInSight)() = nullptr; // a text that changes with that list
    void UpdateProcessMainAchievement();                   // it was seen
    bool IsUpdateProcessMainAchievement() const;

    // The cloud copy. Merging never loses what either side has.
    using Record = Saved_GlobalPlayData_AchievementAndGameMode;
    using Records = std::vector<Record>;
    Records GetAchievementData_Array();
    std::string GetAchievementDataString();
    std::string GetAchievementData(); // enciphered
    static std::optional<std::string> DecryptAchievementData(std::string_view data);
    static std::optional<Records> DecryptAchievementData_Array(std::string_view data);
    static std::optional<Records> ConvertAchievementData_String(std::string_view data);
    static std::string EncryptAchievementData(Records records);
    static Records MergeAchievementData(const Records& cloud, const Records& local);
    void SetAchievementData(const Records& data); // in place of what is kept
    void ReserveSetAchievementData(Records data) { reservedSaveData = std::move(data); }
    void ProcessReserveSetAchievementData(); // merges what was reserved, once

    // For developers
    void Cheat_SetAchievement(std::string_view id, int value);
    void AllGetAchievement();

private:
    friend class Singleton<AchievementManager>;
    AchievementManager() = default;

    enum class Told { InQueue, AsTitle };
    bool ClearThoseOf(std::initializer_list<eAchievementCheckType> types, Told told);
    void Clear(GlobalPlayData_Achievement& achievement, Told told);
    bool IsOldNews(const GlobalPlayData_Achievement& news) const;
    void ForgetAll();

    bool loaded = false;
    OrderedMap<std::string, std::unique_ptr<GlobalPlayData_Achievement>> achievementDict; // in the table's order
    std::optional<Records> reservedSaveData; // read from the cloud before the lobby could take it
};
