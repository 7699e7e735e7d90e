#pragma once

#include <string>

class Journey;
class PlayData_SiteInArea;

// What the player is asked before the party leaves a site, and what plays there before it does.
class MoveQuestions
{
public:
    explicit MoveQuestions(Journey& journey) : journey(journey) {}

    void OnClickNext();                                    // asks, or goes on with what plays before leaving
    void OnClickTarget(PlayData_SiteInArea* firstOfRoute); // one of the ways that lead on; the others grow dark
    static bool IsAbleRest();                              // at this place

private:
    Journey& journey;
};
