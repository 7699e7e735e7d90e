#pragma once

#include "gamedata/TableReader.h"

// One of the tables, without a word about its rows' class.
struct GameTable
{
    std::string_view name; // "UnitTable": the file has it too
    const Columns& (*columns)();
    std::shared_ptr<iOriginalGameData> (*newRow)();
    bool keysRepeat; // else a second row with the key of an earlier one is refused
};

const std::vector<GameTable>& GameTables(); // in load order
const GameTable* FindGameTable(std::string_view name);
bool IsListOfRows(std::string_view text); // as every table is, also one that the game doesn't know

// Reads a table's text, and leaves out rows whose key is taken.
TableText ReadGameTable(const GameTable& table, std::string_view text, bool reportUnknownColumns = false);
