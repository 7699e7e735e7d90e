#pragma once

#include "engine/core/Routine.h"
#include "explore/Journey.h"
#include "gamedata/Weather.h"

// The way from site to site: a march, which costs a day and tires, or a jump that a story makes.
class SiteMove
{
public:
    explicit SiteMove(Journey& journey) : journey(journey) {}

    void MoveSite(PlayData_SiteInArea& site, MarchOrder order);
    void GoToSite(PlayData_SiteInArea& site, std::string_view linkEncounterID, std::string_view changeEncounterID);

private:
    // A march in sight of the player, and one that is done within the call: a chapter begins so
    Routine coMarch(MarchOrder order);
    void MarchAtOnce(MarchOrder order);

    eWeather BeginDay(bool noChangeWeather); // what the new site brings; answers with its weather
    std::string ShownEncounter();            // the first of the queue that shows something; those before it are played
    void ReachSite(MarchOrder order);

    Journey& journey;
};
