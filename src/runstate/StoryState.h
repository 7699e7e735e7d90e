#pragma once

#include "area/SiteRef.h"

#include <string>
#include <vector>

class Fields;
class PlayData_SiteInArea;

// What battles have cost, until it is told: by a reward, by the story that follows, or else by the camp.
struct BattleNotes
{
    struct SlotLoss
    {
        std::string battleSlotID;
        std::string text; // finished, in a save of an earlier version
        int wounded = 0, dead = 0;

        std::string Told() const;
        void ListFields(Fields& fields);
    };
    std::vector<std::string> killedUnits;       // ids of their rows: they have left the party
    std::vector<SlotLoss> battleSlotBadDetails; // one for each slot
    std::vector<std::string> fallenUnits;       // ids of their rows, too: they may lie there still

    void NoteLoss(const std::string& battleSlotID, int wounded, int dead);
    std::string Fallen() const; // in a line, if somebody still lies there
    std::string Told() const;   // with a line for the followers, and one for those who are gone
};

// What others heed of the story window, and what they leave for its next showing. Window_StoryEncounter writes it and
// takes what was left; without one no story is shown.
struct ShownStoryState : BattleNotes
{
    bool isShown = false;
    bool isWaiting = false;    // for a notice, for room in the party, or for a while by itself
    bool hideUITop = false;    // the resources aren't to be seen
    bool hideButtonBG = false; // behind the choices, as the staging of the encounter wants it

    std::vector<SiteRef> selectSiteList; // that a story or an order chose last
    std::string trail;                   // the knots of the last passage, for the log

    // A developer looks at knots: they neither end nor change tags, and anybody or nobody shows his ability.
    bool DebugKnotViewMode = false, DebugKnotView_NoHasUnit = false, DebugKnotView_AllHasUnit = false;
};

extern ShownStoryState storyState;
inline ShownStoryState& StoryShown() { return storyState; }
inline BattleNotes& UntoldBattles() { return storyState; }

// The text, and below it what battles have cost, if nobody has told that yet
std::string TellOfBattle(const std::string& text);
