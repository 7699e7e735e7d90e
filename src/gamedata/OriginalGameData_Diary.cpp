/*
 * Describes the columns of a diary row and builds its key.
 */
#include "gamedata/OriginalGameData_Diary.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Diary::columns()
{
    using Row = OriginalGameData_Diary;
    static const Columns all = {TRIMMED(situation, text), AS_WRITTEN(slot, moreViewTime), MEMBERS(Type)};
    return all;
}

void OriginalGameData_Diary::Init() { mKey = GetKey(situation, Type); }

// Static, so that a lookup can build the same key without a row: situation "x" with TOSITE gives
// "x_TOSITE".
std::string OriginalGameData_Diary::GetKey(std::string_view situation, eDiaryType type)
{
    return std::string(situation) + "_" + std::string(NameOf(type));
}
