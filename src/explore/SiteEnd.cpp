#include "explore/SiteEnd.h"

#include "area/PlayData_Area.h"
#include "engine/core/Text.h"
#include "explore/AreaOrders.h"
#include "explore/Journey.h"
#include "explore/Played.h"
#include "explore/SiteQueue.h"
#include "explore/Staging.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"

using Timing = eDynamicCallStoryEncounterTiming;

// A site is won in its own battle, at whichever try. Where there is none its own story counts: it may lead to one.
static bool IsWon(const PlayData_SiteInArea& site, bool battle)
{
    const ExploreState& state = Explore();
    const bool isOwn = site.HoldsBattle() ? battle && state.encounter == site.encounterID
                                          : !Contains(state.executeEncounterList, site.encounterID);
    return isOwn && state.winSite;
}

// What follows the battle that has ended.
static std::string TakeRewardAfter(bool battle)
{
    if (battle)
        return SiteQueue::TakeBattleReward();
    SiteQueue::ForgetRegisteredRewards();
    return {};
}

void SiteEnd::EndSite(bool battle)
{
    ExploreState& state = Explore();
    if (state.phase == Phase::Over || (state.phase == Phase::Orders && state.playing == Playing::Nothing))
        return; // the story that ended the journey, or a store that was only a screen
    if (state.playing == Playing::Nothing || state.playing == Playing::Due || state.phase == Phase::None ||
        state.phase == Phase::March || state.phase == Phase::Camp)
        return journey.Refuse("EndSite");
    const std::string reward = TakeRewardAfter(battle);
    if (reward.empty() && journey.ReturnToStore())
        return;

    if (state.playing == Playing::Store)
        Staging::Forget(); // the band has left the seller behind
    journey.Plays(Playing::Nothing);
    if (state.phase == Phase::ChapterStart)
        return journey.MakeFirstMove();
    if (state.phase == Phase::Leaving && !battle)
        return journey.ProcessMoveSite();
    if (state.phase == Phase::Leaving)
        journey.Enter(Phase::Site);

    if (!journey.IsWhereItBegan())
        return journey.Arrive(); // a story has led the party elsewhere

    state.currentSite->SetState(ePlayDataSiteInAreaState::COMPLETE, IsWon(*state.currentSite, battle));
    if (reward.empty())
        GoOn();
    else
        PlayReward(reward);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
}

void SiteEnd::PlayReward(const std::string& reward)
{
    Staging::Forget();
    GameDataManager::Instance().ResetReservePackageInStoryEncounter();
    journey.PlayEncounter(reward, Explore().winSite, !Explore().winSite);
}

void SiteEnd::GoOn()
{
    if (std::string next = SiteQueue::Take(); !next.empty())
        return journey.PlayEncounter(next);
    if (std::string next = AreaOrders::CarryOut(); !next.empty())
        return journey.PlayEncounter(next);
    if (PlayStoryCall())
        return;

    Played::PassTime({Timing::CHECKENCOUNTER, Timing::ENCOUNTER_END});
    const ExploreState& state = Explore();
    const bool isLastSite = state.currentSite && !state.currentSite->nextSite;
    if (!isLastSite || state.currentChapter->endSiteStoryEncounter.empty() || !EndArea())
        journey.CampingSite();
}

bool SiteEnd::PlayStoryCall()
{
    const auto call = Played::DrawStoryCall(Timing::ENCOUNTER_END);
    if (!call)
        return false;
    journey.PlayEncounter(call->encounterID());
    Run().SelectDynamicCallStoryEncounter(*call);
    return true;
}

// The chapter's last story changes the chapter or ends the run. Where there is none of that name the next one begins.
bool SiteEnd::EndArea()
{
    const std::string& story = Explore().currentChapter->endSiteStoryEncounter;
    const bool isKnown = journey.IsKnown(story);
    if (!isKnown)
        ConsoleLogError(Format("There is no story {0} to end chapter {1}", story, Explore().currentChapter->id));
    return journey.EndChapter(!isKnown);
}
