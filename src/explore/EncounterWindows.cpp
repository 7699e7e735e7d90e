#include "explore/EncounterWindows.h"

#include "battle/GameProcess.h"
#include "engine/core/Tween.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowBattleResult.h"

void EncounterWindows::PrepareBattle(const std::string&)
{
    GameProcess::sInstance->object->SetActive(true);
    GameProcess::sInstance->PreStartStage();
}

void EncounterWindows::StartBattle(const std::string& stageID)
{
    GameProcess& battle = *GameProcess::sInstance;
    battle.StartBattle(stageID, true, Run().unitList, false);
    if (const auto& support = Explore().supportBattleUnit)
        battle.RequestSupportArrow(support->unitID, support->row, support->col);
}

// There is no story window yet: what no table knows is a story, and ends at once. A chapter's last one goes on to the
// next chapter.
bool EncounterWindows::HasStory(std::string_view id) const
{
    const GameDataManager& data = GameDataManager::Instance();
    return !data.GetStoreData(id, false) && !data.GetPlaceData(id, false);
}

static void EndStory(const std::string& id)
{
    Journey& journey = *Journey::sInstance;
    if (id == Explore().currentChapter->endSiteStoryEncounter)
    {
        if (Run().chapter >= Run().maxChapter())
            return journey.GameClear();
        journey.OnClickNext(true);
    }
    journey.EndSite();
}

void EncounterWindows::ShowStory(const std::string& id, const StoryOpening&)
{
    DelayedCall(0, [id] { EndStory(id); }, {.owner = Journey::sInstance->object});
}

void EncounterWindows::ShowStoryOfReward(const std::shared_ptr<PlayData_Reward>& reward) { ShowReward(reward); }

void EncounterWindows::ShowReward(const std::shared_ptr<PlayData_Reward>& reward)
{
    auto read = [reward] {
        if (Journey::sInstance)
            Journey::sInstance->EndReward(reward);
    };
    const eRewardWindowType window = reward->rewardWindowType();
    const bool isMessage = window == eRewardWindowType::MSGBOX || window == eRewardWindowType::STORYENCOUNTER;
    if (isMessage && WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(reward->GetText(), read);
    else if (!isMessage && WindowBattleResult::sInstance)
        WindowBattleResult::sInstance->Show(reward);
    else
        DelayedCall(0, read, {.owner = Journey::sInstance->object});
}

void EncounterWindows::ShowStore(const std::shared_ptr<PlayData_Store>&)
{
    DelayedCall(0, [] { Journey::sInstance->EndSite(); }, {.owner = Journey::sInstance->object});
}

void EncounterWindows::CloseStore() {}
