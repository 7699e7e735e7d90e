/*
 * Turns an area into aligned text rows, one for each site of the main route. The constructor
 * follows the side routes that leave each site and then pads both outer columns to a common width.
 * Picture() joins the rows into one string, and TextViewArea() writes them to the engine log one
 * by one and to the play log as a whole.
 */
#include "analytics/AreaText.h"

#include "area/PlayData_Area.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/ConsoleManager.h"
#include "runstate/RunHost.h"

#include <algorithm>

using Site = PlayData_SiteInArea;

static std::string Told(const Site& site)
{
    return site.encounterID.empty() ? "?" : site.siteID + ": " + site.encounterID;
}

// The sites of a side route, and "[4]" where it meets the main route again
static std::vector<std::string> SitesFrom(const PlayData_Area& area, const Site* site)
{
    // A null start gives an empty list, so a site without a side route leaves that column blank. A
    // route that ends without rejoining has no closing "[n]".
    std::vector<std::string> sites;
    for (; site && !site->mainRoute(); site = site->nextSite)
        sites.push_back(Told(*site));
    if (site)
        sites.push_back("[" + ToText(area.IndexInMainRoute(*site)) + "]");
    return sites;
}

AreaText::AreaText(const PlayData_Area& area)
{
    int longestUp = 0, longestDown = 0;
    for (const Site* site : area.mainRouteSiteList)
    {
        Row row;
        // Each site is put in front, so the upper route reads from right to left: A, B and [4]
        // become "[4]  -  B  -  A  -  ".
        for (const std::string& passed : SitesFrom(area, site->subRoute_Up))
            row.up = passed + "  -  " + row.up;
        for (const std::string& passed : SitesFrom(area, site->subRoute_Down))
            row.down += "  -  " + passed;
        // The size before the push is this row's index, so the first site is "[0]".
        row.site = "[" + ToText(rows.size()) + "]" + (site->encounterID.empty() ? " ? " : Told(*site));
        longestUp = std::max(longestUp, Utf16Length(row.up));
        longestDown = std::max(longestDown, Utf16Length(row.down));
        rows.push_back(std::move(row));
    }
    const auto blanks = [](int count) { return std::string(static_cast<std::size_t>(count), ' '); };
    // Padding needs a second pass, since the widths are known only after all rows. Lengths are in
    // UTF-16 units, not bytes, or Korean text would be padded wrongly; no count can be negative.
    for (Row& row : rows)
    {
        row.up = blanks(longestUp - Utf16Length(row.up)) + row.up;
        row.down += blanks(longestDown - Utf16Length(row.down));
    }
}

std::string AreaText::Picture() const
{
    std::string picture;
    for (const Row& row : rows)
        picture += row.up + "  <" + row.site + " >  " + row.down + "\n";
    return picture;
}

void AreaText::TextViewArea(const PlayData_Area& area)
{
    if (ConsoleManager::noCheat)
        return;
    const AreaText text(area);
    for (const Row& row : text.rows)
        LogInfo(row.up + "  < " + row.site + " >  " + row.down);
    RunHostNow().SendLog("맵생성", text.Picture(), true);
}
