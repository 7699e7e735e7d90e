/*
 * Buys upgrades and answers what the owned ones add to a stat. Upgrade pays, stores the new level
 * and calls PrepareUpgradeValue, which makes projectiles, skills and units work out their values
 * again. Stats aren't stored here: each question goes through the entries of the owned upgrades
 * and adds up those that fit. Only health and remaining uses are handed out directly, as the
 * difference between two levels.
 */
#include "engine/core/Text.h"
#include "framework/ConsoleManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/OwnedUpgrades.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserData_Projectile.h"
#include "runstate/UserData_Skill.h"
#include "runstate/UserData_UnitSkill.h"

using Change = OriginalGameData_UpgradeData;

int RunData::GetUpgradeLv(std::string_view upgradeID) const
{
    const int* level = UpgradeLvDict.Get(upgradeID);
    // Level 0 means that the upgrade isn't owned.
    return level ? *level : 0;
}

static bool Concerns(const Change& change, const OriginalGameData_Unit& unit)
{
    // An entry of another type, such as SKILL, concerns no soldier, even if its targetID equals
    // his.
    return (change.type == eUpgrade_Type::UNITTYPE && change.unitType == unit.type) ||
           (change.type == eUpgrade_Type::UNITID && change.targetID == unit.id) ||
           (change.type == eUpgrade_Type::UNITGROUP && change.unitGroup == unit.group);
}

// What an entry gives beyond the level before. Entries at the same place of both levels belong together.
static int GainOf(const OriginalGameData_Upgrade& row, const OriginalGameData_Upgrade* before, std::size_t i)
{
    const bool had = before && i < before->upgradeDataList.size();
    // If the entry at this place says 10 at the level before and 15 now, the gain is 5. An entry
    // with no counterpart there gives its whole value.
    return Truncated(row.upgradeDataList[i].value) - (had ? Truncated(before->upgradeDataList[i].value) : 0);
}

// Soldiers on their feet gain what their full health gained.
static void GainHealth(const UserDataManager& run, const OriginalGameData_Upgrade& row,
                       const OriginalGameData_Upgrade* before)
{
    for (std::size_t i = 0; i < row.upgradeDataList.size(); ++i)
    {
        const Change& change = row.upgradeDataList[i];
        if (change.statName != eUpgradeStatName::hp)
            continue;
        for (const auto& unit : run.unitList)
            if (unit->hp() > 0 && Concerns(change, *unit->originalGameData))
                unit->SetHP(unit->hp() + GainOf(row, before, i));
    }
}

// Arrows and potions that a run begins with come at once.
static void GainUses(UserDataManager& run, const OriginalGameData_Upgrade& row, const OriginalGameData_Upgrade* before)
{
    for (std::size_t i = 0; i < row.upgradeDataList.size(); ++i)
    {
        const Change& change = row.upgradeDataList[i];
        if (change.type != eUpgrade_Type::SKILL || change.statName != eUpgradeStatName::start_count_add)
            continue;
        // A skill without a count gets none. One at kNoLimit is left alone, since adding to it
        // would turn the marker into an ordinary number.
        if (int* uses = run.skillRemainCountDict.Get(change.targetID); uses && *uses != kNoLimit)
            *uses = Bounded(std::int64_t{*uses} + GainOf(row, before, i), 0);
    }
}

void UserDataManager::Upgrade(std::string_view upgradeID, int lv, bool noUsePowder, bool init)
{
    // Level 0 has no row, so asking for it changes nothing. Neither the tags nor the order of
    // levels is checked here; AbleUpgrade answers that beforehand.
    auto row = lv == 0 ? nullptr : GameDataManager::Instance().GetUpgradeData(upgradeID, lv, false);
    if (row && !Explore().battleViewMode && !ConsoleManager::noCheat)
        RunHostNow().SendLog("업그레이드",
                             GameDataManager::Instance().CheckAndSetLanguageStr(row->name) + " " + ToText(lv), true);
    // Powder equal to the price is enough, and noUsePowder skips both the check and the payment.
    if (!row || (!noUsePowder && powder() < row->powderPrcie))
        return;
    if (!noUsePowder)
        SetPowder(powder() - row->powderPrcie);
    // Compares with the level still held, so it must run before UpgradeLvDict is overwritten;
    // afterwards the new level would be compared with itself and give nothing.
    GainUses(*this, *row, GameDataManager::Instance().GetUpgradeData(upgradeID, GetUpgradeLv(upgradeID), false).get());
    UpgradeLvDict[std::string(upgradeID)] = lv;
    PrepareUpgradeValue();
    // Comes after PrepareUpgradeValue, so that the units have their new values when SetHP is
    // called. With init the health is left as it is.
    if (!init)
        GainHealth(*this, *row, GameDataManager::Instance().GetUpgradeData(upgradeID, lv - 1, false).get());
}

bool UserDataManager::AbleUpgrade(std::string_view id, bool powercheck_skip) const
{
    // Asks for the level after the one held; past the last level there is no row, and the answer
    // is no.
    auto row = GameDataManager::Instance().GetUpgradeData(id, GetUpgradeLv(id) + 1, false);
    if (!row || !row->ableUpgrade)
        return false;
    auto holds = [&](const std::vector<std::string>& terms) {
        // An empty list must not count as met, because all_of is true for it. With only
        // condition2_Tag filled, the upgrade would otherwise be open without any tag.
        return !terms.empty() &&
               std::all_of(terms.begin(), terms.end(), [&](const std::string& term) { return IsOnTag(term); });
    };
    bool isFree = row->condition1_Tag.empty() && row->condition2_Tag.empty();
    // Either list is enough, but every tag in it must be on.
    return (isFree || holds(row->condition1_Tag) || holds(row->condition2_Tag)) &&
           (powercheck_skip || powder() >= row->powderPrcie);
}

