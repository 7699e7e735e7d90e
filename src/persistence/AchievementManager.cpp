/*
 * Keeps achievements and other lasting progress in the settings, with records in memory built from
 * the achievement table. InitAchievement joins the two: the table gives the rows, the settings
 * their values and clear flags. The check points pick open records of certain types, clear them,
 * write them back and save the list of waiting notices. Settings and records are separate copies,
 * so code that changes one must update the other or rebuild with InitAchievement(true). Kills are
 * counted apart, in the counts of SlainFoes, until a goal is reached or Keep is called.
 */
#include "persistence/AchievementManager.h"

#include "analytics/AnalyticsGate.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/services/Analytics.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "persistence/PlatformGameCenterManager.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SlainFoes.h"
#include "runstate/UserDataManager.h"

// The prefixes are the format of the player's settings: with another one, progress already kept
// would no longer be found. ValueKey("a1") gives "achievement_a1".
static std::string KeyOf(std::string_view kind, std::string_view id) { return std::string(kind).append(id); }
static std::string ValueKey(std::string_view id) { return KeyOf("achievement_", id); }
static std::string ClearKey(std::string_view id) { return KeyOf("achievementclear_", id); }
static std::string UpgradeKey(std::string_view unitID) { return KeyOf("unitupgrade_", unitID); }

static void Log_FireBase_StartAchievementCheck()
{
    if (AnalyticsGate::IsOpen())
        GameAnalytics().LogEvent("Achievement");
}

static void Log_FireBase_GetAchievementCheck(const std::string& id)
{
    if (!AnalyticsGate::IsOpen())
        return;
    const Settings& kept = GameSettings();
    GameAnalytics().LogEvent("Achievement", {{"id", id},
                                             {"replayCount", kept.GetInt("replayCount")},
                                             {"replayCount2", kept.GetInt("replayCount2")},
                                             {"totalplaytime", kept.GetFloat("totalplaytime")}});
}

// ---- the records -------------------------------------------------------------------------------------------------

GlobalPlayData_Achievement* AchievementManager::GetAchievement(std::string_view id)
{
    InitAchievement(false);
    auto* found = achievementDict.Get(id);
    return found ? found->get() : nullptr;
}

void AchievementManager::InitAchievement(bool reset)
{
    if (loaded && !reset)
        return;
    // Builds the dictionary anew so that it follows the table's order, but moves known records
    // over. Pointers from GetAchievement thus stay valid as long as their row is still in the
    // table; records without a row go when this function ends.
    auto before = std::exchange(achievementDict, {});
    for (const auto& row : GameDataManager::Instance().achievementList)
    {
        auto* known = before.Get(row->id);
        auto record = known ? std::move(*known) : std::make_unique<GlobalPlayData_Achievement>(row->id);
        if (known)
            *record = GlobalPlayData_Achievement(row->id); // the table may have changed
        // Must follow the assignment above, which puts a fresh record in place of the old value
        // and clear flag.
        record->Restore(GetAchievement_Value(row->id), GetAchievement_Clear(row->id));
        achievementDict[row->id] = std::move(record);
    }
    Settings& kept = GameSettings();
    // The mark stays in the settings, so the start is logged once for a player, and again after
    // ResetAchievement, which deletes it.
    if (kept.GetText("firstcheck_achievement").empty())
    {
        kept.SetText("firstcheck_achievement", "1");
        Log_FireBase_StartAchievementCheck();
    }
    // The saved text replaces the list in memory, so ids added but not yet saved are lost here.
    // That is why the check points end with SaveNewClearAchievement.
    const std::string waiting = kept.GetText("new_achievement");
    newClearAchievementList = waiting.empty() ? std::vector<std::string>{} : Split(waiting, ",");
    loaded = true;
}

// ---- what is kept ------------------------------------------------------------------------------------------------

int AchievementManager::GetAchievement_Value(std::string_view id) const { return GameSettings().GetInt(ValueKey(id)); }

