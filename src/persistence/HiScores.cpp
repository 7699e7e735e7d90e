/*
 * Keeps this device's best score, its details and a registered flag in the settings. A finished
 * run or a better score from the ranking goes through ProcessHiScore, which replaces score and
 * details together and marks them unregistered. GetCurrentHiscoreData reads the details back, or
 * rebuilds a record from older text entries. Score and details are separate keys, so clearing the
 * score alone leaves the details behind.
 */
#include "persistence/HiScores.h"

#include "engine/core/Engine.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "persistence/LeaderboardController.h"
#include "persistence/ScoreLines.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

int HiScores::GetHiScore() { return GameSettings().GetInt("hiscore2", kNone); }

std::string HiScores::GetUserID() { return DeviceId(); }

std::string HiScores::GetCurrentHistory_Mode()
{
    std::string modes;
    for (const std::string& mode : Run().modeList)
        modes += (modes.empty() ? "" : ",") + mode;
    return modes;
}

void HiScores::Keep(const RankingData& data)
{
    // The cast to int loses nothing for ProcessHiScore: one form passes an int, the other has
    // asked FitsHere first.
    GameSettings().SetInt("hiscore2", static_cast<int>(data.score));
    GameSettings().SetText("hiscore_detail", data.ToJson());
}

// ---- the end of a run --------------------------------------------------------------------------------------------

static RankingData RecordOfRun(int score)
{
    RankingData data;
    data.Init();
    data.score = score;
    // Two passes put the units with militiaPos set first. Both lists grow together, so the same
    // index means the same unit.
    for (bool militia : {true, false})
        for (const auto& unit : Explore().lastHeroList)
            if (unit->militiaPos == militia)
            {
                data.unitUIDList.push_back(unit->originalGameData->uid);
                data.unitLvList.push_back(unit->upgradeLv);
            }
    for (const std::string& id : Run().modeList)
        if (const auto mode = GameDataManager::Instance().GetGameMode(id, true))
            data.startModeUIDList.push_back(mode->uid);
    ScoreLines::GetCurrentHistory_Desc1(ScoreLines::Column::All, &data.scoreDetailDict);
    ScoreLines::GetCurrentHistory_Desc2(nullptr, &data.scoreDetailDict);
    return data;
}

void HiScores::ProcessHiScore(int score)
{
    // With no score kept GetHiScore is the lowest int, so a first score needn't be above zero to
    // be kept. An equal score doesn't replace the old one.
    if (score == UserDataManager::kNoRankedScore || GetHiScore() >= score)
        return;
    allowRegisterHiScore = true;
    Keep(RecordOfRun(score));
    SetRegisterHiScore(false);
}

void HiScores::ProcessHiScore(const UserScore& score)
{
    if (score.Score <= GetHiScore() || !score.FitsHere() || score.UserID != GetUserID())
        return;
    allowRegisterHiScore = true;
    Keep(score.ToRankingData());
    SetRegisterHiScore(false);
}

std::optional<RankingData> HiScores::GetCurrentHiscoreData()
{
    const Settings& kept = GameSettings();
    // An empty userID is the sign that no usable details were read.
    if (RankingData data = RankingData::FromJson(kept.GetText("hiscore_detail")); !data.userID.empty())
        return data;
    if (NoHasHiScore())
        return {};
    RankingData old; // of a version that kept finished texts, or what is left of a damaged one
    old.userID = GetUserID();
    old.timestamp = ScoreClock();
    old.score = GetHiScore();
    old.old_hiscore_unitList = kept.GetText("hiscore_unit");
    old.old_hiscore_mode = kept.GetText("hiscore_mode");
    old.old_hiscore_desc0 = kept.GetText("hiscore_desc0");
    old.old_hiscore_desc1 = kept.GetText("hiscore_desc1");
    old.old_hiscore_desc2 = kept.GetText("hiscore_desc2");
    old.old_hiscore_desc2_2 = kept.GetText("hiscore_desc2_2");
    return old;
}

// ---- registered or not -------------------------------------------------------------------------------------------

bool HiScores::GetRegisterHiScore() { return NoHasHiScore() || GameSettings().GetInt("registerhiscore") != 0; }
void HiScores::SetRegisterHiScore(bool registered) { GameSettings().SetInt("registerhiscore", registered); }

bool HiScores::HasUnregisteredHiScore()
{
    const Settings& kept = GameSettings();
    // The flag is read directly, because GetRegisterHiScore says true when there is no score and
    // would hide details left without one.
    return kept.GetInt("registerhiscore") == 0 && (!NoHasHiScore() || !kept.GetText("hiscore_detail").empty());
}

void HiScores::ClearHiScore()
{
    GameSettings().Delete("hiscore");
    GameSettings().Delete("hiscore2");
}

void HiScores::ForgetRankings()
{
    for (const char* key : {"myRankingGetTime", "rankingGetTime", "myRankingGetTime_ver2", "rankingGetTime_ver2"})
        GameSettings().Delete(key);
}

bool HiScores::ClearUnregisteredHiScore()
{
    if (!HasUnregisteredHiScore())
        return false;
    // Removes only the score keys; the loop below takes the details and the flag, after which
    // HasUnregisteredHiScore is false.
    ClearHiScore();
    for (const char* key : {"hiscore_detail", "registerhiscore", "myranking"})
        GameSettings().Delete(key);
    ForgetRankings();
    GameSettings().Flush();
    allowRegisterHiScore = false;
    return true;
}
