#include "devtools/DevRuntimeManager.h"

#include "area/PlayData_Area.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Widget.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "screens/map/MapLooks.h"
#include "screens/march/MarchManager.h"

#include <algorithm>

void DevRuntimeManager::OnCreate()
{
    Instance = this;
    panel = &object->GetOrAdd<Panel>();
    view = object->Find("view");
    ingameMenu->SetActive(false);
    view->SetActive(ConsoleManager::IsAllowed());
    inputField_previewValue->onChange = [this] { EditPreviewValue(); };
}

void DevRuntimeManager::OnStart()
{
    SetIngamePanel_viewIdx(0);
    RefreshKnotView_HasUnitMode();
}

void DevRuntimeManager::OnDestroy()
{
    ShownStoryState& stories = StoryShown();
    stories.DebugKnotViewMode = stories.DebugKnotView_AllHasUnit = stories.DebugKnotView_NoHasUnit = false;
    showsDeveloperTexts = false;
    if (Instance == this)
        Instance = nullptr;
}

static void Write(Label& label, const std::string& text)
{
    if (label.Text() != text)
        label.SetText(text);
}

void DevRuntimeManager::Update()
{
    view->SetActive(ConsoleManager::IsAllowed());
    if (!IsViewLabel())
        return;
    if (!ConsoleManager::IsAllowed())
        return ShowMenu(false);
    if (const auto& area = Explore().currentArea)
        Write(*label_area, area->areaID);
    if (const auto& chapter = Explore().currentChapter)
        Write(*label_chapter, Format("{0} {1}", Run().chapter, chapter->id));
}

// ---- the menu ----------------------------------------------------------------------------------------------------

bool DevRuntimeManager::IsViewLabel() const { return ingameMenu->IsActive(); }

void DevRuntimeManager::ShowMenu(bool on)
{
    ingameMenu->SetActive(on && ConsoleManager::IsAllowed());
    showsDeveloperTexts = IsViewLabel();
    label_Output->SetText("");
    if (!IsViewLabel())
        LeaveKnotView(); // else no story would end any more
}

void DevRuntimeManager::ViewClick_View(bool b) { ShowMenu(b); }

void DevRuntimeManager::OnClick_View()
{
    ShowMenu(!IsViewLabel());
    inputField2->SetValue("");
    label_Unit->SetText("");
    unitIdx = -1;
}

void DevRuntimeManager::SetIngamePanel_viewIdx(int page)
{
    if (page == mIngamePanel_viewIdx || list_ingamePanel.empty())
        return;
    mIngamePanel_viewIdx = std::clamp(page, 0, static_cast<int>(list_ingamePanel.size()) - 1);
    for (std::size_t i = 0; i < list_ingamePanel.size(); ++i)
        list_ingamePanel[i]->SetActive(static_cast<int>(i) == mIngamePanel_viewIdx);
    UpdateEnemyTagValue();
}

void DevRuntimeManager::OnClick_NextPage_InGame()
{
    SetIngamePanel_viewIdx(GoRound(mIngamePanel_viewIdx + 1, list_ingamePanel.size()));
}

void DevRuntimeManager::OnClick_PrevPage_InGame()
{
    SetIngamePanel_viewIdx(GoRound(mIngamePanel_viewIdx - 1, list_ingamePanel.size()));
}

// ---- what the layout names ---------------------------------------------------------------------------------------

void DevRuntimeManager::Describe(TypeBuilder<DevRuntimeManager>& type)
{
    FIELDS(type, ingameMenu, list_ingamePanel, label_area, label_chapter, label_Output, inputField, inputField2,
           inputField_EnemyTag, label_EnemyTag, label_CurrentGetEnemyTag, label_Unit, debug_allocDynamicEncounter2,
           callEncounterID, marchManagerDev, label_spanwID, label_spanwInfo, label_previewValue,
           inputField_previewValue, label_achievementIdx, label_gamemodeValue, inputField_achievementValue,
           label_currentKnot, label_KnotView_HasUnitMode, dev_knotview_autoSearch);
    HANDLERS(type, OnClick_View, OnClick_NextPage_InGame, OnClick_PrevPage_InGame);
    HANDLERS(type, OnClick_FatigueAdd_InGame, OnClick_FatigueSub_InGame, OnClick_AddFatigue, OnClick_SubFatigue,
             OnClick_GoldAdd_InGame, OnClick_GoldSub_InGame, OnClick_PowderAdd_InGame, OnClick_PowderSub_InGame,
             OnClick_PotionAdd_InGame, OnClick_PotionSub_InGame, OnClick_SaveTest, OnClick_Test1, OnClick_Test2);
    HANDLERS(type, OnClick_GetTagCount_InGame, OnClick_TagAdd_InGame, OnClick_TagSubt_InGame,
             OnClick_GetEnemyTagCount_InGame, OnClick_TagEnemyAdd_InGame, OnClick_TagEnemySub_InGame,
             OnClick_TagEnemyAdd10_InGame, OnClick_TagEnemySub10_InGame, OnClick_TagEnemyAdd100_InGame,
             OnClick_TagEnemySub100_InGame);
    HANDLERS(type, OnClick_AddRelic, OnClick_RemoveRelic, OnClick_AddUnit, OnClick_UnitNext, OnClick_UnitPrev,
             OnClick_HPPlus, OnClick_HPMinus, OnClick_RemoveUnit, OnClick_AllHP0_Hero);
    HANDLERS(type, OnClick_NextArea_InGame, OnClick_PrevtArea_InGame, OnClick_RefreshsArea_InGame,
             OnClick_ViewArea_InGame, OnClick_NextChapter_InGame, OnClick_PrevtChapter_InGame,
             OnClick_RefreshsChpater_InGame, OnClick_AddDynamicEncounter_InGame, OnClick_AllocEncounter,
             OnClick_CallEncounter_InGame, OnClick_AddDynamicEncounter, OnClick_CallEncounter);
    HANDLERS(type, OnClick_BattlePreview1, OnClick_BattlePreview2, OnClick_BattlePreviewSave, OnClick_PreviewValue,
             OnClick_March_MoveLeft, OnClick_March_MoveCenter, OnClick_March_MoveRight);
    HANDLERS(type, OnClick_NextAchievement, OnClick_PrevAchievement, OnClick_SetAchievementValue,
             OnClick_SetAchievementGet, OnClick_SetAchievementClear, OnClick_SetAchievementReset,
             OnClick_SetAchievementAllGet, OnClick_NextGameMode, OnClick_PrevGameMode, OnClick_SetGameModeValue,
             OnClick_SetGameModeClear, OnClick_SetGameModeReset, OnClick_SetGameModeAllGet);
    HANDLERS(type, OnClick_KnotView_Next, OnClick_KnotView_Prev, OnClick_KnotView_HasUnitMode,
             OnClick_KnotView_ReadyDiffCheck);
}

void RegisterDevRuntimeManager() { RegisterComponent<DevRuntimeManager>("DevRuntimeManager"); }
