/*
 * Show() opens a store, deals its products out to the rows and places rows and buttons once.
 * Refresh() deals and draws again after a tap or a trade, without moving anything. offers has one
 * entry per row, null for an empty one, while selectedProduct is a row and not a product.
 * AbleBuyCheck() and AbleSellCheck() decide both how the buttons look and whether a tap on them
 * counts. A trade moves the goods, the money and the stock before it calls Refresh().
 */
#include "screens/stores/StoreMenu_Product.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Store.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/Flash.h"
#include "screens/resources/LabelCost.h"
#include "screens/resources/Resource.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/RowPlaces.h"
#include "screens/stores/StoreMoney.h"

#include <algorithm>

void StoreMenu_Product::OnCreate()
{
    sInstance = this;
    // Must be read before PlaceRows() moves a row; a store with more than three offers needs these
    // places back.
    rowX = PlacesOf(ProductList);
}

void StoreMenu_Product::OnDestroy()
{
    // Leaves the entry alone if another instance has put itself there.
    if (sInstance == this)
        sInstance = nullptr;
}

void StoreMenu_Product::Show(std::shared_ptr<PlayData_Store> store)
{
    Open(std::move(store));
    selectedProduct = nullptr;
    // Sets the number of places as well, since KeepRows() never adds one. Products beyond the
    // number of rows wait until a row gets empty.
    offers.assign(ProductList.size(), nullptr);
    // One offer stands at 0, two at -130 and 130, three at -235, 0 and 235. As this happens only
    // here, the rest stays put when something sells out.
    PlaceRows(rowX, ProductList, FillRows(), 130);
    // Looks at offers, so it has to follow FillRows().
    PlaceButtons();
    Refresh();
}

void StoreMenu_Product::Refresh()
{
    // Noted before FillRows(), which may give the chosen row another product; the comparison below
    // then finds out.
    const PlayData_StoreProduct* chosen = selectedProduct ? selectedProduct->productData : nullptr;
    label_NoBuy->object->SetActive(FillRows() == 0);
    if (selectedProduct && (!selectedProduct->object->IsActiveSelf() || selectedProduct->productData != chosen))
        selectedProduct = nullptr; // sold out, and perhaps the next thing has its row
    ShowSelection();
    ShowButtons();
    ShowTexts();
}

// What can neither be bought any more nor sold has no row.
int StoreMenu_Product::FillRows()
{
    std::vector<PlayData_StoreProduct*> onOffer;
    // The offers point into these two lists, so their elements have to stay where they are while
    // the store is open.
    for (auto* products : {&storeData->productList, &storeData->battleSlotProductList})
        for (PlayData_StoreProduct& product : *products)
            if (product.product_buycount != 0 || product.product_sellcost != 0)
                onOffer.push_back(&product);
    // If the rows hold A, B and C, B is gone and D waits, they become A, D and C.
    const int count = KeepRows(offers, std::move(onOffer));
    for (std::size_t i = 0; i < ProductList.size(); ++i)
        if (offers[i])
            ProductList[i]->Show(storeData, *offers[i]);
        else
            ProductList[i]->object->SetActive(false);
    return count;
}

void StoreMenu_Product::ShowSelection()
{
    selected->SetActive(selectedProduct);
    if (selectedProduct)
        selected->SetLocalPosition(selectedProduct->object->LocalPosition());
    // With nothing chosen every row is opaque; otherwise the others fade to half.
    for (ProductStoreMenu* row : ProductList)
        row->object->Get<Widget>()->SetAlpha(!selectedProduct || row == selectedProduct ? 1 : 0.5f);
}

// ---- what can be done with the chosen one ------------------------------------------------------------------------

static void Shade(Sprite& button, bool isAble)
{
    // This is only the look. A dark button stays active, and its handler refuses the tap.
    const float light = isAble ? 0.8f : 0.35f;
    button.SetTint({light, light, light, 1});
    button.SetAlpha(light);
}

// Beside each other if the store both sells and buys, whatever is chosen.
void StoreMenu_Product::PlaceButtons()
{
    auto isForSale = [](const PlayData_StoreProduct* product) { return product && product->product_cost != 0; };
    auto isWanted = [](const PlayData_StoreProduct* product) { return product && product->product_sellcost != 0; };
    // Empty rows are null, hence the test in both lambdas. If the store only sells or only buys,
    // just one button can ever show, so both may lie in the middle. Otherwise they stand at -118
    // and 118, or at -130 and 130 for large ones.
    const bool isBoth = std::ranges::any_of(offers, isForSale) && std::ranges::any_of(offers, isWanted);
    const float aside = !isBoth ? 0 : largeBuyButton ? 130 : 118;
    button_Buy->object->SetLocalX(-aside);
    button_Sell->object->SetLocalX(aside);
}

void StoreMenu_Product::ShowButtons()
{
    const PlayData_StoreProduct* product = selectedProduct ? selectedProduct->productData : nullptr;
    const bool isForSale = product && product->product_cost != 0, isWanted = product && product->product_sellcost != 0;
    button_Buy->object->SetActive(isForSale);
    button_Sell->object->SetActive(isWanted);
    if (!product)
        return;
    Shade(*button_Buy, AbleBuyCheck());
    Shade(*button_Sell, AbleSellCheck());
    const eCostType money = storeData->costType;
    // Unlike the label for selling, this one may be missing from the layout.
    if (labelCost_Buy)
        labelCost_Buy->SetData(money, product->product_cost);
    labelCost_Sell->SetData(money, product->product_sellcost);
    ShowCoin(currencyBuy, money);
    ShowCoin(currencySell, money);
}

