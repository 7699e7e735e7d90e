/*
 * Looks up the Resource behind a cost type with FindTraded and counts, pays or draws through it. A
 * type without one is free: 0 is held, any price is met, paying does nothing and the coin is
 * hidden.
 */
#include "screens/stores/StoreMoney.h"

#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/Resource.h"

int HeldOf(eCostType money)
{
    const Resource* resource = FindTraded(money);
    return resource ? resource->count(Run()) : 0;
}

bool HasPrice(eCostType money, int price) { return !FindTraded(money) || HeldOf(money) >= price; }

void Pay(eCostType money, int price)
{
    // A negative price adds: 100 held and a price of -30 leave 130.
    if (const Resource* resource = FindTraded(money))
        resource->set(Run(), resource->count(Run()) - price);
}

int PriceOf(const OriginalGameData_Unit& soldier, eCostType money)
{
    const Resource* resource = FindTraded(money);
    return resource && resource->priceOfSoldier ? soldier.*resource->priceOfSoldier : 0;
}

void ShowCoin(Sprite* sign, eCostType money)
{
    if (!sign)
        return;
    const Resource* resource = FindTraded(money);
    sign->object->SetActive(resource);
    if (resource)
        sign->SetPicture(resource->coin);
}
