#pragma once

#include "engine/core/Routine.h"

class Journey;

// The party rests: the ways open, it heals or suffers, the run is saved, and the player gives orders.
class Camp
{
public:
    explicit Camp(Journey& journey) : journey(journey) {}

    void CampingSite();  // everything at the site has been played
    void RestOnTheWay(); // before a later chapter's first move: healing still owed, and a snapshot
    static bool IsAutoSaveTiming();

private:
    Journey& journey;
};
