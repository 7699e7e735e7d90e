#include "explore/Played.h"

#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

void Played::BeginArea()
{
    ExploreState& state = Explore();
    state.playedStageSpawnIDInThisAreaDict.clear();
    state.executedBattleEncounterList_CheckArea.clear();
    state.playedBattleWave1List_CheckArea.clear();
}

void Played::NoteGiven(const std::string& encounter)
{
    Explore().playedEncounter_DynamicStoryEncounter_CheckEncounter_List.push_back(encounter);
}

void Played::NoteGivenBattle(const std::string& encounter, const std::string& firstWave)
{
    Explore().executedBattleEncounterList_CheckArea.push_back(encounter);
    Explore().playedBattleWave1List_CheckArea.push_back(firstWave);
}

void Played::NoteBegun(const std::string& encounter) { ++Explore().playedEncounterDict[encounter]; }
void Played::NoteBegunAnew(const std::string& encounter) { --Explore().playedEncounterDict[encounter]; }

void Played::NoteBegunBattle(const std::string& firstWave)
{
    ++Explore().playedStageSpawnIDInThisAreaDict[firstWave];
    if (Run().playerData->checkPrevBattleEncounter)
        Explore().lastPlayedStageSpawnID = firstWave;
}

void Played::TakeBack(JourneyData& saved, const std::string& encounter)
{
    --saved.playedEncounterDict[encounter];
    std::vector<std::string>& given = saved.playedEncounter_DynamicStoryEncounter_CheckEncounter_List;
    if (const auto last = std::ranges::find(given.rbegin(), given.rend(), encounter); last != given.rend())
        given.erase(std::next(last).base());
}

UserDataManager::StoryCall Played::DrawStoryCall(eDynamicCallStoryEncounterTiming timing)
{
    const ExploreState& state = Explore();
    auto calls = Run().GetCheckCondition_DynamicCallStoryEncounter(state.currentSite, timing, false, false);
    if (calls.empty())
        calls = Run().GetCheckCondition_DynamicCallStoryEncounter_CheckEncounter(
            state.currentSite, state.playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
    return calls.empty() ? nullptr : calls.front();
}

void Played::PassTime(std::initializer_list<eDynamicCallStoryEncounterTiming> timings)
{
    ExploreState& state = Explore();
    auto& played = state.playedEncounter_DynamicStoryEncounter_CheckEncounter_List;
    for (const auto timing : timings)
        Run().ProcessCount_DynamicCallStoryEncounter(state.currentSite, timing, played);
    played.clear();
    Run().ResetDynamicCallStoryEncounter();
}
