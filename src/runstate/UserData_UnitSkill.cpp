#include "runstate/UserData_UnitSkill.h"

#include "runstate/OwnedUpgrades.h"

UserData_UnitSkill::UserData_UnitSkill(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetUnitSkillData(id, true)))
{}

// A value of the row, and the stat by which upgrades add to it.
#define UPGRADED(type, name, stat)                                                                                     \
    type UserData_UnitSkill::name() const                                                                              \
    {                                                                                                                  \
        return WithUpgrades(upgraded.name, originalData->name, eUpgrade_Type::UNITSKILL, originalData->id,             \
                            eUpgradeStatName::stat);                                                                   \
    }

UPGRADED(int, damage, damage_add)
UPGRADED(float, stunTime, stuntime_add)
UPGRADED(int, splashDamage, splashdamage_add)
UPGRADED(float, splashRadius, splashradius_add)
UPGRADED(float, splashStunTime, splashstuntime_add)
UPGRADED(int, heal, heal_add)
UPGRADED(float, heal2, heal2_add)
UPGRADED(float, statusEffect_Time, statuseffect_time_add)
UPGRADED(float, splashStatusEffect_Time, splashstatuseffect_time_add)
