#pragma once

#include "area/AreaLayout.h"

#include <cstdint>
#include <memory>
#include <string_view>

// What a new area is made from.
struct AreaOrder
{
    std::string_view areaID;
    int chapter = 1;        // its number in the run
    std::uint32_t seed = 0; // the same seed, tables and run give the same map
    MapDistances distances; // of the main map
    float startY = 0;       // how high the area before ended
};

// Makes an area and lays it out. The rules' draws go on afterwards as if none had been made for it.
std::shared_ptr<PlayData_Area> MakeArea(const AreaOrder& order);
