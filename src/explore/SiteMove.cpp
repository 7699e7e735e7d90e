#include "explore/SiteMove.h"

#include "analytics/JourneyEvents.h"
#include "area/PlayData_Area.h"
#include "engine/core/Text.h"
#include "explore/CampRest.h"
#include "explore/EncounterHost.h"
#include "explore/ExploreScreen.h"
#include "explore/RoadLosses.h"
#include "explore/SiteQueue.h"
#include "explore/Staging.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Site.h"
#include "persistence/AutoSave.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/PlayData_Place.h"
#include "runstate/RowValues.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "runstate/WeatherDeck.h"
#include "screens/MapViews.h"
#include "screens/MarchViews.h"

using Site = PlayData_SiteInArea;
using Timing = eDynamicCallStoryEncounterTiming;

// ---- what a site holds -------------------------------------------------------------------------------------------

static void NeedEncounter(Site& site)
{
    ExploreState& now = Explore();
    if (site.encounterID.empty())
        now.currentArea->DynamicAllocSite(site, now.currentSite, Run().chapter, now.lastPlayedStageSpawnID);
}

// A story that calls itself may take the site, and a developer's wish comes before it.
static void LetStoriesTakeSite(Site& site)
{
    ExploreState& now = Explore();
    if (auto calls = Run().GetCheckCondition_DynamicCallStoryEncounter(&site, Timing::ENTER_SITE_CHANGE, false, false);
        !calls.empty())
    {
        site.ChangeEncounter(calls.front()->encounterID());
        Run().SelectDynamicCallStoryEncounter(*calls.front());
        if (!calls.front()->restorePrevEncounter())
            now.currentArea->RemoveRestoreNoExecuteEncounterInEncounterList(calls.front()->encounterID());
    }
    if (std::vector<std::string>& wishes = Run().debug_changeEncounterList; !wishes.empty())
    {
        site.ChangeEncounter(wishes.front());
        wishes.erase(wishes.begin());
    }
    Run().ProcessCount_DynamicCallStoryEncounter(&site, Timing::ENTER_SITE_CHANGE,
                                                 now.playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
    Run().ResetDynamicCallStoryEncounter();
}

// What was registered for a site like this takes it.
static void TakeRegisteredEncounter(Site& site)
{
    for (const std::string& location : OrEmptyRow(site.originalGameData)->change_Encounter)
        if (const std::string encounter = Run().TakeRegisterEncounter(location); !encounter.empty())
            site.ChangeEncounter(encounter);
}

// Whoever was left in the middle of something was reached: nobody passed it by.
static void StandAt(Site& site)
{
    ExploreState& now = Explore();
    if (Site* left = now.currentSite; left && left != &site && left->IsAhead())
        left->SetState(ePlayDataSiteInAreaState::COMPLETE, !left->HoldsBattle());
    now.prevSite = now.currentSite == &site ? SiteRef() : now.currentSite; // a chapter's first move leads nowhere
    now.currentArea->prevPlaySiteInArea = now.prevSite;
    now.currentSite = &site;
}

static void EnterPlace(const Site& site)
{
    const bool isPlace = GameDataManager::Instance().GetPlaceData(site.encounterID, false) != nullptr;
    Explore().currentPlace = isPlace ? std::make_shared<PlayData_Place>(site.encounterID) : nullptr;
}

static void ProcessFatigue_Move(const Site& site)
{
    const int ofSite = OrEmptyRow(site.originalGameData)->fatigue_SiteMove;
    Run().SetFatigue(Run().fatigue() + (ofSite == kNoLimit ? Run().playerData->fatigue_SiteMove : ofSite));
}

// ---- how it looks ------------------------------------------------------------------------------------------------

void SiteMove::ShowLand(const std::string& encounterID)
{
    const OriginalGameData_Area& area = *Explore().currentArea->originalGameData;
    MarchLook look{Pick(area.default_siteBGs, LookRandom()), area.value_default_unitColor,
                   area.value_default_unitLightColor};
    const auto row = GameDataManager::Instance().GetEncounterDirectionData(encounterID, false);
    if (row && !row->siteBGs.empty())
    {
        look = {Pick(row->siteBGs, LookRandom()), row->value_unitColor, row->value_lightColor, row->unitScale,
                row->unitAddY};
        StoryShown().hideButtonBG = row->hideButtonBG;
    }
    Explore().siteBGID = look.siteBGID;
    Tell(&MarchWatcher::RefreshBG, look);
}

static void ShowPartyAtSite()
{
    if (Run().chapter == 1 || Explore().currentSite->prevSite)
        Tell(&MarchWatcher::EnterSite);
}

// How a place greets the party, by how tired it is
static std::string IntroOf(const Site& site)
{
    const auto place = GameDataManager::Instance().GetPlaceData(site.encounterID, false);
    if (!place)
        return {};
    if (!place->intro_text.empty() && Run().fatigue() < Run().warning_Fatigue())
        return place->intro_text;
    if (!place->intro_text_fatigue_warning.empty() && Run().fatigue() < Run().fatigueMax)
        return place->intro_text_fatigue_warning;
    return place->intro_text_fatigue_max;
}

// ---- the march ---------------------------------------------------------------------------------------------------

// For developers: where a march is.
static void Trace(const std::string& stage)
{
    if (ConsoleManager::Exists())
        ConsoleManager::instance().Log("coMoveSite - " + stage);
}

static void SetOut(Site& site, const MarchOrder& order)
{
    ExploreState& now = Explore();
    AutoSave::SetAutoSave_AddMoveCount();
    now.lastHeroList = Run().unitList;
    Run().ProcessMoveCount_DynamicCallStoryEncounter();
    GameDataManager::Instance().ResetReservePackageInStoryEncounter();
    if (!order.noAddFatigue)
        CampRest::Owe();
    SiteQueue::PromiseArrows(nullptr);
    now.storeDict.clear();
    WeatherDeck::Hide(false);
    TakeRegisteredEncounter(site);
}

void SiteMove::MoveSite(Site& site, MarchOrder order)
{
    if (Explore().phase == Phase::None || Explore().gameOver())
        return journey.Refuse("MoveSite");
    const SiteRef left = Explore().currentSite;
    const bool isFromCamp = !Explore().allowCampingHeal; // else one would continue at the camp before it
    if (!order.noAddFatigue && isFromCamp)
        UserDataManager::SetLastMoveSiteID(Format("{0}_{1}", Run().chapter, left.SavedID()));
    Explore().marchIsShown = order.tween;
    journey.Enter(Phase::March);
    NeedEncounter(site);
    LetStoriesTakeSite(site);
    RunHostNow().SendLog("이동버튼누름", "", true);
    SetOut(site, order);
    if (order.tween)
        journey.Lead(coMarch(&site, order));
    else
        MarchAtOnce(site, order);
}

// Once, however often the band is driven back from it. A chapter's first site is no way.
static void CountVisit(Site& site) { Run().visitSite += site.prevSite && !std::exchange(site.isVisited, true); }

eWeather SiteMove::BeginDay(Site& site, bool noChangeWeather)
{
    StandAt(site);
    CountVisit(site);
    Explore().currentArea->SkipSitesBefore(site);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, true);
    SiteQueue::ReserveBattleRewards(site);
    ++Run().day;
    const eWeather weather = WeatherDeck::Pick(site, noChangeWeather);
    SiteQueue::Build(site);
    return weather;
}

