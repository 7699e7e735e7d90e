/*
 * Walks through the achievements and a list of game modes, and grants, takes away or resets them
 * singly or all together. Both halves work alike: the panel keeps an index into a table, a Select
 * method moves it, a Set method changes the entry it points to, and a Show method writes what the
 * managers now hold into the labels. An index below zero means that nothing was selected yet. The
 * orders that concern all entries lift it to 0, so that there is something to show afterwards.
 */
#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "persistence/AchievementManager.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"

#include <algorithm>

// ---- achievements ------------------------------------------------------------------------------------------------

static const TableList<OriginalGameData_Achievement>& AllAchievements()
{
    return GameDataManager::Instance().achievementList;
}

// The place counts in the table of game data, while the progress comes from the manager, found by
// the id of that row. An empty table has no valid place, so the answer is null there too.
static GlobalPlayData_Achievement* AchievementAt(int place) // null: none is selected
{
    const bool isThere = place >= 0 && place < static_cast<int>(AllAchievements().size());
    return isThere
               ? AchievementManager::Instance().GetAchievement(AllAchievements()[static_cast<std::size_t>(place)]->id)
               : nullptr;
}

void DevRuntimeManager::ShowAchievement()
{
    // Without a selection the label and the input keep what they had.
    const GlobalPlayData_Achievement* achievement = AchievementAt(achievementIdx);
    if (!achievement)
        return;
    // A cleared achievement can hold the value 0. It is shown as 1, so that setting the shown
    // number again doesn't pass the 0 with which OnClick_SetAchievementClear takes it away.
    const bool isJustCleared = achievement->clear() && achievement->value == 0;
    label_achievementIdx->SetText(achievement->id);
    inputField_achievementValue->SetValue(ToText(isJustCleared ? 1 : achievement->value));
}

void DevRuntimeManager::SelectAchievement(int step)
{
    ForDeveloper([&] {
        // GoRound needs a list that isn't empty. From -1 a step forward gives 0, and a step back
        // gives -2, which becomes the last place.
        if (!AllAchievements().empty())
            achievementIdx = GoRound(achievementIdx + step, AllAchievements().size());
        ShowAchievement();
    });
}

void DevRuntimeManager::SetAchievement(int value)
{
    // The number shown afterwards is read from the manager and not taken from the value passed in,
    // so the input tells what was really stored.
    ForDeveloper([&] {
        if (const GlobalPlayData_Achievement* achievement = AchievementAt(achievementIdx))
            AchievementManager::Instance().Cheat_SetAchievement(achievement->id, value);
        ShowAchievement();
    });
}

void DevRuntimeManager::OnClick_SetAchievementValue()
{
    SetAchievement(ParseInt(inputField_achievementValue->Value()));
}

void DevRuntimeManager::OnClick_SetAchievementGet()
{
    // At least 1, since a maxValue of 0 would make this the same order as clearing; a maxValue of
    // 30 passes 30. The 0 without a selection has no effect, as SetAchievement finds nothing to
    // set either.
    const GlobalPlayData_Achievement* achievement = AchievementAt(achievementIdx);
    SetAchievement(achievement ? std::max(achievement->maxValue, 1) : 0);
}

void DevRuntimeManager::OnClick_SetAchievementClear() { SetAchievement(0); }

void DevRuntimeManager::OnClick_SetAchievementReset()
{
    ForDeveloper([&] {
        AchievementManager::Instance().ResetAchievement();
        // There may be no journey to end; the way to the main menu is the same for both cases. The
        // phase must change before that way begins.
        if (Journey::sInstance)
            Journey::sInstance->Enter(Phase::Over); // its save is gone: it must not be saved again on the way out
        ExploreProcess::sInstance->GoMainMenu();
        // Lifts -1 to 0 and leaves a selection that was already made.
        achievementIdx = std::max(achievementIdx, 0);
        ShowAchievement();
    });
}

void DevRuntimeManager::OnClick_SetAchievementAllGet()
{
    ForDeveloper([&] {
        AchievementManager::Instance().AllGetAchievement();
        achievementIdx = std::max(achievementIdx, 0);
        ShowAchievement();
    });
}

// ---- game modes --------------------------------------------------------------------------------------------------

static const TableList<OriginalGameData_GameMode>& EarnedModes()
{
    // gamemodeIdx counts in this list alone, so a mode outside it can't be selected here.
    return GameDataManager::Instance().gameModeList_OnlyLegacy;
}

static std::string ModeAt(int place) // empty: none is selected
{
    const bool isThere = place >= 0 && place < static_cast<int>(EarnedModes().size());
    return isThere ? EarnedModes()[static_cast<std::size_t>(place)]->id : "";
}

void DevRuntimeManager::ShowGameMode()
{
    // The mark before the id tells whether the mode is owned (소유중) or not (없음). Without a
    // selection the label keeps its text.
    if (const std::string mode = ModeAt(gamemodeIdx); !mode.empty())
        label_gamemodeValue->SetText((GameModes::HasMode(mode) ? "소유중 " : "(없음)") + mode);
}

void DevRuntimeManager::SelectGameMode(int step)
{
    ForDeveloper([&] {
        if (!EarnedModes().empty())
            gamemodeIdx = GoRound(gamemodeIdx + step, EarnedModes().size());
        ShowGameMode();
    });
}

void DevRuntimeManager::SetGameMode(bool owned)
{
    // Both buttons come here and differ only in the flag. HasMode is asked again afterwards, so
    // the mark follows what was stored.
    ForDeveloper([&] {
        if (const std::string mode = ModeAt(gamemodeIdx); !mode.empty())
            GameModes::SetMode(mode, owned);
        ShowGameMode();
    });
}

void DevRuntimeManager::OnClick_SetGameModeValue() { SetGameMode(true); }
void DevRuntimeManager::OnClick_SetGameModeClear() { SetGameMode(false); }

void DevRuntimeManager::OnClick_SetGameModeReset()
{
    ForDeveloper([&] {
        GameModes::ClearAllMode();
        gamemodeIdx = std::max(gamemodeIdx, 0);
        ShowGameMode();
    });
}

void DevRuntimeManager::OnClick_SetGameModeAllGet()
{
    // The label shows one mode only, the selected one, though all were granted.
    ForDeveloper([&] {
        GameModes::Cheat_GetAllMode();
        gamemodeIdx = std::max(gamemodeIdx, 0);
        ShowGameMode();
    });
}
