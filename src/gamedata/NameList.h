#pragma once

#include <string>
#include <string_view>

// Adds a name to those that the player reads in one line. Japanese and Chinese have a comma of their own.
void AddName(std::string& names, std::string_view name);
