#include "explore/Camp.h"

#include "analytics/JourneyEvents.h"
#include "area/PlayData_Area.h"
#include "engine/core/Memory.h"
#include "engine/core/Text.h"
#include "explore/CampRest.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/Staging.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/AchievementManager.h"
#include "persistence/AutoSave.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/StoryState.h"
#include "runstate/TutorialState.h"
#include "screens/MapViews.h"
#include "screens/MarchViews.h"
#include "screens/Notices.h"
#include "screens/Window_Autosave.h"

static void OpenTheWays()
{
    ExploreState& now = Explore();
    now.currentSite->OpenWays();
    now.TakeOnlyWay();
    Tell(&MapWatcher::SetUnitPos);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
}

void Camp::CampingSite()
{
    journey.Enter(Phase::Camp);
    journey.Lead(coCampingSite());
    JourneyEvents::Log_FireBase_MoveSiteAfter(Explore().currentSite->siteID, JourneyEvents::playedEncounterforLog);
    RunHostNow().SendLog("정비상태", "", true);
}

std::string Camp::Rest()
{
    const CampRest rest = CampRest::TakeOwed();
    for (const auto& unit : rest.tiring)
        Tell(&MarchWatcher::ShowAbilityIcon, *unit, ToText(unit->nextStage_addFatigue()) + "%");
    if (rest.healthChanged)
        Tell(&MarchWatcher::Request_HPEffectView);
    return TellOfBattle(rest.message); // one without a reward
}

void Camp::TellOfRest(const std::string& message)
{
    if (message.empty())
        return;
    journey.Screen().ShowCampText(message);
    Tell(&MarchWatcher::ApplyMarch);
}

void Camp::TeachAtFirst()
{
    if (IsAtRunsFirstSite())
        RunHostNow().TutorialEvent(eTutorialEvent::FirstCamp);
}

void Camp::TeachOnTheWay()
{
    if (Explore().currentSite->nextSite)
        RunHostNow().TutorialEvent(eTutorialEvent::CampOnTheWay);
}

void Camp::TeachAgain()
{
    TeachAtFirst();
    TeachOnTheWay();
}

static bool IsSafeModeInGameExcute()
{
    const PlayData_SiteInArea& here = *Explore().currentSite;
    return SafeModeManager::CheckCamp(ReadRun()->chapter, !here.prevSite,
                                      Explore().IsPlayedEncounter(here.encounterID));
}

Routine Camp::coRestart()
{
    journey.Screen().FadeBlackScreens(0, 1, 0);
    co_await Seconds(0.6f);
    CancelAllTweens();
    co_await NextFrame();
    SafeModeManager::ContinueRunAfter();
    RunHostNow().LoadSafeModeScene(false);
}

Routine Camp::coCampingSite()
{
    OpenTheWays();
    journey.Screen().ShowCamp();
    Tell(&MarchWatcher::ApplyMarch);
    Staging::ShowPlace(false);
    const bool isAutoSave = Window_Autosave::sInstance && !IsSafeModeInGameExcute() && AutoSave::IsAutoSaveTiming();
    if (isAutoSave)
        Window_Autosave::sInstance->Show_Ready();
    co_await While([] { return IsPartyWalking(); });

    journey.Screen().FadeInCamp();
    const std::string message = Rest();
    if (!IsAtRunsFirstSite() && journey.RequestCheckGameOver_NoUnit())
    {
        if (isAutoSave)
            Window_Autosave::sInstance->Hide();
        co_return;
    }
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    TeachAtFirst();
    RunHostNow().TutorialEvent(eTutorialEvent::Camp); // the lessons end, and give back what they took
    if (Notices::RefreshNewUnitAndDiscard(false))     // whom a relic has called doesn't wait for the next story
        co_await While([] { return Notices::CoversScreen(); });
    SaveLoadHelper::Save(false, SaveLoadHelper::kSlot);
    Notices::ShowAppellation();
    co_await While([] { return Notices::IsShown(); });
    TellOfRest(message); // they would lie over it
    if (Explore().currentSite->nextSite)
        AchievementManager::Instance().CheckAndProcessInCamping();
    if (ReadRun()->playerData->GCCollectAllMoveAfter)
        ReturnFreeMemory();

    // Only what is on the disk comes back. If the disk refuses it, the next camp tries again.
    if (IsSafeModeInGameExcute() && SaveLoadHelper::Save(true, SaveLoadHelper::kSlot))
    {
        journey.Lead(coRestart());
        co_return;
    }
    Tell(&MarchWatcher::March_Camping);
    Staging::Forget();
    GameDataManager::Instance().ResetReservePackageInStoryEncounter();
    StoryShown().hideButtonBG = false;
    if (isAutoSave)
    {
        Window_Autosave::sInstance->Show(false);
        co_await While([] { return IsShown<Window_Autosave>(); });
    }
    HeedOrders(isAutoSave ? 0.2f : 0.5f);
}

// After what the tutorial and others have to say, and never on the march.
static Routine coTellOfAchievements()
{
    co_await While([] { return Tutorial().currentPage.has_value(); });
    if (!Explore().currentSite->nextSite)
        co_await Seconds(0.5f);
    co_await While([] {
        return Explore().phase != Phase::Orders || StoryShown().isShown || Notices::IsShown() ||
               Journey::sInstance->Screen().IsCampTextShown(); // they would lie over it
    });
    Notices::ViewNewAchievementUpgradeAfter();
}

void Camp::HeedOrders(float fade)
{
    journey.Enter(Phase::Orders);
    fading.Cancel();
    Explore().campIsFading = true;
    fading = DelayedCall(fade, [] { Explore().campIsFading = false; }, {.owner = journey.object});
    TeachOnTheWay();
    if (!AchievementManager::Instance().newClearAchievementList.empty())
        journey.StartRoutine(coTellOfAchievements());
}
