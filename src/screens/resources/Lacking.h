#pragma once

#include <string>
#include <string_view>

// A price that the run can't pay, or a count that has run out: in red.
inline std::string Lacking(std::string_view text) { return "[dd3333]" + std::string(text) + "[-]"; }
