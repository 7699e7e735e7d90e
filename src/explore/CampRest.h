#pragma once

#include <memory>
#include <string>
#include <vector>

struct PlayData_Unit;

// What the first camp after a march does to the band: it heals, or harms those who are too tired to rest.
struct CampRest
{
    static void Owe();          // a march begins that tires the band
    static CampRest TakeOwed(); // once for each; else nothing happens
    static CampRest Take(int fatigueBeforeMarch);

    std::string message;                                // empty: nothing to tell
    bool healthChanged = false;                         // of anybody
    std::vector<std::shared_ptr<PlayData_Unit>> tiring; // soldiers who tire the others
};