// A silent story may lead the party elsewhere: then it goes on with what waits there.
std::string SiteMove::TakeShownEncounter()
{
    for (std::string next = SiteQueue::Take(); !next.empty(); next = SiteQueue::Take())
        if (const std::string shown = journey.Host().FastPlay(next); !shown.empty())
        {
            SiteQueue::ExecuteEncounterInsert(shown);
            return shown;
        }
    return {};
}

void SiteMove::MarchAtOnce(Site& to, MarchOrder order)
{
    journey.Screen().ShowMarch(false);
    const eWeather weather = BeginDay(to, order.noChangeWeather);
    WeatherDeck::Arrive(*Explore().currentSite, weather);
    const std::string shown = TakeShownEncounter();
    if (Explore().phase != Phase::March)
        return;
    ShowLand(shown);
    ShowPartyAtSite();
    Staging::Arrive(shown, 0, 0);
    if (!order.noAddFatigue)
        ProcessFatigue_Move(*Explore().currentSite);
    ReachSite(order);
}

// In sight of the player: who dies and who leaves, the road, the new site. Times in seconds. A band that ends here has
// never left.
Routine SiteMove::coMarch(SiteRef to, MarchOrder order)
{
    ExploreScreen& screen = journey.Screen();
    screen.ShowMarch(true);
    const RoadLosses losses = RoadLosses::Draw();
    const std::string deathText = losses.DeathText(), leaveText = losses.LeaveText();
    Trace("3");
    losses.TakeDead();
    if (!losses.dead.empty() || !losses.spared.empty())
    {
        screen.ShowDeaths(deathText, !leaveText.empty());
        co_await Seconds(0.7f);
        Tell(&MarchWatcher::ShowLosses, eRemoveAction::KILL);
        if (journey.RequestCheckGameOver_NoUnit())
            co_return;
        co_await Seconds(leaveText.empty() ? 1 : 0.7f);
    }
    Trace("4");
    if (!leaveText.empty())
    {
        screen.ShowLeavers(leaveText, !deathText.empty());
        losses.TakeLeavers();
        Tell(&MarchWatcher::ShowLosses, eRemoveAction::EXIT);
        co_await Seconds(2.5f);
    }

    screen.ShowRoad();
    RunHostNow().PlaySound(Run().playerData->sound_ui_MoveSite);
    Tell(&MarchWatcher::GotoNextSite);
    const eWeather weather = BeginDay(*to, order.noChangeWeather);
    const float weatherDelay = weather == Explore().weather ? 0 : 0.8f;
    Tell(&MapWatcher::MoveMyPos, *Explore().currentSite, weatherDelay + 4.9f);
    co_await Seconds(1.5f);
    Trace("5");
    if (!order.noAddFatigue)
        ProcessFatigue_Move(*Explore().currentSite);
    co_await Seconds(0.2f);
    WeatherDeck::Arrive(*Explore().currentSite, weather);
    const std::string shown = TakeShownEncounter();
    if (Explore().phase != Phase::March)
        co_return;
    ShowLand(shown);
    co_await Seconds(weatherDelay + 0.4f);

    Trace("7");
    const std::string intro = IntroOf(*Explore().currentSite);
    screen.ShowSite();
    ShowPartyAtSite();
    Staging::Arrive(shown, 1.3f, intro.empty() ? 1.3f : 2.9f);
    if (!intro.empty())
    {
        co_await Seconds(0.6f);
        screen.ShowPlaceText(GameDataManager::Instance().CheckAndSetLanguageStr(intro));
    }
    co_await Seconds(intro.empty() ? 1.3f : 0.7f);
    Trace("8");
    ReachSite(order);
}