bool UserDataManager::AbleUpgrade() const
{
    const auto& upgrades = GameDataManager::Instance().upgradeDict;
    return std::any_of(upgrades.begin(), upgrades.end(),
                       [&](const auto& upgrade) { return AbleUpgrade(upgrade.first, false); });
}

bool UserDataManager::AllUpgradeComplete() const
{
    const auto& upgrades = GameDataManager::Instance().upgradeDict;
    return std::all_of(upgrades.begin(), upgrades.end(), [&](const auto& upgrade) {
        const auto& levels = upgrade.second;
        // Held at level 1 or above counts as done, even if higher levels exist. An upgrade without
        // a level that can be bought doesn't stand in the way.
        return GetUpgradeLv(upgrade.first) > 0 ||
               std::none_of(levels.begin(), levels.end(), [](const auto& level) { return level.second->ableUpgrade; });
    });
}

void UserDataManager::PrepareUpgradeValue()
{
    for (const auto& [id, projectile] : projectileDict)
        projectile->ReprocessValue();
    for (const auto& [id, skill] : unitSkillDict)
        skill->ReprocessValue();
    for (const auto& [id, skill] : skillDict)
        skill->ReprocessValue();
    for (const auto& unit : unitList)
        unit->ReprocessValue();
    // Empties what the getters remember, so that they add up the upgrades again at the next
    // question. Without this they would go on giving the sums of the old levels.
    m_nextStage_healRatio = m_unitRevivalHP = {};
    m_strongWind_DotDamage = m_lighting_damage1 = {};
}

static bool FitsState(const Change& change, eUnitState_Type state, bool noGetAllState)
{
    // Entries for ALL count for any state unless noGetAllState is set. If ALL itself is asked for,
    // they match through the first half either way.
    return change.unitState == state || (change.unitState == eUnitState_Type::ALL && !noGetAllState);
}

float UserDataManager::GetUpgradeStat(eUnit_Type unitType, eUnitState_Type unitState, std::string_view unitid,
                                      std::string_view group, eUpgradeStatName statName, bool noGetAllState) const
{
    // The three sums are separate, so nothing counts twice: 2 for his kind, 3 for himself and 1
    // for his group make 6. The part for himself takes no notice of unitState.
    return GetUpgradeStat(unitType, unitState, statName, noGetAllState) +
           GetUpgradeTargetIDStat(eUpgrade_Type::UNITID, unitid, statName) +
           GetUpgradeTargetIDStat_UnitGroup(unitState, group, statName, noGetAllState);
}

float UserDataManager::GetUpgradeStat(eUnit_Type unitType, eUnitState_Type unitState, eUpgradeStatName statName,
                                      bool noGetAllState) const
{
    return SumOfOwnedUpgrades(*this, [&](const Change& change) {
        return change.type == eUpgrade_Type::UNITTYPE && change.unitType == unitType && change.statName == statName &&
               FitsState(change, unitState, noGetAllState);
    });
}

float UserDataManager::GetUpgradeTargetIDStat(eUpgrade_Type type, std::string_view targetid,
                                              eUpgradeStatName statName) const
{
    return SumOfOwnedUpgrades(*this, [&](const Change& change) {
        return change.type == type && change.targetID == targetid && change.statName == statName;
    });
}

float UserDataManager::GetUpgradeTargetIDStat_UnitGroup(eUnitState_Type unitState, std::string_view group,
                                                        eUpgradeStatName statName, bool noGetAllState) const
{
    return SumOfOwnedUpgrades(*this, [&](const Change& change) {
        return change.type == eUpgrade_Type::UNITGROUP && change.unitGroup == group && change.statName == statName &&
               FitsState(change, unitState, noGetAllState);
    });
}

// First for the soldier himself, then for his group, then for his kind.
std::vector<std::string> UserDataManager::GetUpgradeStat_Str(eUnit_Type unitType, eUnitState_Type unitState,
                                                             std::string_view unitid, std::string_view group,
                                                             eUpgradeStatName statName) const
{
    std::vector<std::string> names;
    auto addIf = [&](auto fits) {
        // The answer is always false, so that the walk goes on through all owned upgrades; true
        // would end it at the first name. Each call of addIf is a walk of its own, which keeps the
        // three groups in order.
        AnyOwnedUpgrade(*this, [&](const Change& change) {
            if (change.statName == statName && fits(change))
                names.push_back(change.valueStr);
            return false;
        });
    };
    addIf([&](const Change& change) { return change.type == eUpgrade_Type::UNITID && change.targetID == unitid; });
    addIf([&](const Change& change) {
        return change.type == eUpgrade_Type::UNITGROUP && change.unitGroup == group &&
               FitsState(change, unitState, false);
    });
    addIf([&](const Change& change) {
        return change.type == eUpgrade_Type::UNITTYPE && change.unitType == unitType &&
               FitsState(change, unitState, false);
    });
    return names;
}
