#include "screens/stores/StoreMoney.h"

#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/UserDataManager.h"

int HeldOf(eCostType money)
{
    switch (money)
    {
    case eCostType::GOLD:
        return Run().gold();
    case eCostType::POTION:
        return Run().potion();
    case eCostType::POWDER:
        return Run().powder();
    default:
        return 0;
    }
}

static bool IsMoney(eCostType type)
{
    return type == eCostType::GOLD || type == eCostType::POTION || type == eCostType::POWDER;
}

bool HasPrice(eCostType money, int price) { return !IsMoney(money) || HeldOf(money) >= price; }

void Pay(eCostType money, int price)
{
    const int left = HeldOf(money) - price;
    if (money == eCostType::GOLD)
        Run().SetGold(left);
    else if (money == eCostType::POTION)
        Run().SetPotion(left);
    else if (money == eCostType::POWDER)
        Run().SetPowder(left);
}

int PriceOf(const OriginalGameData_Unit& soldier, eCostType money)
{
    return money == eCostType::GOLD     ? soldier.costGold
           : money == eCostType::POTION ? soldier.costPotion
           : money == eCostType::POWDER ? soldier.costPowder
                                        : 0;
}

void ShowCoin(Sprite* sign, eCostType money)
{
    if (!sign)
        return;
    sign->object->SetActive(IsMoney(money));
    sign->SetPicture(money == eCostType::POTION   ? "resources/potion"
                     : money == eCostType::POWDER ? "resources/powder"
                                                  : "resources/gold");
}
