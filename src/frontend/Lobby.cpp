#include "frontend/Lobby.h"

#include "engine/core/Engine.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"
#include "framework/Localize.h"
#include "framework/WindowMessageBox.h"
#include "frontend/LobbyBackdrop.h"
#include "frontend/LobbyStartGameModeSelect.h"
#include "frontend/LobbyStartHard.h"
#include "frontend/TutorialManager.h"
#include "frontend/WindowConfig_Lobby.h"
#include "frontend/WindowRanking.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/AchievementManager.h"
#include "persistence/HiScores.h"
#include "persistence/PlatformGameCenterManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/GameModes.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "screens/WindowMainAchievement.h"

#include <algorithm>

static std::string TextOf(std::string_view key) { return GameDataManager::Instance().GetText(key); }
static std::string TextIfAny(std::string_view key) { return GameDataManager::Instance().GetText(key, true); }
static bool HasSavedJourney() { return SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot); }
static bool HasEverSetOut() { return GameSettings().GetInt("replayCount") > 0; } // if only for the lessons

// ---- its life ----------------------------------------------------------------------------------------------------

void Lobby::OnCreate()
{
    Instance = this;
    blackScreenFIO->object->SetParent(object->Parent()); // it is seen while the lobby is off
}

void Lobby::OnStart()
{
    ChangeLanguage(LanguageAtStart());
    GameSettings().SetInt("InitGameDataCheckCount", 0); // this start has come to its end
    AchievementManager::Instance().ProcessReserveSetAchievementData();
    PlatformGameCenterManager::ReplaceVoidCopyNow();
    button_Debug_DeleteScore->SetActive(IsDebugBuild() && GameSettings().GetInt("developer") == 1);
}

void Lobby::OnDestroy()
{
    if (Instance == this)
        Instance = nullptr;
}

void Lobby::Show(bool gotoSelectMode, std::optional<bool> hard, std::optional<bool> easy)
{
    RequestHardMode = hard.value_or(false);
    RequestEasyMode = easy.value_or(false);
    object->SetActive(true);
    ShowJourney(false);
    StopRoutines(); // of an earlier show
    isLeaving = false;
    label_BuildVer->SetText("ver " + ApplicationVersion() +
                            (SafeModeManager::safeMode ? "\n" + TextOf("text_autosave_ver") : ""));
    StartRoutine(coShow(gotoSelectMode));
    AchievementManager::Instance().InitAchievement(false);
    AchievementManager::Instance().CheckAndProcessInLobby();
    OnChangeLanguage();
    RefreshProgress();
}

void Lobby::OnChangeLanguage()
{
    RefreshRanking();
    label_Ver->SetText(TextIfAny("text_data_version"));
}

void Lobby::RefreshRanking()
{
    label_RankingText->SetText(
        TextOf(HiScores::GetRegisterHiScore() ? "button_ranking" : "button_ranking_notregisterscore"));
}

void Lobby::RefreshProgress()
{
    if (!WindowMainAchievement::sInstance)
        return;
    for (Label* label : label_ProgressList)
        label->SetText(WindowMainAchievement::sInstance->GetProgressString());
}

// ---- panels ------------------------------------------------------------------------------------------------------

std::vector<Object*> Lobby::Panels() const
{
    return {panel_Top->object,
            panel_Start->object,
            panel_GameModeSelect_Normal->object,
            panel_GameModeSelect_Easy->object,
            panel_GameModeSelect_Hard->object,
            panel_Start_Hard->object};
}

void Lobby::ShowPanel(const Component* shown)
{
    for (Object* panel : Panels())
        panel->SetActive(shown && panel == shown->object);
    backdrop->ShowHard(shown == panel_GameModeSelect_Hard);
}

// Without a journey to continue the light falls on the new one.
void Lobby::OnClick_Top()
{
    ShowPanel(panel_Top);
    Layouts::ShowState(*object, HasSavedJourney() ? "" : "nosave");
}

void Lobby::OnClick_Start()
{
    if (isLeaving)
        return;
    if (!TutorialManager::CheckViewTutorial() && !HasEverSetOut())
        return OnClick_Tutorial();
    OnClickButton_PlaySound();
    ShowPanel(panel_Start);
    RefreshProgress();
}

// Under a question lies the title: whoever says no to it isn't left without a panel.
void Lobby::OpenFirstPanel(bool gotoSelectMode)
{
    const bool isHard = RequestHardMode, isEasy = RequestEasyMode;
    OnClick_Top();
    if (gotoSelectMode && isHard)
        Start_Hard({});
    else if (gotoSelectMode && isEasy)
        Start_Easy({});
    else if (gotoSelectMode)
        Start_Normal({});
    backdrop->ShowHardAtOnce(panel_GameModeSelect_Hard->object->IsActiveSelf());
}

