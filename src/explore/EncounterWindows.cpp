#include "explore/EncounterWindows.h"

#include "battle/GameProcess.h"
#include "engine/core/Tween.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/RunData.h"
#include "runstate/StoryState.h"
#include "screens/GainColours.h"
#include "screens/MarchViews.h"
#include "screens/WindowBattleResult.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"

void EncounterWindows::PrepareBattle(const std::string&)
{
    GameProcess::sInstance->object->SetActive(true);
    GameProcess::sInstance->PreStartStage();
}

void EncounterWindows::StartBattle(const std::string& stageID)
{
    GameProcess& battle = *GameProcess::sInstance;
    battle.StartBattle(stageID, true, ReadRun()->unitList, false);
    if (const auto& support = Explore().supportBattleUnit)
        battle.RequestSupportArrow(support->unitID, support->row, support->col);
}

static Window_StoryEncounter& StoryWindow() { return *Window_StoryEncounter::sInstance; }

bool EncounterWindows::HasStory(std::string_view id) const { return StoryWindow().HasStoryEncounter(id); }

std::string EncounterWindows::FastPlay(const std::string& id) { return StoryWindow().FastPlay(id); }

void EncounterWindows::ShowStory(const std::string& id, const StoryOpening& opening)
{
    StoryWindow().Show(id, opening);
}

void EncounterWindows::ShowStoryOfReward(const std::shared_ptr<PlayData_Reward>& reward)
{
    StoryWindow().ShowViewReward(reward);
}

void EncounterWindows::ShowStoryBesideBattle(const std::string& id) { StoryWindow().ShowViewOnly(id, 0); }

void EncounterWindows::ShowReward(const std::shared_ptr<PlayData_Reward>& reward)
{
    auto read = [reward] {
        if (Journey::sInstance)
            Journey::sInstance->EndReward(reward);
    };
    const eRewardWindowType window = reward->rewardWindowType();
    const bool isMessage = window == eRewardWindowType::MSGBOX || window == eRewardWindowType::STORYENCOUNTER;
    if (isMessage && WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(InNightColours(TellOfBattle(reward->GetText())), read);
    else if (!isMessage && WindowBattleResult::sInstance)
        WindowBattleResult::sInstance->Show(reward);
    else
        DelayedCall(0, read, {.owner = Journey::sInstance->object});
}

void EncounterWindows::ShowStore(const std::shared_ptr<PlayData_Store>& store)
{
    if (StoreMenu* menu = StoreMenu::For(*store))
        menu->Show(store);
    else
        DelayedCall(0, [] { Journey::sInstance->EndSite(); }, {.owner = Journey::sInstance->object});
}

bool EncounterWindows::IsStoreShown() const { return StoreMenu::shown; }

void EncounterWindows::CloseStore()
{
    if (StoreMenu::shown)
    {
        StoreMenu::shown->Close();
        Tell(&MarchWatcher::ApplyMarch); // whoever was hired comes along
    }
}
