#include "runstate/UserDataManager.h"

int UserDataManager::GetUpgradeLv(std::string_view upgradeID) const
{
    const int* level = UpgradeLvDict.Get(upgradeID);
    return level ? *level : 0;
}

void UserDataManager::Upgrade(std::string_view, int, bool, bool) {}
bool UserDataManager::AbleUpgrade(std::string_view, bool) const { return false; }
bool UserDataManager::AbleUpgrade() const { return false; }
bool UserDataManager::AllUpgradeComplete() const { return false; }
void UserDataManager::PrepareUpgradeValue() {}
float UserDataManager::GetUpgradeStat(eUnit_Type, eUnitState_Type, std::string_view, std::string_view, eUpgradeStatName,
                                      bool) const
{
    return 0;
}
