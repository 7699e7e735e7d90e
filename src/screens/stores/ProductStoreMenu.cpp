/*
 * Shows one product of a store. It is a slot unit if battleSlotProduct is filled, and otherwise a
 * resource given by its cost type; HeldOf(), NameOf() and Refresh() branch on that same test.
 * Show() remembers store and product, and Refresh() reads everything from them again, so it needs
 * a Show() before it.
 */
#include "screens/stores/ProductStoreMenu.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunData.h"
#include "screens/resources/LabelCost.h"
#include "screens/resources/Lacking.h"
#include "screens/resources/Resource.h"
#include "screens/stores/StoreMoney.h"

int HeldOf(const PlayData_StoreProduct& product)
{
    // The inner HeldOf() takes a cost type: another overload, no recursion.
    return product.battleSlotProduct.empty() ? HeldOf(product.product)
                                             : ReadRun()->GetBattleSlotUnitAndCallCount(product.battleSlotProduct);
}

std::string NameOf(const PlayData_StoreProduct& product)
{
    const GameDataManager& data = GameDataManager::Instance();
    if (!product.battleSlotProduct.empty())
    {
        const auto slot = data.GetBattleSlotData(product.battleSlotProduct, true);
        return slot ? data.CheckAndSetLanguageStr(slot->text) : "";
    }
    const Resource* resource = FindTraded(product.product);
    return resource ? data.GetText(resource->name) : "";
}

void ProductStoreMenu::Show(std::shared_ptr<PlayData_Store> store, PlayData_StoreProduct& product)
{
    // The product lies in the store's own lists, so holding the store keeps productData valid.
    storeData = std::move(store);
    productData = &product;
    object->SetActive(true);
    Refresh();
}

void ProductStoreMenu::Refresh()
{
    const PlayData_StoreProduct& product = *productData;
    if (!product.battleSlotProduct.empty())
    {
        if (const auto slot = GameDataManager::Instance().GetBattleSlotData(product.battleSlotProduct, true))
            sprite_Product->SetPicture(slot->icon);
    }
    else if (const Resource* resource = FindTraded(product.product))
        sprite_Product->SetPicture(resource->picture);
    // Comes after the picture, whose size it takes on.
    sprite_Product->SetNaturalSize();
    const int held = HeldOf(product);
    label_count->SetText(held == 0 ? Lacking("0") : ToText(held));
    label_ProductName->SetText(NameOf(product));

    const eCostType money = storeData->costType;
    // A cost of 0 means that the store doesn't sell it, and the price it pays is shown instead.
    // With both prices set, the buying price is the one in sight.
    const bool isForSale = product.product_cost != 0;
    ShowCoin(currency, money);
    labelCost->SetData(money, product.product_cost);
    labelSellCost->SetData(money, product.product_sellcost);
    labelCost->object->SetActive(isForSale);
    labelSellCost->object->SetActive(!isForSale);
    const int stock = product.product_buycount;
    const std::string text =
        GameDataManager::Instance().CheckAndSetLanguageStr(stock > 0 ? BuyCountText : BuyCount0Text);
    // A stock of 3 is written plainly with BuyCountText; at 0 the other text comes in red, and
    // what isn't for sale gets none.
    label_buycount->SetText(!isForSale ? "" : stock > 0 ? Format(text, stock) : Lacking(Format(text, stock)));
}

void ProductStoreMenu::Describe(TypeBuilder<ProductStoreMenu>& type)
{
    FIELDS(type, sprite_Product, currency, label_count, label_ProductName, label_buycount, labelCost, labelSellCost,
           BuyCountText, BuyCount0Text);
}
