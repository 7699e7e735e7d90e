/*
 * Starts or stops the blinking according to what the run can pay for. Update asks first whether
 * powder, level or party have changed, and only then works out the answer.
 */
#include "screens/forge/UpgradeAble.h"

#include "engine/core/Type.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/GainColours.h"

#include <algorithm>

bool UpgradeAble::LookAgain()
{
    std::vector<std::string> party;
    for (const auto& unit : Run().unitList)
        party.push_back(unit->originalUnitDataID);
    // Sorted, so a mere change of order in the party doesn't count as news.
    std::ranges::sort(party);
    // Without an upgradeID the level is compared with itself, which leaves powder and party to
    // decide.
    const int level = upgradeID.empty() ? checkLv : Run().GetUpgradeLv(upgradeID);
    const bool isSame = checkPowder == Run().powder() && checkLv == level && checkedUnitIDList == party;
    checkPowder = Run().powder();
    checkLv = level;
    checkedUnitIDList = std::move(party);
    return !isSame;
}

bool UpgradeAble::IsAble() const
{
    // onlyUnitUpgrade shuts out the upgrades for all, but soldiers count only if checkUnitUpgrade
    // is set as well.
    if (!onlyUnitUpgrade && (upgradeID.empty() ? Run().AbleUpgrade() : Run().AbleUpgrade(upgradeID, false)))
        return true;
    return checkUnitUpgrade && std::ranges::any_of(Run().unitList, [](const auto& unit) {
               return unit->ableUpgrade() && Run().powder() >= unit->originalGameData->upgradeCostPowder;
           });
}

void UpgradeAble::Update()
{
    if (!UserDataManager::sInstance || !LookAgain())
        return;
    if (IsAble())
        Blink(kGain, 0.5f);
    else
        Stop();
}

void UpgradeAble::Describe(TypeBuilder<UpgradeAble>& type)
{
    FIELDS(type, upgradeID, checkUnitUpgrade, onlyUnitUpgrade);
}
