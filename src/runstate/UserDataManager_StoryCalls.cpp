/*
 * Decides which story calls may come up at a site, and runs their waits down. The innermost check
 * holds one call against its row, the chapter, chance and the site; the other questions run it
 * over dynamcCallStoryEncounterList. Selecting a call marks it as used for this time and can raise
 * the grade that later calls must reach, until ResetDynamicCallStoryEncounter clears both. The two
 * waits run in turn: the moves first, then the count before chance is asked.
 */
#include "area/PlayData_SiteInArea.h"
#include "engine/core/Random.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/UserDataManager.h"

using Call = PlayData_DynamicCallStoryEncounter;
using Timing = eDynamicCallStoryEncounterTiming;

static bool HasRoomForStaticSite(const PlayData_SiteInArea& site)
{
    const AreaLayout layout(Explore().mapDistances);
    return site.mainRoute() && (layout.CheckDrawStaticSiteUp(site) || layout.CheckDrawStaticSiteDown(site));
}

static bool FitsSite(const OriginalGameData_DynamicCallStoryEncounter& row, const PlayData_SiteInArea* site)
{
    // Without a site neither labels nor roads are asked; only a row that needs room for a static
    // site is turned down.
    if (!site)
        return !row.condition_AbleCreateStatic;
    int sideRoutes = (site->subRoute_Up != nullptr) + (site->subRoute_Down != nullptr);
    int mostSideRoutes = row.conditionRange_forkRoadCount; // 0 sets no limit
    // A limit on side roads also demands the main route. With a limit of 1, a main site with roads
    // both up and down has 2 and fails; with one road it fits.
    bool needsMainRoute = row.condition_OnlyMainRoute || mostSideRoutes > 0;
    return site->CheckLabels(row.condition_HasLabelList, row.condition_HasNotLabelList) &&
           (site->mainRoute() || !needsMainRoute) && (!row.condition_AbleCreateStatic || HasRoomForStaticSite(*site)) &&
           (mostSideRoutes <= 0 || sideRoutes <= mostSideRoutes);
}

// Each question draws from the rules' dice, unless chance is left out.
bool UserDataManager::GetCheckCondition_DynamicCallStoryEncounter(const Call& call, const PlayData_SiteInArea* site,
                                                                  Timing timing, bool ignoreWaitBeforeProbCheck,
                                                                  bool ignoreProb, bool ignoreWaitMoveCount) const
{
    const OriginalGameData_DynamicCallStoryEncounter& row = *call.originalGameData;
    bool isDue = !row.encounterID.empty() && !call.executeThisTime &&
                 (call.wait_BeforeProbCheck <= 0 || ignoreWaitBeforeProbCheck) &&
                 (call.wait_MoveCount <= 0 || ignoreWaitMoveCount) && row.timing == timing && call.IsAble(chapter) &&
                 (call.executeCount == 0 || row.ableRepeatThisCondition) && row.grade >= checkDynamicCallEncunterGrade;
    // Leaving here keeps the dice untouched for calls that aren't due. The roll below comes before
    // the played and site checks, so a call that fails those has still used up a number; another
    // order would change every later draw.
    if (!isDue)
        return false;
    bool isLucky = ignoreProb || RandomFloat(0, 1) <= row.prob;
    return isLucky && (row.ableRepeatExecute || !IsPlayedEncounter(row.encounterID)) && FitsSite(row, site);
}

std::vector<UserDataManager::StoryCall>
UserDataManager::GetCheckCondition_DynamicCallStoryEncounter(const PlayData_SiteInArea* site, Timing timing,
                                                             bool ignoreWaitBeforeProbCheck, bool ignoreProb) const
{
    std::vector<StoryCall> able;
    // Each call rolls for itself, so none, one or several can be returned; choosing among them,
    // and calling SelectDynamicCallStoryEncounter, is left to the caller.
    for (const StoryCall& call : dynamcCallStoryEncounterList)
        if (GetCheckCondition_DynamicCallStoryEncounter(*call, site, timing, ignoreWaitBeforeProbCheck, ignoreProb,
                                                        false))
            able.push_back(call);
    return able;
}

