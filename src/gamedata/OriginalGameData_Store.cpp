/*
 * Maps the columns of a store row and then derives ranges from its list cells. Init reads the raw
 * lists that the columns fill, so loading comes first; the raw lists stay unchanged beside the
 * results.
 */
#include "gamedata/OriginalGameData_Store.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Store::columns()
{
    using Row = OriginalGameData_Store;
    static const Columns all = {
        TRIMMED(id, text, nextEncounter, BGs, units, moreUnits),
        AS_WRITTEN(askExit, product1_buycount, product1_cost, product1_sellcost, product2_buycount, product2_cost,
                   product2_sellcost, product3_buycount, product3_cost, product3_sellcost, priceRest, restFatigueValue,
                   buyUnit_CostMulRange, unitCount, moreUnitCountList, battleSlotProduct1, battleSlotProduct1_buycount,
                   battleSlotProduct1_cost, battleSlotProduct1_sellcost, battleSlotProduct2,
                   battleSlotProduct2_buycount, battleSlotProduct2_cost, battleSlotProduct2_sellcost,
                   battleSlotProduct3, battleSlotProduct3_buycount, battleSlotProduct3_cost,
                   battleSlotProduct3_sellcost),
        MEMBERS(costType, product1, product2, product3)};
    return all;
}

void OriginalGameData_Store::Init()
{
    // The price multiplier is a list of floats and becomes a MinMax, while the seven count lists
    // hold ints and become FromTo. A further product needs its own line here as well as its
    // columns.
    value_buyUnit_CostMulRange = MinMax(buyUnit_CostMulRange);
    value_unitCount = FromTo(unitCount);
    value_product1_buycount = FromTo(product1_buycount);
    value_product2_buycount = FromTo(product2_buycount);
    value_product3_buycount = FromTo(product3_buycount);
    value_battleSlotProduct1_buycount = FromTo(battleSlotProduct1_buycount);
    value_battleSlotProduct2_buycount = FromTo(battleSlotProduct2_buycount);
    value_battleSlotProduct3_buycount = FromTo(battleSlotProduct3_buycount);
}
