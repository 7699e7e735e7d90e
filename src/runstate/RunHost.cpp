#include "runstate/RunHost.h"

static RunHost* current = nullptr;

RunHost& RunHostNow()
{
    static RunHost nobody;
    return current ? *current : nobody;
}

void SetRunHost(RunHost* host) { current = host; }
