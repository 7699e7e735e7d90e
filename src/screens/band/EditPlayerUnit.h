#pragma once

#include "engine/core/Ref.h"
#include "framework/BaseWindow.h"

#include <string>
#include <vector>

class Label;
class TextInfo;
class UnitInfo_Short;

// Before the first march: who belongs to the band. It opens only where a run brings no soldiers of its own. What is
// chosen joins at once.
class EditPlayerUnit : public BaseWindow<EditPlayerUnit>
{
public:
    void Start();            // shows it if the run needs it
    void Show(bool allUnit); // every kind, or only those of the run's own list
    void Show_AllUnit() { Show(true); }
    void Refresh();

    void OnClick_SelectUnit(Object& tile);
    void OnClick_UnSelectUnit();
    void OnClick_UnitAdd();
    void OnClick_UnitDel();
    void OnClick_CompleteUnitSet();  // on to the formation
    void OnClick_CompleteUnitSet2(); // on to the road
    void OnClick_ChooseAgain();      // from there, back to here
    void OnClick_Config();           // with the way back to the title
    void OnClikck_PeopleUp();
    void OnClikck_PeopleDown();
    void OnClikck_MilitiaUp();
    void OnClikck_MilitiaDown();

    std::vector<UnitInfo_Short*> unitInfoList;
    Label *label_SelectUnitDesc = nullptr, *label_peopleCount = nullptr, *label_militiaCount = nullptr;
    Object *gameObject_SelectUnit = nullptr, *gameObject_SelectUnitInfo = nullptr;
    Object *button_unitAdd = nullptr, *button_unitDel = nullptr;
    Label *label_Chosen = nullptr, *label_NoRoom = nullptr; // how many of how many; in the place of button_unitAdd

    bool OnBackKey() override;
    static void Describe(TypeBuilder<EditPlayerUnit>& type);

private:
    void ShowSelection();
    static int MostSoldiers();
    static bool HasRoom();
    void AddFollowers(const char* slot, int count);
    bool Complete(); // false: nobody was chosen

    int selectUnitIdx = -1; // none
    std::vector<std::string> addUnitList;
    Ref<TextInfo> asking;
};
