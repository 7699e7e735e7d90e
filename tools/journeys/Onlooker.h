#pragma once

#include "Traveller.h"
#include "engine/core/Host.h"

#include <functional>

// Lets time pass, and looks up as often as the traveller does.
struct Onlooker
{
    void Wait(float seconds) const
    {
        constexpr float kStep = Traveller::kFramesBetweenActs / 50.0f;
        for (float time = 0; time < seconds; time += kStep)
        {
            host.Step(Traveller::kFramesBetweenActs);
            look();
        }
    }

    Host& host;
    std::function<void()> look;
};
