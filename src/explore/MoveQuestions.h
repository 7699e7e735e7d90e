#pragma once

#include <cstddef>

class Journey;

// How the party leaves a site: what the player is asked, what plays there before, and the order to march.
class MoveQuestions
{
public:
    explicit MoveQuestions(Journey& journey) : journey(journey) {}

    void Ask();               // what speaks against the chosen site; then it goes on by itself
    void ProcessMoveSite();   // no question is left: what plays before leaving, one by one, then the march
    static bool IsAbleRest(); // at this place

private:
    void AskFrom(std::size_t question); // and all that come after it

    Journey& journey;
};
