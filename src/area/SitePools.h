#pragma once

#include "gamedata/RowModel.h"

struct OriginalGameData_Site;
struct Saved_PlayData_SiteData;

// What can still be drawn at a site.
struct PlayData_SiteData
{
    Saved_PlayData_SiteData GetSavedData() const;

    std::vector<std::string> encounterList;
    int allocCount = 0; // how often the site was given to a place of the map
    std::string siteID;
    TableRow<OriginalGameData_Site> originalGameData;
    int uniqueID = -1;

    static inline int cnt = 0; // the next id
};

// What the sites of a map can still draw, and how often each group of them was used. An area has such pools for the
// sites that begin anew with it, the run has others for those that don't.
class SitePools
{
public:
    PlayData_SiteData* Find(std::string_view siteID);
    const PlayData_SiteData* Find(std::string_view siteID) const;
    // Made when it is first asked for, without what its share group has used. Valid until the next one is made.
    PlayData_SiteData& GetAndCreateSiteData(const TableRow<OriginalGameData_Site>& site);

    int OverlapCount(std::string_view group) const;
    const std::vector<std::string>& SharedEncounters(std::string_view group) const; // used by sites of the share group

    OrderedMap<std::string, PlayData_SiteData> siteDataDict;
    OrderedMap<std::string, int> siteInAreaOverlapGroupDict;
    OrderedMap<std::string, std::vector<std::string>> shareRemoveEncounterListGroup;
};

// A list of these pools, by name: it can be found again after a continued run, too.
struct EncounterListName
{
    bool ofRun = false; // the run's pools, else the area's
    std::string name;   // a site or a share group

    bool operator==(const EncounterListName&) const = default;

    void ListFields(class Fields& fields);
};
