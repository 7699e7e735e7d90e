#pragma once

#include "runstate/RemoveAction.h"
#include "story/StorySelections.h"

// What a choice costs, asks for and selects, as the tags in its text say.
struct ChoiceData
{
    struct BattleSlot
    {
        std::string id;
        int count = 0;
        eRemoveAction action = eRemoveAction::MISSING; // how they leave
    };

    // Paid at the click; fatigue is added
    int needGold = 0, needPowder = 0, needPotion = 0, needFatigue = 0, needArrow = 0;
    std::vector<BattleSlot> needBattleSlots;
    std::vector<std::string> needRelics;
    // Only asked for
    int checkGold = 0, checkPowder = 0, checkPotion = 0, checkFatigue = 0, checkArrow = 0;
    std::vector<BattleSlot> checkBattleSlots;
    std::vector<std::string> checkRelics;
    bool isAbleRevivalSpiritUnit = false;

    std::string originalText; // with all its tags
    PendingSelections selections;

    bool IsAble() const;            // the run can pay it, and has what it asks for
    void ProcessChoiceData() const; // pays
};
