#include "runstate/RunHost.h"

#include "framework/WindowMessageBox.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"

static RunHost* current = nullptr;

RunHost& RunHostNow()
{
    static RunHost nobody;
    return current ? *current : nobody;
}

void RunHost::Show_YesNo(const std::string& text, std::function<void()> yes)
{
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show_YesNo(text, std::move(yes));
}

void SetRunHost(RunHost* host) { current = host; }

void PlayClickSound()
{
    if (UserDataManager::sInstance)
        RunHostNow().PlaySound(UserDataManager::sInstance->playerData->sound_ui_buttonclick);
}
