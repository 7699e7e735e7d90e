#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string_view>

class Label;
class Sprite;
struct OriginalGameData_Unit;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// What is known about one soldier. One of the party who has fallen can be woken here.
class UnitDetailInfo : public Component
{
public:
    void Show(std::string_view unitID);
    void Show(std::shared_ptr<PlayData_Unit> unit); // of the party
    void Hide();
    void OnClick_Heal2();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<UnitDetailInfo>& type);

    std::shared_ptr<PlayData_Unit> unitData; // the last one of the party
    Sprite *sprite = nullptr, *sprite_Ability = nullptr;
    Label *label_Name = nullptr, *label_Desc1a = nullptr, *label_Desc1b = nullptr;
    Object *button_OK = nullptr, *button_OK2 = nullptr; // the second stands beside the button that wakes
    Label* button_Heal2 = nullptr;

private:
    void ShowRow(const OriginalGameData_Unit& row, std::string_view description);
    void ShowButtons(bool canBeWoken);
    void ShowAbility(bool applies);
};
