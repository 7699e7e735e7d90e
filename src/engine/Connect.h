#pragma once

#include "engine/core/Host.h"

class World;

// Hangs the parts of the engine into the frame of a new game. The core knows none of them.
void ConnectEngine(World& world, const Host::Options& options);
