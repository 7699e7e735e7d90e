#pragma once

#include "gamedata/CostType.h"
#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_Store;

// Something to buy and sell: a resource, or soldiers and calls of a battle slot. It is saved as it stands.
struct PlayData_StoreProduct
{
    std::string battleSlotProduct; // empty for a resource
    eCostType product{};           // NONE for a battle slot
    int product_buycount = 0;      // left to buy
    int product_cost = 0, product_sellcost = 0;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
using Saved_PlayData_StoreProduct = PlayData_StoreProduct;

struct Saved_PlayData_Store
{
    std::string BG, originalGameDataID; // BG empty: none
    std::vector<PlayData_StoreProduct> productList, battleSlotProductList;
    float buyUnit_CostMulRange = 0;
    std::vector<std::string> buyUnitList; // soldiers for hire
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// The store of a site, stocked when the party comes.
struct PlayData_Store : Saved_PlayData_Store
{
    explicit PlayData_Store(std::string_view id);

    int priceRest() const;
    int restFatigueValue() const;
    bool IsUnitStore() const; // also when nobody is left to hire
    bool IsRestFatigueValue() const { return restFatigueValue() > 0; }
    bool IsBattleSlotStore() const { return !battleSlotProductList.empty(); }

    void LeaveOutWhoJoined(); // elsewhere, since it was stocked

    const Saved_PlayData_Store& GetSavedData() const { return *this; }
    void SetSavedData(const Saved_PlayData_Store& data);

    TableRow<OriginalGameData_Store> originalGameData; // never null
    eCostType costType{};                              // what one pays with
};
