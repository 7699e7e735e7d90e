#pragma once

#include "engine/core/Routine.h"

class Journey;

// The party rests: the ways open, it heals or suffers, the run is saved, and the player gives orders.
class Camp
{
public:
    explicit Camp(Journey& journey) : journey(journey) {}

    void CampingSite();
    static bool IsAutoSaveTiming();

private:
    Journey& journey;
};
