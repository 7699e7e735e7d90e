#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

class Label;
class Sprite;
struct OriginalGameData_GameMode;
template <class T>
class TypeBuilder;

// A start that the player can choose, or can't yet.
class HardModeInfo : public Component
{
public:
    void Show(TableRow<OriginalGameData_GameMode> mode);
    bool select() const;
    void SetSelect(bool on);
    static void Describe(TypeBuilder<HardModeInfo>& type);

    TableRow<OriginalGameData_GameMode> data;
    Label *label1 = nullptr, *label2 = nullptr; // while it can be chosen, and while not
    Object *unlock_Parent = nullptr, *lock_Parent = nullptr;
    Sprite* selected = nullptr;
};
