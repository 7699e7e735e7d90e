/*
 * Lists the members that make up the saved form of an area, its sites, its site pools and its
 * drawn map. Each ListFields passes its members to the given Fields object through KEEP. Records
 * that lie inside others, such as EncounterListName, have a list of their own.
 */
#include "area/Saved_MapView.h"
#include "area/Saved_PlayData_Area.h"
#include "engine/services/Records.h"

// The form of a saved map. Names are never changed; what is added must be able to be absent.

void Saved_PlayData_Area::ListFields(Fields& fields)
{
    KEEP(fields, globalSiteDataDict, globalSiteInAreaOverlapGroupDict, globalShareRemoveEncounterListGroup,
         siteDataDict, allSiteInAreaList, mainRouteSiteList, siteInAreaOverlapGroupDict, shareRemoveEncounterListGroup,
         dynamicAppearGroupRemainCountDict, dynamicFirstAllocAppearGroupList, areaID, Length,
         allocSiteAndEncounterRemoveEncounterListDict, allocSiteAndEncounterAddEncounterListDict, DevCreateDate);
}

void EncounterListName::ListFields(Fields& fields) { KEEP(fields, ofRun, name); }

void Saved_PlayData_SiteInArea::ListFields(Fields& fields)
{
    // Members inherited from SiteValues stand here beside those of the saved form itself.
    // Neighbours are plain ids, with -1 for none.
    KEEP(fields, uniqueInstanceID, labelList, x, y, routeType, staticSiteDataKey, siteID, encounterID,
         prevSite_unitqueID, nextSite_unitqueID, state, success, isVisited, subRoute_Up_unitqueID,
         subRoute_Down_unitqueID, proectedSubRoute_Up, proectedSubRoute_Down, count, DevCreateDate);
}

void Saved_PlayData_SiteData::ListFields(Fields& fields)
{
    KEEP(fields, uniqueID, encounterList, allocCount, siteID, cnt, DevCreateDate);
}

void Saved_MapView::ListFields(Fields& fields)
{
    KEEP(fields, viewSiteDict, viewSiteList, siteRealPosDict, DevCreateDate);
}

void Saved_ViewSiteInMap::ListFields(Fields& fields)
{
    // The three spline lists are optional, so a line that doesn't exist differs from one without
    // points.
    KEEP(fields, tmpUniqueID, prevChildUp_uniqueID, prevChildDown_uniqueID, mainSite_uniqueID, firstSite_uniqueID,
         goalSite_uniqueID, data_uniqueID, up, down, pos, spline_prevChildDownLines, spline_prevChildUpLines,
         spline_prevLines, DevCreateDate);
}
