#pragma once

#include "engine/core/Component.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Label;
class MarchManager;
class Panel;
class TextInput;
struct BattleOutcome;
struct OriginalGameData_PreviewSpawnTable;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// For developers, over a running journey: pages of buttons that change the run, jump about in it, try out battles and
// show every knot of the stories. It is there where the console is allowed, and does nothing once it isn't.
class DevRuntimeManager : public Component
{
public:
    static inline DevRuntimeManager* Instance = nullptr; // null for players, and outside of the journey's scene

    // The menu
    bool IsViewLabel() const; // it is open: the map names its sites
    void ViewClick_View(bool b);
    int ingamePanel_viewIdx() const { return mIngamePanel_viewIdx; }
    void SetIngamePanel_viewIdx(int page); // the nearest that there is
    void OnClick_View();
    void OnClick_NextPage_InGame();
    void OnClick_PrevPage_InGame();

    // The run
    void OnClick_FatigueAdd_InGame();
    void OnClick_FatigueSub_InGame();
    void OnClick_AddFatigue() { OnClick_FatigueAdd_InGame(); }
    void OnClick_SubFatigue() { OnClick_FatigueSub_InGame(); }
    void OnClick_GoldAdd_InGame();
    void OnClick_GoldSub_InGame();
    void OnClick_PowderAdd_InGame();
    void OnClick_PowderSub_InGame();
    void OnClick_PotionAdd_InGame();
    void OnClick_PotionSub_InGame();
    void OnClick_SaveTest();
    void OnClick_Test1(); // shows the last site of the main road on the map
    void OnClick_Test2(); // and the first

    // Its tags, and whom it has slain
    void OnClick_GetTagCount_InGame();
    void OnClick_TagAdd_InGame();
    void OnClick_TagSubt_InGame();
    void OnClick_GetEnemyTagCount_InGame();
    void OnClick_TagEnemyAdd_InGame() { ChangeKills(1); }
    void OnClick_TagEnemySub_InGame() { ChangeKills(-1); }
    void OnClick_TagEnemyAdd10_InGame() { ChangeKills(10); }
    void OnClick_TagEnemySub10_InGame() { ChangeKills(-10); }
    void OnClick_TagEnemyAdd100_InGame() { ChangeKills(100); }
    void OnClick_TagEnemySub100_InGame() { ChangeKills(-100); }
    void UpdateEnemyTagValue();

    // Relics and the party
    void OnClick_AddRelic();
    void OnClick_RemoveRelic();
    void OnClick_AddUnit();
    void OnClick_UnitNext() { SelectUnit(1); }
    void OnClick_UnitPrev() { SelectUnit(-1); }
    void OnClick_HPPlus() { ChangeHP(1); }
    void OnClick_HPMinus() { ChangeHP(-1); }
    void OnClick_RemoveUnit();
    void OnClick_AllHP0_Hero();

    // Chapters, areas and encounters
    void OnClick_NextArea_InGame();
    void OnClick_PrevtArea_InGame();
    void OnClick_RefreshsArea_InGame();
    void OnClick_ViewArea_InGame();
    void OnClick_NextChapter_InGame() { MoveChapter(1); }
    void OnClick_PrevtChapter_InGame() { MoveChapter(-1); }
    void OnClick_RefreshsChpater_InGame() { MoveChapter(0); }
    void OnClick_AddDynamicEncounter_InGame(); // on the next site that is still open
    void OnClick_AllocEncounter();             // on the next site, whatever it holds
    void OnClick_CallEncounter_InGame();       // here and now
    void OnClick_AddDynamicEncounter();
    void OnClick_CallEncounter();

    // Battles against each group of foes
    void OnClick_BattlePreview1() { PreviewGroup(1); }
    void OnClick_BattlePreview2() { PreviewGroup(-1); }
    void OnClick_BattlePreviewSave();
    void OnClick_PreviewValue(); // the next column of the group's row in PreviewSpawnTable
    void OnClick_March_MoveLeft();
    void OnClick_March_MoveCenter();
    void OnClick_March_MoveRight();
    bool TakeBack(const BattleOutcome& outcome); // true: it was only tried out, and the camp opens again
    void LeavePreview();

