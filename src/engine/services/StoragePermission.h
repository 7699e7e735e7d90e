#pragma once

#include <functional>

// A phone asks its owner before a game may store data. Where nobody is asked, it is given. What the phone's system does
// is connected here; each call returns at once, and the game has the focus again when the owner has answered.
struct StoragePermission
{
    std::function<bool()> isGiven = [] { return true; };
    std::function<void()> ask = [] {};
    std::function<void()> openSettings = [] {}; // the game's own page in the settings of the phone
};
StoragePermission& ThePermission();
