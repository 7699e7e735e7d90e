#pragma once

#include "gamedata/RowModel.h"

// What an encounter gives and takes, and where it leads.
struct OriginalGameData_Reward : iOriginalGameData
{
    std::string id;
    std::vector<std::string> nextEncounters, nextBattleRewards, nextRunawayBattleReward;
    eRewardWindowType rewardWindowType{};
    std::string text;
    std::vector<std::string> AddTags, SubTags, OnTags, OffTags;
    std::vector<int> Fatigue_Range, Gold_Range, Powder_Range, Potion_Range, Arrow_Fire, Arrow_Thunder;
    std::vector<std::string> AddUnits, RemoveUnits, AddRandomUnit, RemoveRandomUnit, AddStaticSite;
    int DeadRandomUnit = 0, SelectUnitCount = 0;
    float HpMulAllUnit = 0;
    bool allUnitRevival = false;
    std::vector<std::string> BattleSlots, Upgrades, Relics, goChapter, goNextChapter, ChangePlaceButton1;
    std::vector<std::string> ChangePlaceButton2, ChangePlaceButton3, ChangePlaceButton4, SupportBattle_Arrow;

    // Made by Init.
    MinMax value_Fatigue_Range, value_Gold_Range, value_Powder_Range, value_Potion_Range;
    MinMax value_Arrow_Fire_Range, value_Arrow_Thunder_Range;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
