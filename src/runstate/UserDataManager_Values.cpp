/*
 * Answers the run's general values: the playerData table first, then upgrades and, for some, the
 * soldiers in the party. Upgrades either add to the table's value or take its place. Four sums are
 * remembered in optionals, filled at the first question and emptied by PrepareUpgradeValue, so a
 * change of level must be followed by that call.
 */
#include "engine/core/Random.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/OwnedUpgrades.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_Unit.h"

using Change = OriginalGameData_UpgradeData;

static bool Concerns(const Change& change, eUpgradeStatName stat)
{
    // Only PLAYERDATA entries count here, so a stat of the same name meant for a soldier or a
    // skill isn't mixed in.
    return change.type == eUpgrade_Type::PLAYERDATA && change.statName == stat;
}

static float Bonus(const UserDataManager& run, eUpgradeStatName stat)
{
    return SumOfOwnedUpgrades(run, [&](const Change& change) { return Concerns(change, stat); });
}

// Each upgrade counts as a whole number.
static int WholeBonus(const UserDataManager& run, eUpgradeStatName stat)
{
    std::int64_t sum = 0;
    AnyOwnedUpgrade(run, [&](const Change& change) {
        // Each value is cut before it is added: two upgrades of 1.5 give 1 + 1 = 2, not 3.
        sum += Concerns(change, stat) ? Truncated(change.value) : 0;
        return false;
    });
    return Bounded(sum);
}

// What the first upgrade of the stat says, if there is one.
static std::optional<Change> FirstChange(const UserDataManager& run, eUpgradeStatName stat)
{
    std::optional<Change> first;
    AnyOwnedUpgrade(run, [&](const Change& change) {
        if (Concerns(change, stat))
            first = change;
        // True ends the walk, so upgrades after the first match have no say.
        return first.has_value();
    });
    return first;
}

float UserDataManager::unitFatalHPProb() const { return playerData->unitFatalHPProb; }

// Only what upgrades give is remembered: who joins the party helps at once, and who has gone no longer does.
float UserDataManager::unitRevivalHP() const
{
    if (!m_unitRevivalHP)
        m_unitRevivalHP = playerData->unitRevivalHP + Bonus(*this, eUpgradeStatName::unitrevivalhp_add);
    // Works on a copy, so the soldiers' shares never get into the remembered sum. With 0.3
    // remembered and one soldier giving 0.05 the answer is 0.35, and 0.3 again once he has left.
    // The fallen count here, too.
    float share = *m_unitRevivalHP;
    for (const auto& unit : unitList)
        share += unit->unitRevivalHP();
    return share;
}

float UserDataManager::nextStage_healRatio() const
{
    if (!m_nextStage_healRatio)
        m_nextStage_healRatio =
            playerData->nextStage_healRatio + Bonus(*this, eUpgradeStatName::nextstage_healratio_add);
    float share = *m_nextStage_healRatio;
    for (const auto& unit : unitList)
        if (unit->hp() > 0)
            share += unit->nextStage_healRatio();
    return share;
}

float UserDataManager::nextStage_Damage_healRatio() const { return playerData->nextStage_Damage_healRatio; }

int UserDataManager::nextStage_addFatigue() const
{
    int sum = 0;
    for (const auto& unit : unitList)
        if (unit->hp() > 0)
            sum += unit->nextStage_addFatigue();
    return sum;
}

float UserDataManager::nextStage_subUnitDeadProb() const
{
    float sum = 0;
    // Adds up over the whole party, fallen included, and sets no upper bound, so the sum can pass
    // 1.
    for (const auto& unit : unitList)
        sum += unit->nextStage_subUnitDeadProb();
    return sum;
}

int UserDataManager::nextStage_KillBattleSlotUnit() const
{
    const std::vector<int>& counts = playerData->nextStage_KillBattleSlotUnit;
    // An empty list stands for 1. Nothing is remembered, so each question picks again.
    return counts.empty() ? 1 : Pick(counts);
}

int RunData::maxChapter() const { return playerData->maxChapter; }
int RunData::warningCount_Arrow() const { return playerData->warningCount_Arrow; }
int RunData::warningCount_Potion() const { return playerData->warningCount_Potion; }
int RunData::warning_Fatigue() const { return playerData->warning_Fatigue; }

// What burning enemies do when they die

bool UserDataManager::statusEffect_Fire_Explosion() const
{
    // It is enough that such an upgrade is owned; its value isn't looked at, so even 0 turns the
    // explosion on.
    return playerData->statusEffect_Fire_Explosion || FirstChange(*this, eUpgradeStatName::fire_explosion);
}

float UserDataManager::statusEffect_Fire_Explosion_Range() const
{
    auto change = FirstChange(*this, eUpgradeStatName::fire_explosion_range);
    // The upgrade replaces the table's range: with 2 in the table and 3 in the upgrade the answer
    // is 3, not 5.
    return change ? change->value : playerData->statusEffect_Fire_Explosion_Range;
}

std::string UserDataManager::statusEffect_Fire_Explosion_Effect() const
{
    auto change = FirstChange(*this, eUpgradeStatName::fire_explosion_effect);
    // The effect is a text, so it comes from valueStr and not from value.
    return change ? change->valueStr : playerData->statusEffect_Fire_Explosion_Effect;
}

int UserDataManager::statusEffect_Fire_Explosion_Damage() const
{
    // Here upgrades add to the table's damage. The sum isn't remembered, so it follows a new level
    // at once.
    return playerData->statusEffect_Fire_Explosion_Damage + WholeBonus(*this, eUpgradeStatName::fire_damage_add);
}

float UserDataManager::statusEffect_Fire_Explosion_DelayTime() const
{
    return playerData->statusEffect_Fire_Explosion_DelayTime;
}

float UserDataManager::statusEffect_Fire_Explosion_Knockback() const
{
    return playerData->statusEffect_Fire_Explosion_Knockback;
}

float UserDataManager::statusEffect_Fire_Explosion_KnockbackSufferResist() const
{
    return playerData->statusEffect_Fire_Explosion_KnockbackSufferResist;
}

float UserDataManager::statusEffect_Fire_Explosion_StunTime() const
{
    return playerData->statusEffect_Fire_Explosion_StunTime;
}

Colour UserDataManager::statusEffect_Fire_Explosion_RangeColor() const
{
    return playerData->value_statusEffect_Fire_Explosion_RangeColor;
}

int UserDataManager::lighting_damage1() const
{
    // An empty optional means not yet worked out, so a sum of 0 is remembered like any other.
    if (!m_lighting_damage1)
        m_lighting_damage1 = playerData->lighting_damage1 + WholeBonus(*this, eUpgradeStatName::lighting_damage1_add);
    return *m_lighting_damage1;
}

int UserDataManager::strongWind_DotDamage() const
{
    // No soldier adds to this one, so the remembered number is the whole answer.
    if (!m_strongWind_DotDamage)
        m_strongWind_DotDamage =
            playerData->strongWind_DotDamage + WholeBonus(*this, eUpgradeStatName::strongwind_dotdamage_add);
    return *m_strongWind_DotDamage;
}
