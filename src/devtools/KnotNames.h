#pragma once

#include <string>
#include <string_view>
#include <vector>

// The names of a list that writes what they share once: "gate{|_1|_2}, inn" is gate, gate_1, gate_2 and inn.
std::vector<std::string> UnfoldNames(std::string_view list);

// In which order stories are read through, from content/stories/knots.txt.
std::vector<std::string> ReadKnotNames();
