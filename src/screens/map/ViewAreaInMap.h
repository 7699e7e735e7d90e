#pragma once

#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

class Label;
struct OriginalGameData_Chapter;
template <class T>
class TypeBuilder;

// A stone at the end of the area, for one of the chapters that may follow. A click chooses it.
class ViewAreaInMap : public Component
{
public:
    void Init(TableRow<OriginalGameData_Chapter> chapter); // none: it hides
    void OnClick();

    Label *label1 = nullptr, *label2 = nullptr;

    static void Describe(TypeBuilder<ViewAreaInMap>& type);

private:
    TableRow<OriginalGameData_Chapter> data;
};
