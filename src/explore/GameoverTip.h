#pragma once

#include <string>
#include <vector>

// What a lost run can teach, by what the party met on its way: keys of tips with pictures, and texts.
std::vector<std::string> GetGameoverTip();
