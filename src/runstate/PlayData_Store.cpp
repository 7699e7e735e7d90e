/*
 * Draws a store's stock from its row when the store is made: products and battle slots with rolled
 * counts, a price multiplier and the units for hire. DrawUnitsForHire shuffles and cuts what
 * FreeUnits lets through. For a saved store SetSavedData then writes the saved lists over the
 * drawn ones and drops entries that the tables no longer have. LeaveOutWhoJoined checks the units
 * against the run again later.
 */
#include "runstate/PlayData_Store.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Store.h"
#include "runstate/Counting.h"
#include "runstate/Pick.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"

using Texts = std::vector<std::string>;

// How many there are. A column that was left out sets no number.
static int Roll(const FromTo& range, int withoutRange)
{
    // A range still equal to a default FromTo counts as left out. Products then get a count of 0,
    // and the places for units get kNoLimit.
    bool isOpen = range.from == FromTo().from && range.to == FromTo().to;
    return isOpen ? withoutRange : range.GetRandomValue();
}

static void Stock(PlayData_Store& store, eCostType product, const FromTo& count, int cost, int sellcost)
{
    if (product != eCostType::NONE)
        store.productList.push_back({{}, product, Roll(count, 0), cost, sellcost});
}

static void Stock(PlayData_Store& store, const std::string& battleSlot, const FromTo& count, int cost, int sellcost)
{
    // Battle slots carry NONE as their product and ordinary products an empty slot name; IsGone
    // relies on this to tell them apart.
    if (!battleSlot.empty())
        store.battleSlotProductList.push_back({battleSlot, eCostType::NONE, Roll(count, 0), cost, sellcost});
}

// Soldiers who are neither known to the run nor promised to it, and whom the language doesn't keep out of stores.
static Texts FreeUnits(const Texts& units)
{
    const UserDataManager& run = *UserDataManager::sInstance;
    Texts free;
    for (const std::string& unit : units)
        if (std::string id(Trim(unit)); run.AbleGetUnit(id))
            free.push_back(id);
    // The language's text is a comma-separated list; a name in it that isn't among the free units
    // is passed over.
    for (const std::string& excluded : Split(GameDataManager::Instance().GetText("except_unit", true), ","))
        if (auto found = std::find(free.begin(), free.end(), Trim(excluded)); found != free.end())
            free.erase(found);
    return free;
}

static void CutTo(Texts& list, int count)
{
    // max turns a negative count into 0 before the cast would make it huge, and min keeps resize
    // from adding empty names: 3 entries cut to 5 stay 3, cut to -1 they are gone.
    list.resize(std::min(list.size(), static_cast<std::size_t>(std::max(count, 0))));
}

static Texts DrawUnitsForHire(const OriginalGameData_Store& row)
{
    int places = Roll(row.value_unitCount, kNoLimit);
    Texts units = FreeUnits(row.units);
    Common::ShuffleList(units);
    CutTo(units, places);

    int moreCount = Pick(row.moreUnitCountList); // these stand in front
    if (moreCount > 0)
    {
        Texts more = FreeUnits(row.moreUnits);
        Common::ShuffleList(more);
        CutTo(more, moreCount);
        // The extra units take places from the others instead of adding to them. With 3 places, a,
        // b, c and the extras x, y, the list becomes y, x, a, b, c and is cut to y, x, a.
        units.insert(units.begin(), more.rbegin(), more.rend());
        CutTo(units, places);
    }
    const UserDataManager& run = *UserDataManager::sInstance;
    LogInfo(Format("playdatastore{0} - {1}/morecnt:{2}/reserveUnitCnt{3}/hadUnitCnt{4}/unitCnt{5}",
                   units.empty() ? 2 : 1, row.id, units.empty() ? 0 : moreCount, run.ReserveGetUnitList.size(),
                   run.hadUnitList.size(), run.unitList.size()));
    return units;
}

PlayData_Store::PlayData_Store(std::string_view id)
    : originalGameData(OrEmptyRow(GameDataManager::Instance().GetStoreData(id, true)))
{
    originalGameDataID = id;
    const OriginalGameData_Store& row = *originalGameData;
    BG = Pick(row.BGs);
    costType = row.costType;
    Stock(*this, row.product1, row.value_product1_buycount, row.product1_cost, row.product1_sellcost);
    Stock(*this, row.product2, row.value_product2_buycount, row.product2_cost, row.product2_sellcost);
    Stock(*this, row.product3, row.value_product3_buycount, row.product3_cost, row.product3_sellcost);
    Stock(*this, row.battleSlotProduct1, row.value_battleSlotProduct1_buycount, row.battleSlotProduct1_cost,
          row.battleSlotProduct1_sellcost);
    Stock(*this, row.battleSlotProduct2, row.value_battleSlotProduct2_buycount, row.battleSlotProduct2_cost,
          row.battleSlotProduct2_sellcost);
    Stock(*this, row.battleSlotProduct3, row.value_battleSlotProduct3_buycount, row.battleSlotProduct3_cost,
          row.battleSlotProduct3_sellcost);
    // Rolled once per store, so the factor stays the same for as long as the store exists.
    buyUnit_CostMulRange = row.value_buyUnit_CostMulRange.GetValue();
    buyUnitList = DrawUnitsForHire(row);
}

void PlayData_Store::LeaveOutWhoJoined()
{
    const UserDataManager& run = *UserDataManager::sInstance;
    // A unit drawn for this store may have joined or been promised elsewhere since then, so the
    // test from FreeUnits is repeated on the finished list.
    std::erase_if(buyUnitList, [&](const std::string& id) { return !run.AbleGetUnit(id); });
}

bool PlayData_Store::IsUnitStore() const
{
    // Asks the row and not buyUnitList, so a store whose units have all been hired is still a unit
    // store.
    return !originalGameData->units.empty() || !originalGameData->moreUnits.empty();
}

int PlayData_Store::priceRest() const { return originalGameData->priceRest; }
int PlayData_Store::restFatigueValue() const { return originalGameData->restFatigueValue; }

// What the tables no longer have is not sold any more.
static bool IsGone(const PlayData_StoreProduct& saved)
{
    // An ordinary product counts as gone when its type has no name but "?"; a battle slot, when
    // its row can't be found.
    if (saved.battleSlotProduct.empty())
        return NameOf(saved.product) == "?";
    return !GameDataManager::Instance().GetBattleSlotData(saved.battleSlotProduct, true);
}

void PlayData_Store::SetSavedData(const Saved_PlayData_Store& data)
{
    // This replaces the saved part alone. originalGameData stays as the constructor set it, so the
    // store must have been made with the id that data holds, or priceRest and IsUnitStore would
    // answer for another row.
    static_cast<Saved_PlayData_Store&>(*this) = data;
    std::erase_if(productList, IsGone);
    std::erase_if(battleSlotProductList, IsGone);
    std::erase_if(buyUnitList, [](const auto& id) { return !GameDataManager::Instance().GetUnitData(id, true); });
}
