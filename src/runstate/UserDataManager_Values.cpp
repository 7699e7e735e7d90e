#include "engine/core/Random.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/Counting.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

// Calls take(entry) for everything that the owned upgrades change about the player data's stat, until it answers true.
template <class Take>
static bool ForEachPlayerDataUpgrade(const UserDataManager& run, eUpgradeStatName stat, Take take)
{
    for (const auto& [name, level] : run.UpgradeLvDict)
        if (auto upgrade = GameDataManager::Instance().GetUpgradeData(name, level, true))
            for (const OriginalGameData_UpgradeData& entry : upgrade->upgradeDataList)
                if (entry.type == eUpgrade_Type::PLAYERDATA && entry.statName == stat && take(entry))
                    return true;
    return false;
}

static float FloatBonus(const UserDataManager& run, eUpgradeStatName stat)
{
    float sum = 0;
    ForEachPlayerDataUpgrade(run, stat, [&](const OriginalGameData_UpgradeData& entry) {
        sum += entry.value;
        return false;
    });
    return sum;
}

// Each entry counts as a whole number.
static int IntBonus(const UserDataManager& run, eUpgradeStatName stat)
{
    std::int64_t sum = 0;
    ForEachPlayerDataUpgrade(run, stat, [&](const OriginalGameData_UpgradeData& entry) {
        sum += Truncated(entry.value);
        return false;
    });
    return Bounded(sum);
}

float UserDataManager::unitFatalHPProb() const { return playerData->unitFatalHPProb; }

float UserDataManager::unitRevivalHP() const
{
    if (!m_unitRevivalHP)
    {
        float share = playerData->unitRevivalHP + FloatBonus(*this, eUpgradeStatName::unitrevivalhp_add);
        for (const auto& unit : unitList)
            share += unit->unitRevivalHP();
        m_unitRevivalHP = share;
    }
    return *m_unitRevivalHP;
}

float UserDataManager::nextStage_healRatio() const
{
    if (!m_nextStage_healRatio)
    {
        float share = playerData->nextStage_healRatio + FloatBonus(*this, eUpgradeStatName::nextstage_healratio_add);
        for (const auto& unit : unitList)
            if (unit->hp() > 0)
                share += unit->nextStage_healRatio();
        m_nextStage_healRatio = share;
    }
    return *m_nextStage_healRatio;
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
    for (const auto& unit : unitList)
        sum += unit->nextStage_subUnitDeadProb();
    return sum;
}

int UserDataManager::nextStage_KillBattleSlotUnit() const
{
    const std::vector<int>& counts = playerData->nextStage_KillBattleSlotUnit;
    return counts.empty() ? 1 : counts[static_cast<std::size_t>(RandomInt(0, static_cast<int>(counts.size())))];
}

int UserDataManager::maxChapter() const { return playerData->maxChapter; }
int UserDataManager::warningCount_Arrow() const { return playerData->warningCount_Arrow; }
int UserDataManager::warningCount_Potion() const { return playerData->warningCount_Potion; }
int UserDataManager::warning_Fatigue() const { return playerData->warning_Fatigue; }

// What burning enemies do when they die

bool UserDataManager::statusEffect_Fire_Explosion() const
{
    return playerData->statusEffect_Fire_Explosion ||
           ForEachPlayerDataUpgrade(*this, eUpgradeStatName::fire_explosion, [](const auto&) { return true; });
}

float UserDataManager::statusEffect_Fire_Explosion_Range() const
{
    float range = playerData->statusEffect_Fire_Explosion_Range;
    ForEachPlayerDataUpgrade(*this, eUpgradeStatName::fire_explosion_range, [&](const auto& entry) {
        range = entry.value;
        return true;
    });
    return range;
}

std::string UserDataManager::statusEffect_Fire_Explosion_Effect() const
{
    std::string effect = playerData->statusEffect_Fire_Explosion_Effect;
    ForEachPlayerDataUpgrade(*this, eUpgradeStatName::fire_explosion_effect, [&](const auto& entry) {
        effect = entry.valueStr;
        return true;
    });
    return effect;
}

int UserDataManager::statusEffect_Fire_Explosion_Damage() const
{
    return playerData->statusEffect_Fire_Explosion_Damage + IntBonus(*this, eUpgradeStatName::fire_damage_add);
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
    if (!m_lighting_damage1)
        m_lighting_damage1 = playerData->lighting_damage1 + IntBonus(*this, eUpgradeStatName::lighting_damage1_add);
    return *m_lighting_damage1;
}

int UserDataManager::strongWind_DotDamage() const
{
    if (!m_strongWind_DotDamage)
        m_strongWind_DotDamage =
            playerData->strongWind_DotDamage + IntBonus(*this, eUpgradeStatName::strongwind_dotdamage_add);
    return *m_strongWind_DotDamage;
}
