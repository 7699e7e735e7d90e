#pragma once

#include "framework/BaseWindow.h"

#include <vector>

class Label;
class UnitInfo_UnitPos;

// What can be done at a camp: heal the band, make arrows, wake one of the fallen.
class RepairMenu : public BaseWindow<RepairMenu>
{
public:
    void Show();
    void Hide();
    void Refresh();

    void OnClick_Heal();
    void OnClick_MakeArrowThunder();
    void OnClick_MakeArrowFire();
    void OnClick_UnitRevivalMode(); // on and off: who shall stand up again?
    void CompleteRevival();         // somebody has, or the player thinks better of it

    Object* heading = nullptr;            // gives way to the question
    Label* label_SelectRevival = nullptr; // who shall stand up again?
    Widget* arrows = nullptr;             // both buttons; the fallen stand in their place while one is chosen
    Label *label_CostPotion = nullptr, *label_CostPotion2 = nullptr;
    Label *label_CostPowder_Arrow_Thunder = nullptr, *label_CostPowder_Arrow_Fire = nullptr;
    Widget *button_Heal = nullptr, *button_MakeArrowThunder = nullptr, *button_MakeArrowFire = nullptr;
    Widget* button_Revival = nullptr;
    std::vector<UnitInfo_UnitPos*> fallenList;

    void Update() override;
    void OnDisable() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<RepairMenu>& type);

private:
    void ShowCosts();
    void ShowFallen();
    bool AbleRevivalCheck() const;

    bool revivalMode = false;
    int shownPotions = -1, shownPowder = -1, shownHealth = -1;
};
