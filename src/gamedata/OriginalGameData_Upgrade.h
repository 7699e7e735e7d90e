#pragma once

#include "gamedata/Fighters.h"
#include "gamedata/RowModel.h"

NAMED_ENUM(eUpgrade_Type, UNITTYPE, UNITID, PLAYERDATA, SKILL, UNITSKILL, UNITGROUP, PROJECTILE)
NAMED_ENUM(eUpgradeStatName, attack_add, attack_mul, armor_add, armor_mul, armordamagemul_add, hp, buff, projectile,
           nextstage_healratio_add, unitrevivalhp_add, strongwind_dotdamage_add, lighting_damage1_add, fire_explosion,
           fire_explosion_effect, fire_explosion_range, fire_damage_add, statuseffect_time_add, stuntime_add,
           splashradius_add, splashstatuseffect_time_add, splashstuntime_add, damage_add, splashdamage_add, heal_add,
           heal2_add, calllighting_min_add, calllighting_max_add, start_count_add, startCoolTime_add, coolTime_add,
           parryingDamageAdd_add, parryingRadius_add, parryingKnockback_add, parryingStunTime_add, MAX)

// One stat that an upgrade level changes.
struct OriginalGameData_UpgradeData
{
    eUpgrade_Type type{};
    std::string unitGroup;
    eUnit_Type unitType{};
    eUnitState_Type unitState{};
    std::string targetID;
    eUpgradeStatName statName{};
    float value = 0;
    std::string valueStr; // for stats that are names
};

// One level of an upgrade.
struct OriginalGameData_Upgrade : iOriginalGameData
{
    std::string upgradeName, logCode;
    bool ableUpgrade = true;
    std::string group;
    std::vector<std::string> condition1_Tag, condition2_Tag;
    int level = 0;

    // Texts (keys)
    std::string name, name2, upgradeText_StoryEncounter, text, text_MaxLv, text_cannot;
    int powderPrcie = 0;

    // What the level changes: entry i of the four lists belongs together
    std::vector<std::string> stat_types;   // a kind of target, a unit type or a unit group
    std::vector<std::string> stat_targets; // an id, or a stance of the units
    std::vector<std::string> stat_statnames, stat_values, uiinfo;
    bool shortRushTimerAnimName = false;

    // Made by Init.
    std::vector<OriginalGameData_UpgradeData> upgradeDataList;
    std::string mKey;

    static std::string GetKey(std::string_view upgradeName, int level);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();

private:
    OriginalGameData_UpgradeData StatChange(std::size_t i) const;
};
