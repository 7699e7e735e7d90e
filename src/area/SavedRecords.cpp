/*
 * Gives the members of the saved area, its sites, site pools and drawn map their names in the
 * saved form. Each ListFields calls the Fields object with a name and a member, and the calls can
 * be chained because each result can be called again. Nested records are described by their own
 * ListFields.
 */
#include "area/Saved_MapView.h"
#include "area/Saved_PlayData_Area.h"
#include "engine/services/Records.h"

// The form of a saved map. Names are never changed; what is added must be able to be absent.

void Saved_PlayData_Area::ListFields(Fields& fields)
{
    // The name is a string of its own, so a member may be renamed in the code as long as the
    // string stays as it is.
    fields("globalSiteDataDict", globalSiteDataDict);
    fields("globalSiteInAreaOverlapGroupDict", globalSiteInAreaOverlapGroupDict);
    fields("globalShareRemoveEncounterListGroup", globalShareRemoveEncounterListGroup);
    fields("siteDataDict", siteDataDict)("allSiteInAreaList", allSiteInAreaList);
    fields("mainRouteSiteList", mainRouteSiteList)("siteInAreaOverlapGroupDict", siteInAreaOverlapGroupDict);
    fields("shareRemoveEncounterListGroup", shareRemoveEncounterListGroup);
    fields("dynamicAppearGroupRemainCountDict", dynamicAppearGroupRemainCountDict);
    fields("dynamicFirstAllocAppearGroupList", dynamicFirstAllocAppearGroupList)("areaID", areaID)("Length", Length);
    // The values of both dictionaries are lists of EncounterListName, so their entries take their
    // form from the ListFields below.
    fields("allocSiteAndEncounterRemoveEncounterListDict", allocSiteAndEncounterRemoveEncounterListDict);
    fields("allocSiteAndEncounterAddEncounterListDict", allocSiteAndEncounterAddEncounterListDict);
    fields("DevCreateDate", DevCreateDate);
}

void EncounterListName::ListFields(Fields& fields) { fields("ofRun", ofRun)("name", name); }

void Saved_PlayData_SiteInArea::ListFields(Fields& fields)
{
    // GetSavedData copies the SiteValues part in one step, but here its members must be named one
    // by one.
    fields("uniqueInstanceID", uniqueInstanceID)("labelList", labelList)("x", x)("y", y)("routeType", routeType);
    fields("staticSiteDataKey", staticSiteDataKey)("siteID", siteID)("encounterID", encounterID);
    // These are ids instead of pointers; GetSavedData writes -1 where there is no neighbour.
    fields("prevSite_unitqueID", prevSite_unitqueID)("nextSite_unitqueID", nextSite_unitqueID)("state", state);
    fields("success", success)("subRoute_Up_unitqueID", subRoute_Up_unitqueID);
    fields("subRoute_Down_unitqueID", subRoute_Down_unitqueID)("proectedSubRoute_Up", proectedSubRoute_Up);
    // The count is the shared counter at the time of saving, not a value of this one site.
    fields("proectedSubRoute_Down", proectedSubRoute_Down)("count", count)("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_SiteData::ListFields(Fields& fields)
{
    fields("uniqueID", uniqueID)("encounterList", encounterList)("allocCount", allocCount)("siteID", siteID);
    fields("cnt", cnt)("DevCreateDate", DevCreateDate);
}

void Saved_MapView::ListFields(Fields& fields)
{
    // The entries of viewSiteList are Saved_ViewSiteInMap records, whose form is given by the next
    // method.
    fields("viewSiteDict", viewSiteDict)("viewSiteList", viewSiteList)("siteRealPosDict", siteRealPosDict);
    fields("DevCreateDate", DevCreateDate);
}

void Saved_ViewSiteInMap::ListFields(Fields& fields)
{
    fields("tmpUniqueID", tmpUniqueID)("prevChildUp_uniqueID", prevChildUp_uniqueID);
    fields("prevChildDown_uniqueID", prevChildDown_uniqueID)("mainSite_uniqueID", mainSite_uniqueID);
    fields("firstSite_uniqueID", firstSite_uniqueID)("goalSite_uniqueID", goalSite_uniqueID);
    fields("data_uniqueID", data_uniqueID)("up", up)("down", down)("pos", pos);
    // These three are optional lists: an absent one isn't the same as an empty one.
    fields("spline_prevChildDownLines", spline_prevChildDownLines);
    fields("spline_prevChildUpLines", spline_prevChildUpLines)("spline_prevLines", spline_prevLines);
    fields("DevCreateDate", DevCreateDate);
}
