#pragma once

#include "engine/core/Component.h"
#include "gamedata/Fighters.h"

#include <string>
#include <vector>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// Gives one order to all soldiers of one kind, and shows whether it stands.
class UIUnitInfo : public Component
{
public:
    void OnClick();
    void Update() override;
    static void Describe(TypeBuilder<UIUnitInfo>& type);

    eUnit_Type unitType{};
    eUnitState_Type setState{};
    std::string sound; // when the order changes and somebody obeys
    Sprite *spriteHighlight = nullptr, *sprite_Cooltime = nullptr;
    Object *onAction = nullptr, *offAction = nullptr;
    std::vector<Label*> labelCount; // of all of the kind
};
