#pragma once

// How a story opens.
struct StoryOpening
{
    float fadeIn = 0, delay = 0;                                  // fades in, after a while
    bool battleWinEncounter = false, battleFailEncounter = false; // it tells how a battle went
};