bool AchievementManager::GetAchievement_Clear(std::string_view id) const
{
    return GameSettings().GetInt(ClearKey(id)) != 0;
}

// Writes the settings only. The caller sets the record in achievementDict itself, as ClearThoseOf
// and CheckAndProcessInBattle do.
void AchievementManager::SetAchievement(std::string_view id, int value, bool clear)
{
    GameSettings().SetInt(ValueKey(id), value);
    GameSettings().SetInt(ClearKey(id), clear);
    PlatformGameCenterManager::RequsetSaveDataToCloud();
}

// The record in memory keeps its value until InitAchievement(true) restores it from the settings.
void AchievementManager::DeleteAchievement(std::string_view id)
{
    GameSettings().Delete(ValueKey(id));
    GameSettings().Delete(ClearKey(id));
    PlatformGameCenterManager::RequsetSaveDataToCloud();
}

void AchievementManager::AddGameOverCount()
{
    GameSettings().SetInt("gameovercount", GetGameOverCount() + 1);
    PlatformGameCenterManager::RequsetSaveDataToCloud();
}

int AchievementManager::GetGameOverCount() const { return GameSettings().GetInt("gameovercount"); }

// A mark and not a count: upgrading the same unit again writes 1 again.
void AchievementManager::SetUnitUpgrade(std::string_view id)
{
    GameSettings().SetInt(UpgradeKey(id), 1);
    PlatformGameCenterManager::RequsetSaveDataToCloud();
}

int AchievementManager::GetUnitUpgrade(std::string_view id) const { return GameSettings().GetInt(UpgradeKey(id)); }

// Units whose upgradeCostPowder is below 1 are passed over. If no unit has a cost, the answer is
// true.
bool AchievementManager::IsAllUnitUpgrade() const
{
    for (const auto& [id, unit] : GameDataManager::Instance().unitDict)
        if (unit->upgradeCostPowder >= 1 && GetUnitUpgrade(id) == 0)
            return false;
    return true;
}

// Goes by the ids in the tables, so keys of rows that the tables no longer have stay in the
// settings. The records aren't touched: both callers run InitAchievement(true) afterwards.
void AchievementManager::ForgetAll()
{
    Settings& kept = GameSettings();
    for (const auto& row : GameDataManager::Instance().achievementList)
        DeleteAchievement(row->id);
    for (const char* key : {"new_achievement", "gameovercount"})
        kept.Delete(key);
    for (const auto& [id, unit] : GameDataManager::Instance().unitDict)
        kept.Delete(UpgradeKey(id));
}

void AchievementManager::ResetAchievement()
{
    ForgetAll();
    // These are deleted here and not in ForgetAll, because SetAchievementData uses that too and
    // must leave them alone.
    for (const char* key : {"firstcheck_achievement", "replayCount", "replayCount2", "totalplaytime"})
        GameSettings().Delete(key);
    // Merging takes the greater value of both sides, so with the settings cleared alone, an old
    // cloud copy could bring the progress back.
    PlatformGameCenterManager::ReplaceCloudCopy();
    SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
    InitAchievement(true);
    UpdateProcessMainAchievement();
}

void AchievementManager::SaveNewClearAchievement()
{
    std::string ids;
    // Joins with commas, as InitAchievement splits them: "a" and "b" give "a,b". An id must
    // therefore hold no comma. The first one is told by its address, so an equal id further on
    // still gets its comma.
    for (const std::string& id : newClearAchievementList)
        ids += (&id == &newClearAchievementList.front() ? "" : ",") + id;
    GameSettings().SetText("new_achievement", ids);
}

void AchievementManager::RemoveNewClearAchievement(const std::string& id)
{
    // Takes out the first match only, and saves even if there was none.
    auto found = std::find(newClearAchievementList.begin(), newClearAchievementList.end(), id);
    if (found != newClearAchievementList.end())
        newClearAchievementList.erase(found);
    SaveNewClearAchievement();
}

// Without a hook the text is empty, for the one who remembers it as for the one who compares it.
static std::string DeedsInSight() { return AchievementManager::deedsInSight ? AchievementManager::deedsInSight() : ""; }

