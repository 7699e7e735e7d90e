#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"

std::shared_ptr<UserData_Skill> UserDataManager::GetSkillData(std::string_view id, bool errorlog)
{
    if (const auto* known = skillDict.Get(id))
        return *known;
    if (!GameDataManager::Instance().GetSkillData(id, errorlog))
        return nullptr;
    return skillDict[std::string(id)] = std::make_shared<UserData_Skill>(id);
}
