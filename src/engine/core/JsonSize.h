#pragma once

#include <algorithm>
#include <string_view>

// A value of a JSON text may be two letters long and take a hundred times that in memory. What comes from outside is
// asked before it is read; nothing of the game's own holds nearly as many.
inline bool HoldsTooMuch(std::string_view json, std::ptrdiff_t most = 500'000)
{
    return std::ranges::count_if(json, [](char c) { return c == ',' || c == '[' || c == '{'; }) > most;
}
