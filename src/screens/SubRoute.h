#pragma once

#include <string>
#include <string_view>
#include <vector>

class PlayData_SiteInArea;

// A story or a reward opens one more side route on the current map, of the group given, and all maps show it. False: the
// group is unknown, or there is no room for it.
bool AddSubRoute_Playing(PlayData_SiteInArea& startMainSite, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels);
// startStandard: it begins at that site; else so far before it that it comes back there.
bool AddSubRoute_Playing(PlayData_SiteInArea& standDardMainSite, bool startStandard, std::string_view staticGroupID,
                         const std::vector<std::string>& addLabels);
