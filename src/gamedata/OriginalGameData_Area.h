#pragma once

#include "gamedata/RowModel.h"

// How many side routes of a group an area gets, and where.
struct OriginalGameData_AreaStaticSiteInfo
{
    std::string staticGroupID;
    FromTo countRange, posRange;
};

// A map: the length of its main route, its first and last sites, and what may lie between them.
struct OriginalGameData_Area : iOriginalGameData
{
    std::string id;
    bool ableOverlap = false;
    std::vector<int> rangeLength;
    std::string startSite;
    std::vector<std::string> endSiteIDs;
    std::vector<std::string> staticSiteGroups;  // groups of (group, least, most)
    std::vector<std::string> staticSiteGroups2; // groups of (group, least, most, place from, to)

    // Sites drawn for the routes
    std::vector<std::string> dynamicSites, addLabelIndynamicSites, dynamicSites_MinMax_AppearFriendGroups;
    std::vector<int> dynamicSites_MinMax_AppearFriendGroupMinMaxs; // (least, most) for each group
    std::vector<std::string> backupMainRouteSites, backupSubRouteSites;

    // Defaults of its sites
    std::string default_SiteInfo;
    std::vector<std::string> siteLabel1, siteLabel2;

    // Encounters of the whole area
    std::vector<std::string> beforeCampingExecuteEncounter, beforeMoveExecuteEncounter;

    // The march view
    std::vector<std::string> default_siteBGs;
    std::string default_unitLightColor = "00000000", default_unitColor = "FFFFFFFF";

    // Made by Init.
    std::vector<OriginalGameData_AreaStaticSiteInfo> staticSiteGroupList;
    FromTo value_RangeLength;
    Colour value_default_unitLightColor = Colour{0, 0, 0, 0}, value_default_unitColor = Colour{0, 0, 0, 0};

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
