#pragma once

#include "gamedata/RowModel.h"

#include <functional>

// What a table's text got wrong. Row 0 stands for the whole text.
struct TableFault
{
    int row = 0;
    std::string key, column, reason;

    std::string Text(std::string_view table) const; // "UnitTable row 3 (Unit_Noel), column hp: …"
};

struct TableText
{
    std::vector<std::shared_ptr<iOriginalGameData>> rows; // Init has run
    std::vector<TableFault> faults;
    bool readable = false; // else it is no JSON array, and there are no rows
};

using NewRow = std::function<std::shared_ptr<iOriginalGameData>()>;

bool IsTooLargeForTable(std::string_view text);

// Reads a JSON array of row objects. A row with a bad cell is left out; columns that the table doesn't have are
// ignored, or listed as faults if asked.
TableText ReadTableText(std::string_view text, const Columns& columns, const NewRow& newRow,
                        bool reportUnknownColumns = false);
