#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

class StoryCommands;
struct ChoiceData;
struct PendingSelections;

// A tag that stood in a text, about to be carried out. Its parameter is read in every way at once.
struct StoryTagCall
{
    std::string Part(std::size_t index) const { return index < parts.size() ? parts[index] : std::string(); }

    StoryCommands& story;
    PendingSelections& pending; // of this text
    ChoiceData* choice;         // while a choice is read, else null
    std::string text;           // trimmed
    int number;                 // or the key of its values
    float fraction;
    bool flag;
    std::vector<std::string> parts; // between commas
    std::string inserted;           // takes the tag's place, and may hold tags itself
};

// <name="parameter">, or <name> for a bare one.
struct StoryTag
{
    enum Moment : unsigned {
        PassageShown = 1,
        ChoiceRead = 2,  // its button is built: prices and names,
        ChoiceBuilt = 4, // then who is meant
        ChoiceClicked = 8
    };
    static constexpr bool Bare = true;

    std::string_view name;
    unsigned moments;                     // when it is carried out
    void (*carryOut)(StoryTagCall& call); // null: nothing comes of it
    bool bare = false;
};

std::span<const StoryTag> StoryTags();
const StoryTag* FindStoryTag(std::string_view name); // or null
