#pragma once

#include "runstate/RemoveAction.h"
#include "story/StorySelections.h"

// What a choice costs, asks for and picks, as the tags in its text say.
struct ChoiceData
{
    struct BattleSlot
    {
        std::string id;
        int count = 0;
        eRemoveAction action = eRemoveAction::MISSING; // how they leave
    };

    bool IsAble() const;            // the run has what it asks for, and can pay
    void ProcessChoiceData() const; // pays

    // Paid at the click. Fatigue is added.
    int needGold = 0, needPowder = 0, needPotion = 0, needFatigue = 0, needArrow = 0;
    std::vector<BattleSlot> needBattleSlots;
    std::vector<std::string> needRelics;
    // Only asked for
    int checkGold = 0, checkPowder = 0, checkPotion = 0, checkFatigue = 0, checkArrow = 0;
    std::vector<BattleSlot> checkBattleSlots;
    std::vector<std::string> checkRelics;
    bool isAbleRevivalSpiritUnit = false; // somebody can be called back
    bool isDisabled = false;              // by the story itself

    std::string originalText; // with all its tags
    PendingSelections selections;
};
