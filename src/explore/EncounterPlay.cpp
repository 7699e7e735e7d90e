#include "explore/EncounterPlay.h"

#include "analytics/JourneyEvents.h"
#include "analytics/RunEvent.h"
#include "area/PlayData_Area.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/Played.h"
#include "explore/SiteQueue.h"
#include "framework/ConsoleManager.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/ToldLately.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"

static constexpr float kPlaceDelay = 0.75f; // after a march
static constexpr float kAfterBattleDelay = 1.3f, kWalkToStory = 0.8f;

static std::string FirstWave(const OriginalGameData_Stage& stage)
{
    return stage.wave1List.empty() ? std::string() : stage.wave1List.front();
}

eEncounterKind EncounterPlay::KindOf(std::string_view id) const
{
    const GameDataManager& data = GameDataManager::Instance();
    if (id == "@")
        return eEncounterKind::END;
    if (data.GetStageData(id, false))
        return eEncounterKind::BATTLE;
    if (data.GetRewardData(id, false))
        return eEncounterKind::REWARD;
    if (journey.Host().HasStory(id))
        return eEncounterKind::STORY;
    if (data.GetStoreData(id, false))
        return eEncounterKind::STORE;
    return data.GetPlaceData(id, false) ? eEncounterKind::PLACE : eEncounterKind::NONE;
}

void EncounterPlay::Arrive()
{
    ExploreState& state = Explore();
    hasJustArrived = state.phase == Phase::March;
    prevEncounter_Story = isAfterBattle = false;
    journey.Enter(Phase::Site);
    state.TakeOnlyWay();
    if (state.playing != Playing::Nothing)
        return; // the story that has brought the party here goes on first
    if (std::string first = SiteQueue::Take(); !first.empty())
        return journey.PlayEncounter(first);
    begunAt = state.currentSite;
    journey.Plays(Playing::Place);
    journey.EndSite();
}

void EncounterPlay::PlayEncounter(std::string_view id, StoryOpening opening)
{
    ExploreState& state = Explore();
    if (state.gameOver())
        return;
    if (state.phase == Phase::None || state.phase == Phase::March || state.phase == Phase::Camp)
        return journey.Refuse(Format("PlayEncounter \"{0}\"", id));
    if (state.playing == Playing::Due) // both play
        return SiteQueue::ExecuteEncounterInsert(id);

    const std::string given(id);
    Note(given);
    if (!IsAtRunsFirstSite() && journey.RequestCheckGameOver_NoUnit())
        return;
    RunHostNow().TutorialEvent(eTutorialEvent::EncounterBegins);

    const bool isInStore = state.phase == Phase::Site
                               ? state.playing == Playing::Store
                               : state.phase == Phase::Orders && state.storeDict.contains(state.encounter);
    if (isInStore && journey.Host().IsStoreShown())
        storeBelow = state.encounter;
    if (state.phase == Phase::Orders)
        journey.Enter(Phase::Visit);
    begunAt = state.currentSite;
    journey.Plays(Playing::Due, given);
    journey.Lead(coPlayEncounter(given, opening));
}

void EncounterPlay::Note(const std::string& id)
{
    if (id.empty())
        LogInfo("응??");
    if (ConsoleManager::Exists())
        ConsoleManager::instance().Log("PlayEncounter - " + id, true, Colour{0, 1, 1, 1});
    Played::NoteGiven(id);
    AddToList(JourneyEvents::playedEncounterforLog, id);
}

// What the button plays first comes after what waits already.
void EncounterPlay::PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id)
{
    ExploreState& state = Explore();
    if (state.phase != Phase::Orders)
        return journey.Refuse(Format("The place's \"{0}\"", id));
    if (before.empty())
        return journey.PlayEncounter(id);
    SiteQueue::Append(before);
    SiteQueue::Append({std::string(id)});
    journey.PlayEncounter(SiteQueue::Take());
}

// Nobody can fight: the stories that tell of it end the run, or let the followers take over.
std::string EncounterPlay::AnnounceBattle(const std::string& id)
{
    const auto stage = GameDataManager::Instance().GetStageData(id, false);
    if (!stage)
        return id;
    RunHostNow().TutorialEvent(eTutorialEvent::BattleIsNext);
    Played::NoteGivenBattle(id, FirstWave(*stage));
    if (Run().GetAliveUnitCount() > 0)
        return id;
    Run().unitList.clear();
    return Run().GetAllBattleSlotUnitCount() == 0 ? "se_allunithp0" : "se_allunithp0_withbattleslot";
}

