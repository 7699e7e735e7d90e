#include "explore/RunEnd.h"

#include "analytics/JourneyEvents.h"
#include "engine/core/Engine.h"
#include "explore/ExploreScreen.h"
#include "explore/GameoverTip.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Score.h"
#include "persistence/AchievementManager.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SlainFoes.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/Notices.h"

// At the very last: a game that is killed in between still has the camp, or has kept all that the run earned.
static void ForgetSave()
{
    SlainFoes::Keep(SlainFoes::Reached());
    SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
}

// ---- lost ---------------------------------------------------------------------------------------------------------

bool RunEnd::RequestCheckGameOver_NoUnit()
{
    if (!Run().unitList.empty())
        return false;
    if (!Explore().gameOver())
        GameOver("게임오버-유닛전멸");
    return true;
}

void RunEnd::GameOver_Battle()
{
    if (!Explore().gameOver())
        GameOver("게임오버-전투패배");
}

void RunEnd::GameOver(const char* logTitle)
{
    const bool leftAllLying = Explore().moving2();
    JourneyEvents::Log_FireBase_GameOver();
    journey.Enter(Phase::Over);
    AchievementManager::Instance().AddGameOverCount();
    Run().unitList.clear();
    journey.Screen().HideWeather();
    journey.Screen().ShowGameOver(GetGameoverTip(), leftAllLying);
    RunHostNow().SendLog(logTitle, "", true);
    ForgetSave();
}

// ---- cleared ------------------------------------------------------------------------------------------------------

static std::vector<std::string> MessagesOfScore()
{
    std::vector<std::string> messages;
    for (const auto& row : GameDataManager::Instance().scoreList)
        if (!row->gameClearMessage.empty() && Run().AbleGetScore(*row))
            messages.push_back(GameDataManager::Instance().CheckAndSetLanguageStr(row->gameClearMessage));
    return messages;
}

void RunEnd::GameClear()
{
    if (Explore().gameOver())
        return;
    std::vector<std::string> messages = MessagesOfScore();
    RunHostNow().ProcessHiScore(Run().GetScore());
    JourneyEvents::Log_FireBase_EndChapter(Run().maxChapter());
    JourneyEvents::Log_FireBase_GameOver();
    journey.Enter(Phase::Over);
    RunHostNow().SendLog("게임클리어", "", true);
    AchievementManager::Instance().CheckAndProcessInGameClear();
    ForgetSave();
    journey.Lead(coViewGetNewAchievementInGameClear(std::move(messages)));
}

// First what made this run a special one, then what it has earned, and the end itself.
Routine RunEnd::coViewGetNewAchievementInGameClear(std::vector<std::string> messages)
{
    journey.Screen().ShowWayBehind();
    for (const std::string& message : messages)
        if (WindowMessageBox::sInstance)
        {
            WindowMessageBox::sInstance->Show(message, GameDataManager::Instance().GetText("text_ok"), {});
            co_await While([] { return IsShown<WindowMessageBox>(); });
        }
    const RoutineHandle notices = Notices::ViewNewAchievement();
    co_await Ended(notices);
    journey.Screen().ShowGameClear();
}