void AchievementManager::UpdateProcessMainAchievement()
{
    GameSettings().SetText("ProcessMainAchievement", DeedsInSight());
}

// Compares the text remembered when the deeds were last seen with the present one, so any
// difference counts as news, also when a deed has gone.
bool AchievementManager::IsUpdateProcessMainAchievement() const
{
    return GameSettings().GetText("ProcessMainAchievement") != DeedsInSight();
}

// ---- check points ------------------------------------------------------------------------------------------------

using eCheck = eAchievementCheckType;

bool AchievementManager::CheckAndProcessInLobby() { return ClearThoseOf({eCheck::LOBBY}, Told::InQueue); }
bool AchievementManager::CheckAndProcessInCamping()
{
    // Camping also clears what waits for the lobby.
    return ClearThoseOf({eCheck::LOBBY, eCheck::CAMPING}, Told::InQueue);
}
bool AchievementManager::CheckAndProcessInGameClear() { return ClearThoseOf({eCheck::GAMECLEAR}, Told::InQueue); }
bool AchievementManager::CheckAndProcessInUpgradeAfter() { return ClearThoseOf({eCheck::UPGRADEAFTER}, Told::InQueue); }
bool AchievementManager::CheckAndProcessInStoryEncounter()
{
    return ClearThoseOf({eCheck::STORYENCOUNTER}, Told::AsTitle);
}

static bool IsOpenFor(const GlobalPlayData_Achievement& achievement, std::initializer_list<eCheck> types)
{
    // The data must be tested before its check_type is read. What passes here has data, and Clear
    // and IsOldNews rely on that without testing again.
    return !achievement.clear() && achievement.data &&
           std::find(types.begin(), types.end(), achievement.data->check_type) != types.end() &&
           achievement.IsAble_CheckTag();
}

bool AchievementManager::ClearThoseOf(std::initializer_list<eCheck> types, Told told)
{
    InitAchievement(false);
    bool changed = false;
    for (auto& [id, achievement] : achievementDict)
        if (IsOpenFor(*achievement, types))
        {
            // Clear changes the record and may queue a notice; SetAchievement then keeps the flag
            // in the settings. The value stays as it was.
            Clear(*achievement, told);
            SetAchievement(id, achievement->value, true);
            changed = true;
        }
    SaveNewClearAchievement();
    return changed;
}

// What only now becomes known was done already. The row that makes a deed known stands before it, under its title.
bool AchievementManager::IsOldNews(const GlobalPlayData_Achievement& news) const
{
    const std::string& title = news.data->title;
    // Turns true only after the news itself has been passed, so neither it nor the rows before it
    // count. With rows A and B under one title, clearing A while B is clear is old news; clearing
    // B while A is clear is not.
    bool isLater = false;
    for (const auto& [id, other] : achievementDict)
    {
        if (isLater && !title.empty() && other->clear() && other->data && other->data->title == title)
            return true;
        isLater |= other.get() == &news;
    }
    return false;
}

void AchievementManager::Clear(GlobalPlayData_Achievement& achievement, Told told)
{
    // The flag is set and logged before the text is looked at, so achievements without a notice
    // are cleared all the same.
    achievement.SetClear(true);
    Log_FireBase_GetAchievementCheck(achievement.id);
    const std::string& text = achievement.data->successAlertText;
    if (text.empty() || IsOldNews(achievement))
        return;
    // Queued ids wait in newClearAchievementList until the caller saves it. A title goes to the
    // running journey instead; with no journey, it isn't told at all.
    if (told == Told::InQueue)
        newClearAchievementList.push_back(achievement.id);
    else if (UserDataManager::sInstance)
        Run().addAppellationNoticeList.push_back({.topAppellation = false, .text = text, .getRelicID = ""});
}

// Kill counts by achievement id. They can run ahead of the values in the settings until Keep
// passes counts to KeepValues.
static SlainFoes::Counts reached;

