#pragma once

#include <string>
#include <string_view>

// The text of a story as labels read it: its mark-up becomes theirs, and Korean particles fit the names before them.
std::string InkScriptContextToLabel(std::string_view text);
