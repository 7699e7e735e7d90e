#pragma once

#include "engine/story/StorySource.h"

#include <string_view>
#include <vector>

// The stories as they are written: content/stories has a folder for each family, with a file for each language. The
// files of a language make one script, that of the folder "common" first.
struct StoryScript
{
    std::string_view name, language;
};
inline constexpr StoryScript StoryScripts[] = // in the order of eLanguages
    {{"StoryEncounterScript", "ko"},
     {"StoryEncounterScript_English", "en"},
     {"StoryEncounterScript_Japanese", "ja"},
     {"StoryEncounterScript_Chinese_Simplified", "zh"}};

// Empty if there is no script of this name, or nothing is written for it.
std::vector<StorySource::File> ReadStoryFiles(std::string_view script);
