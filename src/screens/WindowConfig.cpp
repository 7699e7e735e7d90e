#include "screens/WindowConfig.h"

#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "screens/Window_Processing.h"

#include <cstdlib>

static std::string Text(std::string_view key) { return GameDataManager::Instance().GetText(key); }

void WindowConfig::Show()
{
    ShowOptions();
    for (Object* button : {devButton_Crash1, devButton_Crash2})
        button->SetActive(!ConsoleManager::noCheat);
    object->SetActive(true);
    RunHostNow().PlaySound(ReadRun()->playerData->sound_ui_openMenu);
}

bool WindowConfig::OnBackKey()
{
    Hide();
    return true;
}

void WindowConfig::OnClick_Crash() { std::abort(); }

void WindowConfig::OnClick_Crash2()
{
    constexpr std::size_t kMore = 256 << 20; // bytes, written to so that they are really taken
    tmpcrashList.emplace_back(kMore, '.');
}

// ---- saving ------------------------------------------------------------------------------------------------------

void WindowConfig::OnClick_SaveAndHide()
{
    Save([this] { WindowMessageBox::sInstance->Show(Text("text_savecomplte"), [this] { Hide(); }); });
}

void WindowConfig::OnClick_SaveAndMainMenu()
{
    WindowMessageBox::sInstance->Show_YesNo(Text("text_saveAndGotoMainMenu"), [this] { Save([this] { Restart(); }); });
}

// What covers the game leads it: another finger may have closed the options.
void WindowConfig::Save(std::function<void()> then)
{
    Window_Processing::sInstance->Show();
    Window_Processing::sInstance->StartRoutine(coSave(std::move(then)));
}

// The cover has to be seen before the game stands still. Who isn't saved stays here, and hears why.
Routine WindowConfig::coSave(std::function<void()> then)
{
    co_await Frames(2);
    const bool isSaved = SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    co_await NextFrame();
    Window_Processing::sInstance->Hide();
    if (isSaved)
        then();
    else if (!IsShown<WindowMessageBox>()) // a fault of the disk was told already
        WindowMessageBox::sInstance->Show(Text("text_save_notnow"));
}

void WindowConfig::Restart()
{
    Hide();
    if (SafeModeManager::CountLobbyReturn())
    {
        SafeModeManager::SetSafeModeAfter(eSafeMode_GotoScreen::LOBBY, true, false, "", "", true);
        RunHostNow().LoadSafeModeScene(true);
    }
    RunHostNow().GotoMainMenu();
}

void WindowConfig::Describe(TypeBuilder<WindowConfig>& type)
{
    type.Inherit<Options>();
    FIELDS(type, devButton_Crash1, devButton_Crash2);
    HANDLERS(type, Show, Hide, OnClick_SaveAndHide, OnClick_SaveAndMainMenu, OnClick_Crash, OnClick_Crash2);
}
