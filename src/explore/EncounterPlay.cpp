#include "explore/EncounterPlay.h"

void EncounterPlay::PlayEncounter(std::string_view, bool, bool) {}
void EncounterPlay::PlayEncounter_OnlyPlace(const std::vector<std::string>&, std::string_view) {}
