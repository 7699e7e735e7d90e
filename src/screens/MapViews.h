#pragma once

#include "screens/Watchers.h"

#include <string>
#include <string_view>

class PlayData_Area;
class PlayData_SiteInArea;

// What the rules tell the drawn maps of the area: Tell(&MapWatcher::DrawMap, area). MapView derives from it.
class MapWatcher : public Watchers<MapWatcher>
{
public:
    virtual void DrawMap(PlayData_Area& /*area*/) {} // a new area
    virtual void WaitDrawMap(bool /*wait*/) {}
    virtual void RefreshSiteIconAndLineAndMyPos(bool /*onlyIcon*/) {}
    virtual void MoveMyPos(PlayData_SiteInArea& /*site*/, float /*time*/) {} // the party's marker; 0: it jumps
    virtual void DrawAddStaticSite(PlayData_Area& /*area*/, const std::vector<PlayData_SiteInArea*>& /*sites*/) {}

    // Only the map screen's own map heeds these.
    virtual void SetUnitPos() {} // shows where the party is
    virtual void HighlightSite(const std::vector<PlayData_SiteInArea*>& /*sites*/, bool /*highlight*/) {}
    virtual void ResetHighlightSite() {}
    virtual void MoveMapCamera(PlayData_SiteInArea& /*target*/, float /*moveTime*/) {} // below 0: by the distance
    virtual void LockMapPos(bool /*lock*/) {}
    virtual void ViewUnderStory(bool /*view*/) {} // the screen opens and stays open; then it may close again
};

// The player points at one of the ways that lead on from here, by its first site.
void OnClickTarget(PlayData_SiteInArea& firstOfRoute);

// A side route grows while the party is on its way: one of a group, with labels of its own. It leaves the main route at
// a site, or so far before it that it comes back there. False if there is no room, or no such group.
bool AddSubRoute_Playing(PlayData_SiteInArea* standDardMainSite, bool startStandard, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels);
bool AddSubRoute_Playing(PlayData_SiteInArea& startMainSite, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels);