Routine EncounterPlay::coPlayEncounter(std::string id, StoryOpening opening)
{
    id = AnnounceBattle(id);
    co_await NextFrame();

    ExploreState& state = Explore();
    state.currentArea->RemoveRestoreNoExecuteEncounterInEncounterList(id);
    Played::NoteBegun(id);
    const Staging::Direction direction = Staging::Due(id);

    const eEncounterKind kind = KindOf(id);
    if (kind == eEncounterKind::STORY)
    {
        ToldLately::Note(id);
        journey.Lead(coStory(id, opening, direction));
        co_return;
    }
    prevEncounter_Story = false;
    switch (kind)
    {
    case eEncounterKind::BATTLE:
        journey.Lead(coBattle(id));
        break;
    case eEncounterKind::REWARD:
        journey.Plays(Playing::Reward);
        journey.Screen().ShowReward();
        journey.GetReward(id);
        RunHostNow().SendLog("인카운터 - 보상", id, true); // with what it has given
        break;
    case eEncounterKind::STORE:
        RunHostNow().SendLog("인카운터 - 상점", id, true);
        PlayStore(id);
        break;
    case eEncounterKind::PLACE:
        RunHostNow().SendLog("인카운터 - 장소", id, true);
        journey.Lead(coPlace());
        break;
    default:
        journey.Plays(Playing::Place);
        if (kind == eEncounterKind::NONE)
        {
            ConsoleLogError(Format("잘못된 인카운터 호출 - {0}, at {1}; the last story was {2}", id,
                                   state.currentSite->siteID, StoryShown().trail));
            RunHostNow().SendLog("인카운터 - 잘못됨에러!!", id, true);
        }
        if (kind == eEncounterKind::END || !journey.RequestCheckGameOver_NoUnit())
            journey.EndSite();
    }
}

Routine EncounterPlay::coBattle(std::string id)
{
    ExploreState& state = Explore();
    journey.Plays(Playing::Battle);
    hasJustArrived = false;
    const auto stage = GameDataManager::Instance().GetStageData(id, false);
    const std::string firstWave = FirstWave(*stage);
    Played::NoteBegunBattle(firstWave);
    journey.Screen().ShowBattle();
    journey.Host().PrepareBattle(id);
    co_await NextFrame();

    Tell(&MarchWatcher::Request_StartBattle);
    state.lastHeroList = Run().unitList;
    isAfterBattle = true;
    RunHostNow().SendLog("인카운터 - 전투", id + " : " + firstWave, true);
    const bool isOwn = state.currentSite && state.currentSite->encounterID == id;
    if (isOwn && !state.withExeucteStoryEncounter_Battle.empty())
        journey.Host().ShowStoryBesideBattle(state.withExeucteStoryEncounter_Battle); // the battle waits for its end
    journey.Host().StartBattle(id);
    SiteQueue::PromiseArrows(nullptr); // they have shot, or will at once
}

// The staging of an encounter comes once at a site, before its story opens.
Routine EncounterPlay::coStory(std::string id, StoryOpening opening, Staging::Direction direction)
{
    journey.Plays(Playing::Story);
    hasJustArrived = false;
    const bool afterBattle = isAfterBattle, withLoss = !StoryShown().killedUnits.empty();
    const bool hasFigures = direction && !(direction->placementSets.empty() && direction->viewBattleIDs.empty());
    const bool isShownSlowly = Run().playerData->tweenNextSiteMode;
    journey.Screen().ShowStory(afterBattle);
    if (direction)
    {
        if (afterBattle && isShownSlowly)
            co_await Seconds(kAfterBattleDelay);
        Staging::Begin(id, direction, afterBattle ? 0 : kWalkToStory);
        if (hasFigures && !afterBattle && isShownSlowly)
            co_await Seconds(direction->directionTime);
    }
    if (!isShownSlowly)
        opening.fadeIn = 0.25f;
    else if (afterBattle && !(prevEncounter_Story && !hasFigures))
    {
        opening.fadeIn = 0.25f;
        opening.delay = withLoss ? 1.75f : 1.25f;
    }
    prevEncounter_Story = true;
    isAfterBattle = false;
    journey.Host().ShowStory(id, opening);
}

void EncounterPlay::PlayStore(const std::string& id)
{
    ExploreState& state = Explore();
    if (!state.storeDict.contains(id))
    {
        const auto store = state.storeDict[id] = std::make_shared<PlayData_Store>(id);
        JourneyEvents::Log_FireBase_UnitStore(state.currentSite ? state.currentSite->siteID : "null", id, *store);
    }
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    OpenStore(id);
}

// While the party rests a store is only a screen, and nobody stands there.
void EncounterPlay::OpenStore(const std::string& id)
{
    ExploreState& state = Explore();
    journey.Plays(state.phase == Phase::Visit ? Playing::Nothing : Playing::Store, id);
    if (state.phase == Phase::Visit)
        journey.Enter(Phase::Orders);
    else
    {
        state.currentSite->OpenWays(); // the map can be opened there
        Staging::ShowSeller(id);
    }
    journey.Screen().ShowStore();
    journey.Host().ShowStore(state.storeDict[id]);
}

bool EncounterPlay::ReturnToStore()
{
    const std::string id = std::exchange(storeBelow, {});
    const bool isLeft = !Explore().storeDict.contains(id) || Explore().phase == Phase::ChapterStart;
    if (!isLeft)
        OpenStore(id);
    return !isLeft;
}

Routine EncounterPlay::coPlace()
{
    journey.Plays(Playing::Place);
    if (std::exchange(hasJustArrived, false))
        co_await Seconds(kPlaceDelay);
    journey.EndSite();
}

bool EncounterPlay::IsWhereItBegan() const { return begunAt.get() && begunAt.get() == Explore().currentSite.get(); }
