#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

struct Onlooker;

// All that a player sees and hears where he is: there, and in each screen that can be opened from it.
class Views
{
public:
    enum class Place { Road, Story, Store, Camp }; // on the road things go on by themselves
    static Place WhereHeIs();
    // By Escape, as a player does, until nothing lies over it; false: it leads elsewhere
    static bool GoBack(const Onlooker& onlooker);

    static std::optional<Views> Of(const Onlooker& onlooker); // none: a screen can't be closed, or the road went on

    std::string DifferenceTo(const Views& later) const; // in words; empty: none

private:
    std::map<std::string, std::multiset<std::string>> screens;
};
