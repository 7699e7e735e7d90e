#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

#include <memory>

class Label;
class Sprite;
struct OriginalGameData_Unit;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// A seat of the band: portrait, health, name and gift. Who has fallen can be woken here for a potion.
class UnitInfo_UnitPos : public Component
{
public:
    void Show(std::shared_ptr<PlayData_Unit> unit, bool noRevive = false);
    void Show(TableRow<OriginalGameData_Unit> row); // somebody who isn't in the band
    void OnClickRevival();

    TableRow<OriginalGameData_Unit> originalUnitData; // null before the first one
    std::shared_ptr<PlayData_Unit> playUnitData;      // null for strangers

    Label *label_Name = nullptr, *label_Desc1 = nullptr, *label_Desc2 = nullptr;
    Sprite *sprite_Icon = nullptr, *sprite_HP = nullptr, *sprite_Ability = nullptr;
    Object *sprite_UnitUpgrade = nullptr, *buttonRevive = nullptr;

    void Update() override;
    static void Describe(TypeBuilder<UnitInfo_UnitPos>& type);

private:
    void ShowRow();
    void ShowGift(bool applies);
    void ShowHealth();

    bool noRevive = false;
    int shownHP = -1;
};
