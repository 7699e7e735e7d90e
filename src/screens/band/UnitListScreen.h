#pragma once

#include "framework/BaseWindow.h"

#include <memory>
#include <vector>

class Label;
class UnitDetailInfo;
class UnitInfo_UnitList;
struct PlayData_Unit;

// The band as a list, with what each can do. Here a potion heals all who stand, or wakes the chosen one.
class UnitListScreen : public BaseWindow<UnitListScreen>
{
public:
    void Show();
    void Hide();
    void Refresh();

    void OnClick_SelectUnit(Object& row); // chooses him, or no longer
    void OnClick_SetUnitPos();            // to the formation
    void OnClick_Heal();
    void OnClick_Heal2();
    void OnClick_UnitDetailInfo();

    std::vector<UnitInfo_UnitList*> unitInfoList_militia, unitInfoList_archer;
    UnitDetailInfo* unitDetailInfo = nullptr;
    Object* gameobject_selected = nullptr;
    Widget *button_heal = nullptr, *button_heal2 = nullptr;
    Label* label_heal2 = nullptr;

    void Update() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<UnitListScreen>& type);

private:
    std::shared_ptr<PlayData_Unit> Selected() const; // or null

    UnitInfo_UnitList* selectedData = nullptr; // or null
    int shownHealth = -1;                      // of all together, and the potions
};
