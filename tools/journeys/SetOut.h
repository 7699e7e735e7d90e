#pragma once

#include <string>

class Host;

// Goes from the lobby into a new journey, by its buttons: a road, a way to set out, a start card. The seed chooses.
// Tells what was chosen, or "" if it didn't come to a journey.
std::string SetOut(Host& host, int seed, bool onlyNormalRoad);
