#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eViewBeforeTiming, NONE, PREVIEWROAD, BEFOREROAD, INROAD)
NAMED_ENUM(eViewAfterTiming, NONE, PREVIEWROAD, BEFOREROAD, GOALCOMPLETE, INROAD)
NAMED_ENUM(eStaticSiteRoadStyle, DEPTH, DETOUR)

// A side route to a fixed goal, with the sites before and after it.
struct OriginalGameData_StaticSite : iOriginalGameData
{
    std::string groupID;
    int endDistance = 0; // how far along the main route it comes back
    eStaticSiteRoadStyle roadStyle{};
    std::string goalSite, startSite;
    bool viewBeforeTraceRoad = false;

    // The road to the goal
    eViewBeforeTiming viewBeforeRoadTiming{};
    bool beforeSite_RandomGenerate = false;
    std::vector<int> beforeSite_rangeLength;
    std::vector<std::string> beforeSites;

    // The road back
    eViewAfterTiming viewAfterTraceRoadTiming{}, viewAfterRoadTiming{};
    bool afterSite_RandomGenerate = false;
    std::vector<int> afterSite_rangeLength;
    std::vector<std::string> afterSites, goalSiteLabel;

    // Made by Init.
    FromTo value_beforeSite_rangeLength, value_afterSite_rangeLength;
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