bool Lobby::OnBackKey()
{
    if (isLeaving || std::ranges::none_of(Panels(), &Object::IsActive))
        return true; // in the dark
    if (panel_Top->object->IsActive())
    {
        WindowMessageBox::sInstance->Show_YesNo(TextOf("text_isquit"), QuitGame);
        WindowMessageBox::sInstance->AllowEscapeButton();
    }
    else if (panel_Start->object->IsActive())
        OnClick_Top();
    else if (!panel_Start_Hard->object->IsActive())
        OnClick_Start();
    return true;
}

// ---- the roads ---------------------------------------------------------------------------------------------------

void Lobby::GiveUpSavedJourney(std::function<void()> then)
{
    if (!HasSavedJourney())
        return then();
    WindowMessageBox::sInstance->Show_YesNo(TextOf("text_clear_savegame"), [then = std::move(then)] {
        then();
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
    });
    WindowMessageBox::sInstance->AllowEscapeButton();
}

void Lobby::Start_Normal(Modes picked)
{
    GiveUpSavedJourney([this, picked = std::move(picked)] {
        RequestEasyMode = RequestHardMode = false;
        ShowPanel(panel_GameModeSelect_Normal);
        panel_GameModeSelect_Normal->Show(picked);
    });
}

void Lobby::Start_Easy(Modes picked)
{
    GiveUpSavedJourney([this, picked = std::move(picked)] {
        RequestEasyMode = true;
        RequestHardMode = false;
        ShowPanel(panel_GameModeSelect_Easy);
        panel_GameModeSelect_Easy->Show(picked);
    });
}

void Lobby::Start_Hard(Modes picked)
{
    constexpr int kNeeded = 2;
    int owned = 0;
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        owned += LobbyStartGameModeSelect_Hard::IsListed(*mode) && GameModes::HasMode(id);
    if (owned < kNeeded)
        return WindowMessageBox::sInstance->Show(TextOf("text_hardmode_condition"));

    auto open = [this, picked = std::move(picked)] {
        skipNoClearNormalMode = true;
        GiveUpSavedJourney([this, picked] {
            RequestEasyMode = false;
            RequestHardMode = true;
            ShowPanel(panel_GameModeSelect_Hard);
            panel_GameModeSelect_Hard->Show(picked);
        });
    };
    const std::string warning = TextIfAny("text_hardmode_no_normalclear");
    if (warning.empty() || skipNoClearNormalMode || GameModes::HasMode("MODE_Normal_GameClear"))
        open();
    else
        WindowMessageBox::sInstance->Show_YesNo(warning, open);
}

// ---- other buttons -----------------------------------------------------------------------------------------------

void Lobby::OnClick_Continue()
{
    if (isLeaving)
        return;
    if (HasSavedJourney() && BeginToLeave())
    {
        StartRoutine(coGameLoadAndStart());
        return;
    }
    const std::string text = TextOf("text_nosavefile");
    if (text.empty())
        return;
    OnClickButton_PlaySound();
    WindowMessageBox::sInstance->Show(text);
}

void Lobby::OnClick_Tutorial()
{
    if (isLeaving)
        return;
    auto begin = [this] { OnClick_GameStart({"MODE_Tutorial"}); };
    if (!HasSavedJourney())
        return begin();
    WindowMessageBox::sInstance->Show_YesNo(TextOf("text_clear_savegame_tutorial"), begin);
    WindowMessageBox::sInstance->AllowEscapeButton();
}

void Lobby::OnClick_Config()
{
    if (!isLeaving && WindowConfig_Lobby::sInstance)
        WindowConfig_Lobby::sInstance->Show();
}

void Lobby::OnClick_Ranking()
{
    if (!isLeaving && WindowRanking::sInstance)
        WindowRanking::sInstance->Show();
}

void Lobby::OnClick_MainAchievement()
{
    if (!isLeaving && WindowMainAchievement::sInstance)
        WindowMainAchievement::sInstance->Show();
}

void Lobby::OnClick_VerDesc()
{
    const std::string text = TextIfAny("text_data_version_desc");
    if (!text.empty())
        WindowMessageBox::sInstance->Show(text + (SafeModeManager::safeMode ? TextOf("text_safemode_verdesc") : ""));
}

void Lobby::OnClickButton_PlaySound()
{
    if (ReadRun() && ReadRun()->playerData)
        RunHostNow().PlaySound(ReadRun()->playerData->sound_ui_LobbyButton);
}

void Lobby::Describe(TypeBuilder<Lobby>& type)
{
    FIELDS(type, backdrop, mainPanel, panel_Top, panel_Start, panel_GameModeSelect_Normal, panel_GameModeSelect_Easy,
           panel_GameModeSelect_Hard, panel_Start_Hard, blackScreenFIO, label_Ver, label_BuildVer, label_RankingText,
           label_ProgressList, button_Debug_DeleteScore);
    HANDLERS(type, OnClick_Start, OnClick_Top, OnClick_Continue, OnClick_Tutorial, OnClick_Config, OnClick_Ranking,
             OnClick_MainAchievement, OnClick_VerDesc, OnClick_Start_Normal, OnClick_Start_Easy, OnClick_Start_Hard);
}
