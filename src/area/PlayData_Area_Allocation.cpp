/*
 * Gives a place its site and encounter, and keeps books so that unplayed draws can be returned.
 * DynamicAllocSite chooses a site id and hands it to AllocSite, which draws an encounter from that
 * site's pool or falls back on the area's backups, then takes the encounter out of the pools that
 * share it. Two dictionaries remember each taking: playing an encounter strikes it from them, and
 * the restore at the end of the area gives back what they still hold.
 */
#include "area/PlayData_Area.h"
#include "area/SitePick.h"
#include "engine/core/Log.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/TableReader.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/UserDataManager.h"

// Giving a place of the map its site and its encounter, and giving back what nobody came to play.

using Site = PlayData_SiteInArea;
using Texts = std::vector<std::string>;

// Keeps those that pass, if any do.
template <class Test>
static void Prefer(Texts& encounters, Test passes)
{
    // A wish, not a rule: when nothing passes, the list stays as it was, so this step cannot empty
    // it.
    if (std::any_of(encounters.begin(), encounters.end(), passes))
        std::erase_if(encounters, std::not_fn(passes));
}

static bool TakeFirst(Texts& list, const std::string& encounter)
{
    // Takes out one entry only; a second copy of the same encounter stays in the list.
    auto found = std::find(list.begin(), list.end(), encounter);
    if (found == list.end())
        return false;
    list.erase(found);
    return true;
}

// A pool that is made late lacks what its share group has taken for this area. That comes back to it as well.
PlayData_SiteData& PlayData_Area::OpenPool(const SiteRow& site)
{
    SitePools& of = Pools(*site);
    if (PlayData_SiteData* known = of.Find(site->id))
        return *known;
    // A list is known by its name together with whether it belongs to the run or the area, since
    // both can hold the same name. A known pool has returned above, so this note is made once,
    // when the pool is created.
    const EncounterListName group{!site->resetNextArea, site->encounterCheckShareGroup};
    for (const auto& [encounter, lists] : allocSiteAndEncounterAddEncounterListDict)
        if (Contains(lists, group) && Contains(site->encounterIDs, encounter))
            allocSiteAndEncounterRemoveEncounterListDict[encounter].push_back({group.ofRun, site->id});
    return of.GetAndCreateSiteData(site);
}

std::string PlayData_Area::DrawEncounter(const Site& place, const SiteRow& site, std::string_view avoidedSpawnID)
{
    // Works on a copy. Drawing takes nothing from the pool; AllocSite does that later through
    // TakeEncounter, once the choice is final.
    Texts able = OpenPool(site).encounterList;
    if (able.empty())
        LogInfo("왜 0이지? - " + site->id);
    const SitePick pick{.area = *this, .chapter = 0, .checkSite = &place};
    std::erase_if(able, [&](const std::string& encounter) { return !pick.IsAbleEncounter(encounter); });
    const bool sharesWithLast =
        site->encounterCheckShareGroupBeforeCheck && !site->encounterCheckShareGroup.empty() && prevPlaySiteInArea &&
        prevPlaySiteInArea->originalGameData &&
        prevPlaySiteInArea->originalGameData->encounterCheckShareGroup == site->encounterCheckShareGroup;
    // The two wishes come in order of weight. With A and B able, A played last and B beginning
    // with the avoided spawn, the first leaves B, and the second finds nothing better and keeps
    // it.
    if (sharesWithLast)
        Prefer(able, [&](const std::string& encounter) { return encounter != prevPlaySiteInArea->encounterID; });
    if (!avoidedSpawnID.empty())
        Prefer(able,
               [&](const std::string& encounter) { return !SitePick::BeginsWithSpawn(encounter, avoidedSpawnID); });
    return Pick(able);
}

