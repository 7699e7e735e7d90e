#pragma once

#include "persistence/RankingData.h"

#include <optional>

struct UserScore;

// The best run of this device, and whether the ranking knows of it. It stands in the settings.
struct HiScores
{
    static constexpr int kNone = std::numeric_limits<int>::min();

    static int GetHiScore();
    static bool NoHasHiScore() { return GetHiScore() == kNone; }
    static std::optional<RankingData> GetCurrentHiscoreData();
    static void ProcessHiScore(int score);              // a run has ended with it: kept if it is better
    static void ProcessHiScore(const UserScore& score); // the ranking has a better one of this device
    static void Keep(const RankingData& data);          // in place of the one before
    static void ClearHiScore();

    static bool GetRegisterHiScore(); // there is nothing to register
    static void SetRegisterHiScore(bool registered);
    static bool HasUnregisteredHiScore();
    static bool ClearUnregisteredHiScore(); // false: there is none
    static void ForgetRankings();           // what the ranking answered is old: it is asked again

    static inline bool allowRegisterHiScore = false; // the lobby asks for a name once

    static std::string GetUserID();              // under which this device's scores are ranked
    static std::string GetCurrentHistory_Mode(); // of the run, with commas
};
