#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

class Host;

// All that a player sees and hears at a camp: there, and in each screen that can be opened from it.
class CampViews
{
public:
    static bool IsAtCamp();
    static bool GoThere(Host& host); // by Escape, as a player does; false: it leads nowhere

    static std::optional<CampViews> Of(Host& host); // none: a screen can't be closed, or the road went on

    std::string DifferenceTo(const CampViews& later) const; // in words; empty: none

private:
    std::map<std::string, std::multiset<std::string>> screens;
};
