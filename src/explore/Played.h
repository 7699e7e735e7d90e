#pragma once

#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"

#include <initializer_list>
#include <memory>
#include <string>

struct JourneyData;
struct PlayData_DynamicCallStoryEncounter;

// What was played: in this run, in this area, and since stories that wait for something were last asked. All of it is
// saved: it stands in Explore(), and is written here.
namespace Played {

void BeginArea(); // its battles are new
void NoteGiven(const std::string& encounter);
void NoteGivenBattle(const std::string& encounter, const std::string& firstWave);
void NoteBegun(const std::string& encounter);
void NoteBegunAnew(const std::string& encounter); // a fight that comes again is one
void NoteBegunBattle(const std::string& firstWave);
void TakeBack(JourneyData& saved, const std::string& encounter); // what opens again after a break is no other one

// The story that calls itself at this moment, else one that waited for what was played; null: none does.
std::shared_ptr<PlayData_DynamicCallStoryEncounter> DrawStoryCall(eDynamicCallStoryEncounterTiming timing);

// No story has called at this moment: those that wait are a step nearer.
void PassTime(std::initializer_list<eDynamicCallStoryEncounterTiming> timings);

} // namespace Played
