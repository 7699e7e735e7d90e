#pragma once

#include "engine/story/StorySource.h"

// A function of the game that a story calls, as its source has it.
struct StoryCall
{
    enum class Where { Value, Passage, Choice }; // printed into a text, or just asked
    struct Argument
    {
        enum class Kind { Computed, Whole, Fraction, Truth, Text }; // computed while the story plays, or written out
        Kind kind = Kind::Computed;
        std::string text;
    };

    std::string function;
    std::vector<Argument> arguments;
    Where where = Where::Value;
    int line = 0;
};

std::vector<StoryCall> CallsIn(const StoryBlock& block);

// Choices that a player may have to choose from at once, where they are the most, and their line.
struct OfferedChoices
{
    int count = 0, line = 0;
};
OfferedChoices MostChoicesIn(const StoryBlock& block);
