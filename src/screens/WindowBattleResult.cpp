#include "screens/WindowBattleResult.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/RunHost.h"

// Gains and losses in the colours of the game: those that the texts bring are for a screen without any.
static std::string Softened(std::string text)
{
    constexpr std::pair<std::string_view, std::string_view> kInks[] = {{"[44ff44ff]", "[a9c27aff]"},
                                                                       {"[FF4444ff]", "[d98a6aff]"}};
    for (const auto& [glaring, soft] : kInks)
        for (std::size_t at = 0; (at = text.find(glaring, at)) != text.npos; at += soft.size())
            text.replace(at, glaring.size(), soft);
    return text;
}

void WindowBattleResult::Show(std::shared_ptr<PlayData_Reward> reward)
{
    RunHostNow().UpdateUserPropertyView(true);
    rewardData = std::move(reward);
    const bool isWon = rewardData->rewardWindowType() == eRewardWindowType::BATTLERESULT_WIN;
    win->SetActive(isWon);
    fail->SetActive(!isWon);
    text->SetText(Softened(rewardData->GetText()));
    object->SetActive(true);
    WakeButtonsLater(*object);
}

void WindowBattleResult::OnClickClose()
{
    RunHostNow().UpdateUserPropertyView(false);
    object->SetActive(false);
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
