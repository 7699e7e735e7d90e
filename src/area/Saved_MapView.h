#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/core/Vector.h"
#include "runstate/SavedRecord.h"

#include <optional>

// An icon of the drawn map, with the lines that lead to it.
struct Saved_ViewSiteInMap
{
    int tmpUniqueID = 0;
    int prevChildUp_uniqueID = -1, prevChildDown_uniqueID = -1; // sites from which side routes come back here
    int mainSite_uniqueID = -1, firstSite_uniqueID = -1, goalSite_uniqueID = -1; // of its side route
    int data_uniqueID = -1;
    bool up = false, down = false;
    Vec3 pos;
    std::optional<std::vector<Vec3>> spline_prevChildDownLines, spline_prevChildUpLines, spline_prevLines;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// The drawn map: where the sites of an area lie.
struct Saved_MapView
{
    OrderedMap<std::string, int> viewSiteDict; // a site's id → its icon's
    std::vector<Saved_ViewSiteInMap> viewSiteList;
    OrderedMap<std::string, Vec3> siteRealPosDict;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