void SiteMove::ReachSite(MarchOrder order)
{
    ExploreState& now = Explore();
    Site& site = *now.currentSite;
    const auto row = OrEmptyRow(site.originalGameData);
    Trace("9");
    if (!order.noAddFatigue)
        WeatherDeck::PassRelicTurn();
    Trace("10");
    WeatherDeck::Hide(row->hideWeather);
    Trace("11");
    EnterPlace(site);
    if (order.skipEncounter)
        SiteQueue::DropEncounters();
    if (site.CheckLabel("Label_battle_tutorial"))
        RunHostNow().TutorialEvent(eTutorialEvent::LessonsBegin);
    Tell(&MapWatcher::MoveMyPos, site, 0.0f);
    journey.Screen().HideRoad();
    Trace("12");
    Trace("12 + " + site.encounterID);
    JourneyEvents::Log_FireBase_MoveSite(site.siteID, site.encounterID);
    JourneyEvents::playedEncounterforLog.clear();
    Trace("13");
    journey.Arrive();
    Trace("15");
}

// ---- the jump ----------------------------------------------------------------------------------------------------

// What was taken is taken: whoever is led back finds places there again, and the fights that he lost.
static bool IsEmptied(const Site& site)
{
    const bool isPlace = GameDataManager::Instance().GetPlaceData(site.encounterID, false) != nullptr;
    return site.state == ePlayDataSiteInAreaState::COMPLETE && !isPlace && (site.success || !site.HoldsBattle());
}

// No day, no fatigue, nobody left behind. While a story plays, what waits there begins when it ends.
void SiteMove::GoToSite(Site& site, std::string_view linkEncounterID, std::string_view changeEncounterID)
{
    ExploreState& now = Explore();
    if (now.phase != Phase::Site && now.phase != Phase::Visit && now.phase != Phase::Leaving &&
        now.phase != Phase::March)
        return journey.Refuse("GoToSite");
    journey.Jump();
    UserDataManager::SetLastMoveSiteID({}); // whoever is turned back to where he came from tries nothing again
    now.storeDict.clear();
    NeedEncounter(site);
    TakeRegisteredEncounter(site);
    if (!changeEncounterID.empty())
        site.ChangeEncounter(changeEncounterID);
    StandAt(site);
    for (const auto& reached : now.currentArea->allSiteInAreaList)
        if (reached.get() != &site && IsEmptied(*reached))
            reached->ChangeEncounter("@");
    if (site.mainRoute())
        now.currentArea->SkipSitesBefore(site);
    SiteQueue::ReserveBattleRewards(site);
    EnterPlace(site);
    WeatherDeck::SetBySite(site);
    SiteQueue::Build(site, linkEncounterID);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    ShowLand(site.encounterID);
    Tell(&MapWatcher::SetUnitPos);

    if (now.phase != Phase::March && now.playing == Playing::Nothing)
        journey.Arrive();
}
