#pragma once

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/Counting.h"
#include "runstate/UserDataManager.h"

#include <type_traits>

// Calls take(change) for everything that the run's upgrades change at their levels, until it answers true.
template <class Take>
bool AnyOwnedUpgrade(const UserDataManager& run, Take take)
{
    for (const auto& [name, level] : run.UpgradeLvDict)
        if (auto row = GameDataManager::Instance().GetUpgradeData(name, level, true))
            for (const OriginalGameData_UpgradeData& change : row->upgradeDataList)
                if (take(change))
                    return true;
    return false;
}

template <class Fits>
float SumOfOwnedUpgrades(const UserDataManager& run, Fits fits)
{
    float sum = 0;
    AnyOwnedUpgrade(run, [&](const OriginalGameData_UpgradeData& change) {
        if (fits(change))
            sum += change.value;
        return false;
    });
    return sum;
}

// What the upgrades of the current run add to a stat; 0 without a run.
inline float UpgradesOf(eUpgrade_Type type, std::string_view id, eUpgradeStatName stat)
{
    const UserDataManager* run = UserDataManager::sInstance;
    return run ? run->GetUpgradeTargetIDStat(type, id, stat) : 0;
}

// A row's value with them, worked out at the first read. Whole numbers grow by whole steps.
template <class T>
T WithUpgrades(std::optional<T>& known, T value, eUpgrade_Type type, std::string_view id, eUpgradeStatName stat)
{
    if (known)
        return *known;
    const float sum = UpgradesOf(type, id, stat);
    if constexpr (std::is_integral_v<T>)
        known = value + Truncated(sum);
    else
        known = value + sum;
    return *known;
}

// A value of the class's row, and the stat by which upgrades add to it. The class says whose upgrades: kUpgrades.
#define UPGRADED(Class, name, stat)                                                                                    \
    auto Class::name() const->std::remove_cvref_t<decltype(*upgraded.name)>                                            \
    {                                                                                                                  \
        return WithUpgrades(upgraded.name, originalData->name, kUpgrades, originalData->id, eUpgradeStatName::stat);   \
    }