// What the chosen one is good for.
static std::string Describe(const PlayData_StoreProduct& product, const std::string& name, const std::string& ofSlots)
{
    const GameDataManager& data = GameDataManager::Instance();
    // Korean particles depend on how the word before them ends, so they can be settled only once
    // the name is in the text.
    if (!product.battleSlotProduct.empty())
        return FixKoreanParticles(Format(data.GetText(ofSlots), name));
    const Resource* resource = FindTraded(product.product);
    // Without a text for its use, as with gold, the name has to do.
    return resource && !resource->use.empty() ? data.GetText(resource->use) : name;
}

static std::string WarningOf(const PlayData_StoreProduct& product)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto slot =
        product.battleSlotProduct.empty() ? nullptr : data.GetBattleSlotData(product.battleSlotProduct, true);
    // Uses the same limit as AbleBuyCheck(), so the warning explains a dark button: with a
    // maxCount of 3 it appears at 3 held, not at 2.
    return slot && HeldOf(product) >= slot->maxCount ? data.CheckAndSetLanguageStr(slot->warningCountText) : "";
}

void StoreMenu_Product::ShowTexts()
{
    const GameDataManager& data = GameDataManager::Instance();
    const PlayData_StoreProduct* product = selectedProduct ? selectedProduct->productData : nullptr;
    if (label_SelectProduct_WarningBattleSlot)
        label_SelectProduct_WarningBattleSlot->SetText(product ? WarningOf(*product) : "");
    if (!product)
        return label_SelectProduct->SetText(data.GetText(TextID_noselect));
    const std::string name = NameOf(*product);
    label_Buy->SetText(Format(data.GetText(TextID_buy), name));
    const bool isPerson = !product->battleSlotProduct.empty();
    label_Sell->SetText(Format(data.GetText(isPerson ? "text_store_letgo" : TextID_sell), name));
    // The leading colons pick the free function above; inside the class the name would mean the
    // static member.
    label_SelectProduct->SetText(::Describe(*product, name, TextID_default_select));
}

void StoreMenu_Product::OnClickProduct(Object& row)
{
    auto* chosen = row.Get<ProductStoreMenu>();
    // A second tap on the chosen row lets it go.
    selectedProduct = chosen == selectedProduct ? nullptr : chosen;
    Refresh();
}

// ---- buying and selling ------------------------------------------------------------------------------------------

bool StoreMenu_Product::AbleBuyCheck() const
{
    if (!selectedProduct)
        return false;
    const PlayData_StoreProduct& product = *selectedProduct->productData;
    // A cost of 0 marks what isn't for sale, not something free.
    if (product.product_cost == 0 || product.product_buycount <= 0 ||
        !HasPrice(storeData->costType, product.product_cost))
        return false;
    if (product.battleSlotProduct.empty())
        return true;
    const auto slot = GameDataManager::Instance().GetBattleSlotData(product.battleSlotProduct, true);
    // A slot without data can't be bought, nor one that the run already has the most of.
    return slot && HeldOf(product) < slot->maxCount;
}

bool StoreMenu_Product::AbleSellCheck() const
{
    if (!selectedProduct)
        return false;
    const PlayData_StoreProduct& product = *selectedProduct->productData;
    // What is neither a slot unit nor a traded resource has no count to test, so its selling price
    // alone decides.
    const bool isCounted = !product.battleSlotProduct.empty() || FindTraded(product.product);
    return product.product_sellcost != 0 && (!isCounted || HeldOf(product) > 0);
}

// Gives the run pieces of the chosen product, or takes them if negative. Needs a chosen row, which
// both callers make sure of by their check.
void StoreMenu_Product::Add(int pieces)
{
    const PlayData_StoreProduct& product = *selectedProduct->productData;
    // Pay() takes away, so the sign turns: Add(1) pays -1, which is one more.
    if (product.battleSlotProduct.empty())
        return Pay(product.product, -pieces);
    if (pieces > 0)
        Run().AddBattleSlotUnitAndCallCount(product.battleSlotProduct, pieces);
    else
        Run().RemoveBattleSlotUnitAndCallCount(product.battleSlotProduct, -pieces);
    ShowBand();
}

void StoreMenu_Product::OnClickBuy()
{
    if (!AbleBuyCheck())
        return;
    // Refers to the product itself, as Refresh() at the end may clear selectedProduct.
    PlayData_StoreProduct& product = *selectedProduct->productData;
    Add(1);
    RunHostNow().PlaySound(product.battleSlotProduct.empty() ? "Buy_Goods" : "Buy_Battleslot");
    Pay(storeData->costType, product.product_cost);
    // Can't fall below 0, because the check asks for at least one. At 0 the row goes unless the
    // store also buys the thing.
    --product.product_buycount;
    Flash(buyButtonHighlight);
    Refresh();
}

void StoreMenu_Product::OnClickSell()
{
    if (!AbleSellCheck())
        return;
    PlayData_StoreProduct& product = *selectedProduct->productData;
    Add(-1);
    Pay(storeData->costType, -product.product_sellcost);
    // What the player sells goes into the stock: from 0 to 1, and if it has a cost it can be
    // bought back.
    ++product.product_buycount;
    Refresh();
    Flash(sellButtonHighlight);
    RunHostNow().PlaySound("Sell");
}

void StoreMenu_Product::Describe(TypeBuilder<StoreMenu_Product>& type)
{
    type.Inherit<StoreMenu>();
    FIELDS(type, label_NoBuy, label_SelectProduct, label_SelectProduct_WarningBattleSlot, ProductList, button_Buy,
           button_Sell, currencyBuy, currencySell, labelCost_Buy, labelCost_Sell, label_Buy, label_Sell, selected,
           buyButtonHighlight, sellButtonHighlight, largeBuyButton, TextID_noselect, TextID_default_select, TextID_buy,
           TextID_sell);
    HANDLERS(type, OnClickProduct, OnClickBuy, OnClickSell);
}