// An encounter that no row speaks of is free to come.
bool UserDataManager::GetCheckCondition_DynamicCallStoryEncounter(std::string_view encounterID,
                                                                  const PlayData_SiteInArea* site, Timing timing,
                                                                  bool ignoreWaitBeforeProbCheck, bool ignoreProb,
                                                                  bool ignoreWaitMoveCount) const
{
    bool isFree = true;
    for (const StoryCall& call : dynamcCallStoryEncounterList)
        if (call->encounterID() == encounterID)
        {
            // One passing row is enough, and the rows after it aren't rolled. Two due rows with a
            // prob of 0.5 each let the encounter come about three times in four.
            if (GetCheckCondition_DynamicCallStoryEncounter(*call, site, timing, ignoreWaitBeforeProbCheck, ignoreProb,
                                                            ignoreWaitMoveCount))
                return true;
            isFree = false;
        }
    return isFree;
}

static bool NamesOneOf(const Call& call, const std::vector<std::string>& played)
{
    const std::vector<std::string>& awaited = call.condition_CheckEncounters();
    return std::any_of(awaited.begin(), awaited.end(), [&](const std::string& id) { return Contains(played, id); });
}

std::vector<UserDataManager::StoryCall> UserDataManager::GetCheckCondition_DynamicCallStoryEncounter_CheckEncounter(
    const PlayData_SiteInArea* site, const std::vector<std::string>& played) const
{
    if (played.empty())
        return {};
    auto calls = GetCheckCondition_DynamicCallStoryEncounter(site, Timing::CHECKENCOUNTER, false, false);
    // Calls that await no encounter stay in the list. The others stay only if one of the
    // encounters they await is among those played.
    std::erase_if(calls, [&](const StoryCall& call) {
        return !call->condition_CheckEncounters().empty() && !NamesOneOf(*call, played);
    });
    return calls;
}

void UserDataManager::SelectDynamicCallStoryEncounter(Call& call)
{
    ++call.executeCount;
    call.executeThisTime = true;
    // The larger grade wins, so a later call can't lower the bar: at 3, a call with a checkGradeUp
    // of 1 leaves it at 3, and rows of grade 2 stay out.
    checkDynamicCallEncunterGrade =
        call.breakCall() ? kNoLimit : std::max(checkDynamicCallEncunterGrade, call.checkGradeUp());
}

void UserDataManager::ResetDynamicCallStoryEncounter()
{
    checkDynamicCallEncunterGrade = 0;
    for (const StoryCall& call : dynamcCallStoryEncounterList)
        call->executeThisTime = false;
}

void UserDataManager::ProcessCount_DynamicCallStoryEncounter(const PlayData_SiteInArea* site, Timing timing,
                                                             const std::vector<std::string>& played)
{
    // The wait and chance are ignored, or a waiting call would never be found and its count never
    // fall. The wait for moves isn't ignored: with 2 moves and 1 count to go, the count stays at 1
    // until both moves are made.
    for (const StoryCall& call : GetCheckCondition_DynamicCallStoryEncounter(site, timing, true, true))
    {
        bool waitsForEncounters =
            timing == Timing::CHECKENCOUNTER && !played.empty() && !call->condition_CheckEncounters().empty();
        if (call->wait_BeforeProbCheck > 0 && (!waitsForEncounters || NamesOneOf(*call, played)))
            --call->wait_BeforeProbCheck;
    }
}

void UserDataManager::ProcessMoveCount_DynamicCallStoryEncounter()
{
    for (const StoryCall& call : dynamcCallStoryEncounterList)
        if (call->wait_MoveCount > 0 &&
            GetCheckCondition_DynamicCallStoryEncounter(*call, nullptr, call->timing(), true, true, true))
            --call->wait_MoveCount;
}
