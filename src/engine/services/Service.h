#pragma once

#include "engine/core/EnumNames.h"

#include <functional>

// What all services share. They are called on the main thread and answer there in a later frame, once, whatever
// happens.

NAMED_ENUM(Outcome, Done, Failed, TimedOut)

// How a local stand-in treats its callers: for tests, and to see the game with a slow or dead network.
struct ServiceTrouble
{
    float delay = 0;     // seconds of real time before it answers
    bool fails = false;  // it answers that it couldn't
    bool silent = false; // it never answers: the time-out does
};

// The answer of a stand-in. Work that it does for the caller is done just before, if the outcome is Done.
void AnswerLater(ServiceTrouble trouble, float timeOut, std::function<void(Outcome)> answer);
