#include "explore/SiteEnd.h"

#include "area/PlayData_Area.h"
#include "explore/AreaOrders.h"
#include "explore/Journey.h"
#include "explore/SiteQueue.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"

using Timing = eDynamicCallStoryEncounterTiming;

// What follows from how the last battle went
static std::string& Reserved()
{
    ExploreState& state = Explore();
    return state.winSite ? state.reserveBattleSuccessReward : state.reserveBattleRunawayReward;
}

// A lesson that was lost
static bool ComesAgain()
{
    const std::vector<std::string>& queue = Explore().executeEncounterList;
    return !queue.empty() && queue.front() == Explore().encounter;
}

void SiteEnd::EndSite(bool battle)
{
    ExploreState& state = Explore();
    if (state.phase == Phase::Over || (state.phase == Phase::Orders && state.playing == Playing::Nothing))
        return; // the story that ended the journey, or a store that was only a screen
    if (state.playing == Playing::Nothing || state.playing == Playing::Due || state.phase == Phase::None ||
        state.phase == Phase::March || state.phase == Phase::Camp)
        return journey.Refuse("EndSite");
    const bool leadsOn = battle && (ComesAgain() || !Reserved().empty());
    if (!leadsOn && journey.ReturnToStore())
        return;

    state.playing = Playing::Nothing;
    if (state.phase == Phase::ChapterStart)
        return journey.MakeFirstMove();
    if (state.phase == Phase::Leaving && !battle)
        return journey.OnClickNext(false); // the next one before leaving, or the march
    if (state.phase == Phase::Leaving)
        journey.Enter(Phase::Site);

    if (!journey.IsWhereItBegan())
        return journey.Arrive(); // a story has led the party elsewhere

    state.currentSite->SetState(ePlayDataSiteInAreaState::COMPLETE, state.winSite);
    if (!battle || !PlayReserved())
        GoOn();
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
}

bool SiteEnd::PlayReserved()
{
    ExploreState& state = Explore();
    if (Reserved().empty() || ComesAgain())
        return false;
    state.executedEncounterDirectionList.clear();
    GameDataManager::Instance().ResetReservePackageInStoryEncounter();
    journey.PlayEncounter(std::exchange(Reserved(), {}), state.winSite, !state.winSite);
    return true;
}

void SiteEnd::GoOn()
{
    if (std::string next = SiteQueue::Take(); !next.empty())
        return journey.PlayEncounter(next);
    if (std::string next = AreaOrders::CarryOut(); !next.empty())
        return journey.PlayEncounter(next);
    if (PlayStoryCall())
        return;

    ExploreState& state = Explore();
    auto& played = state.playedEncounter_DynamicStoryEncounter_CheckEncounter_List;
    for (Timing timing : {Timing::CHECKENCOUNTER, Timing::ENCOUNTER_END})
        Run().ProcessCount_DynamicCallStoryEncounter(state.currentSite, timing, played);
    played.clear();
    Run().ResetDynamicCallStoryEncounter();

    const bool isLastSite = state.currentSite && !state.currentSite->nextSite;
    if (!isLastSite || state.currentChapter->endSiteStoryEncounter.empty() || !EndArea())
        journey.CampingSite();
}

bool SiteEnd::PlayStoryCall()
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    auto calls = Run().GetCheckCondition_DynamicCallStoryEncounter(site, Timing::ENCOUNTER_END, false, false);
    if (calls.empty())
        calls = Run().GetCheckCondition_DynamicCallStoryEncounter_CheckEncounter(
            site, Explore().playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
    if (calls.empty())
        return false;
    const auto call = calls.front();
    journey.PlayEncounter(call->encounterID());
    Run().SelectDynamicCallStoryEncounter(*call);
    return true;
}

// The chapter's last story changes the chapter or ends the run. Where there is none of that name the next one begins.
bool SiteEnd::EndArea()
{
    const std::string& story = Explore().currentChapter->endSiteStoryEncounter;
    return journey.EndChapter(!journey.IsKnown(story));
}
