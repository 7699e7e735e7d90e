#pragma once

#include "engine/story/Story.h"
#include "runstate/StoryState.h" // where it leaves its trail

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class StoryCommands;

// Plays the stories of the selected language: a knot, passage after passage. A fault of a story is logged, and ends its
// passage.
class StoryTeller
{
public:
    struct Passage
    {
        std::string text;  // all lines up to the next choices, with their tags
        std::string trail; // the knots that it passed: "a->b"
    };

    explicit StoryTeller(StoryCommands& commands) : commands(commands) {}

    void InitInk(); // the game data have loaded other stories. The knot that plays goes on in the old ones.
    bool HasStoryEncounter(std::string_view knot) const;
    std::vector<std::string> Knots() const; // of all stories
    bool Begin(const std::string& knot);    // false, with a log line, if it can't be played
    Passage Continue();
    void Leave(); // no choices are left
    std::vector<StoryChoice> Choices() const;
    bool Choose(std::size_t choice);
    void Reset(); // as if nothing had been told yet

    // Whether the knot has anything to read or to choose. It runs for that, but nothing comes of it.
    bool IsCheckViewContext(const std::string& knot);

private:
    bool GoTo(const std::string& knot);
    const Story* Newest() const { return newStory ? newStory.get() : story.get(); } // or null

    StoryCommands& commands;
    std::string begun; // the knot that the next passage begins with; none after an answer
    std::unique_ptr<Story> story;
    std::unique_ptr<Story> newStory; // from the next knot on
};