// The area's backups are there for when nothing else fits. If none of their encounters fits either, one comes anyway.
PlayData_Area::Draw PlayData_Area::DrawBackup(const Site& place)
{
    // A copy again, so that shuffling leaves the order in the table row alone.
    Texts ids = place.mainRoute() ? originalGameData->backupMainRouteSites : originalGameData->backupSubRouteSites;
    Common::ShuffleList(ids);
    SiteRow last;
    for (const std::string& id : ids)
        if (SiteRow site = GameDataManager::Instance().GetSiteData(id, true))
        {
            std::string encounter = DrawEncounter(place, site, {});
            if (!encounter.empty())
                return {site, encounter};
            // Remembers a site that exists but had no fitting encounter. If the loop finds nothing
            // better, the draw below uses its full table list and ignores both the pool and the
            // conditions. If none of the ids is in the tables, it stays null and AllocSite gives
            // up with a log entry.
            last = site;
        }
    return {last, last ? Pick(last->encounterIDs) : ""};
}

void PlayData_Area::AllocSite(Site& place, std::string_view siteID, std::string_view lastPlayedStageSpawnID,
                              bool debug_linksite)
{
    SiteRow requested = siteID.empty() ? nullptr : GameDataManager::Instance().GetSiteData(siteID, true);
    Draw draw{requested, requested ? DrawEncounter(place, requested, lastPlayedStageSpawnID) : ""};
    // Also reached when the requested site exists but has no able encounter. The backup then fills
    // the place, while requested keeps the first row.
    if (draw.encounter.empty())
        draw = DrawBackup(place);
    if (!draw.site)
        return LogErrorOnce(TableFault{originalGameData->number, areaID,
                                       place.mainRoute() ? "backupMainRouteSites" : "backupSubRouteSites",
                                       "no site to fall back on"}
                                .Text("AreaTable"));
    // From here the two rows can differ. If X was requested and backup B drawn, B's pool counts
    // the draw and B's data goes to the place, but X decides on the overlap check, the share group
    // and the overlap group. Only without a requested row does B decide these too.
    if (!requested)
        requested = draw.site;
    ++OpenPool(draw.site).allocCount;
    if (requested->encounterOverlapCheck)
        TakeEncounter(*requested, *draw.site, draw.encounter);
    if (!requested->overlapGroup.empty())
        ++Pools(*requested).siteInAreaOverlapGroupDict[requested->overlapGroup];
    if (debug_linksite && IsForDevelopersWish(place))
    {
        // Taking the front needs a waiting wish, which IsForDevelopersWish has just made sure of.
        Texts& wishes = UserDataManager::sInstance->debug_allocDynamicEncounterList;
        draw.encounter = wishes.front();
        wishes.erase(wishes.begin());
    }
    place.SetData(draw.site->id, draw.encounter);
}

// What sites of one share group use, none of them offers again.
void PlayData_Area::TakeEncounter(const OriginalGameData_Site& requested, const OriginalGameData_Site& site,
                                  const std::string& encounter)
{
    // Notes a pool only if the encounter really was in it, so the restore does not add an entry
    // that was not taken.
    auto takeFrom = [&](bool ofRun, PlayData_SiteData& pool) {
        if (TakeFirst(pool.encounterList, encounter))
            allocSiteAndEncounterRemoveEncounterListDict[encounter].push_back({ofRun, pool.siteID});
    };
    const std::string& group = requested.encounterCheckShareGroup;
    // Without a share group only the drawn site's own pool is touched. DrawEncounter has opened
    // that pool already, which is why the result of Find can be used directly.
    if (group.empty())
        return takeFrom(!site.resetNextArea, *Pools(site).Find(site.id));
    Texts& used = Pools(requested).shareRemoveEncounterListGroup[group];
    // One entry per encounter is enough, and it matches the single one that the restore takes out
    // again.
    if (!Contains(used, encounter))
    {
        used.push_back(encounter);
        allocSiteAndEncounterAddEncounterListDict[encounter].push_back({!requested.resetNextArea, group});
    }
    // Run and area pools are both searched, because sites of one group may be kept in either. A
    // pool created later is covered by OpenPool.
    for (bool ofRun : {true, false})
        for (auto& [id, pool] : Pools(ofRun).siteDataDict)
            if (pool.originalGameData->encounterOverlapCheck &&
                pool.originalGameData->encounterCheckShareGroup == group)
                takeFrom(ofRun, pool);
}

