/*
 * Reads and sets what the run can spend, with 0 as the lowest value for gold, powder, fatigue,
 * potions and arrows. Potions and arrows live in skillRemainCountDict under their skill. If
 * playerData has shareSkill2Count, both kinds of arrow are one count, read from the thunder entry;
 * playerData must therefore be set before arrows are used. The values at the end are kept in
 * GameSettings and not in the run.
 */
#include "engine/core/Settings.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/Counting.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"

#include <algorithm>

static int Uses(const RunData& run, const std::string& skill)
{
    // Looked up without operator[], so reading a skill that has no entry gives 0 and adds none.
    const int* count = run.skillRemainCountDict.Get(skill);
    return count ? *count : 0;
}

int RunData::potion() const { return Uses(*this, kPotionSkill); }
int RunData::arrow_thunder() const { return Uses(*this, kThunderArrowSkill); }
int RunData::arrow_fire() const
{
    return Uses(*this, playerData->shareSkill2Count ? kThunderArrowSkill : kFireArrowSkill);
}

int RunData::totalArrow() const
{
    // A shared count is taken once; the sum would count the same arrows twice.
    return playerData->shareSkill2Count ? arrow_thunder() : Bounded(std::int64_t{arrow_fire()} + arrow_thunder());
}

void UserDataManager::SetGold(int value) { mGold = std::max(value, 0); }

void UserDataManager::SetPowder(int value) { mPowder = std::max(value, 0); }

void UserDataManager::SetFatigue(int value) { mFatigue = std::min(std::max(value, 0), fatigueMax); }

void UserDataManager::SetPotion(int value) { skillRemainCountDict[kPotionSkill] = std::max(value, 0); }

void UserDataManager::SetArrow_thunder(int value)
{
    skillRemainCountDict[kThunderArrowSkill] = std::max(value, 0);
    // Both entries are written, so the fire entry does not fall behind the shared count.
    if (playerData->shareSkill2Count)
        skillRemainCountDict[kFireArrowSkill] = std::max(value, 0);
}

void UserDataManager::SetArrow_fire(int value)
{
    if (playerData->shareSkill2Count)
        return SetArrow_thunder(value);
    skillRemainCountDict[kFireArrowSkill] = std::max(value, 0);
}

// The fire arrows stay as they are, as long as there are enough of the others.
void UserDataManager::SetTotalArrow(int value)
{
    if (playerData->shareSkill2Count)
        return SetArrow_thunder(value);
    // With 5 fire arrows, a total of 9 leaves 5 fire and 4 thunder. A total of 3 first cuts fire
    // to 3, and the line below, which reads the fire count again, then sets thunder to 0.
    if (value < arrow_fire())
        SetArrow_fire(value);
    SetArrow_thunder(value - arrow_fire());
}

int UserDataManager::costPowder_arrow_Thunder()
{
    auto skill = GetSkillData(kThunderArrowSkill, true);
    return skill ? skill->costPowder() : 0;
}

int UserDataManager::costPowder_arrow_fire()
{
    // With a shared count, a fire arrow also costs what the thunder skill says.
    auto skill = GetSkillData(playerData->shareSkill2Count ? kThunderArrowSkill : kFireArrowSkill, true);
    return skill ? skill->costPowder() : 0;
}

std::string UserDataManager::lastMoveSiteID() { return GameSettings().GetText("lastMoveSiteID"); }
int UserDataManager::saveload_count() { return GameSettings().GetInt("saveload_count"); }
int UserDataManager::saveload_viewmsg_count() { return GameSettings().GetInt("saveload_viewmsg_count"); }
void UserDataManager::SetLastMoveSiteID(std::string_view value) { GameSettings().SetText("lastMoveSiteID", value); }
void UserDataManager::SetSaveload_count(int value) { GameSettings().SetInt("saveload_count", value); }

void UserDataManager::SetSaveload_viewmsg_count(int value) { GameSettings().SetInt("saveload_viewmsg_count", value); }
