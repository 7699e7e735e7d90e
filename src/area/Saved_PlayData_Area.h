#pragma once

#include "area/PlayData_SiteInArea.h"
#include "area/SitePools.h"
#include "runstate/SavedRecord.h"

// An area as it is saved. Its sites and pools are in lists beside it, and named here by their ids.
struct Saved_PlayData_Area
{
    OrderedMap<std::string, int> globalSiteDataDict, globalSiteInAreaOverlapGroupDict; // the run's
    OrderedMap<std::string, std::vector<std::string>> globalShareRemoveEncounterListGroup;
    OrderedMap<std::string, int> siteDataDict;
    std::vector<int> allSiteInAreaList, mainRouteSiteList;
    OrderedMap<std::string, int> siteInAreaOverlapGroupDict;
    OrderedMap<std::string, std::vector<std::string>> shareRemoveEncounterListGroup;
    OrderedMap<std::string, int> dynamicAppearGroupRemainCountDict;
    std::vector<std::string> dynamicFirstAllocAppearGroupList;
    std::string areaID;
    int Length = 0;
    OrderedMap<std::string, std::vector<EncounterListName>> allocSiteAndEncounterRemoveEncounterListDict;
    OrderedMap<std::string, std::vector<EncounterListName>> allocSiteAndEncounterAddEncounterListDict;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

struct Saved_PlayData_SiteInArea : SiteValues
{
    std::string staticSiteDataKey;
    int prevSite_unitqueID = -1, nextSite_unitqueID = -1;
    int subRoute_Up_unitqueID = -1, subRoute_Down_unitqueID = -1;
    int count = 0; // the last id given out
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
bool IsSound(const Saved_PlayData_SiteInArea& saved); // one that isn't is left out of a restored map

struct Saved_PlayData_SiteData
{
    int uniqueID = -1;
    std::vector<std::string> encounterList;
    int allocCount = 0;
    std::string siteID;
    int cnt = 0; // the next id
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
