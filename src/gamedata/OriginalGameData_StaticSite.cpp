/*
 * Describes the columns of a static site row and derives its two length ranges and its key after
 * loading.
 */
#include "gamedata/OriginalGameData_StaticSite.h"

#include "engine/core/Text.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_StaticSite::columns()
{
    using Row = OriginalGameData_StaticSite;
    static const Columns all = {
        TRIMMED(groupID, goalSite, startSite, beforeSites, afterSites, goalSiteLabel),
        AS_WRITTEN(endDistance, viewBeforeTraceRoad, beforeSite_RandomGenerate, beforeSite_rangeLength,
                   afterSite_RandomGenerate, afterSite_rangeLength),
        MEMBERS(roadStyle, viewBeforeRoadTiming, viewAfterTraceRoadTiming, viewAfterRoadTiming)};
    return all;
}

void OriginalGameData_StaticSite::Init()
{
    value_beforeSite_rangeLength = FromTo(beforeSite_rangeLength);
    value_afterSite_rangeLength = FromTo(afterSite_rangeLength);
    // Rows can share a group, so the number tells them apart: group "lake" with number 7 gives
    // "lake7".
    mKey = groupID + ToText(number);
}
