#pragma once

#include "engine/core/Component.h"

#include <string>
#include <string_view>

class Label;
class Sprite;
class UnitDetailInfo;
template <class T>
class TypeBuilder;

// A soldier, and what happened to him. A tap tells more about him.
class UnitInfo_NameAndAddText : public Component
{
public:
    void Show(std::string_view id, std::string_view addText, UnitDetailInfo* details); // null: a tap does nothing
    void OnClick();
    static void Describe(TypeBuilder<UnitInfo_NameAndAddText>& type);

    Sprite* sprite = nullptr;
    Label *label_Name = nullptr, *label_AddText = nullptr;

private:
    std::string unitID;
    UnitDetailInfo* detailInfo = nullptr; // or null
};
