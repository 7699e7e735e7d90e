/*
 * Keys each text row by its number instead of its id, so rows may share an id.
 */
#include "gamedata/OriginalGameData_Text.h"

#include "engine/core/Text.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_Text::columns()
{
    using Row = OriginalGameData_Text;
    static const Columns all = {TRIMMED(id), AS_WRITTEN(text)};
    return all;
}

void OriginalGameData_Text::Init() { mKey = ToText(number); }
