#pragma once

#include "story/StorySelections.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

class StoryCommands;

// A tag as it stands in a text, about to be carried out.
struct StoryTagCall
{
    StoryCommands& story;
    PendingSelections& pending; // of this text
    std::string text;           // its parameter, trimmed
    int number = 0;             // as a number, or the key of its arguments
    float fraction = 0;
    bool flag = false;
    std::vector<std::string> parts; // between commas
    std::string inserted;           // takes the tag's place, and may hold tags itself
};

// <name="parameter">, or <name> for a bare one.
struct StoryTag
{
    enum Moment : unsigned { PassageShown = 1, ChoiceBuilt = 2, ChoiceClicked = 4, ChoiceRead = 8 };

    std::string_view name;
    unsigned moments; // when it is carried out
    void (*carryOut)(StoryTagCall& call);
    bool bare = false;
};

std::span<const StoryTag> StoryTags();
const StoryTag* FindStoryTag(std::string_view name); // or null
