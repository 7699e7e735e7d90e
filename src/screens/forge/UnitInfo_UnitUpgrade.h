/*
 * Declares the card that shows one soldier at the forge; Show hands it the soldier, whom it
 * shares, and Update keeps the health bar true.
 */
#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

#include <memory>

class Label;
class Sprite;
class Widget;
struct OriginalGameData_Unit;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// A soldier who can learn something at the forge, or has.
class UnitInfo_UnitUpgrade : public Component
{
public:
    void Show(std::shared_ptr<PlayData_Unit> unit);

    TableRow<OriginalGameData_Unit> originalUnitData; // null before the first one
    std::shared_ptr<PlayData_Unit> playUnitData;

    Label *label_Name = nullptr, *label_Desc2 = nullptr;
    Widget* sprite_parent = nullptr;
    Sprite *sprite_Icon = nullptr, *sprite_HP = nullptr, *sprite_Ability = nullptr;
    Object *sprite_UnitUpgrade = nullptr, *gameobject_AbleUnitUpgrade = nullptr;

    void Update() override;
    static void Describe(TypeBuilder<UnitInfo_UnitUpgrade>& type);

private:
    void ShowGift();
    void ShowHealth();

    // The hp last drawn, so that the bar is set again only when it changes. Before the first Show
    // it isn't compared.
    int shownHP = 0;
};
