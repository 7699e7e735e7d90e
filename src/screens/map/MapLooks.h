#pragma once

#include "engine/core/Vector.h"
#include "gamedata/RowModel.h"

#include <vector>

class PlayData_Area;
class PlayData_SiteInArea;
struct OriginalGameData_SiteInfo;
struct RouteLine;

// How the map shows a site: a disc with the sign of the site. Sizes are units of the map.
struct SiteLook
{
    const char* disc;
    float discSize, radius;
    float signSize;         // 0: it shows no sign
    const char* signColour; // empty: its own ones
    bool isVisited = false;
    bool isPassedBy = false; // faint
    bool hasBand = false;    // its flag stands on the disc
};
SiteLook LookOf(const PlayData_SiteInArea& site);

// Where the band's flag stands; on a march it is seen in all these places.
std::vector<Vec2> PlacesOfBand();

// The row that says how it shows. Sites without one share those for all sites.
TableRow<OriginalGameData_SiteInfo> SiteInfoOf(const PlayData_SiteInArea& site);
const std::string& SignOf(const PlayData_SiteInArea& site, const OriginalGameData_SiteInfo& info);

// What developers see of a site: its ids and labels. Empty unless the developer panel shows them.
std::string DeveloperTextOf(const PlayData_SiteInArea& site);
inline bool showsDeveloperTexts = false;

enum class RoadLook { Walked, Open, Seen, PassedBy }; // Open: leads to a site that can be chosen
RoadLook LookOf(const PlayData_Area& area, const RouteLine& road);

// Whether a way leads there from a site.
bool IsNextTo(const PlayData_SiteInArea* site, const PlayData_SiteInArea* other);

// Where a road comes from, or null.
const PlayData_SiteInArea* SourceOf(const PlayData_Area& area, const RouteLine& road);
