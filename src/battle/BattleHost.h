#pragma once

#include "runstate/TutorialState.h"

#include <functional>
#include <string>
#include <vector>

class Unit;

// How a battle went. The lists are the battle's own: whoever is told must be done with them when the call returns.
struct BattleOutcome
{
    std::string stageID;
    bool win = false;
    bool comesAgain = false;            // it was lost and is fought until it is won: it hasn't happened
    const std::vector<Unit*>& unitList; // on the field at the end
    const std::vector<Unit*>& runaway_unitList;
    const std::vector<Unit*>& deadunitList;        // can be revived
    const std::vector<Unit*>& deadAndKillUnitList; // can't
    const std::vector<Unit*>& allList;
};

// What a battle asks of the later parts of the game. The defaults answer for a battle that stands alone. Tutorial(),
// Explore() and RunHostNow() of the run state hold what is read, and the sounds of the run controller.
class BattleHost
{
public:
    virtual ~BattleHost() = default;

    // The run controller
    virtual void EndBattle(const BattleOutcome& /*outcome*/) {}
    virtual void RainHide(bool /*hide*/) {}
    virtual void WindHide(bool /*hide*/) {}
    virtual void EvilHide(bool /*hide*/) {}
    virtual void Wind2(bool /*strong*/) {}              // what the wind looks like
    virtual bool IsLanternOut() const { return false; } // a story has put out the band's

    // Achievements and analytics
    virtual void CheckAndProcessInBattle() {}
    virtual void Log_FireBase_BattleStart() {}
    virtual void Log_FireBase_BattleResult(bool /*win*/) {}

    // Windows
    virtual bool IsStoryShown() const { return false; } // a battle doesn't begin under a story
    virtual void ShowConfig_InBattle() {}
    // Asks whether to use a relic; false if nobody can ask.
    virtual bool Show_RelicInBattle(const std::string& /*id*/, std::function<void()> /*yes*/,
                                    std::function<void()> /*no*/)
    {
        return false;
    }
    virtual bool IsLobbyShown() const { return false; }
    virtual bool IsBattleViewShown() const { return false; } // the developer's choice of battles, which holds this one
    virtual void ShowBattleView(bool /*show*/) {}

    // The tutorial
    virtual void ShowTutorial(bool /*show*/) {}
    virtual void SetTutorialAlpha(float /*alpha*/) {}
    virtual void SetBlackScreen_TutorialA_InBattle(bool /*shown*/, float /*alpha*/) {}
    virtual void CancelBattleTutorial() {}
    virtual void ProcessTutorialB() {}                                         // starts the second part when it is due
    virtual bool ProcessFail(const std::string& /*stageID*/) { return false; } // true: the battle will come again
    virtual bool CheckWIN() { return false; }                                  // true: wait for Tutorial().WaitEndGame
    virtual void CheckFail() {}
    virtual void CheckTutorial(eResume_Condition /*event*/) {} // turns the page that waits for it
};

BattleHost& BattleHostNow();
void SetBattleHost(BattleHost* host); // null: the defaults again
