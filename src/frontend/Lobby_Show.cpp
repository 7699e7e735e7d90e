// How the lobby comes, and what it tells then.

#include "analytics/AnalyticsGate.h"
#include "engine/core/Engine.h"
#include "engine/core/Memory.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "explore/ExploreProcess.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/LobbyBackdrop.h"
#include "frontend/WindowNewMode.h"
#include "frontend/Window_PrivacyPolicy.h"
#include "frontend/Window_RankingInputName.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AchievementManager.h"
#include "persistence/HiScores.h"
#include "persistence/JourneyFiles.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/SafeModeManager.h"
#include "screens/Notices.h"
#include "screens/WindowSpeedCheck.h"

void Lobby::ReadNewestData()
{
    JourneyFiles::ReadNewest();
    GameDataManager::Instance().AllLoadGameDataTable(true);
    AchievementManager::Instance().InitAchievement(true);
    ReturnFreeMemory(); // the journey's, and that of the tables before
}

void Lobby::ShowJourney(bool isShown)
{
    const ExploreProcess* journey = ExploreProcess::sInstance;
    if (!journey)
        return;
    journey->object->Get<Panel>()->SetAlpha(isShown);
    journey->UI->SetAlpha(isShown);
    journey->marchRenderTexture->SetActive(isShown);
}

void Lobby::PlayMusic()
{
    if (SoundManager::instance().playedBGM() != "introbgm")
        SoundManager::instance().PlayBGM("introbgm");
}

Routine Lobby::coShow(bool gotoSelectMode)
{
    const bool isFirst = std::exchange(firstShow, false);
    const RoutineHandle opening = StartRoutine(isFirst ? coFirstShow(gotoSelectMode) : coShowAgain(gotoSelectMode));
    co_await Ended(opening);
    SafeModeManager::firstExecute = false;
    const RoutineHandle news = StartRoutine(coTellNews());
    co_await Ended(news);
    RefreshProgress();
}

static constexpr const char* kPolicy = "text_privacypolicy";

// The privacy notice, if the player hasn't agreed to it yet
static std::string NewPolicy()
{
    const std::string policy = GameDataManager::Instance().GetText(kPolicy, true);
    return policy == GameSettings().GetText(kPolicy) ? "" : policy;
}

static bool IsMeasured() { return GameSettings().GetInt("autoConfig") != 0; }

// After a restart for memory's sake it comes out of the dark, else behind the start-up's picture.
Routine Lobby::coFirstShow(bool gotoSelectMode)
{
    Cover(gotoSelectMode && !SafeModeManager::firstExecute ? 1 : 0, 0);
    ShowPanel(nullptr);
    ReadNewestData();
    PlayMusic();
    co_await NextFrame();
    OpenFirstPanel(gotoSelectMode);
    panel_Top->SetAlpha(0);
    TweenAlpha::Begin(*panel_Top->object, 0.5f, 1);
    Cover(0);
    const RoutineHandle questions = StartRoutine(coAskAtFirst());
    co_await Ended(questions);
    co_await Seconds(0.5f);
}

// After a journey
Routine Lobby::coShowAgain(bool gotoSelectMode)
{
    Cover(1, 0);
    ShowPanel(nullptr);
    co_await Seconds(0.5f);
    SoundManager::instance().StopAll(false);
    ReadNewestData();
    SoundManager::instance().PlayBGM("introbgm");
    co_await Seconds(0.2f);
    OpenFirstPanel(gotoSelectMode);
    panel_Top->SetAlpha(1);
    Cover(0);
    co_await Seconds(0.5f);
    if (HiScores::allowRegisterHiScore && !HiScores::GetRegisterHiScore())
        Window_RankingInputName::CheckAndRegsiterRanking();
}

// ---- at the first start ------------------------------------------------------------------------------------------

static void StartAnalytics()
{
    constexpr float kSession = 30 * 60; // seconds
    GameAnalytics().CheckDependencies([](bool available) {
        if (!available)
            return LogError("How the game is played can't be counted");
        GameAnalytics().SetUserId(DeviceId());
        GameAnalytics().SetInactivityTimeOut(kSession);
        AnalyticsGate::firebaseInit = true;
    });
}

// Nothing is counted before the player has agreed. He is asked again when the notice has changed. One question follows
// the other at once: no journey begins behind them.
Routine Lobby::coAskAtFirst()
{
    const std::string policy = NewPolicy();
    if (!policy.empty() && Window_PrivacyPolicy::sInstance)
    {
        Window_PrivacyPolicy::sInstance->Show();
        co_await While([] { return IsShown<Window_PrivacyPolicy>(); });
        GameSettings().SetText(kPolicy, policy);
    }
    if (!AnalyticsGate::firebaseInit)
        StartAnalytics();
    const RoutineHandle graphics = StartRoutine(coMeasureGraphics());
    co_await Ended(graphics);
}

// The lobby makes room for the battle that measures.
Routine Lobby::coMeasureGraphics()
{
    if (IsMeasured() || !WindowSpeedCheck::sInstance)
        co_return;
    WindowSpeedCheck::sInstance->Show();
    for (Object* part : {backdrop->object, mainPanel->object})
        part->SetActive(false);
    co_await While([] { return Explore().speedCheckMode; });
    backdrop->object->SetActive(true); // behind the result
    co_await While([] { return IsShown<WindowSpeedCheck>(); });
    mainPanel->object->SetActive(true);
    if (!SafeModeManager::safeMode)
        co_return;
    co_await While([] { return IsShown<WindowMessageBox>(); });
    WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText("text_safemode_startdesc"));
}

// ---- each time ---------------------------------------------------------------------------------------------------

// One thing after the other: who enters the ranking does that first, and has a look at it. Whatever can be pressed
// meanwhile does what it says.
Routine Lobby::coTellNews()
{
    HiScores::allowRegisterHiScore = false;
    if (WindowNewMode::sInstance && !GameModes::GetNewModeInfo().empty())
        co_await Seconds(0.3f);
    co_await While([] { return WindowManager::instance && WindowManager::instance->IsShowChild(); });
    const std::string modes = GameModes::GetAndDeleteNoewModeInfo();
    if (!modes.empty() && WindowNewMode::sInstance)
    {
        WindowNewMode::sInstance->Show(modes, 4);
        co_await While([] { return IsShown<WindowNewMode>(); });
    }
    const RoutineHandle achievements = StartRoutine(Notices::coNewAchievement());
    co_await Ended(achievements);
}
