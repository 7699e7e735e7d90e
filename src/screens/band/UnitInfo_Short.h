#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

#include <string_view>

class Label;
class Sprite;
struct OriginalGameData_Unit;
template <class T>
class TypeBuilder;

// A kind of soldier as a tile, with a mark.
class UnitInfo_Short : public Component
{
public:
    void Show(std::string_view unitID); // the mark stays as it is
    bool select() const { return object_selected->IsActiveSelf(); }
    void SetSelect(bool on) { object_selected->SetActive(on); }

    TableRow<OriginalGameData_Unit> data; // null before the first one

    Label* label_name2 = nullptr;
    Sprite* sprite_Unit = nullptr;
    Object* object_selected = nullptr;

    static void Describe(TypeBuilder<UnitInfo_Short>& type);
};

// "[name]" and what stores say of the kind.
std::string DescribeKind(const OriginalGameData_Unit& row);
