#pragma once

#include <optional>
#include <string>

// How one passage wants to be shown. Every passage starts with these values, before its lines and tags change them.
struct PassageSettings
{
    bool requestViewMap = false; // the map stays under the window, or away, as the passage left it
    bool skipPos = false;        // the story placed its text itself
    bool hideTextBG = false, setInvisibleButton = false;
    std::optional<bool> setHideUITop, setTheme_Lockpick;

    // A wait before the buttons show, or before the next knot starts by itself; -1: none
    float waitViewButtonAndNextKnot_Time = -1, waitViewButtonAndNextKnot_FOMaxTime = -1;
    std::string waitViewButtonAndNextKnot_NextKnot;
};
