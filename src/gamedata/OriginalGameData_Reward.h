#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eRewardWindowType, NONE, BATTLERESULT_WIN, BATTLERESULT_FAIL, MSGBOX, STORYENCOUNTER)

// What an encounter gives and takes, and where it leads.
struct OriginalGameData_Reward : iOriginalGameData
{
    std::string id;

    // One of each list follows
    std::vector<std::string> nextEncounters, nextBattleRewards, nextRunawayBattleReward;
    eRewardWindowType rewardWindowType{};
    std::string text;

    // Tags
    std::vector<std::string> AddTags, SubTags, OnTags, OffTags;

    // Resources: [least, most]
    std::vector<int> Fatigue_Range, Gold_Range, Powder_Range, Potion_Range, Arrow_Fire, Arrow_Thunder;

    // Soldiers
    std::vector<std::string> AddUnits, RemoveUnits, AddRandomUnit, RemoveRandomUnit;
    int DeadRandomUnit = 0; // how many fall
    int SelectUnitCount = 0;
    float HpMulAllUnit = 0; // share of the health that all gain, or lose below 0
    bool allUnitRevival = false;

    // Other gains
    std::vector<std::string> BattleSlots, Upgrades, Relics, AddStaticSite;

    // One of each list is next
    std::vector<std::string> goChapter, goNextChapter;

    // New buttons of the place: (text, picture, encounter, encounter before it)
    std::vector<std::string> ChangePlaceButton1, ChangePlaceButton2, ChangePlaceButton3, ChangePlaceButton4;
    std::vector<std::string> SupportBattle_Arrow; // archers for the next battle: (unit, rows, columns)

    // Made by Init.
    MinMax value_Fatigue_Range, value_Gold_Range, value_Powder_Range, value_Potion_Range;
    MinMax value_Arrow_Fire_Range, value_Arrow_Thunder_Range;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
