#pragma once

#include "story/ChoiceData.h"
#include "story/NextEncounter.h"
#include "story/PassageSettings.h"
#include "story/SiteSelection.h"
#include "story/StoryArguments.h"
#include "story/StorySelections.h"

class Story;
class StoryView;

// What stories do to the journey. Their functions (StoryFunctions.h) mostly print tags into the text; the tags
// (StoryTags.h) are carried out here, when their passage is shown or their choice is clicked.
class StoryCommands
{
public:
    explicit StoryCommands(StoryView& view) : view(view) {}

    void Bind(Story& story); // gives it the functions of the game

    // Each gives back what is left for the player to read.
    std::string ProcessTextTag_ViewContext(std::string text);                    // a passage is shown
    std::string ProcessTextTag_ViewChoice(std::string text, ChoiceData& choice); // a button is built; fills the choice
    void ProcessTextTag_SelectChoice(const ChoiceData& choice); // it is clicked: pays, acts, commits its selections

    void ResetRun(); // another journey begins, or a saved one is about to be restored

    StoryView& view;
    StoryArguments arguments;
    StorySelections selections;
    SiteSelection sites;
    NextEncounter next;
    PassageSettings passage;
    std::vector<std::string> pickUnitList; // soldiers to be had, as a story drew them; saved

    bool onlyCheckInk = false; // a knot runs only to see whether it shows anything: nothing may come of it
    bool devMode = false;      // a developer looks at a knot: soldiers show their ability without being there

    // The first halves of calls that take more than a function of a story can
    struct SiteCall
    {
        std::string needLabels, prohibitedLabels, change; // into which site, or the labels to add
        int count_min = 0, count_max = 0;
    };
    SiteCall changeSiteOne, addLabelSiteOne, addLabelSites;
};
