/*
 * Runs the options window at the title: it shows or hides its buttons, opens the language choice,
 * clears game data or play data, and merges the progress with its cloud copy. The cloud path is a
 * chain: Onclick_Login signs in, OnComplteSignIn starts the load, OnComplteLoadDataFromCloud
 * merges both sides and requests a save, and OnComplteSaveDataToCloud finishes.
 * gameObject_ClickBlock goes up at the login and has to come down wherever the chain ends. Refresh
 * redraws what depends on the language, the account and the settings.
 */
#include "frontend/WindowConfig_Lobby.h"

#include "engine/core/Engine.h"
#include "engine/services/OpenAddress.h"
#include "engine/ui/Label.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Links.h"
#include "frontend/Lobby.h"
#include "frontend/WindowLanguage.h"
#include "frontend/WindowSupport.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/AchievementManager.h"
#include "persistence/PlatformGameCenterManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/GameModes.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"

static std::string Text(std::string_view key) { return GameDataManager::Instance().GetText(key); }
static void Tell(const std::string& text) { WindowMessageBox::sInstance->Show(text); }
static bool HasLanguages() { return !ReadRun()->playerData->value_addLanguageList.empty(); }

// ---- the window --------------------------------------------------------------------------------------------------

void WindowConfig_Lobby::Show()
{
    // A block that is still up from before would keep OnBackKey from closing the window.
    gameObject_ClickBlock->SetActive(false);
    ShowOptions();
    ShowLinks();
    // The button is only dimmed, so a click can still arrive; Onclick_LanguageSelect turns it away
    // by the same test.
    sprite_ButtonLanguage->SetAlpha(HasLanguages() ? 1 : 0.5f);
    checkLogin->SetActive(!ConsoleManager::noCheat);
    object->SetActive(true);
}

void WindowConfig_Lobby::Refresh()
{
    Options::Refresh();
    label_Language->SetText(Text("config_select_language"));
    const bool isIn = PlatformGameCenterManager::IsInUse();
    buttons_cloudlogin->SetActive(isIn);
    buttons_cloudlogout->SetActive(!isIn);
    // Anything above zero counts as on; OnClick_ICloudOff stores 0.
    const bool isOn = GameSettings().GetInt("ICloud") > 0;
    buttons_cloudon->SetActive(isOn);
    buttons_cloudoff->SetActive(!isOn);
}

void WindowConfig_Lobby::ShowLinks() const
{
    constexpr float kDistance = 197;
    // Each object comes with its condition: home needs an address in the texts, support is asked
    // of its own window, and credit has none.
    ShowRow({{home, !AddressOf("text_hompage_url").empty()}, {support, WindowSupport::IsOfUse()}, {credit, true}},
            kDistance);
}

void WindowConfig_Lobby::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

bool WindowConfig_Lobby::OnBackKey()
{
    // While the block is up the key closes nothing, yet the answer is the same true.
    if (!gameObject_ClickBlock->IsActive())
        Hide();
    return true;
}

void WindowConfig_Lobby::OnClick_GotoHomepage()
{
    // The test of ShowLinks is made again at the click, so an empty address is never opened.
    if (const std::string address = AddressOf("text_hompage_url"); !address.empty())
        OpenAddress(address);
}

void WindowConfig_Lobby::Onclick_LanguageSelect()
{
    if (!HasLanguages())
        return;
    // False says that the game data are there, so only Korean and the player's added languages are
    // offered.
    WindowLanguage::sInstance->Show(false);
    PlayClickSound();
}

// ---- beginning anew ----------------------------------------------------------------------------------------------

static void FetchDataAgain()
{
    // The change of scene comes last: by then the tables and files are cleared and the flag is set
    // for what follows.
    GameDataManager::Instance().AllClearGamedataTable();
    GameDataManager::Instance().AllClearGamedataFile();
    GameSettings().SetInt("GameDataPatch", 1);
    LoadScene("Updater");
}

// The saved journey was made with the data that go. Without a question it stays.
void WindowConfig_Lobby::Onclick_GameDataPatch()
{
    const std::string question = Text("text_resetgamedata");
    if (question.empty())
        return FetchDataAgain();
    WindowMessageBox::sInstance->Show_YesNo(question, [] {
        // The save has to go before FetchDataAgain, which ends by leaving this scene.
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
        FetchDataAgain();
    });
    WindowMessageBox::sInstance->AllowEscapeButton();
}

void WindowConfig_Lobby::Onclick_ResetPlayData()
{
    WindowMessageBox::sInstance->Show_YesNo(Text("text_q_playdataclear"), [] {
        GameModes::ClearAllMode();
        AchievementManager::Instance().ResetAchievement(); // which is kept at once, with all that went before
        if (Lobby::Instance)                               // where nothing is left to continue, nor any progress
        {
            Lobby::Instance->OnClick_Top();
            Lobby::Instance->RefreshProgress();
        }
        Tell(Text("text_playdataclear"));
    });
    WindowMessageBox::sInstance->AllowEscapeButton();
}

// ---- the cloud copy ----------------------------------------------------------------------------------------------

// Whoever has gone on isn't disturbed any more: he may be in a fight.
void WindowConfig_Lobby::TellIfOpen(const std::string& text) const
{
    // Only the message depends on the open window; the callers log, lift the block and refresh in
    // any case.
    if (object->IsActive())
        Tell(text);
}

