#pragma once

#include "area/SiteRef.h"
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
    static void ShowLand(const std::string& encounterID); // and its light, where that waits

private:
    // A march in sight of the player, and one that is done within the call: a chapter begins so
    Routine coMarch(SiteRef to, MarchOrder order);
    void MarchAtOnce(PlayData_SiteInArea& to, MarchOrder order);

    eWeather BeginDay(PlayData_SiteInArea& site, bool noChangeWeather); // what it brings; answers with its weather
    std::string TakeShownEncounter(); // the first of the queue that shows something; those before it are played
    void ReachSite(MarchOrder order);

    Journey& journey;
};
