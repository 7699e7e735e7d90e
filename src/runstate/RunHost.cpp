/*
 * Gives the run state one place to reach the later parts of the game, through a host that can be
 * exchanged. Callers go through RunHostNow and needn't check for null, because a default host
 * answers while none is set.
 */
#include "runstate/RunHost.h"

#include "engine/core/Text.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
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

// As for somebody who has done nothing yet.
std::string RunHost::GetConditionText(std::string_view id) const
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetAchievement(id, true);
    if (!row)
        return {};
    // The second entry of check_value is the number to reach; a row without one asks for 1.
    const int wanted = row->check_value.size() > 1 ? ParseInt(row->check_value[1]) : 1;
    return Format(data.CheckAndSetLanguageStr(row->conditionText), 0, wanted, 0, 0);
}

// Only the pointer is kept, so the host must outlive its use here or be replaced first.
void SetRunHost(RunHost* host) { current = host; }

void PlayClickSound()
{
    // The sound's name comes from the run's player data, so without a run there is no click.
    if (UserDataManager::sInstance)
        RunHostNow().PlaySound(UserDataManager::sInstance->playerData->sound_ui_buttonclick);
}

void PlayDeniedSound() { RunHostNow().PlaySound("ui_denied"); }
