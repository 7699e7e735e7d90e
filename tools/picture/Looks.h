#pragma once

#include <string>
#include <vector>

// What an eye or a thumb would mind in the screen that stands on the canvas: texts that leave their box or got too
// small to read, and what can be pressed but is too small, lies over another or where the system takes the touch.
std::vector<std::string> FindPoorLooks();
