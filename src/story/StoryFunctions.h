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
    Encounter, Encounters, Site, StaticSites, Weather, Sound, Direction, Colour, TextPlace
};
// clang-format on

struct StoryFunction
{
    using Arguments = std::vector<StoryValue>; // of the types it declares
    using Call = std::function<StoryValue(StoryCommands&, const Arguments&)>;

    std::string_view name;
    std::vector<StoryArgument> arguments;
    Call call;
    std::string_view tag = {}; // that it prints, or none

    StoryValue operator()(StoryCommands& story, const Arguments& given) const; // whatever the story gives
};

// All functions that stories can call. Most print a tag, for later: see StoryTags.h.
std::span<const StoryFunction> StoryFunctions();
const StoryFunction* FindStoryFunction(std::string_view name); // or null
