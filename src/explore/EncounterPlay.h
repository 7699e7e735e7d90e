#pragma once

#include "area/SiteRef.h"
#include "engine/core/Routine.h"
#include "explore/EncounterHost.h"
#include "explore/Staging.h"

#include <string>
#include <string_view>
#include <vector>

class Journey;

// What an id can name, in the order in which it is looked up.
enum class eEncounterKind { END, BATTLE, REWARD, STORY, STORE, PLACE, NONE };

// Finds out what an id names, and hands it to whoever plays it.
class EncounterPlay
{
public:
    explicit EncounterPlay(Journey& journey) : journey(journey) {}

    void Arrive(); // the party has reached a site: the first of its queue, or its end
    void PlayEncounter(std::string_view id, StoryOpening opening);
    void PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id); // a button of a place
    bool ReturnToStore();
    bool IsWhereItBegan() const; // the party, since the encounter was given

    eEncounterKind KindOf(std::string_view id) const;

private:
    void Note(const std::string& id);
    std::string AnnounceBattle(const std::string& id); // if it is one; returns what is played
    Routine coPlayEncounter(std::string id, StoryOpening opening);
    Routine coBattle(std::string id);
    Routine coStory(std::string id, StoryOpening opening, Staging::Direction direction);
    Routine coPlace();
    void PlayStore(const std::string& id);
    void OpenStore(const std::string& id); // one that was opened before, too

    Journey& journey;
    SiteRef begunAt;
    std::string storeBelow;      // open under what a relic plays
    bool hasJustArrived = false; // by a march: nothing has played yet
    bool prevEncounter_Story = false;
    bool isAfterBattle = false; // no story was shown since
};