    // What outlasts the runs
    void OnClick_NextAchievement() { SelectAchievement(1); }
    void OnClick_PrevAchievement() { SelectAchievement(-1); }
    void OnClick_SetAchievementValue();
    void OnClick_SetAchievementGet();
    void OnClick_SetAchievementClear();
    void OnClick_SetAchievementReset();
    void OnClick_SetAchievementAllGet();
    void OnClick_NextGameMode() { SelectGameMode(1); }
    void OnClick_PrevGameMode() { SelectGameMode(-1); }
    void OnClick_SetGameModeValue();
    void OnClick_SetGameModeClear();
    void OnClick_SetGameModeReset();
    void OnClick_SetGameModeAllGet();

    // Stories, knot by knot. Meanwhile they neither lead the journey on nor change its tags.
    void OnClick_KnotView_Next() { StepKnot(1); }
    void OnClick_KnotView_Prev() { StepKnot(-1); }
    void OnClick_KnotView_HasUnitMode(); // everybody is in the party, or nobody
    void OnClick_KnotView_ReadyDiffCheck();

    void OnCreate() override;
    void OnStart() override;
    void Update() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<DevRuntimeManager>& type);

    // What the layout gives
    Object* ingameMenu = nullptr;
    std::vector<Object*> list_ingamePanel; // the pages
    Label *label_area = nullptr, *label_chapter = nullptr, *label_Output = nullptr;
    TextInput* inputField = nullptr;  // a tag, an encounter or an area
    TextInput* inputField2 = nullptr; // a relic or a soldier
    TextInput* inputField_EnemyTag = nullptr;
    Label *label_EnemyTag = nullptr, *label_CurrentGetEnemyTag = nullptr, *label_Unit = nullptr;
    std::string debug_allocDynamicEncounter2, callEncounterID; // for the buttons without an input
    MarchManager* marchManagerDev = nullptr;                   // the band and the group that it would meet
    Label *label_spanwID = nullptr, *label_spanwInfo = nullptr;
    Label* label_previewValue = nullptr; // its column
    TextInput* inputField_previewValue = nullptr;
    Label *label_achievementIdx = nullptr, *label_gamemodeValue = nullptr;
    TextInput* inputField_achievementValue = nullptr;
    Label *label_currentKnot = nullptr, *label_KnotView_HasUnitMode = nullptr;
    bool dev_knotview_autoSearch = false; // the steps stay at the same knot

private:
    void ShowMenu(bool on);

    void ShowKills();
    void ChangeKills(int count);
    void SelectUnit(int step);
    std::shared_ptr<PlayData_Unit> SelectedUnit() const; // or null
    void ChangeHP(int tenths);

    void MoveArea(int step);
    void MoveChapter(int step);
    void HideForAMoment();

    void PreviewGroup(int step);
    void RefreshPreviewSpawnIDList();
    void ShowOnMarch();
    void ShowPreviewValue();
    void EditPreviewValue();
    std::unique_ptr<OriginalGameData_PreviewSpawnTable> CopyPreviewRow() const;
    static void ShowJourney();
    void LoadTmpSpawnID();
    Routine coTestBattle();

    void SelectAchievement(int step);
    void SetAchievement(int value);
    void ShowAchievement();
    void SelectGameMode(int step);
    void SetGameMode(bool owned);
    void ShowGameMode();

    void StepKnot(int step);
    void InitKnotList();
    void KnotView();
    void LeaveKnotView();
    void RefreshKnotView_HasUnitMode();

    Panel* panel = nullptr;
    Object* view = nullptr; // the button that opens the menu
    int mIngamePanel_viewIdx = -1;
    int previewValueIdx = 0;
    int unitIdx = -1, stageidx = -1, achievementIdx = -1, gamemodeIdx = -1, currentKnotIdx = -1; // -1: none yet
    std::vector<std::string> previewSpawnIDList, knotList;
    std::map<std::string, std::string> dev_knotview_diffcheckBase; // knots, and how each was last read
};

void RegisterDevRuntimeManager();
