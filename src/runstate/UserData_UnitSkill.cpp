#include "runstate/UserData_UnitSkill.h"

#include "runstate/OwnedUpgrades.h"

UserData_UnitSkill::UserData_UnitSkill(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetUnitSkillData(id, true)))
{}

UPGRADED(UserData_UnitSkill, damage, damage_add)
UPGRADED(UserData_UnitSkill, stunTime, stuntime_add)
UPGRADED(UserData_UnitSkill, splashDamage, splashdamage_add)
UPGRADED(UserData_UnitSkill, splashRadius, splashradius_add)
UPGRADED(UserData_UnitSkill, splashStunTime, splashstuntime_add)
UPGRADED(UserData_UnitSkill, heal, heal_add)
UPGRADED(UserData_UnitSkill, heal2, heal2_add)
UPGRADED(UserData_UnitSkill, statusEffect_Time, statuseffect_time_add)
UPGRADED(UserData_UnitSkill, splashStatusEffect_Time, splashstatuseffect_time_add)
