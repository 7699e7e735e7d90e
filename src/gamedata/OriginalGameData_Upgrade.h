#pragma once

#include "gamedata/RowModel.h"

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
    std::string valueStr;
};

// One level of an upgrade.
struct OriginalGameData_Upgrade : iOriginalGameData
{
    std::string upgradeName, logCode;
    bool ableUpgrade = true;
    std::string group;
    std::vector<std::string> condition1_Tag, condition2_Tag;
    int level = 0;
    std::string name, name2, upgradeText_StoryEncounter, text, text_MaxLv, text_cannot;
    int powderPrcie = 0;
    std::vector<std::string> stat_types, stat_targets, stat_statnames, stat_values, uiinfo;
    bool shortRushTimerAnimName = false;

    // Made by Init.
    std::vector<OriginalGameData_UpgradeData> upgradeDataList;
    std::string mKey;

    static std::string GetKey(std::string_view upgradeName, int level);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
