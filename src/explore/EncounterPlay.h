#pragma once

#include "engine/core/Routine.h"

#include <string>
#include <string_view>
#include <vector>

class Journey;

// Finds out what an id names, and hands it to whoever plays it.
class EncounterPlay
{
public:
    explicit EncounterPlay(Journey& journey) : journey(journey) {}

    void PlayEncounter(std::string_view id, bool battleWinEncounter, bool battleFailEncounter);
    void PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id); // a button of a place

private:
    Journey& journey;
};
