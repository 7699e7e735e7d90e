#pragma once

#include "HabitPlayer.h"
#include "SetOut.h"
#include "Traveller.h"

#include <string>
#include <thread>
#include <vector>

// What the command line asks for.
struct Arguments
{
    static const char kHelp[];

    int seeds = 8, from = 1, jobs = static_cast<int>(std::thread::hardware_concurrency());
    int days = 1000; // after which the journey is left
    std::string player = "careful", road = "normal";
    std::vector<std::string> modes, stages, habits;
    When reserves = When::Fitting;
    bool sparesReserves = false; // where the band does without them
    bool isNamed = false;        // the player or the road
    bool events = false, verbose = false, continues = false, figures = false, watches = false, kills = false;

    bool Read(int count, char** words); // false: they make no sense
    Traveller::Kind PlayerKind() const;
    Departure HowToBegin() const;
};
