#pragma once

#include "framework/BaseWindow.h"
#include "gamedata/RowModel.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class StoreMenu_Unit;
class UnitDetailInfo;
class UnitInfo_UnitPos;
struct OriginalGameData_Unit;
struct PlayData_Unit;

// The band is full, and somebody wants to join: the player chooses who leaves for him, or sends him on.
class UnitPosScreen_ManyUnit : public BaseWindow<UnitPosScreen_ManyUnit>
{
public:
    void Show(std::string_view unitID, StoreMenu_Unit* store); // the one that hires him out, or null
    void Refresh();
    void Cancel(); // nobody is chosen

    void OnClick_SelectUnit(Object& seat);
    void OnClick_UnitDetailInfo();
    void OnClick_NewUnitInfo();
    void OnClick_RemoveUnit();
    void OnClick_Cancel();

    std::vector<UnitInfo_UnitPos*> unitInfoList_militia, unitInfoList_archer;
    UnitInfo_UnitPos* newUnitInfo = nullptr;
    UnitDetailInfo *unitDetailInfo = nullptr, *unitDetailInfo2 = nullptr; // of the band, of the newcomer
    Object* selectObject = nullptr;

    bool OnBackKey() override;
    static void Describe(TypeBuilder<UnitPosScreen_ManyUnit>& type);

private:
    void Replace(int uniqueID, int visit);
    std::string PriceText() const;

    UnitInfo_UnitPos* selectedUnitInfo = nullptr; // in the frame, or null
    std::shared_ptr<PlayData_Unit> leaving;       // chosen last: he stays it while one reads about him
    TableRow<OriginalGameData_Unit> newUnitData;
    StoreMenu_Unit* buyInfo = nullptr;
    int visits = 0; // an answer counts only for the question's own visit
};
