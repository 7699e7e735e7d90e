#pragma once

#include "screens/stores/StoreMenu.h"

#include <string>
#include <vector>

class LabelCost;
class ProductStoreMenu;
class Widget;
struct PlayData_StoreProduct;

// Goods and followers, bought and sold one piece at a time.
class StoreMenu_Product : public StoreMenu
{
public:
    static inline StoreMenu_Product* sInstance = nullptr; // null while its scene isn't loaded

    void Show(std::shared_ptr<PlayData_Store> store) override;
    void Refresh() override;
    void OnClickProduct(Object& row); // chooses it, or no longer
    void OnClickBuy();
    void OnClickSell();
    bool AbleBuyCheck() const;
    bool AbleSellCheck() const;

    ProductStoreMenu* selectedProduct = nullptr; // or null

    Label *label_NoBuy = nullptr, *label_SelectProduct = nullptr;
    Label* label_SelectProduct_WarningBattleSlot = nullptr;
    std::vector<ProductStoreMenu*> ProductList;
    Sprite *button_Buy = nullptr, *button_Sell = nullptr, *currencyBuy = nullptr, *currencySell = nullptr;
    LabelCost *labelCost_Buy = nullptr, *labelCost_Sell = nullptr;
    Label *label_Buy = nullptr, *label_Sell = nullptr;
    Object* selected = nullptr;
    Widget *buyButtonHighlight = nullptr, *sellButtonHighlight = nullptr;
    bool largeBuyButton = false; // they stand further apart
    std::string TextID_noselect = "text_store_select_no", TextID_default_select = "text_store_battleslot_select",
                TextID_buy = "text_store_buy", TextID_sell = "text_store_sell";

    void OnCreate() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<StoreMenu_Product>& type);

private:
    int FillRows();
    void ShowSelection();
    void PlaceButtons();
    void ShowButtons();
    void ShowTexts();
    void Add(int pieces); // of the chosen product to what the run has

    std::vector<float> rowX;                    // of the layout
    std::vector<PlayData_StoreProduct*> offers; // one for each row, or null
};
