#pragma once

#include <string>

class Host;

// Tells a story in its window, up to a passage: the numbers of the choices until then, from 1, stand behind the knot
// ("moor_toll 2 1"). What is wrong, or empty.
std::string TellStory(Host& host, const std::string& way);
