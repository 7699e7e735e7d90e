#include "runstate/UserData_Skill.h"

#include "gamedata/GameDataManager.h"

UserData_Skill::UserData_Skill(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetSkillData(id, true)))
{}

float UserData_Skill::startCoolTime() const { return originalData->startCoolTime; }
int UserData_Skill::start_count() const { return originalData->start_count; }
float UserData_Skill::heal2() const { return originalData->heal2; }