void WindowConfig_Lobby::Onclick_Login()
{
    gameObject_ClickBlock->SetActive(true);
    gameObject_Login1->SetActive(true);
    gameObject_Login2->SetActive(false);
    // The answer may come when the window is gone, so the callback holds a Ref and tests it before
    // use. The load and the save do the same.
    PlatformGameCenterManager::SignIn(true, [window = Ref(this)](bool isIn) {
        if (window)
            window->OnComplteSignIn(isIn);
    });
}

void WindowConfig_Lobby::OnComplteSignIn(bool isIn)
{
    if (isIn)
    {
        // The block stays up here, because the chain goes on with the load; only the display
        // changes from signing in to fetching.
        gameObject_Login1->SetActive(false);
        gameObject_Login2->SetActive(true);
        return Onclick_Load();
    }
    LogError("The player could not be signed in");
    TellIfOpen(Text("text_gpgs_loginfail"));
    // A failed sign-in ends the chain, so the block must come down here, or the back key could no
    // longer close the window.
    gameObject_ClickBlock->SetActive(false);
    Refresh();
}

void WindowConfig_Lobby::Onclick_Load()
{
    PlatformGameCenterManager::LoadDataFromCloud([window = Ref(this)](SavedGameStatus status, const std::string& data) {
        if (window)
            window->OnComplteLoadDataFromCloud(status, data);
    });
}

// A copy that can't be read is a failure too: it must not take the place of anything.
void WindowConfig_Lobby::OnComplteLoadDataFromCloud(SavedGameStatus status, const std::string& data)
{
    AchievementManager& kept = AchievementManager::Instance();
    // Empty data count as an empty set of records and not as a fault, so Success with nothing
    // stored still goes on to the merge and the save. Data that can't be decrypted leave this
    // without a value.
    const auto there = data.empty() ? AchievementManager::Records() : kept.DecryptAchievementData_Array(data);
    if (status == SavedGameStatus::Success && there)
    {
        LogInfo("읽기성공~~~!");
        // The merged records are set before the save is requested, so that the save comes after
        // both sides have been brought together.
        kept.SetAchievementData(kept.MergeAchievementData(*there, kept.GetAchievementData_Array()));
        if (Lobby::Instance)
            Lobby::Instance->RefreshProgress();
        return PlatformGameCenterManager::RequsetSaveDataToCloud([window = Ref(this)](SavedGameStatus saved) {
            if (window)
                window->OnComplteSaveDataToCloud(saved);
        });
    }
    // If the records could be read, the status itself is the fault. If not, BadInputError is
    // reported whatever the status says, even when it is Success.
    const SavedGameStatus fault = there ? status : SavedGameStatus::BadInputError;
    LogError("The progress in the cloud could not be fetched: " + std::string(NameOf(fault)));
    TellIfOpen(Text("text_gpgs_getdatafail") + "(" + std::string(NameOf(fault)) + ")");
    gameObject_ClickBlock->SetActive(false);
    // This signs out and also refreshes the buttons, so no separate Refresh is needed.
    Onclick_Logout();
}

void WindowConfig_Lobby::OnComplteSaveDataToCloud(SavedGameStatus status)
{
    if (status == SavedGameStatus::Success)
    {
        LogInfo("저장성공~~~!!");
        TellIfOpen(Text("text_gpgs_loginandloadsuccess"));
    }
    else
        LogError("The progress could not be saved in the cloud: " + std::string(NameOf(status)));
    // Both outcomes end the chain here. After a failed save, which is only logged, the merged
    // records stay set on this device.
    gameObject_ClickBlock->SetActive(false);
    Refresh();
}

// No callback is given, so this save puts up no block and tells no outcome.
void WindowConfig_Lobby::Onclick_Save() { PlatformGameCenterManager::RequsetSaveDataToCloud(); }

void WindowConfig_Lobby::Onclick_Logout()
{
    PlatformGameCenterManager::SignOut();
    Refresh();
}

void WindowConfig_Lobby::Onclick_CheckLogin()
{
    Tell(PlatformGameCenterManager::authenticated() ? "인증됨" : "인증안됨");
}

void WindowConfig_Lobby::OnClick_ICloudOff()
{
    GameSettings().SetInt("ICloud", 0);
    Refresh();
}

void WindowConfig_Lobby::Describe(TypeBuilder<WindowConfig_Lobby>& type)
{
    // What Options describes is taken in first; the lists below add only the fields and handlers
    // of this window.
    type.Inherit<Options>();
    FIELDS(type, label_Language, sprite_ButtonLanguage, home, support, credit, checkLogin, buttons_cloudlogin,
           buttons_cloudlogout, buttons_cloudon, buttons_cloudoff, gameObject_ClickBlock, gameObject_Login1,
           gameObject_Login2);
    HANDLERS(type, Show, Hide, OnClick_GotoHomepage, Onclick_LanguageSelect, Onclick_GameDataPatch,
             Onclick_ResetPlayData, Onclick_Login, Onclick_Logout, Onclick_Save, Onclick_Load, Onclick_CheckLogin,
             OnClick_ICloudOn, OnClick_ICloudOff);
}
