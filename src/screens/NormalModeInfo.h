#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

class Label;
class Sprite;
struct OriginalGameData_GameMode;
template <class T>
class TypeBuilder;

// A game mode in the list from which a new run takes some. The list moves by drags that begin on its entries.
class NormalModeInfo : public Component
{
public:
    void Show(TableRow<OriginalGameData_GameMode> mode, bool isNew); // new: unlocked since the list was last seen
    void SetAddMode(bool on);
    static void Describe(TypeBuilder<NormalModeInfo>& type);

    TableRow<OriginalGameData_GameMode> data;
    bool addMode = false; // chosen for the run
    Sprite *icon1 = nullptr, *sprite_Checked = nullptr;
    Label *label1 = nullptr, *label2 = nullptr;
    Object *unlock_Parent = nullptr, *lock_Parent = nullptr; // what an owned mode shows, and another one
    Object *lockIcon = nullptr, *newMark = nullptr;
};
