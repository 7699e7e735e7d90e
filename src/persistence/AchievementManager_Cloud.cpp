/*
 * Turns lasting progress into a list of records for the cloud, and back. On the way out, records
 * are gathered from the achievements, the settings and the tables, then written as text and
 * enciphered. On the way in, the text is deciphered and read, merged with the local records and
 * put in place of what is kept. A reserved cloud copy waits in reservedSaveData until
 * ProcessReserveSetAchievementData merges it.
 */
#include "engine/core/Settings.h"
#include "engine/services/Cipher.h"
#include "engine/services/Records.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "persistence/AchievementManager.h"
#include "runstate/GameModes.h"

// A record is named by its id alone: an achievement or a game mode by its own, the others by "$" and their key.
static constexpr std::string_view kGameOverCount = "gameovercount", kUnitUpgrade = "unitupgrade_";

// Marked("unitupgrade_", "u1") gives "$unitupgrade_u1". Without the "$" it is the key in the
// settings, so kUnitUpgrade must stay equal to the prefix in UpgradeKey.
static std::string Marked(std::string_view key, std::string_view id = "")
{
    return std::string("$").append(key).append(id);
}

AchievementManager::Records AchievementManager::GetAchievementData_Array()
{
    InitAchievement(false);
    Records records;
    for (const auto& [id, achievement] : achievementDict)
        records.push_back(achievement->GetSavedData());
    records.push_back({Marked(kGameOverCount), GetGameOverCount()});
    // Only upgraded units and owned modes get a record, while achievements are listed even at 0.
    for (const auto& [id, unit] : GameDataManager::Instance().unitDict)
        if (int upgraded = GetUnitUpgrade(id); upgraded > 0)
            records.push_back({Marked(kUnitUpgrade, id), upgraded});
    for (const auto& mode : GameDataManager::Instance().gameModeList)
        if (GameSettings().GetInt(mode->id) > 0)
            records.push_back({mode->id, 0, true, true});
    return records;
}

std::string AchievementManager::GetAchievementDataString() { return WriteRecord(GetAchievementData_Array()); }

std::string AchievementManager::GetAchievementData() { return EncryptAchievementData(GetAchievementData_Array()); }

std::string AchievementManager::EncryptAchievementData(Records records)
{
    return Encipher(WriteRecord(records), DataFileKey());
}

std::optional<std::string> AchievementManager::DecryptAchievementData(std::string_view data)
{
    return Decipher(data, DataFileKey());
}

std::optional<AchievementManager::Records> AchievementManager::DecryptAchievementData_Array(std::string_view data)
{
    if (data.empty())
        return {};
    // Empty data, data that can't be deciphered and text that can't be read all give nullopt,
    // which a caller can tell from a list without records.
    const std::optional<std::string> text = DecryptAchievementData(data);
    return text ? ConvertAchievementData_String(*text) : std::nullopt;
}

std::optional<AchievementManager::Records> AchievementManager::ConvertAchievementData_String(std::string_view data)
{
    Records records;
    return !data.empty() && ReadRecord(data, records) ? std::optional(std::move(records)) : std::nullopt;
}

AchievementManager::Records AchievementManager::MergeAchievementData(const Records& cloud, const Records& local)
{
    OrderedMap<std::string, Record> merged; // a damaged copy may name an id twice
    for (const Records* side : {&cloud, &local})
        for (const Record& record : *side)
        {
            // The first record of an id is copied in, and later ones only add to it: 5 and clear
            // in the cloud with 8 and open here gives 8 and clear.
            Record* known = merged.Get(record.id);
            if (!known)
                known = &(merged[record.id] = record);
            known->clear = known->clear || record.clear;
            known->value = std::max(known->value, record.value);
        }
    Records result;
    for (auto& [id, record] : merged)
        result.push_back(std::move(record));
    return result;
}

void AchievementManager::SetAchievementData(const Records& data)
{
    const GameDataManager& tables = GameDataManager::Instance();
    Settings& kept = GameSettings();
    // Clears first, so that what the data doesn't name is gone afterwards. Game modes aren't part
    // of this.
    ForgetAll();
    for (const Record& record : data)
    {
        // Ids that the tables don't know are dropped, so a copy can't leave keys that nothing here
        // would delete.
        if (tables.achievementDict.contains(record.id))
            SetAchievement(record.id, record.value, record.clear);
        if (tables.gameModeDict.contains(record.id)) // those owned here stay owned
            kept.SetInt(record.id, 1);
        if (record.id == Marked(kGameOverCount))
            kept.SetInt(kGameOverCount, record.value);
        const std::string upgrade = Marked(kUnitUpgrade);
        // Cutting off the "$" leaves the key that GetUnitUpgrade reads. Any value becomes 1.
        if (record.id.starts_with(upgrade) && tables.unitDict.contains(record.id.substr(upgrade.size())))
            kept.SetInt(record.id.substr(1), 1);
    }
    kept.Flush();
    // The records still hold the old progress, so they are rebuilt once the settings are complete.
    InitAchievement(true);
    UpdateProcessMainAchievement();
    GameModes::LoadMode();
}

void AchievementManager::ProcessReserveSetAchievementData()
{
    if (!reservedSaveData)
        return;
    // Empties the reservation before the merge, so a second call does nothing.
    const Records cloud = *std::exchange(reservedSaveData, std::nullopt);
    SetAchievementData(MergeAchievementData(cloud, GetAchievementData_Array()));
}
