#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "explore/EncounterHost.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "screens/Panel_BattleView.h"
#include "screens/march/MarchManager.h"

static const std::string tmpStageID = "!@#devTestTmpStage"; // no stage of the table

static std::size_t GetSpawnDataInfo_EnemyTotalCount(const std::string& id)
{
    return GameDataManager::Instance().GetSpawnGroup(id).size();
}

static std::string GetSpawnDataInfo(const std::string& id)
{
    return Format("Total : {0}\n", GetSpawnDataInfo_EnemyTotalCount(id)) + DescribeGroup(id);
}

// Once. The list is also written down, with the number of foes in each group.
void DevRuntimeManager::RefreshPreviewSpawnIDList()
{
    if (!previewSpawnIDList.empty())
        return;
    std::string lines = "\uFEFF"; // the data cache cuts off what comes before the text
    for (const auto& [id, row] : GameDataManager::Instance().previewSpawnTableDict)
    {
        previewSpawnIDList.push_back(id);
        lines += Format("{0}\t{1}\n", id, GetSpawnDataInfo_EnemyTotalCount(id));
    }
    FileHelper::writeStringToGamedataFile(lines, "previewSpawnList");
}

void DevRuntimeManager::PreviewGroup(int step)
{
    ForDeveloper([&] {
        RefreshPreviewSpawnIDList();
        if (previewSpawnIDList.empty() || !Journey::sInstance || Explore().gameOver())
            return;
        stageidx = GoRound(stageidx + step, previewSpawnIDList.size());
        const std::string& id = previewSpawnIDList[static_cast<std::size_t>(stageidx)];
        LogInfo(id);
        label_spanwID->SetText(Format("{0} - {1}", stageidx, id));
        label_spanwInfo->SetText(GetSpawnDataInfo(id));
        LoadTmpSpawnID();
        ShowOnMarch();
        ShowPreviewValue();
    });
}

// Of the first stage on which the group is met.
static std::vector<std::string> GroundsOf(const std::string& group)
{
    for (const auto& [id, stage] : GameDataManager::Instance().stageDict)
        for (const auto* wave :
             {&stage->wave1List, &stage->wave2List, &stage->wave3List, &stage->wave4List, &stage->wave5List})
            if (Contains(*wave, group) && !stage->battleBG.empty())
                return stage->battleBG;
    return {};
}

// Its stage is made anew each time: a reload of the tables drops what they don't have.
void DevRuntimeManager::LoadTmpSpawnID()
{
    auto stage = std::make_shared<OriginalGameData_Stage>();
    stage->id = tmpStageID;
    stage->wave1List = {previewSpawnIDList[static_cast<std::size_t>(stageidx)]};
    stage->battleBG = GroundsOf(stage->wave1List.front());
    stage->Init();
    GameDataManager::Instance().stageDict[tmpStageID] = stage;
    StopRoutines();
    StartRoutine(coTestBattle());
}

void DevRuntimeManager::ShowOnMarch()
{
    MarchManager& march = *marchManagerDev;
    march.ResetMarch();
    march.SetPos(eArrivalPos::LEFTMOST, false, true);
    march.ViewAddBattleStage(tmpStageID, {}, true);
    march.object->SetActive(false); // it begins anew
    march.object->SetActive(true);
}

Routine DevRuntimeManager::coTestBattle()
{
    GameProcess& battle = *GameProcess::sInstance;
    Journey::sInstance->Screen().ShowBattle();
    if (!battle.object->IsActive())
    {
        battle.object->SetActive(true);
        battle.PreStartStage();
        co_await NextFrame();
    }
    battle.ClearAllUnit_Dev();
    battle.StartBattle(tmpStageID, true, Run().unitList, true);
    battle.SetTestModePause(true);
}

// What it has hidden comes back. A battle of the journey that had to make room for it ends as this one did.
bool DevRuntimeManager::TakeBack(const BattleOutcome& outcome)
{
    if (outcome.stageID != tmpStageID)
        return false;
    GameProcess::sInstance->SetTestModePause(false);
    if (!Journey::sInstance || Explore().playing == Playing::Battle)
        return false;
    ShowJourney();
    return true;
}

void DevRuntimeManager::ShowJourney()
{
    const ExploreState& now = Explore();
    Journey& journey = *Journey::sInstance;
    const auto* store = now.playing == Playing::Store ? now.storeDict.Get(now.encounter) : nullptr;
    if (now.readyUserOrderInCamping())
    {
        journey.Screen().ShowCamp();
        journey.Screen().FadeInCamp();
    }
    else if (store)
    {
        journey.Screen().ShowStore();
        journey.Host().ShowStore(*store);
    }
    else
        journey.Screen().ShowReward();
}

// The journey is led on.
void DevRuntimeManager::LeavePreview()
{
    StopRoutines();
    GameProcess& battle = *GameProcess::sInstance;
    if (!battle.object->IsActive())
        return;
    if (Explore().playing == Playing::Battle)
    {
        if (battle.stageID != tmpStageID)
            return; // it is the journey's own
        battle.SetTestModePause(false);
        battle.OnClick_Clear();
        return;
    }
    battle.SetTestModePause(false);
    battle.Init();
    battle.object->SetActive(false);
    ShowJourney();
}

void DevRuntimeManager::OnClick_BattlePreviewSave()
{
    ForDeveloper([] { GameDataManager::Instance().DevSavePreviewData(); });
}

// ---- the main march ----------------------------------------------------------------------------------------------

// The party comes from so far before a place that it walks for a while.
template <class Order>
static void MarchFrom(eArrivalPos start, Order order)
{
    constexpr float kSeconds = 8;
    ForDeveloper([&] {
        MarchManager* march = MarchManager::marchManager_main;
        if (!march)
            return;
        march->SetPos(start, false, true, kSeconds);
        order(*march);
    });
}

void DevRuntimeManager::OnClick_March_MoveLeft()
{
    MarchFrom(eArrivalPos::LEFTMOST, [](MarchManager& march) { march.SetPos(eArrivalPos::LEFTMOST, false); });
}

void DevRuntimeManager::OnClick_March_MoveCenter()
{
    MarchFrom(eArrivalPos::LEFTMOST2, [](MarchManager& march) { march.SetPos(eArrivalPos::CENTER, false); });
}

void DevRuntimeManager::OnClick_March_MoveRight()
{
    MarchFrom(eArrivalPos::LEFTMOST, [](MarchManager& march) { march.GotoNextSite(); });
}
