#include "runstate/UserData_Skill.h"

#include "runstate/OwnedUpgrades.h"

UserData_Skill::UserData_Skill(std::string_view id)
    : originalData(OrEmptyRow(GameDataManager::Instance().GetSkillData(id, true)))
{}

UPGRADED(UserData_Skill, start_count, start_count_add)
UPGRADED(UserData_Skill, damage, damage_add)
UPGRADED(UserData_Skill, stunTime, stuntime_add)
UPGRADED(UserData_Skill, splashDamage, splashdamage_add)
UPGRADED(UserData_Skill, splashRadius, splashradius_add)
UPGRADED(UserData_Skill, splashStunTime, splashstuntime_add)
UPGRADED(UserData_Skill, heal, heal_add)
UPGRADED(UserData_Skill, heal2, heal2_add)
UPGRADED(UserData_Skill, statusEffect_Time, statuseffect_time_add)
UPGRADED(UserData_Skill, splashStatusEffect_Time, splashstatuseffect_time_add)

// Cool-downs change by whole seconds.
static float WholeSeconds(const OriginalGameData_Skill& row, eUpgradeStatName stat)
{
    return static_cast<float>(Truncated(UpgradesOf(eUpgrade_Type::SKILL, row.id, stat)));
}

float UserData_Skill::startCoolTime() const
{
    if (!upgraded.startCoolTime)
        upgraded.startCoolTime =
            originalData->startCoolTime + WholeSeconds(*originalData, eUpgradeStatName::startCoolTime_add);
    return *upgraded.startCoolTime;
}

float UserData_Skill::coolTime() const
{
    if (!upgraded.coolTime)
        upgraded.coolTime = originalData->coolTime + WholeSeconds(*originalData, eUpgradeStatName::coolTime_add);
    return *upgraded.coolTime;
}

MinMax UserData_Skill::value_callLighting() const
{
    if (!upgraded.value_callLighting)
    {
        const float least = UpgradesOf(kUpgrades, originalData->id, eUpgradeStatName::calllighting_min_add);
        const float most = UpgradesOf(kUpgrades, originalData->id, eUpgradeStatName::calllighting_max_add);
        MinMax count = originalData->value_callLighting;
        count.min += least;
        count.iMin += Truncated(least);
        count.max += most;
        count.iMax += Truncated(most);
        upgraded.value_callLighting = count;
    }
    return *upgraded.value_callLighting;
}
