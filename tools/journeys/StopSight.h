#pragma once

#include "../players/Question.h"

#include <set>
#include <string>

// Who and what stands beside the band at a stop, at one look.
class StopSight
{
public:
    void Look();

    std::string Who() const;
    std::string How() const { return missing; }

    std::string missing; // what belongs to the encounter and isn't there

    static std::set<std::string> Picture(); // the whole place: its things, the light, and where the band stands
};

std::span<const Question<StopSight>> QuestionsOfStops();
