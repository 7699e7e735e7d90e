#include "runstate/GameModes.h"

#include "engine/core/Settings.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

static constexpr std::string_view kNewModes = "GetNewMode", kNewRelics = "GetNewUnlockRelic";

// What everybody has is no news, also in a journey whose tables name it otherwise than the newest.
static bool IsEarned(const OriginalGameData_GameMode& mode) { return !mode.condition_tags.empty(); }

void GameModes::LoadMode()
{
    ModeList.clear();
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        if (!IsEarned(*mode) || GameSettings().GetInt(id) > 0)
            ModeList.push_back(id);
}

bool GameModes::HasMode(std::string_view id) { return Contains(ModeList, id); }

void GameModes::SetMode(std::string_view id, bool owned)
{
    if (owned)
    {
        if (!HasMode(id))
        {
            ViewNewModeInfo(id);
            ModeList.emplace_back(id);
        }
        GameSettings().SetInt(id, 1);
    }
    else
    {
        if (auto found = std::ranges::find(ModeList, id); found != ModeList.end())
            ModeList.erase(found);
        GameSettings().Delete(id);
    }
    RunHostNow().RequsetSaveDataToCloud();
}

void GameModes::Cheat_GetAllMode()
{
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        SetMode(id, true);
}

void GameModes::ClearAllMode()
{
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        if (IsEarned(*mode))
            SetMode(id, false);
}

void GameModes::CheckAndProcessNewMode()
{
    if (Explore().speedCheckMode || !UserDataManager::sInstance)
        return;
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        if (IsEarned(*mode) && !HasMode(id) &&
            UserDataManager::TagCheck(mode->condition_HasTagDict, mode->condition_HasNotTagDict))
        {
            SetMode(id, true);
            AddNewModeInfo(id);
        }
}

// ---- what is still to be told -------------------------------------------------------------------------------------

static void Add(std::string_view list, std::string_view id)
{
    const std::string before = GameSettings().GetText(list);
    GameSettings().SetText(list, before.empty() ? std::string(id) : before + "," + std::string(id));
}

void GameModes::AddNewModeInfo(std::string_view id) { Add(kNewModes, id); }
std::string GameModes::GetNewModeInfo() { return GameSettings().GetText(kNewModes); }
void GameModes::ClearNewModeInfo() { GameSettings().Delete(kNewModes); }

std::string GameModes::GetAndDeleteNoewModeInfo()
{
    std::string ids = GetNewModeInfo();
    ClearNewModeInfo();
    return ids;
}

void GameModes::AddNewUnlockRelicInfo(std::string_view id) { Add(kNewRelics, id); }
std::string GameModes::GetNewUnlockRelicInfo() { return GameSettings().GetText(kNewRelics); }
void GameModes::ClearNewUnlockRelicInfo() { GameSettings().Delete(kNewRelics); }
