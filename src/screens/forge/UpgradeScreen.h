#pragma once

#include "framework/BaseWindow.h"
#include "gamedata/RowModel.h"

#include <memory>
#include <string>
#include <vector>

class Label;
class SelectUpgradeButton;
class Sprite;
class UnitDetailInfo;
class UnitInfo_UnitUpgrade;
struct OriginalGameData_Upgrade;

// The forge. On its first page powder buys upgrades for all, on its second one single soldiers learn something.
class UpgradeScreen : public BaseWindow<UpgradeScreen>
{
public:
    void Show();
    void Hide() { object->SetActive(false); }
    void RefreshInfo();
    std::string GetUnitUpgradeHashCode() const; // the kinds of soldiers here who can learn something

    void OnClickSelectUpgrade(Object& button);
    void OnClickUpgrade();
    void OnClick_Unit(Object& button);
    void OnClick_UpgradeUnit();
    void Onclick_UnitDesc();
    void OnClick_TroopMode();
    void OnClick_UnitMode();
    void OnClickReset(); // both for developers
    void OnClickHide();

    Object *gameObject_TroopUpgrade = nullptr, *gameObject_UnitUpgrade = nullptr; // the pages
    Object* gameObjectNewMark_ChangeUnitButton_InTroop = nullptr;                 // somebody new can learn
    UnitDetailInfo* unitDetailInfo = nullptr;

    // For all
    Sprite *Archer_Bow = nullptr, *Archer_Armor = nullptr, *Militia_Sword = nullptr, *Militia_Armor = nullptr;
    Sprite* Militia_Shield = nullptr;
    std::vector<SelectUpgradeButton*> selectUpgradeButtonList;
    Object* sprite_selectBG = nullptr;
    Widget *button_Buy = nullptr, *buttonHighlight = nullptr;
    Label *label_Buy1 = nullptr, *label_Buy2 = nullptr, *label_Title = nullptr, *label_Desc = nullptr;
    std::string selectUpgradeID; // empty: none

    // For one
    std::vector<UnitInfo_UnitUpgrade*> selectUnitButtonList;
    Object *noUnitObject = nullptr, *viewSelectUnitObject = nullptr;
    Widget* button_UnitUpgrade_Buy = nullptr;
    Label *label_UnitUpgrade_Buy = nullptr, *label_UnitUpgrade_Cost = nullptr, *label_UnitUpgrade_Title = nullptr;
    Label* label_UnitUpgrade_Desc = nullptr;

    Object *button_ResetUpgrade = nullptr, *button_Hide = nullptr;

    bool OnBackKey() override;
    static void Describe(TypeBuilder<UpgradeScreen>& type);

private:
    void ShowUpgrade();
    void ShowEquipment(const std::vector<std::string>& lit);
    void ShowUnits();
    void ShowUnitUpgrade();
    void ShowPage(bool units);

    UnitInfo_UnitUpgrade* selectUnit = nullptr; // or null
};
