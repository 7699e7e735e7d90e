#pragma once

#include "gamedata/RowModel.h"

struct OriginalGameData_Site;
struct OriginalGameData_SiteInfo;
struct OriginalGameData_StaticSite;

enum class ePlayDataSiteInAreaState { PREVIEW, BEFORE, HERE, COMPLETE, PREVIEWSKIP, BEFORESKIP };
enum class eSiteRouteType { NONE, MAIN, SUBROUTE_BEFORE, SUBROUTE_AFTER, SUBROUTE_GOAL };

// A node of the area's map: its site, its encounter, its labels and the ways that lead on. The area owns its nodes.
class PlayData_SiteInArea
{
public:
    bool CheckLabel(std::string_view label) const;
    bool CheckLabels(const std::vector<std::string>& has, const std::vector<std::string>& hasNot) const;
    bool mainRoute() const { return routeType == eSiteRouteType::MAIN; }

    std::vector<std::string> labelList; // trimmed, each once
    float x = 0, y = 0;
    bool noSelectRoute = false; // on a way that the player's choice of a target leaves out
    TableRow<OriginalGameData_StaticSite> staticSiteData;
    eSiteRouteType routeType = eSiteRouteType::NONE;
    std::string siteID, encounterID; // empty while the node waits for the party's arrival
    PlayData_SiteInArea *prevSite = nullptr, *nextSite = nullptr;
    ePlayDataSiteInAreaState state = ePlayDataSiteInAreaState::PREVIEW;
    bool success = false;
    PlayData_SiteInArea *subRoute_Up = nullptr, *subRoute_Down = nullptr; // side ways that leave this node
    bool proectedSubRoute_Up = false, proectedSubRoute_Down = false;      // taken, while the map is made
    int uniqueInstanceID = 0;
    TableRow<OriginalGameData_Site> originalGameData;
    TableRow<OriginalGameData_SiteInfo> originalInfoGameData;
    std::vector<std::string> originalEncounterList; // encounters that others replaced, oldest first

    static inline int count = 0; // the last id given out
};
