#pragma once

#include "engine/story/Story.h"
#include "engine/story/StorySource.h"
#include "runstate/TestRun.h"
#include "story/StoryCommands.h"
#include "story/StoryView.h"

// A run to which stories are told, without a window.
class StoryRun : public TestRun
{
public:
    bool HasRunController() const override { return true; }

    // Lets a passage happen, and gives what the player reads.
    std::string Show(std::string_view text) { return commands.ProcessTextTag_ViewContext(std::string(text)); }
    // Builds the button of a choice.
    ChoiceData Offer(const std::string& text, std::string* label = nullptr)
    {
        ChoiceData choice;
        choice.originalText = text;
        const std::string shown = commands.ProcessTextTag_ViewChoiceText(text, choice);
        if (label)
            *label = shown;
        return choice;
    }
    std::string Key(std::vector<StoryArguments::Value> values)
    {
        return std::to_string(commands.arguments.AddBindFuncParameter(std::move(values)));
    }

    StoryView view;
    StoryCommands commands{view};
};
