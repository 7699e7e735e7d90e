#pragma once

#include "engine/core/Clock.h"

// What Clock.h reads and the frame loop writes. A new game starts with new clocks.
struct Clocks
{
    float step = 0; // of the running callback
    float frameTime = 0, unscaledFrameTime = 0;
    double gameTime = 0, realTime = 0;
    double menuTime = 0; // unscaled frame times added up: a long frame counts as kLongestFrame here too
    float timeScale = 1;
    double fixedTimeLeft = 0; // not yet covered by fixed steps
    int frameCount = 0;
    int targetFrameRate = 50;
};
extern Clocks theClocks;

// Waits and tweens are due this much early, so that 0.1 s are five frames of 0.02 s in spite of rounding.
inline constexpr double kTimeTolerance = 1e-4;
