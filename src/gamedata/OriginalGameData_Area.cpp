/*
 * Describes the columns of an area row and turns its raw cells into ranges, colours and a list of
 * side route groups. Two cell layouts, one of three cells and one of five, end up in the same
 * staticSiteGroupList.
 */
#include "gamedata/OriginalGameData_Area.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_Area::columns()
{
    using Row = OriginalGameData_Area;
    static const Columns all = {TRIMMED(id, startSite, endSiteIDs, staticSiteGroups, staticSiteGroups2, dynamicSites,
                                        addLabelIndynamicSites, backupMainRouteSites, backupSubRouteSites,
                                        default_SiteInfo, siteLabel1, siteLabel2, beforeCampingExecuteEncounter,
                                        default_siteBGs, default_unitLightColor, default_unitColor),
                                AS_WRITTEN(ableOverlap, rangeLength, dynamicSites_MinMax_AppearFriendGroups,
                                           dynamicSites_MinMax_AppearFriendGroupMinMaxs, beforeMoveExecuteEncounter)};
    return all;
}

// The cells must be filled first. It should run once for a row, since the group entries are
// appended and a second run would double them.
void OriginalGameData_Area::Init()
{
    value_RangeLength = FromTo(rangeLength);
    value_default_unitLightColor = ColourCell("default_unitLightColor", default_unitLightColor);
    value_default_unitColor = ColourCell("default_unitColor", default_unitColor);

    NeedGroups(3, "staticSiteGroups", staticSiteGroups);
    // Three cells make one entry: "g", "1", "2" gives group g with a count of 1 to 2. This layout
    // names no place, so the position range is 0 to 0.
    for (std::size_t i = 0; i < staticSiteGroups.size(); i += 3)
        staticSiteGroupList.push_back(
            {staticSiteGroups[i], RangeCell("staticSiteGroups", staticSiteGroups, i + 1), FromTo(0, 0)});
    NeedGroups(5, "staticSiteGroups2", staticSiteGroups2);
    // The five-cell layout holds the count from i + 1 and the place from i + 3. Its entries follow
    // those of the first list.
    for (std::size_t i = 0; i < staticSiteGroups2.size(); i += 5)
        staticSiteGroupList.push_back({staticSiteGroups2[i], RangeCell("staticSiteGroups2", staticSiteGroups2, i + 1),
                                       RangeCell("staticSiteGroups2", staticSiteGroups2, i + 3)});
}