bool PlayData_Area::IsForDevelopersWish(const Site& place) const
{
    // A link on both sides leaves out the two ends of the main route.
    return UserDataManager::sInstance && !UserDataManager::sInstance->debug_allocDynamicEncounterList.empty() &&
           place.mainRoute() && place.prevSite && place.nextSite;
}

void PlayData_Area::DynamicAllocSite(Site& place, Site* beforePlaySite, int chapter,
                                     std::string_view lastPlayedStageSpawnID)
{
    // Must be set before AllocSite runs, since DrawEncounter compares with this site to avoid
    // repeating its encounter.
    prevPlaySiteInArea = beforePlaySite;
    std::string siteID;
    // With a developer's wish the id stays empty, so AllocSite draws a backup site and then puts
    // the wished encounter in.
    if (!IsForDevelopersWish(place))
    {
        const int sideRoutes =
            place.mainRoute() ? (place.subRoute_Up != nullptr) + (place.subRoute_Down != nullptr) : 0;
        const SitePick pick{*this, chapter, place.mainRoute(), &place, sideRoutes, beforePlaySite, &place};
        siteID = SelectFirstAppearance(pick);
        if (siteID.empty())
            siteID = pick.SelectDynamicSite(originalGameData->dynamicSites, lastPlayedStageSpawnID);
    }
    AllocSite(place, siteID, lastPlayedStageSpawnID, true);
}

// Friend groups that the area wants to show come first, each as often as it stands in the list. A group without an able
// site loses its turn.
std::string PlayData_Area::SelectFirstAppearance(const SitePick& pick)
{
    Texts candidates;
    while (candidates.empty() && !dynamicFirstAllocAppearGroupList.empty())
    {
        for (const std::string& id : originalGameData->dynamicSites)
        {
            const SiteRow site = GameDataManager::Instance().GetSiteData(id, true);
            if (site && site->appear_friendGroup == dynamicFirstAllocAppearGroupList.front() && pick.AbleSite(*site) &&
                pick.GetCountAbleEncounters(site->encounterIDs) > 0)
                candidates.push_back(id);
        }
        // The group gives up its turn whether or not it found candidates, so the loop must end.
        // With X, Y in the list and no able site for X, both are removed and the pick is among Y's
        // sites.
        dynamicFirstAllocAppearGroupList.erase(dynamicFirstAllocAppearGroupList.begin());
    }
    return Pick(candidates);
}

void PlayData_Area::RemoveRestoreNoExecuteEncounterInEncounterList(std::string_view encounterID)
{
    // A played encounter is forgotten in both dictionaries, so it stays out of the pools and stays
    // marked as used by its share group.
    allocSiteAndEncounterRemoveEncounterListDict.erase(std::string(encounterID));
    allocSiteAndEncounterAddEncounterListDict.erase(std::string(encounterID));
}

void PlayData_Area::RestoreNoExecuteEncounterInEncounterList()
{
    // If E was taken from pools P and Q of group G, it is added to both pools here and then struck
    // from G's used list below. Pools or groups that no longer exist are passed over.
    for (const auto& [encounter, lists] : allocSiteAndEncounterRemoveEncounterListDict)
        for (const EncounterListName& list : lists)
            if (PlayData_SiteData* pool = Pools(list.ofRun).Find(list.name))
                pool->encounterList.push_back(encounter);
    for (const auto& [encounter, lists] : allocSiteAndEncounterAddEncounterListDict)
        for (const EncounterListName& list : lists)
            if (Texts* used = Pools(list.ofRun).shareRemoveEncounterListGroup.Get(list.name))
                TakeFirst(*used, encounter);
    // Cleared so that a second call cannot give the same encounters back twice.
    allocSiteAndEncounterRemoveEncounterListDict.clear();
    allocSiteAndEncounterAddEncounterListDict.clear();
}
