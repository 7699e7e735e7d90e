#pragma once

#include <string>
#include <string_view>
#include <vector>

// The game modes that the player owns. They outlast the runs that earned them: each stands in the settings under its
// id.
struct GameModes
{
    static inline std::vector<std::string> ModeList;    // owned
    static inline std::vector<std::string> viewNewMode; // marked as new in the lobby, also relics

    static void LoadMode();
    static bool HasMode(std::string_view id);
    static void SetMode(std::string_view id, bool owned);
    static void Cheat_GetAllMode();
    static void ClearAllMode();           // those that had to be earned
    static void CheckAndProcessNewMode(); // grants what the run has earned by now
    static void ViewNewModeInfo(std::string_view id) { viewNewMode.emplace_back(id); }

    // Earned, and not yet told: ids with commas between them
    static void AddNewModeInfo(std::string_view id);
    static std::string GetNewModeInfo();
    static void ClearNewModeInfo();
    static std::string GetAndDeleteNoewModeInfo();
    static void AddNewUnlockRelicInfo(std::string_view id);
    static std::string GetNewUnlockRelicInfo();
    static void ClearNewUnlockRelicInfo();
};
