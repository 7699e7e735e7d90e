#pragma once

#include <cstddef>

class Journey;

// What the player is asked before the party leaves a site, and what plays there before it does.
class MoveQuestions
{
public:
    explicit MoveQuestions(Journey& journey) : journey(journey) {}

    void OnClickNext();       // to the chosen site; or what plays before leaving goes on
    static bool IsAbleRest(); // at this place

private:
    void AskFrom(std::size_t question); // and all that come after it
    void ProcessMoveSite();             // no question is left: what plays before leaving, then the march

    Journey& journey;
};
