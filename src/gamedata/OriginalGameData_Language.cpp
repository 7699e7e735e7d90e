/*
 * Lists the columns of a language row: the id and its four texts.
 */
#include "gamedata/OriginalGameData_Language.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Language::columns()
{
    using Row = OriginalGameData_Language;
    static const Columns all = {TRIMMED(id, Korean, English, Japanese, Chinese_Simplified)};
    return all;
}
