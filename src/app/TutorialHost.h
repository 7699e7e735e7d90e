/*
 * Passes a battle's calls on to the one tutorial instance, which is looked up anew each time
 * because it may be missing. CheckTutorial tests for it directly; the other calls go through Tell,
 * which takes a member function with its arguments and returns its answer. Without an instance the
 * questions are answered with false.
 */
#pragma once

#include "battle/BattleHost.h"
#include "frontend/TutorialManager.h"

// What a battle tells the tutorial, and asks of it. Where there is none nothing happens.
class TutorialHost : public BattleHost
{
public:
    void ShowTutorial(bool show) override { Tell(&TutorialManager::ShowTutorial, show); }
    void SetTutorialAlpha(float alpha) override { Tell(&TutorialManager::SetAlpha, alpha); }
    void SetBlackScreen_TutorialA_InBattle(bool shown, float alpha) override
    {
        Tell(&TutorialManager::SetBlackScreen_TutorialA_InBattle, shown, alpha);
    }
    void CancelBattleTutorial() override { Tell(&TutorialManager::CancelBattleTutorial); }
    void ProcessTutorialB() override { Tell(&TutorialManager::ProcessTutorialB); }
    bool ProcessFail(const std::string& stageID) override { return Tell(&TutorialManager::ProcessFail, stageID); }
    bool CheckWIN() override { return Tell(&TutorialManager::CheckWIN); }
    void CheckFail() override { Tell(&TutorialManager::CheckFail); }
    void CheckTutorial(eResume_Condition event) override
    {
        if (TutorialManager::Instance)
            TutorialManager::Instance->Heed(event);
    }

private:
    template <class Answer, class... Takes, class... Given>
    static Answer Tell(Answer (TutorialManager::*what)(Takes...), const Given&... given)
    {
        // Answer() is false for bool and is also valid for void, so one line serves both kinds.
        return TutorialManager::Instance ? (TutorialManager::Instance->*what)(given...) : Answer();
    }
};
