#pragma once

// What the process that asked reads of each journey: how it ended, and with what.
struct Ending
{
    enum Kind { Cleared, Lost, StoodStill, Differs, kCount };

    Kind kind = StoodStill;
    int seed = 0, chapter = 0, battles = 0, fatigue = 0;
    float gold[4] = {}, powder[4] = {}; // what the band carried on its marches through each chapter; the last one first
    float followers[4] = {};            // who marched with it
    float minutes = 0;                  // without the time that reading takes
    float readingMinutes = 0;           // as long as a person would take, decisions included
    float longestWait = 0;              // seconds from one decision to the next
    bool brokeRules = false;            // a watcher found something
    int lostInARow = 0;                 // fights, with no bed, store or potion between them
    int ordinary = 0, wonByReserves = 0, wonByCharges = 0; // fights; by who does nothing else
    char line[400] = {};
    char had[3500] = {}; // ids, each with a space after it
};
static_assert(sizeof(Ending) <= 4096, "else those of two workers could mix in the pipe");
