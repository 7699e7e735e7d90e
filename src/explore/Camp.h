#pragma once

#include "engine/core/Routine.h"

class Journey;

// The party rests: the ways open, it heals or suffers, the run is saved, and the player gives orders.
class Camp
{
public:
    explicit Camp(Journey& journey) : journey(journey) {}

    void CampingSite(); // everything at the site has been played
    void Rest();        // what the last march still owes: the first camp after it heals or harms
    static bool IsAutoSaveTiming();

private:
    Journey& journey;
};
