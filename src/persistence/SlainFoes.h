#pragma once

#include "engine/core/OrderedMap.h"

#include <string>

// Foes count towards a deed from the save on that follows their fight, or with the journey's end: who leaves before
// comes back to an earlier camp, and fights them again. The save says how far each deed has come with them, and the
// settings take that over once it is there: whenever the game is killed, both tell of the same fights.
namespace SlainFoes {

using Counts = OrderedMap<std::string, int>; // by deed: all foes that ever counted for it

const Counts& Reached(); // on this journey, up to now
void Keep(const Counts& counts);
void Begin(Counts counts); // a journey: with none, or with those of its save

} // namespace SlainFoes
