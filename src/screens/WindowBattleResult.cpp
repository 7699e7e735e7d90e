/*
 * Shows the text of a battle's reward under the sign for victory or defeat, and holds on to the
 * reward until the window is closed, when EndReward receives it.
 */
#include "screens/WindowBattleResult.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "screens/GainColours.h"

void WindowBattleResult::Show(std::shared_ptr<PlayData_Reward> reward)
{
    rewardData = std::move(reward);
    // Any other type of reward shows the sign for defeat.
    const bool isWon = rewardData->rewardWindowType() == eRewardWindowType::BATTLERESULT_WIN;
    win->SetActive(isWon);
    fail->SetActive(!isWon);
    text->SetText(InNightColours(TellOfBattle(rewardData->GetText())));
    object->SetActive(true);
    WakeButtonsLater(*object);
}

void WindowBattleResult::OnClickClose()
{
    object->SetActive(false);
    // There is no reward to end if the window is closed before its first Show.
    if (rewardData)
        RunHostNow().EndReward(rewardData);
}

bool WindowBattleResult::OnBackKey()
{
    OnClickClose();
    return true;
}

void WindowBattleResult::Describe(TypeBuilder<WindowBattleResult>& type)
{
    FIELDS(type, win, fail, text);
    HANDLERS(type, OnClickClose);
}
