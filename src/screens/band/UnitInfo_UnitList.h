#pragma once

#include "engine/core/Component.h"
#include "gamedata/CostType.h"
#include "gamedata/RowModel.h"

#include <memory>
#include <string_view>

class Label;
class LabelCost;
class Sprite;
struct OriginalGameData_Unit;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// A soldier in a list: one of the band, or one for hire.
class UnitInfo_UnitList : public Component
{
public:
    void Show(std::string_view unitID); // for hire
    void Show(std::shared_ptr<PlayData_Unit> unit);
    void ShowPrice(eCostType money);

    TableRow<OriginalGameData_Unit> originalUnitData; // null before the first one
    std::shared_ptr<PlayData_Unit> playUnitData;      // null for hire

    Label *label_Name = nullptr, *label_Desc1 = nullptr;
    Sprite *sprite_Icon = nullptr, *sprite_HP = nullptr;
    LabelCost* label_Cost = nullptr; // both only in stores
    Sprite* currency = nullptr;

    static void Describe(TypeBuilder<UnitInfo_UnitList>& type);

private:
    void ShowRow(std::string_view picture, float health);
};
