/*
 * Turns package names into the encounters that the packages hold and sorts out what was played
 * lately. OpenPackages does the plain replacement, for the tables at load time and for
 * ProcessPackage. ProcessPackage takes a list in which packages may stand among other ids, while
 * SelectInPackage collects candidates from a single package. Without a run controller the first
 * returns its list unchanged and the second returns nothing.
 */
#include "gamedata/GameDataManager.h"

#include "gamedata/GameDataHost.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_Stage.h"

#include <algorithm>

static bool Serves(const OriginalGameData_Package& package, PackageUse use)
{
    switch (use)
    {
    case PackageUse::StoryEncounter:
        return package.useStoryEncounter;
    case PackageUse::RewardNextCounter:
        return package.use_Reward_NextCounter;
    case PackageUse::RewardBattleReward:
        return package.use_Reward_BattleReward;
    case PackageUse::SiteEncounterIDs:
        return package.use_Site_encounterIDs;
    case PackageUse::AreaDynamicSite:
        return package.use_Area_DynamicSite;
    }
    return false;
}

static bool Has(const std::vector<std::string>* list, std::string_view id)
{
    return list && std::find(list->begin(), list->end(), id) != list->end();
}

// Puts the encounters of packages in place of their names.
std::vector<std::string> GameDataManager::OpenPackages(const std::vector<std::string>& ids, PackageUse use,
                                                       bool heedReservations) const
{
    std::vector<std::string> opened;
    for (const std::string& id : ids)
    {
        // {"a", "P"} with P holding "x", "" and "y" becomes "a", "x", "y". Only one level is
        // opened: a package named inside P stays a name. A heeded reservation counts even if the
        // package doesn't serve this use; without one, a package that is empty or doesn't serve it
        // stays in the list by name.
        const TableRow<OriginalGameData_Package>* package = packageDict.Get(id);
        const std::string* reserved =
            package && heedReservations ? ReservePackageInStoryEncounterDict.Get(id) : nullptr;
        if (reserved)
            opened.push_back(*reserved);
        else if (package && !(*package)->encounters.empty() && Serves(**package, use))
            std::copy_if((*package)->encounters.begin(), (*package)->encounters.end(), std::back_inserter(opened),
                         [](const std::string& encounter) { return !encounter.empty(); });
        else
            opened.push_back(id);
    }
    return opened;
}

// Whether the encounter is a battle whose first wave was played.
bool GameDataManager::StartsWithPlayedWave(std::string_view encounterID,
                                           const std::vector<std::string>* playedWaves) const
{
    // An encounter that is no stage is expected here, so the lookup doesn't log it.
    TableRow<OriginalGameData_Stage> stage = playedWaves ? GetStageData(encounterID, false) : nullptr;
    return stage && !stage->wave1List.empty() && Has(playedWaves, stage->wave1List.front());
}

std::vector<std::string> GameDataManager::ProcessPackage(const std::vector<std::string>& source, PackageUse use,
                                                         const PackageFilter& filter) const
{
    const GameDataHost& host = GameDataHostNow();
    if (source.empty() || !host.HasRunController())
        return source;
    std::vector<std::string> encounters = OpenPackages(source, use, true);
    // The size is tested once and not before each removal, so the result can be empty if every one
    // of several encounters is filtered out.
    if (encounters.size() > 1)
        std::erase_if(encounters, [&](const std::string& id) {
            if (host.CheckLastPlayedStageSpawn(id))
                return true;
            // A deny list with entries takes the place of the test for played waves; the two
            // aren't combined here.
            bool isChecked = filter.denieEncounterList && !filter.denieEncounterList->empty();
            return isChecked ? Has(filter.denieEncounterList, id) : StartsWithPlayedWave(id, filter.playedWaveList);
        });
    return encounters;
}

std::vector<std::string> GameDataManager::SelectInPackage(std::string_view packageID, PackageUse use,
                                                          const PackageFilter& filter) const
{
    const GameDataHost& host = GameDataHostNow();
    const TableRow<OriginalGameData_Package>* package = packageDict.Get(packageID);
    if (!package || !host.HasRunController())
        return {};
    // A reservation returns at once, before the use, the chapter or the filter is looked at.
    if (const std::string* reserved = ReservePackageInStoryEncounterDict.Get(packageID))
        return {*reserved};
    if (!Serves(**package, use))
        return {};

    std::vector<std::string> candidates, playedLately;
    for (const std::string& id : (*package)->encounters)
    {
        if (id.empty())
            continue;
        bool wasLast = host.CheckLastPlayedStageSpawn(id);
        if (wasLast)
            playedLately.push_back(id);
        // An encounter that wasn't played lately but is denied or doesn't fit the chapter goes
        // into neither list, so the fallback below doesn't offer it either.
        if (StartsWithPlayedWave(id, filter.playedWaveList))
            playedLately.push_back(id);
        else if (!wasLast && !Has(filter.denieEncounterList, id) && FitsChapter(id))
            candidates.push_back(id);
    }
    // What was played lately serves only if nothing else is left. With denieprevBattle and {"a",
    // "b"}, where "a" was last, "b" remains; {"a"} alone stays, as the loop stops at one
    // candidate.
    if (candidates.empty())
        candidates = std::move(playedLately);

    // The battle before this one goes too, but one candidate always stays.
    for (auto id = candidates.begin(); filter.denieprevBattle && id != candidates.end() && candidates.size() > 1;)
        id = host.CheckLastPlayedStageSpawn(*id) ? candidates.erase(id) : id + 1;
    return candidates;
}

bool GameDataManager::FitsChapter(std::string_view encounterID) const
{
    const GameDataHost& host = GameDataHostNow();
    TableRow<OriginalGameData_Stage> stage = GetStageData(encounterID, false);
    // An encounter that is no stage has no chapter range, and without run state there is no
    // chapter to compare: both fit.
    return !stage || !host.HasRunState() ||
           stage->value_storyEncounterPackageCondition_Chapter.CheckFromToValue(host.Chapter());
}

void GameDataManager::ReservePackageInStoryEncounter(std::string_view packageID, std::string_view encounterID)
{
    // A second reservation for the same package replaces the first. OpenPackages and
    // SelectInPackage read it without using it up.
    ReservePackageInStoryEncounterDict[std::string(packageID)] = encounterID;
}
