#pragma once

#include "gamedata/RowModel.h"

struct OriginalGameData_Site;
struct OriginalGameData_SiteInfo;
struct OriginalGameData_StaticSite;
struct Saved_PlayData_SiteInArea;

enum class ePlayDataSiteInAreaState { PREVIEW, BEFORE, HERE, COMPLETE, PREVIEWSKIP, BEFORESKIP };
enum class eSiteRouteType { NONE, MAIN, SUBROUTE_BEFORE, SUBROUTE_AFTER, SUBROUTE_GOAL };

// What a site and its saved form share. A new value needs its name in Saved_PlayData_SiteInArea::ListFields, too.
struct SiteValues
{
    int uniqueInstanceID = 0;
    std::vector<std::string> labelList;
    float x = 0, y = 0; // its place on the drawn map
    eSiteRouteType routeType = eSiteRouteType::NONE;
    std::string siteID, encounterID; // empty while it waits for the party's arrival
    ePlayDataSiteInAreaState state = ePlayDataSiteInAreaState::PREVIEW;
    bool success = false, isVisited = false;
    bool proectedSubRoute_Up = false, proectedSubRoute_Down = false; // taken, while the map is made
};

// A site of the area's map: its row, its encounter, its labels, its place and the ways that lead on. The area owns its
// sites; they know each other by plain pointers. Whoever keeps one for longer than a call keeps a SiteRef.
class PlayData_SiteInArea : public SiteValues
{
public:
    PlayData_SiteInArea() = default; // stands alone
    PlayData_SiteInArea(eSiteRouteType routeType, TableRow<OriginalGameData_StaticSite> staticSiteData,
                        std::string_view siteID = {}, std::string_view encounterID = {});

    // Reaching or skipping a site switches its tags. It is won once, by COMPLETE with success, and stays won.
    void SetState(ePlayDataSiteInAreaState state, bool success = false);
    void Skip();     // the party passes it by: from PREVIEW to PREVIEWSKIP, from BEFORE to BEFORESKIP
    void OpenWays(); // the party may go on to the next ones
    void SetData(std::string_view siteID, std::string_view encounterID); // what stands here from now on
    void ChangeEncounter(std::string_view encounterID);
    bool CheckAndRefreshSiteInfoData(); // true if another row shows it now

    // Labels are trimmed; each is there once.
    void AddLabel(std::string_view label);
    void AddLabel(const std::vector<std::string>& labels);
    void AddLabels(std::string_view labels); // with commas between
    void RemoveLabel(std::string_view label);
    bool CheckLabel(std::string_view label) const;
    bool CheckLabels(const std::vector<std::string>& has, const std::vector<std::string>& hasNot) const;

    bool HoldsBattle() const; // as its own encounter
    bool mainRoute() const { return routeType == eSiteRouteType::MAIN; }
    bool IsAhead() const; // neither reached nor passed by
    PlayData_SiteInArea* OnlyWay() const { return subRoute_Up || subRoute_Down ? nullptr : nextSite; } // null at a fork
    bool noSelectRouteAndCheckPreview() const { return noSelectRoute && IsAhead(); }

    Saved_PlayData_SiteInArea GetSavedData() const;

    bool isPlaced = false;      // on the drawn map
    bool noSelectRoute = false; // on a way that the player's choice of a target leaves out
    TableRow<OriginalGameData_StaticSite> staticSiteData;
    PlayData_SiteInArea *prevSite = nullptr, *nextSite = nullptr;         // along its own route
    PlayData_SiteInArea *subRoute_Up = nullptr, *subRoute_Down = nullptr; // first sites of side routes that leave here
    TableRow<OriginalGameData_Site> originalGameData;
    TableRow<OriginalGameData_SiteInfo> originalInfoGameData;
    std::vector<std::string> originalEncounterList; // encounters that others replaced, oldest first

    static inline int count = 0; // the last id given out

private:
    void SkipTags() const;
};
