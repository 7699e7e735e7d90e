#pragma once

#include "explore/Journey.h"

// The way from site to site: a march, which costs a day and tires, or a jump that a story makes.
class SiteMove
{
public:
    explicit SiteMove(Journey& journey) : journey(journey) {}

    void MoveSite(PlayData_SiteInArea& site, MarchOrder order);
    void GoToSite(PlayData_SiteInArea& site, std::string_view linkEncounterID, std::string_view changeEncounterID);

private:
    Journey& journey;
};
