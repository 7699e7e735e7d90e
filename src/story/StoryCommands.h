#pragma once

#include "story/ChoiceData.h"
#include "story/NextEncounter.h"
#include "story/PassageSettings.h"
#include "story/StoryArguments.h"
#include "story/StorySelections.h"
#include "story/StoryTags.h"

class Story;
class StoryView;

// What stories do to the journey. Their functions (StoryFunctions.h) mostly print tags into the text; the tags
// (StoryTags.h) are carried out here, when their passage is shown or their choice is clicked.
class StoryCommands
{
public:
    explicit StoryCommands(StoryView& view) : view(view) {}

    void InkBindingFunc(Story& story); // gives it the functions of the game

    // A passage is shown. What is left is for the player to read.
    std::string ProcessTextTag_ViewContext(std::string text);
    // The button of a choice is built: the choice learns what it costs and who is meant. What is left is its label.
    std::string ProcessTextTag_ViewChoiceText(std::string text, ChoiceData& choice);
    // It is clicked: pays, carries out the other tags of its text, and commits what it picked.
    void SelectChoice(const ChoiceData& choice);

    void ResetRun(); // nothing of the last journey stays

    StoryView& view;
    std::string knot; // with which the story began

    StoryArguments arguments;
    StorySelections selections;
    NextEncounter next;
    PassageSettings passage;
    std::vector<std::string> pickUnitList; // soldiers to be had, as a story drew them; saved

    bool onlyCheckInk = false; // a knot runs only to see whether it shows anything: nothing may come of it
    bool devMode = false;      // a developer looks at a knot: soldiers show their ability without being there

    SiteOrder changeSiteOne, addLabelSiteOne, addLabelSites; // it takes several functions to give one

private:
    std::string ProcessTextTag(std::string text, StoryTag::Moment moment, PendingSelections& pending,
                               ChoiceData* choice = nullptr);
    std::string CutTags(std::string text, unsigned expected) const;
};
