#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Tween.h"

class Journey;

// The party rests: the ways open, it heals or suffers, the run is saved, and the player gives orders.
class Camp
{
public:
    explicit Camp(Journey& journey) : journey(journey) {}

    void CampingSite(); // everything at the site has been played
    void TeachAgain();  // who comes back hears what he has left in the middle

private:
    Routine coCampingSite();
    static std::string Rest(); // what the last march still owes: the first camp after it heals or harms, and tells it
    void TellOfRest(const std::string& message);
    Routine coRestart(); // for memory's sake: the run goes on afterwards
    void TeachAtFirst(); // the run's first camp has something to say
    void TeachOnTheWay();
    void HeedOrders(float fade); // the next move only after that many seconds

    Journey& journey;
    TweenHandle fading;
};
