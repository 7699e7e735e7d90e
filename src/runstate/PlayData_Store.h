#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_Store;

struct Saved_PlayData_StoreProduct
{
    std::string battleSlotProduct;
    eCostType product{};
    int product_buycount = 0, product_cost = 0, product_sellcost = 0;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

struct Saved_PlayData_Store
{
    std::string BG, originalGameDataID;
    std::vector<Saved_PlayData_StoreProduct> productList, battleSlotProductList;
    float buyUnit_CostMulRange = 0;
    std::vector<std::string> buyUnitList;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// Something to buy and sell: a resource, or soldiers and calls of a battle slot.
struct PlayData_StoreProduct
{
    Saved_PlayData_StoreProduct GetSavedData() const;
    void SetSavedData(const Saved_PlayData_StoreProduct& data);

    std::string battleSlotProduct; // empty for a resource
    eCostType product{};           // NONE for a battle slot
    int product_buycount = 0;      // left to buy
    int product_cost = 0, product_sellcost = 0;
};

// The store of a site, stocked when the party comes.
struct PlayData_Store
{
    explicit PlayData_Store(std::string_view id);

    int priceRest() const;
    int restFatigueValue() const;
    bool IsUnitStore() const { return !buyUnitList.empty(); }
    bool IsRestFatigueValue() const { return restFatigueValue() > 0; }
    bool IsBattleSlotStore() const { return !battleSlotProductList.empty(); }

    Saved_PlayData_Store GetSavedData() const;
    void SetSavedData(const Saved_PlayData_Store& data);

    std::string originalGameDataID;
    TableRow<OriginalGameData_Store> originalGameData; // never null
    std::string BG;                                    // empty: none
    eCostType costType{};                              // what one pays with
    std::vector<PlayData_StoreProduct> productList, battleSlotProductList;
    float buyUnit_CostMulRange = 0;
    std::vector<std::string> buyUnitList; // soldiers for hire
};
