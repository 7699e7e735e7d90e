#pragma once

#include "area/AreaLayout.h"
#include "area/PlayData_SiteInArea.h"
#include "area/SitePools.h"

#include <map>
#include <memory>
#include <optional>

struct OriginalGameData_Area;
struct Saved_PlayData_Area;
struct Saved_PlayData_SiteData;

// The map of a chapter: a main route and the side routes that leave it and come back. MakeArea makes one; what happens
// on the way changes it. It never loses a site.
class PlayData_Area
{
public:
    using Site = PlayData_SiteInArea;
    using SiteList = std::vector<Site*>;

    explicit PlayData_Area(std::string_view areaID); // without sites
    // Takes the run's pools from the save too.
    PlayData_Area(const Saved_PlayData_Area& saved, const std::vector<Saved_PlayData_SiteData>& pools,
                  const std::vector<Saved_PlayData_SiteInArea>& sites);
    PlayData_Area(const PlayData_Area&) = delete;
    PlayData_Area& operator=(const PlayData_Area&) = delete;

    // Finding sites. Labels stand with commas between.
    Site* FindSite(int uniqueInstanceID) const;
    int IndexInMainRoute(const Site& site) const; // or -1
    int GetForkRoadCount(const Site& site) const; // side routes that leave it
    SiteList GetSiteList(std::string_view needLabels, std::string_view prohibitedLabels) const; // still ahead
    SiteList GetSiteList_MoveAble(const Site& from, std::string_view needLabels,
                                  std::string_view prohibitedLabels) const;

    // The party's way
    void SkipSitesBefore(const Site& target); // passed by, once the party is there
    void ResetSelectSite_Dark();
    void SelectSite_Dark(Site& site, bool dark); // with all that can be reached from it
    // Gives a place a site and one of its encounters; without a site one of the area's backups.
    void AllocSite(Site& site, std::string_view siteID, std::string_view lastPlayedStageSpawnID = {},
                   bool debug_linksite = false);
    void DynamicAllocSite(Site& site, Site* beforePlaySite, int chapter, std::string_view lastPlayedStageSpawnID);
    void ChanageSite(Site& site, std::string_view siteID) { AllocSite(site, siteID); }

    // One more side route, or a site of the main route itself if it spans no step. Nothing if there is no room; else
    // the new sites in their order, already drawn.
    std::optional<SiteList> AddStaticSite_Playing(const TableRow<OriginalGameData_StaticSite>& row, int index,
                                                  int chapter);

    // What was drawn for sites that nobody played goes back when the area ends. What is played stays used.
    void RemoveRestoreNoExecuteEncounterInEncounterList(std::string_view encounterID);
    void RestoreNoExecuteEncounterInEncounterList();

    Saved_PlayData_Area GetSavedData() const;
    std::vector<Saved_PlayData_SiteInArea> GetSavedSites() const;
    std::vector<Saved_PlayData_SiteData> GetSavedPools() const; // the run's, then its own

    SitePools& Pools(const OriginalGameData_Site& site); // its own, or the run's
    const SitePools& Pools(const OriginalGameData_Site& site) const;

    SitePools& Pools(bool ofRun);
    Site& Add(std::unique_ptr<Site> site); // to stay

    std::vector<std::unique_ptr<Site>> allSiteInAreaList; // in order of id
    SiteList mainRouteSiteList;
    SitePools pools;
    OrderedMap<std::string, int> dynamicAppearGroupRemainCountDict; // friend group → how often it may still be drawn
    std::vector<std::string> dynamicFirstAllocAppearGroupList;      // friend groups that come before all others
    std::string areaID;
    TableRow<OriginalGameData_Area> originalGameData; // never null
    TableRow<OriginalGameData_SiteInfo> defaultSiteInfo;
    Site* prevPlaySiteInArea = nullptr; // played before the last move
    AreaLayout layout;

private:
    using SiteRow = TableRow<OriginalGameData_Site>;
    struct Draw
    {
        SiteRow site; // null: there was none to draw from
        std::string encounter;
    };
    PlayData_SiteData& OpenPool(const SiteRow& site);
    std::string DrawEncounter(const Site& place, const SiteRow& site, std::string_view avoidedSpawnID);
    Draw DrawBackup(const Site& place);
    void TakeEncounter(const OriginalGameData_Site& requested, const OriginalGameData_Site& site,
                       const std::string& encounter);
    bool IsForDevelopersWish(const Site& place) const;
    std::string SelectFirstAppearance(const struct SitePick& pick);

    using SavedSites = std::map<int, const Saved_PlayData_SiteInArea*>;
    void Link(const std::vector<int>& mainRoute, const SavedSites& saved);
    Site* LinkSideRoute(Site& start, int first, const SavedSites& saved);

    // Encounter → the lists that it was taken from, and those that it was added to
    OrderedMap<std::string, std::vector<EncounterListName>> allocSiteAndEncounterRemoveEncounterListDict;
    OrderedMap<std::string, std::vector<EncounterListName>> allocSiteAndEncounterAddEncounterListDict;
};
