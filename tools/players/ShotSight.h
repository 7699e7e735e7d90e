#pragma once

#include "Question.h"
#include "engine/core/Vector.h"

#include <string>

class Arrow;

// Whatever flies, as it is seen in one step.
struct ShotSight
{
    const Arrow& shot;
    Vec3 before;
    float seconds = 0; // since then

    std::string Who() const;
    std::string How() const;
};

std::span<const Question<ShotSight>> QuestionsOfShots();
