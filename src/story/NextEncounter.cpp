/*
 * Picks the encounter that comes next and remembers what was picked. RequestNextEncounter passes
 * its pick to Set, which stores it and adds it to executedEncounterList, and later picks use that
 * list to avoid repeats. Begin drops the requests but keeps the list, which lasts until
 * ForgetExecuted.
 */
#include "story/NextEncounter.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

void NextEncounter::Begin()
{
    nextEncounter.clear();
    resister_BattleWin.clear();
    resister_BattleRunaway.clear();
    resetInkVar = false;
}

void NextEncounter::RequestNextEncounter(std::string_view request, bool executeOnlyOne)
{
    Set(ProcessAndSelectEncounter(request, executeOnlyOne));
}

void NextEncounter::RegisterBattleReward(std::string_view success, std::string_view runaway)
{
    // These picks bypass Set, so they don't count as executed just by being registered.
    resister_BattleWin = ProcessAndSelectEncounter(success, false);
    resister_BattleRunaway = ProcessAndSelectEncounter(runaway, false);
}

void NextEncounter::Set(std::string encounter)
{
    nextEncounter = std::move(encounter);
    // An empty result means that nothing follows, and it must not enter the list.
    if (!nextEncounter.empty())
        executedEncounterList.push_back(nextEncounter);
}

// Each try leaves out less than the one before; the first that finds anything counts.
std::string NextEncounter::ProcessAndSelectEncounter(std::string_view source, bool executeOnlyOne) const
{
    const GameDataManager& tables = GameDataManager::Instance();
    const std::vector<std::string>* playedWaves = &Explore().playedBattleWave1List_CheckArea;
    // A copy, because the fought encounters are added to it while the later tries need the plain
    // list.
    std::vector<std::string> executedOrFought = executedEncounterList;
    const auto& fought = Explore().executedBattleEncounterList_CheckArea;
    executedOrFought.insert(executedOrFought.end(), fought.begin(), fought.end());

    const std::vector<std::string> pieces = Split(source, ",");
    if (pieces.size() > 1)
    {
        // What is still left when all was played before is better than a site that ends without its encounter.
        const PackageFilter tries[] = {{&executedOrFought, true, playedWaves},
                                       {&executedEncounterList, true, playedWaves},
                                       {&executedEncounterList, true, nullptr},
                                       {nullptr, true, nullptr}};
        // The first try with a find ends the search, whatever the condition check then makes of
        // it.
        for (const PackageFilter& filter : tries)
            if (const auto found = tables.ProcessPackage(pieces, PackageUse::StoryEncounter, filter); !found.empty())
                return Run().SelectStageEncounter_ChapterConditionCheck(found, executeOnlyOne);
        return {};
    }

    // Unlike with several pieces, the filter on played waves stays on to the last try.
    const PackageFilter tries[] = {{&executedOrFought, true, playedWaves},
                                   {&executedEncounterList, true, playedWaves},
                                   {nullptr, true, playedWaves}};
    for (const PackageFilter& filter : tries)
        if (const auto found = tables.SelectInPackage(source, PackageUse::StoryEncounter, filter); !found.empty())
            return Run().SelectStageEncounter_ConditionCheck(found, executeOnlyOne);
    // No package gave anything, so the request itself is taken as the name of an encounter.
    return Run().SelectStageEncounter_ConditionCheck({std::string(source)}, executeOnlyOne);
}
