#pragma once

#include "engine/core/Component.h"

#include <string>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// A line about a battle slot in a list of gains and losses. A tap tells more of the slot.
class BattleSlotInfoAndAddText : public Component
{
public:
    void Show(const std::string& id, const std::string& addText);
    void OnClick();
    static void Describe(TypeBuilder<BattleSlotInfoAndAddText>& type);

    std::string battleSlotID;
    Sprite* sprite = nullptr;
    Label *label_Name = nullptr, *label_AddText = nullptr;
};
