/*
 * Holds one text in four languages, found by the id as its key.
 */
#pragma once

#include "gamedata/RowModel.h"

// A text in every language.
struct OriginalGameData_Language : iOriginalGameData
{
    std::string id, Korean, English, Japanese, Chinese_Simplified;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
