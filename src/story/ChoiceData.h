#pragma once

#include "gamedata/CostType.h"
#include "runstate/RemoveAction.h"
#include "story/StorySelections.h"

#include <map>

// What a choice costs, asks for and picks, as the tags in its text say.
struct ChoiceData
{
    struct BattleSlot
    {
        std::string id;
        int count = 0;
        eRemoveAction action = eRemoveAction::MISSING; // how they leave
    };

    using Amounts = std::map<eCostType, int>;

    bool IsAble() const;            // the run has what it asks for, and can pay
    void ProcessChoiceData() const; // pays
    int Price() const;              // all that it pays with, added up

    // Paid at the click. Fatigue is added.
    Amounts need;
    std::vector<BattleSlot> needBattleSlots;
    std::vector<std::string> needRelics;
    // Only asked for
    Amounts check;
    std::vector<BattleSlot> checkBattleSlots;
    std::vector<std::string> checkRelics;
    bool isAbleRevivalSpiritUnit = false; // somebody can be called back
    bool isDisabled = false;              // by the story itself

    std::string originalText; // with all its tags
    PendingSelections selections;
};
