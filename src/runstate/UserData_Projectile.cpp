#include "runstate/UserData_Projectile.h"

#include "runstate/OwnedUpgrades.h"

UserData_Projectile::UserData_Projectile(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetProjectileData(id, true)))
{}

UPGRADED(UserData_Projectile, parryingDamageAdd, parryingDamageAdd_add)
UPGRADED(UserData_Projectile, parryingRadius, parryingRadius_add)
UPGRADED(UserData_Projectile, parryingKnockback, parryingKnockback_add)
UPGRADED(UserData_Projectile, parryingStunTime, parryingStunTime_add)
