#pragma once

#include <string>
#include <string_view>

struct PlayData_Store;

// What is reported of a journey on its way, if the player lets it be counted. The time played is kept in any case.
struct JourneyEvents
{
    static void Log_FireBase_StartChapter();
    static void Log_FireBase_EndChapter(int chapter); // while the journey still stands in it
    static void Log_FireBase_MoveSite(std::string_view siteID, std::string_view siteEncounter);
    static void Log_FireBase_MoveSiteAfter(std::string_view siteID, std::string_view playedEncounters);
    static void Log_FireBase_UnitStore(std::string_view siteID, std::string_view placeID, const PlayData_Store& data);
    static void Log_FireBase_GameOver(); // before the party and the save are gone

    static inline std::string playedEncounterforLog; // since the party has come to its site, with commas
};
