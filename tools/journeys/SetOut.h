#pragma once

#include <string>
#include <vector>

class Host;

// How a journey is to begin; what isn't named goes by the seed.
struct Departure
{
    std::string road = "Normal"; // or Easy, Hard, Any, Lessons
    std::vector<std::string> modes;
};

// Presses its way through the lobby. False if there was no way out, or no such mode.
bool SetOut(Host& host, int seed, const Departure& departure);

// From the title on with the journey that is saved. False if that can't be.
bool ContinueAtTitle(Host& host);
