/*
 * Keeps one soldier's values and works out his stats from his table row plus what the run's
 * upgrades add. Construction takes the row, fills his health to the maximum and, for a new
 * soldier, looks up the level in the run. Sums that upgrades change are cached until
 * ReprocessValue clears them. Reading stats works without a run, while upgrading and saving need
 * one.
 */
#include "runstate/PlayData_Unit.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/Counting.h"
#include "runstate/RowValues.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

// Takes the next free id and then the level that the run keeps for new soldiers of this kind, if
// there is one.
PlayData_Unit::PlayData_Unit(std::string_view unitID) : PlayData_Unit(unitID, cnt++)
{
    if (const UserDataManager* run = UserDataManager::sInstance)
        if (const int* level = run->upgradeUnitLvDict.Get(unitID))
            upgradeLv = *level;
}

PlayData_Unit::PlayData_Unit(std::string_view unitID, int uniqueID)
    : UnitValues{uniqueID, std::string(unitID)},
      originalGameData(OrEmptyRow(GameDataManager::Instance().GetUnitData(unitID, true)))
{
    // Must come after the row is set, since maxHP reads it.
    mHP = maxHP();
}

// The cached sums are left out, so a copy works out its own on first use.
PlayData_Unit::PlayData_Unit(const PlayData_Unit& other) : UnitValues(other), originalGameData(other.originalGameData)
{}

// With a maximum of 80, 95 becomes 80 and -5 becomes 0.
void PlayData_Unit::SetHP(int value) { mHP = std::max(std::min(value, maxHP()), 0); }

int PlayData_Unit::maxHP() const
{
    if (!m_maxHP)
        m_maxHP = originalGameData->hp + Truncated(Upgraded(eUpgradeStatName::hp));
    return *m_maxHP;
}

float PlayData_Unit::unitRevivalHP() const
{
    if (!m_unitRevivalHP)
        m_unitRevivalHP = originalGameData->unitRevivalHP + Upgraded(eUpgradeStatName::unitrevivalhp_add);
    return *m_unitRevivalHP;
}

float PlayData_Unit::nextStage_healRatio() const
{
    if (!m_nextStage_healRatio)
        m_nextStage_healRatio =
            originalGameData->nextStage_healRatio + Upgraded(eUpgradeStatName::nextstage_healratio_add);
    return *m_nextStage_healRatio;
}

int PlayData_Unit::nextStage_addFatigue() const { return originalGameData->nextStage_addFatigue; }
float PlayData_Unit::nextStage_subUnitDeadProb() const { return originalGameData->nextStage_subUnitDeadProb; }

// Without a run nothing is added, so the row's own values stand.
float PlayData_Unit::Upgraded(eUpgradeStatName stat) const
{
    const UserDataManager* run = UserDataManager::sInstance;
    const OriginalGameData_Unit& row = *originalGameData;
    return run ? run->GetUpgradeStat(row.type, eUnitState_Type::ALL, row.id, row.group, stat) : 0;
}

bool PlayData_Unit::warningView() const
{
    const UserDataManager* run = UserDataManager::sInstance;
    // Divided as floats, because whole numbers would give 0 for anyone below full health. 20 of 80
    // gives 0.25, which warns at a limit of 0.25 or higher.
    return run && static_cast<float>(mHP) / static_cast<float>(maxHP()) <= run->unitFatalHPProb();
}

bool PlayData_Unit::ableUpgrade() const { return !isUpgrade() && originalGameData->upgradeCostPowder > 0; }

bool PlayData_Unit::UpgradeUnit()
{
    UserDataManager& run = *UserDataManager::sInstance;
    int cost = originalGameData->upgradeCostPowder;
    // Checked before anything changes, so a refusal costs nothing.
    if (!ableUpgrade() || run.powder() < cost)
        return false;
    run.SetPowder(run.powder() - cost);
    ++upgradeLv;
    // The constructor reads this entry, so later recruits of the same kind start at this level.
    run.upgradeUnitLvDict[originalUnitDataID] = upgradeLv;
    for (const std::string& upgrade : originalGameData->upgrade_AddLvUpgrade)
        run.Upgrade(upgrade, 1, true, false);
    RunHostNow().SetUnitUpgrade(originalUnitDataID);
    return true;
}

Saved_PlayData_Unit PlayData_Unit::GetSavedData() const
{
    // The last value, noAdd, is true when the run finds no soldier under this id.
    return {*this, cnt, !UserDataManager::sInstance->GetUnitData(uniqueID)};
}
