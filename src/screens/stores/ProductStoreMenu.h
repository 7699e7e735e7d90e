#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string>

class Label;
class LabelCost;
class Sprite;
struct PlayData_Store;
struct PlayData_StoreProduct;
template <class T>
class TypeBuilder;

// One thing on offer: how many are left, how many the run has, and the price. What a store only takes shows what it
// pays.
class ProductStoreMenu : public Component
{
public:
    void Show(std::shared_ptr<PlayData_Store> store, PlayData_StoreProduct& product);
    void Refresh();

    Sprite *sprite_Product = nullptr, *currency = nullptr;
    Label *label_count = nullptr, *label_ProductName = nullptr, *label_buycount = nullptr;
    LabelCost *labelCost = nullptr, *labelSellCost = nullptr;
    std::string BuyCountText, BuyCount0Text; // {0} is the stock; the second one while there is none

    PlayData_StoreProduct* productData = nullptr; // of storeData; null before the first one
    std::shared_ptr<PlayData_Store> storeData;

    static void Describe(TypeBuilder<ProductStoreMenu>& type);
};

int HeldOf(const PlayData_StoreProduct& product);
std::string NameOf(const PlayData_StoreProduct& product); // in the player's language
