#pragma once

#include "engine/core/Host.h"

#include <string>
#include <string_view>

// A short list of things to do with a running game, one a line; '#' starts a remark:
//
//     click labelText_Button_Yes      or: click 0 -136
//     drag 0 200 0 -200
//     key Escape
//     type Mira
//     wait 0.5                        seconds of game time
//     save after.png
//
// Ends at the first step that can't be done, with its line and the reason; empty: all went well.
std::string RunSteps(Host& host, std::string_view steps);
