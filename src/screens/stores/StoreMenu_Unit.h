#pragma once

#include "screens/stores/StoreMenu.h"

#include <string>
#include <vector>

class LabelCost;
class UINeedRest;
class UnitDetailInfo;
class UnitInfo_UnitList;
class Widget;

// Soldiers for hire, and a night of rest.
class StoreMenu_Unit : public StoreMenu
{
public:
    static inline StoreMenu_Unit* sInstance = nullptr; // null while its scene isn't loaded

    void Show(std::shared_ptr<PlayData_Store> store) override;
    void Refresh() override;
    void OnClickUnit(Object& row); // chooses him, or no longer
    void OnClickShowUnitDetail();
    void OnClickCloseUnitDetail();
    void OnClickBuyUnit(); // a full band first chooses who leaves
    void OnClickRest();
    bool AbleBuyCheck() const;
    bool BuyUnit(); // the chosen one; false, and nothing is paid, if he isn't there any more or costs too much
    int PriceOfSelected() const;

    UnitInfo_UnitList* selectedUnit = nullptr; // or null

    UnitDetailInfo* unitDetailInfo = nullptr;
    std::vector<UnitInfo_UnitList*> unitList;
    Object* selected = nullptr;
    Label *label_unitDesc = nullptr, *label_NoBuy = nullptr;
    Sprite *button_UnitInfo = nullptr, *button_BuyUnitSprite = nullptr; // the second is the face of the one that buys
    Sprite* button_BuyUnit2 = nullptr;                                  // buys, too, beside what one reads about him
    LabelCost *label_unitCost = nullptr, *label_unitCost2 = nullptr;
    Sprite *currencyBuyUnit = nullptr, *currencyBuyUnit2 = nullptr, *button_Rest = nullptr;
    LabelCost* labelCost_RestValue = nullptr;
    UINeedRest* needRest = nullptr;
    Widget* restButtonHighlight = nullptr;

    void OnCreate() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<StoreMenu_Unit>& type);

private:
    int FillRows();
    void ShowSelection();
    void ShowRest();
    bool OffersRest() const;
    bool AbleRestCheck() const;

    std::vector<float> rowX;         // of the layout
    std::vector<std::string> offers; // one for each row, or none
};
