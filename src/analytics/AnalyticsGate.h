#pragma once

#include "runstate/SafeModeManager.h"

// Whether the game reports how it is played.
struct AnalyticsGate
{
    static inline bool firebaseInit = false; // the service is ready; the lobby asks it
    static bool IsOpen() { return firebaseInit && !SafeModeManager::safeMode; }
};