const SlainFoes::Counts& SlainFoes::Reached() { return reached; }
void SlainFoes::Begin(Counts counts) { reached = std::move(counts); }

// Also at the start, when no table is there yet
void SlainFoes::Keep(const Counts& counts) { AchievementManager::Instance().KeepValues(counts); }

void AchievementManager::KeepValues(const OrderedMap<std::string, int>& values)
{
    for (const auto& [id, value] : values)
    {
        // Values only rise: with 5 kept, 3 is skipped and 8 is written. The clear flag is left as
        // it was, even if the goal is now reached.
        if (value <= GetAchievement_Value(id))
            continue;
        // There may be no record yet, as this can run before InitAchievement. The settings are
        // written either way, and the record is restored from them later.
        if (auto* record = achievementDict.Get(id))
            (*record)->value = value;
        SetAchievement(id, value, GetAchievement_Clear(id));
    }
}

static int SlainInThisBattle(const GlobalPlayData_Achievement& achievement)
{
    // Null, and so 0, without a journey, without a tag, or if no such foe fell in this battle.
    const int* kills = UserDataManager::sInstance && !achievement.killEnemyTag.empty()
                           ? Run().killEnemyTagCountDict_thisBattle.Get(achievement.killEnemyTag)
                           : nullptr;
    return kills ? *kills : 0;
}

bool AchievementManager::CheckAndProcessInBattle()
{
    InitAchievement(false);
    bool changed = false;
    for (auto& [id, achievement] : achievementDict)
    {
        if (!IsOpenFor(*achievement, {eCheck::ENEMYTAGKILL, eCheck::BATTLEAFTER}))
            continue;
        const int kills = SlainInThisBattle(*achievement);
        // Starts from the greater of the two counts: with 4 reached, a value of 6 and 3 kills, it
        // becomes 9. Each call adds the battle's kills again, so this must run once for a battle.
        if (kills > 0)
            reached[id] = std::max(reached[id], achievement->value) + kills;
        // With a maxValue of 9, those 9 clear it. A BATTLEAFTER row needs no such count, since
        // IsOpenFor has tested its conditions. An ENEMYTAGKILL row short of its goal is left open,
        // its progress standing only in reached.
        if (kills > 0 && reached[id] >= achievement->maxValue)
        {
            achievement->value = reached[id];
            Clear(*achievement, Told::InQueue);
        }
        else if (achievement->data->check_type == eCheck::BATTLEAFTER)
            Clear(*achievement, Told::InQueue);
        else
            continue;
        SetAchievement(id, achievement->value, true);
        changed = true;
    }
    SaveNewClearAchievement();
    return changed;
}

// ---- for developers ----------------------------------------------------------------------------------------------

void AchievementManager::Cheat_SetAchievement(std::string_view id, int value)
{
    // Doesn't build the records itself, so before InitAchievement has run this finds nothing and
    // changes nothing.
    auto* found = achievementDict.Get(id);
    if (!found)
        return;
    GlobalPlayData_Achievement& achievement = **found;
    const bool wasClear = achievement.clear();
    achievement.value = value;
    // With a maxValue of 10, 10 clears it and 9 opens it again. Without a goal, exactly 1 clears
    // it and other values open it.
    achievement.SetClear(achievement.maxValue >= 1 ? value >= achievement.maxValue : value == 1);
    SetAchievement(id, value, achievement.clear());
    // A notice is due only when an open achievement became clear, not when a clear one is set
    // again.
    if (wasClear || !achievement.clear())
        return;
    if (achievement.data && !achievement.data->successAlertText.empty())
        newClearAchievementList.push_back(achievement.id);
    SaveNewClearAchievement();
}

void AchievementManager::AllGetAchievement()
{
    InitAchievement(true);
    for (auto& [id, achievement] : achievementDict)
    {
        // Sets the flag without going through Clear, so nothing is logged and no notice is queued.
        achievement->SetClear(true);
        achievement->value = achievement->maxValue;
        SetAchievement(id, achievement->maxValue, true);
    }
}
