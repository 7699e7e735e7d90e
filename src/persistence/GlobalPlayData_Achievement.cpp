/*
 * Holds one player's state of an achievement beside its shared table entry, and turns both into
 * the text shown. Restore sets value and clear state silently, while SetClear also tells the
 * current run about a new clear. The table entry may be null, so the methods that read it test it
 * first.
 */
#include "persistence/GlobalPlayData_Achievement.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AchievementManager.h"
#include "runstate/UserDataManager.h"

GlobalPlayData_Achievement::GlobalPlayData_Achievement(std::string_view id)
    : id(id), data(GameDataManager::Instance().GetAchievement(id, true))
{
    // Other kinds of achievement keep maxValue 0, so their texts show 0 of 0.
    if (!data || data->check_type != eAchievementCheckType::ENEMYTAGKILL || data->check_value.size() < 2)
        return;
    killEnemyTag = Trim(data->check_value[0]);
    maxValue = ParseInt(data->check_value[1]);
}

void GlobalPlayData_Achievement::SetClear(bool clear)
{
    // A repeated true stops here, so it doesn't add logcode to the run again.
    if (clear == isClear)
        return;
    isClear = clear;
    if (clear && data && UserDataManager::sInstance)
        Run().AddNewAchievementList(data->logcode);
}

bool GlobalPlayData_Achievement::prevClear() const
{
    return UserDataManager::sInstance && Run().GetTagCount("#~" + id) > 0;
}

void GlobalPlayData_Achievement::Restore(int stored, bool clear)
{
    value = stored;
    isClear = clear;
}

// The great foes of the road: texts tell how many of the first two have fallen.
static int GreatFoesSlain()
{
    // Six foes are counted but the result stops at 2: four slain still give 2.
    constexpr int kAsked = 2;
    int count = 0;
    for (const char* foe : {"skeleton", "zombie", "giant", "larva", "ghostknight", "demon"})
        count += AchievementManager::Instance().GetAchievement_Clear(std::string("process_1_") + foe);
    return std::min(count, kAsked);
}

std::string GlobalPlayData_Achievement::GetConditionText() const
{
    if (!data || data->conditionText.empty())
        return "";
    const std::string text = GameDataManager::Instance().GetLanguageText(data->conditionText, true, false);
    return text.empty() ? data->conditionText : WithCounts(text);
}

// A fight may bring down more than were asked for.
std::string GlobalPlayData_Achievement::WithCounts(const std::string& text) const
{
    const int done = std::min(value, maxValue);
    // The division is between whole numbers: 3 of 10 gives 0, 10 of 10 gives 1. The test of
    // maxValue keeps it from dividing by zero.
    return Format(text, done, maxValue, maxValue > 0 ? done / maxValue : 0, GreatFoesSlain());
}

bool GlobalPlayData_Achievement::IsAble_CheckTag() const
{
    if (!data)
        return false;
    if (!UserDataManager::sInstance) // nobody can tell whether its conditions hold
        return data->condition_HasTagDict.empty() && data->condition_HasNotTagDict.empty();
    return UserDataManager::TagCheck(data->condition_HasTagDict, data->condition_HasNotTagDict);
}
