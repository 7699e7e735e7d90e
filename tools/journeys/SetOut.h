#pragma once

#include <string>
#include <vector>

class Host;

// How a journey is to begin; what isn't named goes by the seed.
struct Departure
{
    std::string road = "Normal"; // or Easy, Hard, Any
    std::vector<std::string> modes;
};

// Presses its way through the lobby. What was chosen; empty if there was no way out, or no such mode.
std::string SetOut(Host& host, int seed, const Departure& departure);
