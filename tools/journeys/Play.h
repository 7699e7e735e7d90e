#pragma once

#include "../players/Breaches.h"
#include "../players/RandomHand.h"
#include "Ending.h"
#include "Fights.h"
#include "Habits.h"
#include "Mishaps.h"
#include "Onlooker.h"
#include "RoadSight.h"
#include "StopSight.h"
#include "Tally.h"
#include "Traveller.h"
#include "engine/core/Host.h"

#include <string>
#include <string_view>

class Diary;
struct Arguments;
struct Departure;

// One journey, from the lobby until it is open again.
class Play
{
public:
    Play(int seed, const Arguments& arguments, Diary* diary = nullptr); // in one of its lives

    Ending ending;
    Breaches breaches; // found by watching

private:
    bool IsThereAfterKill();
    bool ContinueAfterKill();
    Departure HowToBegin() const;
    void Prepare();
    void GoOn();
    void Note(int decisions);
    void WeighPurse();
    void Fidget();
    void Watch();
    bool IsAtNewCamp();
    bool WaitsAtNewPlace();
    bool ReturnsHome();
    void Tell();
    std::string_view WhyStill() const;
    bool StandsStill() const { return !WhyStill().empty(); }
    std::string Where() const;

    const int seed;
    const Arguments& arguments;
    Diary* const diary;
    Host host;
    Traveller traveller;
    Fights fights;
    Habits habits;
    RoadSight sight;
    StopSight stop;
    Tally tally;
    Mishaps mishaps;
    Doubts doubts, doubtsOfStop, doubtsOfCounts;
    RandomHand hand{static_cast<std::uint64_t>(seed), {"Crash", "MainMenu", "Restart", "toTitle", "leave", "mapView"}};
    const Onlooker onlooker{host, [this] { Watch(); }};

    int site = -1;
    int camp = -1;         // the day of the last one
    std::string lastPlace; // where he could look about
    int judged = 0;        // the last fight in which it was asked who is needed
    int stuck = 0, decided = 0, weighed[4] = {};
    bool differs = false;
    float stay = 0, played = 0, readFor = 0, lastDecision = 0; // seconds
    std::string waitedFor;                                     // the encounter that ended the longest wait
    std::string last;                                          // where it was
};
