#pragma once

#include "engine/story/Story.h"

#include <functional>
#include <span>
#include <string_view>
#include <vector>

class StoryCommands;

// What a function of the stories takes. Texts that name something of the game say what, for the checker.
// clang-format off
enum class StoryArgument {
    Int, Float, Bool, Text,
    Key, Labels, Unit, Units, Relic, Relics, BattleSlot, Upgrade, UpgradeGroup, Title, Term, Tag, Store, Chapter,
    Encounter, Encounters, Knot, Site, StaticSites, Weather, Sound, Background, Colour
};
// clang-format on

struct StoryFunction
{
    std::string_view name;
    std::vector<StoryArgument> arguments;
    std::function<StoryValue(StoryCommands&, const std::vector<StoryValue>&)> call;
};

// All functions that stories can call, by name.
std::span<const StoryFunction> StoryFunctions();
const StoryFunction* FindStoryFunction(std::string_view name); // or null
