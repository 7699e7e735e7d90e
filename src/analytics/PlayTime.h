#pragma once

#include "engine/core/Settings.h"

// How long journeys were played on this device, in seconds. It stands in the settings.
class PlayTime
{
public:
    static void Pass(float seconds) { notKept += seconds; }
    static void UpdateTotalPlayTime()
    {
        GameSettings().SetFloat(kKey, GameSettings().GetFloat(kKey) + notKept);
        notKept = 0;
    }

private:
    static constexpr const char* kKey = "totalplaytime";
    static inline float notKept = 0;
};
