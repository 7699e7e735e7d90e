#pragma once

#include <string>
#include <string_view>

// A row of the play log: what happened, behind the whole state of the run. The columns are parted by semicolons.
struct PlayLogRow
{
    static std::string Header();
    static std::string OfRun(std::string_view content, std::string_view content2, double secondsPlayed);
    static std::string Plain(std::string_view content, std::string_view content2);
    static std::string Position(); // on the map: "m3 - u2" is the second site of the upper side route from site 3
};
