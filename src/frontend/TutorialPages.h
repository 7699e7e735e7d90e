#pragma once

#include "runstate/TutorialState.h"

#include <string>
#include <vector>

NAMED_ENUM(eTutorialHand, above, left, right, below, none)
NAMED_ENUM(eTutorialCharge, any, near, thrownBack)

// One page as content/tutorial.json has it: what it does to the game, what it says, and what it points at.
struct TutorialSheet : TutorialPage
{
    std::string text;  // key in the language table
    std::string light; // what is meant: "<layout>/<widget>"
    eTutorialHand hand{};
    bool ring = true;
    bool cover = false;        // everything else is dark and can't be touched
    bool untilShot = false;    // told only to those who never used thunder
    bool untilCalled = false;  // or never called the people who follow
    eTutorialCharge charge{};  // told only as one comes near, or once one was thrown back
    bool whenLit = false;      // it waits until what is meant can be seen, and is of use
    bool belowHeading = false; // the words leave a screen's heading free
};
using TutorialPageList = std::vector<TutorialSheet>;

// All pages of the tutorial, by its parts.
struct TutorialPages
{
    std::vector<TutorialPageList> tutorialAList; // one for each of its battles
    TutorialPageList tutorial0, tutorialAgain, tutorialB, tutorialC_1, tutorialC_2, tutorialC_3, tutorialD;

    static TutorialPages Read(); // what can't be read is named in the log, and left out
};
