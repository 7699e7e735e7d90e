#pragma once

#include <string>

class Journey;

// What comes next at a site when an encounter has ended there.
class SiteEnd
{
public:
    explicit SiteEnd(Journey& journey) : journey(journey) {}

    void EndSite(bool battle); // battle: it was one, and Explore().winSite tells how it ended

private:
    void PlayReward(const std::string& reward);
    void GoOn();
    bool PlayStoryCall();
    bool EndArea(); // false: no chapter follows

    Journey& journey;
};
