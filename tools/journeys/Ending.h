#pragma once

#include <string>

// What the process that asked reads of each journey: how it ended, and with what.
struct Ending
{
    enum Kind { Cleared, Lost, StoodStill, Differs, kCount };

    Kind kind = StoodStill;
    int seed = 0, chapter = 0, battles = 0, gold = 0, powder = 0, fatigue = 0;
    float minutes = 0;        // without the time that reading takes
    float readingMinutes = 0; // as long as a person would take, decisions included
    char line[400] = {};
    char had[3500] = {}; // ids, each with a space after it
};
static_assert(sizeof(Ending) <= 4096, "else those of two workers could mix in the pipe");

// Who joined the journey of this process, what it found, learned, met, and how it had set out.
std::string WhatItHad();
