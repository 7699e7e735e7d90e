/*
 * Chooses the site that may stand at a place of the map. AbleSite filters candidates by chapter,
 * route, conditions, earlier use, position and encounters, and Select draws by weight among those
 * of the best priority. When the drawn site belongs to a friend group, SelectFriend draws again
 * among the group's members. The public Select methods return the id, and SelectDynamicSite also
 * lowers the group's remaining count in the area, so a call to it has a lasting effect.
 */
#include "area/SitePick.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/RowConditions.h"

using SiteRow = TableRow<OriginalGameData_Site>;

// Holds the tests that need no place, shared by the static and the member form of AbleSite.
// Without a current run the row's conditions count as met.
static bool IsAbleNow(const OriginalGameData_Site& site, bool mainRoute, int chapter)
{
    const UserDataManager* run = UserDataManager::sInstance;
    return site.value_conditionRange_ChapterRange.CheckFromToValue(chapter) &&
           (mainRoute || !site.condition_OnlyMainRoute) && (!run || HoldsFor(*run, site));
}

bool SitePick::AbleSite(std::string_view siteID, bool mainRoute, int chapter)
{
    const SiteRow site = GameDataManager::Instance().GetSiteData(siteID, true);
    if (!site)
        return false;
    // No area is given here, so only the run's pools can be asked. A group that starts afresh in
    // the next area counts as unused, and a row without a group isn't limited at all.
    const bool countsGroup = site->overlapCheck == eSiteOverlapCheck::AREA && !site->overlapGroup.empty();
    const int used = countsGroup && !site->resetNextArea ? Explore().runPools.OverlapCount(site->overlapGroup) : 0;
    return (!countsGroup || used < site->overlapCount) && IsAbleNow(*site, mainRoute, chapter);
}

bool SitePick::AbleSite(std::string_view siteID) const
{
    const SiteRow site = GameDataManager::Instance().GetSiteData(siteID, true);
    return site && AbleSite(*site);
}

bool SitePick::AbleSite(const OriginalGameData_Site& site) const
{
    // HasEncounters comes last and runs only for a site that passed all other tests.
    return IsAbleNow(site, mainRoute, chapter) && !IsUsedUp(site) && FitsPlace(site) && HasEncounters(site);
}

bool SitePick::IsUsedUp(const OriginalGameData_Site& site) const
{
    const SitePools& pools = area.Pools(site);
    switch (site.overlapCheck)
    {
    case eSiteOverlapCheck::AREA:
        // A group shares one count among its sites; without a group the site's own pool counts.
        // With an overlapCount of 2, the site is used up once the count reaches 2. A site without
        // a pool hasn't been used yet.
        if (!site.overlapGroup.empty())
            return pools.OverlapCount(site.overlapGroup) >= site.overlapCount;
        if (const PlayData_SiteData* pool = pools.Find(site.id))
            return pool->allocCount >= site.overlapCount;
        return false;
    case eSiteOverlapCheck::BEFOREPLAY:
        if (!beforePlaySite)
            return false;
        // Without a group only the very same site is blocked; with one, any site of that group is.
        // A former site that has no row blocks no group.
        if (site.overlapGroup.empty())
            return beforePlaySite->siteID == site.id;
        return beforePlaySite->originalGameData && beforePlaySite->originalGameData->overlapGroup == site.overlapGroup;
    default:
        return false;
    }
}

bool SitePick::FitsPlace(const OriginalGameData_Site& site) const
{
    // Zero or less means no limit. With a value of 2, places with 0 or 1 side routes pass and a
    // place with 2 doesn't.
    if (site.conditionRange_forkRoadCount > 0 && countForkRoadInMainSite >= site.conditionRange_forkRoadCount)
        return false;
    // The index stays -1 if there is no main site or it isn't on the main route; the range is then
    // not checked.
    const int index = mainSite && mainSite->mainRoute() ? area.IndexInMainRoute(*mainSite) : -1;
    return index < 0 || site.value_coditionRange_MoveExplore.CheckFromToValue(index);
}

// A story that calls itself comes only where its own conditions hold.
bool SitePick::IsAbleEncounter(std::string_view encounter) const
{
    const UserDataManager* run = UserDataManager::sInstance;
    // An empty id is never able. Without a current run every other id is.
    return !encounter.empty() &&
           (!run ||
            run->GetCheckCondition_DynamicCallStoryEncounter(
                encounter, checkSite, eDynamicCallStoryEncounterTiming::ONLYCONDITIONCHECK_INSITE, true, true, false));
}

int SitePick::GetCountAbleEncounters(const std::vector<std::string>& encounters) const
{
    return static_cast<int>(std::count_if(encounters.begin(), encounters.end(),
                                          [&](const std::string& encounter) { return IsAbleEncounter(encounter); }));
}

bool SitePick::HasEncounters(const OriginalGameData_Site& site) const
{
    const SitePools& pools = area.Pools(site);
    if (const PlayData_SiteData* pool = pools.Find(site.id))
        return !pool->encounterList.empty() &&
               std::any_of(site.encounterIDs.begin(), site.encounterIDs.end(),
                           [&](const std::string& encounter) { return IsAbleEncounter(encounter); });
    // This is a copy on purpose, because matches are erased from it below. If the row lists A, A
    // and B and the group has used A once, the first A takes that entry away and the second A is
    // free.
    std::vector<std::string> used = pools.SharedEncounters(site.encounterCheckShareGroup);
    return std::any_of(site.encounterIDs.begin(), site.encounterIDs.end(), [&](const std::string& encounter) {
        if (!IsAbleEncounter(encounter))
            return false;
        auto known = std::find(used.begin(), used.end(), encounter);
        if (known == used.end())
            return true;
        used.erase(known); // a row may list an encounter more often than the group has used it
        return false;
    });
}

