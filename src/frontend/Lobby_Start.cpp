// From the lobby into a journey.

#include "engine/core/Engine.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "explore/ExploreProcess.h"
#include "framework/SoundManager.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameVersion.h"
#include "gamedata/JourneyNeeds.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/AchievementManager.h"
#include "persistence/JourneyFiles.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SlainFoes.h"
#include "runstate/GameModes.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserDataManager.h"

// Needs a living ExploreProcess. The result tells whether the saved journey could be loaded; if
// not, the caller has to bring the lobby back.
bool Lobby::ContinueSavedJourney()
{
    ShowJourney(true);
    return ExploreProcess::sInstance->LoadAndStart(std::string(SaveLoadHelper::kSlot));
}

// What he wasn't told yet he hears when he comes back.
bool Lobby::BeginToLeave()
{
    // Only the first call gets true, so a second touch during the fade starts no second journey.
    // The old routines are stopped before the caller starts the one that leaves; the other way
    // round that one would be stopped, too.
    if (std::exchange(isLeaving, true))
        return false;
    StopRoutines();
    return true;
}

void Lobby::OnClick_GameStart(Modes modeList)
{
    if (BeginToLeave())
        StartRoutine(coGameStart(std::move(modeList)));
}

Routine Lobby::coGameStart(Modes modeList)
{
    const RoutineHandle dark = StartRoutine(coDarken());
    co_await Ended(dark);
    GameDataManager::Instance().SetPlayerID(UserDataManager::GetPlayerID(modeList));
    LoadTriedTables(); // in the language that was chosen
    JourneyFiles::Begin();
    AchievementManager::Instance().InitAchievement(true);
    // The foes slain and the chapters noted in the journey before are emptied ahead of Start2, so
    // they don't count in the new one.
    SlainFoes::Begin({});
    SafeModeManager::inGameSafeModeExcute_ChapterList.clear();
    ShowJourney(true);
    ExploreProcess::sInstance->Start2(modeList);
    // Without a run controller coEnterJourney isn't reached, and it is that routine which switches
    // the lobby off.
    if (!RunHostNow().HasRunController())
        co_return; // it couldn't begin: the lobby comes again
    GetAllVerStr(true);
    StartRoutine(coEnterJourney());
}

Routine Lobby::coGameLoadAndStart()
{
    const RoutineHandle dark = StartRoutine(coDarken());
    co_await Ended(dark);
    if (ContinueSavedJourney())
        StartRoutine(coEnterJourney());
    else
        StayHere();
}

Routine Lobby::coDarken()
{
    if (UserDataManager::sInstance && UserDataManager::sInstance->playerData)
        RunHostNow().PlaySound(UserDataManager::sInstance->playerData->sound_ui_Lobby_GameStart);
    // ModePanel::Open marks the modes in this list as new. Once a journey is begun they no longer
    // count as such.
    GameModes::viewNewMode.clear();
    Cover(0.01f, 0); // from now on it takes all touches
    co_await NextFrame();
    Cover(1);
    co_await Seconds(0.6f);
    SoundManager::instance().StopAll(false);
}

// The journey has begun in the dark.
Routine Lobby::coEnterJourney()
{
    SoundManager::instance().PlayBGM("bgm");
    co_await NextFrame();
    co_await Seconds(1.5f);
    // The first call sets full black at once, the second fades from there.
    Cover(1, 0);
    Cover(0);
    isLeaving = false;
    object->SetActive(false);
}

// The player is being told why.
void Lobby::StayHere()
{
    ShowJourney(false);
    // Files, tables and achievements are read afresh after the failed attempt, and the music is
    // started again because coDarken stopped it.
    ReadNewestData();
    SoundManager::instance().PlayBGM("introbgm");
    Cover(0);
    isLeaving = false;
}

void Lobby::ShowAndContinue()
{
    object->SetActive(true);
    StopRoutines();
    // Set directly, not through BeginToLeave, which would refuse if the lobby were leaving
    // already. This call takes over in any case.
    isLeaving = true;
    Cover(1, 0);
    ShowPanel(nullptr);
    StartRoutine(coShowAndContinue());
}

Routine Lobby::coShowAndContinue()
{
    // One frame passes, so that the black cover can be drawn before the loading begins.
    co_await NextFrame();
    if (!ContinueSavedJourney())
    {
        Show(false, {}, {});
        co_return;
    }
    co_await NextFrame();
    // The black stays for 0.3 seconds and then fades for 0.5, so the journey is clear after 0.8.
    Cover(0, 0.5f, 0.3f);
    isLeaving = false;
    object->SetActive(false);
}

void Lobby::Cover(float alpha, float seconds, float delay)
{
    TweenAlpha::Begin(*blackScreenFIO->object, seconds, alpha, delay);
}
