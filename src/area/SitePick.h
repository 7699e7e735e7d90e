#pragma once

#include "gamedata/RowModel.h"

class PlayData_Area;
class PlayData_SiteInArea;
struct OriginalGameData_Site;

// One question to the tables: which site may stand at this place of the map?
struct SitePick
{
    PlayData_Area& area;
    int chapter;            // its number in the run
    bool mainRoute = false; // the place lies on the main route
    const PlayData_SiteInArea* mainSite =
        nullptr;                     // on the main route: the place itself, or where its side route begins
    int countForkRoadInMainSite = 0; // side routes that leave there
    const PlayData_SiteInArea* beforePlaySite = nullptr;
    const PlayData_SiteInArea* checkSite = nullptr; // the place, if encounters shall look at it

    static bool AbleSite(std::string_view siteID, bool mainRoute, int chapter); // as far as no place is needed
    bool AbleSite(std::string_view siteID) const;
    bool AbleSite(const OriginalGameData_Site& site) const;
    bool FitsPlace(const OriginalGameData_Site& site) const; // the part of it that differs from place to place
    bool IsAbleEncounter(std::string_view encounter) const;
    int GetCountAbleEncounters(const std::vector<std::string>& encounters) const;

    // Draws one by weight among those of the best priority; sites of a friend group count as one. Empty: none is able.
    std::string SelectSiteInSites(const std::vector<std::string>& siteIDs) const;
    // The same for a party that arrives: groups come as often as the area wants, and no battle begins like the last
    // one.
    std::string SelectDynamicSite(const std::vector<std::string>& siteIDs,
                                  std::string_view lastPlayedStageSpawnID) const;

    static bool BeginsWithSpawn(std::string_view encounter, std::string_view spawnID);

private:
    using SiteRow = TableRow<OriginalGameData_Site>;

    bool IsUsedUp(const OriginalGameData_Site& site) const;
    bool HasEncounters(const OriginalGameData_Site& site) const;
    int CountDrawable(const OriginalGameData_Site& site, std::string_view avoidedSpawnID) const;
    SiteRow Select(const std::vector<std::string>& siteIDs, bool dynamic, std::string_view avoidedSpawnID) const;
    SiteRow SelectFriend(const std::vector<SiteRow>& members, std::string_view group,
                         std::string_view avoidedSpawnID) const;
};
