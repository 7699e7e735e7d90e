/*
 * Keeps the resources in one table and finds them by type; both lookups answer null for a type
 * that doesn't fit.
 */
#include "screens/resources/Resource.h"

#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <vector>

using State = UserDataManager;
using Soldier = OriginalGameData_Unit;

static const std::vector<Resource>& Resources()
{
    // Built at the first call and constant from then on, so the pointers that the lookups return
    // stay valid. The entries are pointers to members, which std::function applies to the run it
    // gets as first argument. A row without few never warns.
    static const std::vector<Resource> resources = {
        {.type = eCostType::GOLD,
         .count = &State::gold,
         .set = &State::SetGold,
         .isTraded = true,
         .name = "text_gold",
         .picture = "screens/pictures/goods-gold",
         .coin = "resources/gold",
         .priceOfSoldier = &Soldier::costGold},
        {.type = eCostType::POTION,
         .count = &State::potion,
         .set = &State::SetPotion,
         .few = &State::warningCount_Potion,
         .isTraded = true,
         .name = "text_potion",
         .use = "text_store_select_potion",
         .picture = "screens/pictures/goods-potion",
         .coin = "resources/potion",
         .priceOfSoldier = &Soldier::costPotion},
        {.type = eCostType::POWDER,
         .count = &State::powder,
         .set = &State::SetPowder,
         .isTraded = true,
         .name = "text_powder",
         .use = "text_store_select_powder",
         .picture = "screens/pictures/goods-powder",
         .coin = "resources/powder",
         .priceOfSoldier = &Soldier::costPowder},
        {.type = eCostType::ARROW,
         .count = &State::totalArrow,
         .set = &State::SetTotalArrow,
         .few = &State::warningCount_Arrow},
    };
    return resources;
}

const Resource* FindResource(eCostType type)
{
    // Types such as FATIGUE and NEEDREVIVAL have no row; ResourceLevel::Of() works them out itself
    // after this null.
    const auto found = std::ranges::find(Resources(), type, &Resource::type);
    return found == Resources().end() ? nullptr : &*found;
}

const Resource* FindTraded(eCostType type)
{
    // ARROW has a row but isn't traded, so it is found above and null here.
    const Resource* resource = FindResource(type);
    return resource && resource->isTraded ? resource : nullptr;
}
