#pragma once

#include "engine/core/Component.h"

#include <string>

class Sprite;
class UICallUnit;
template <class T>
class TypeBuilder;

// The tutorial's mark on the button that calls one battle slot, wherever that button is. It goes out when all have
// come.
class Tutorial_BattleSlot : public Component
{
public:
    void OnEnable() override { Update(); }
    void Update() override;
    static void Describe(TypeBuilder<Tutorial_BattleSlot>& type);

    std::string FollowerID; // the slot
    UICallUnit *callUnitButton1 = nullptr, *callUnitButton2 = nullptr;
    Sprite* sprite = nullptr;
};
