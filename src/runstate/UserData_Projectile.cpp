#include "runstate/UserData_Projectile.h"

#include "runstate/OwnedUpgrades.h"

UserData_Projectile::UserData_Projectile(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetProjectileData(id, true)))
{}

// A value of the row, and the stat by which upgrades add to it.
#define UPGRADED(type, name, stat)                                                                                     \
    type UserData_Projectile::name() const                                                                             \
    {                                                                                                                  \
        return WithUpgrades(upgraded.name, originalData->name, eUpgrade_Type::PROJECTILE, originalData->id,            \
                            eUpgradeStatName::stat);                                                                   \
    }

UPGRADED(int, parryingDamageAdd, parryingDamageAdd_add)
UPGRADED(float, parryingRadius, parryingRadius_add)
UPGRADED(float, parryingKnockback, parryingKnockback_add)
UPGRADED(float, parryingStunTime, parryingStunTime_add)
