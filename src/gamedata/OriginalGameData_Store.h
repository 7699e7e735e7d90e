/*
 * Holds one store row: what it sells, at what prices, and the ranges derived from its lists. The
 * columns fill the raw members first, then Init turns the count lists and the price multiplier
 * into the value_ members.
 */
#pragma once

#include "gamedata/CostType.h"
#include "gamedata/RowModel.h"

// A store and its goods.
struct OriginalGameData_Store : iOriginalGameData
{
    std::string id, text, nextEncounter;
    bool askExit = true;
    std::vector<std::string> BGs;

    // Goods
    eCostType costType{}, product1{}, product2{}, product3{};
    // Raw list as loaded; Init makes value_product1_buycount from it, so a later change here needs
    // Init again.
    std::vector<int> product1_buycount;
    int product1_cost = 0, product1_sellcost = 0;
    std::vector<int> product2_buycount;
    int product2_cost = 0, product2_sellcost = 0;
    std::vector<int> product3_buycount;
    int product3_cost = 0, product3_sellcost = 0;

    // Rest
    int priceRest = 0, restFatigueValue = 0;

    // Soldiers
    std::vector<float> buyUnit_CostMulRange;
    std::vector<int> unitCount;
    std::vector<std::string> units;
    // Has no value_ counterpart: Init leaves this list as loaded, unlike unitCount.
    std::vector<int> moreUnitCountList;
    std::vector<std::string> moreUnits;

    // Battle slots
    std::string battleSlotProduct1;
    std::vector<int> battleSlotProduct1_buycount;
    int battleSlotProduct1_cost = 0, battleSlotProduct1_sellcost = 0;
    std::string battleSlotProduct2;
    std::vector<int> battleSlotProduct2_buycount;
    int battleSlotProduct2_cost = 0, battleSlotProduct2_sellcost = 0;
    std::string battleSlotProduct3;
    std::vector<int> battleSlotProduct3_buycount;
    int battleSlotProduct3_cost = 0, battleSlotProduct3_sellcost = 0;

    // Made by Init.
    FromTo value_product1_buycount, value_product2_buycount, value_product3_buycount;
    MinMax value_buyUnit_CostMulRange;
    FromTo value_unitCount, value_battleSlotProduct1_buycount, value_battleSlotProduct2_buycount;
    FromTo value_battleSlotProduct3_buycount;

    void Init() override;
    // The view points into id, so it holds only while the row lives and id is unchanged.
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