bool SitePick::BeginsWithSpawn(std::string_view encounter, std::string_view spawnID)
{
    // An empty spawn id matches nothing, so callers pass one to avoid no battle.
    if (spawnID.empty())
        return false;
    const TableRow<OriginalGameData_Stage> stage = GameDataManager::Instance().GetStageData(encounter, false);
    // Looks only at the first entry of the first wave; the same spawn further back doesn't count.
    return stage && !stage->wave1List.empty() && stage->wave1List.front() == spawnID;
}

int SitePick::CountDrawable(const OriginalGameData_Site& site, std::string_view avoidedSpawnID) const
{
    const SitePools& pools = area.Pools(site);
    const PlayData_SiteData* pool = pools.Find(site.id);
    const std::vector<std::string>& used = pools.SharedEncounters(site.encounterCheckShareGroup);
    // An existing pool is counted by its own list, and the shared list is then ignored. Without a
    // pool, the row's encounters count unless the group has used them. An encounter listed twice
    // counts twice.
    const std::vector<std::string>& encounters = pool ? pool->encounterList : site.encounterIDs;
    return static_cast<int>(std::count_if(encounters.begin(), encounters.end(), [&](const std::string& encounter) {
        return (pool || !Contains(used, encounter)) && !BeginsWithSpawn(encounter, avoidedSpawnID) &&
               IsAbleEncounter(encounter);
    }));
}

std::string SitePick::SelectSiteInSites(const std::vector<std::string>& siteIDs) const
{
    // Not dynamic: the groups' remaining counts neither limit this draw nor change with it.
    const SiteRow site = Select(siteIDs, false, {});
    return site ? site->id : "";
}

std::string SitePick::SelectDynamicSite(const std::vector<std::string>& siteIDs,
                                        std::string_view lastPlayedStageSpawnID) const
{
    const SiteRow site = Select(siteIDs, true, lastPlayedStageSpawnID);
    if (!site)
        return {};
    // Get gives null for a group without a count, which therefore isn't limited. The count falls
    // only after a site has really been drawn.
    if (int* left = area.dynamicAppearGroupRemainCountDict.Get(site->appear_friendGroup))
        --*left;
    return site->id;
}

SiteRow SitePick::Select(const std::vector<std::string>& siteIDs, bool dynamic, std::string_view avoidedSpawnID) const
{
    // Those of the best priority; of each friend group its first site stands for all. A group that is drawn looks at
    // every member that was the best when its turn came.
    std::vector<SiteRow> best, seen;
    for (const std::string& id : siteIDs)
    {
        SiteRow site = GameDataManager::Instance().GetSiteData(id, true);
        const int* left =
            site && dynamic ? area.dynamicAppearGroupRemainCountDict.Get(site->appear_friendGroup) : nullptr;
        // A lower number is the better priority. The null test must stay first, since the others
        // read the row. All entries of best share one priority, so comparing with the front is
        // enough.
        if (!site || (left && *left <= 0) || (!best.empty() && site->appear_Priority > best.front()->appear_Priority) ||
            !AbleSite(*site))
            continue;
        // Only best is emptied, seen keeps its entries. If A with priority 3 and then B with
        // priority 1 come from the same group, best holds B alone, but the group's draw may still
        // return A.
        if (!best.empty() && site->appear_Priority < best.front()->appear_Priority)
            best.clear();
        seen.push_back(site);
        // A later member of the group goes into seen only, so the group enters the draw once, with
        // the appear_Weight of its first member in best.
        const bool isGroupThere =
            !site->appear_friendGroup.empty() && std::any_of(best.begin(), best.end(), [&](const SiteRow& other) {
                return other->appear_friendGroup == site->appear_friendGroup;
            });
        if (!isGroupThere)
            best.push_back(std::move(site));
    }
    const int drawn = PickByWeight(best, [](const SiteRow& site) { return site->appear_Weight; });
    // A negative index means that nothing was drawn; the public methods turn the null row into an
    // empty id.
    if (drawn < 0)
        return nullptr;
    const SiteRow& chosen = best[static_cast<std::size_t>(drawn)];
    return chosen->appear_friendGroup.empty() ? chosen : SelectFriend(seen, chosen->appear_friendGroup, avoidedSpawnID);
}

// The more encounters a member of the group has left, the likelier it comes.
SiteRow SitePick::SelectFriend(const std::vector<SiteRow>& members, std::string_view group,
                               std::string_view avoidedSpawnID) const
{
    std::vector<std::pair<SiteRow, float>> weights;
    for (const SiteRow& site : members)
        if (site->appear_friendGroup == group)
            if (const int count = CountDrawable(*site, avoidedSpawnID))
                weights.emplace_back(site, site->appear_friendGroup_weight * static_cast<float>(count));
    const int drawn = PickByWeight(weights, [](const auto& member) { return member.second; });
    return drawn < 0 ? nullptr : weights[static_cast<std::size_t>(drawn)].first;
}
