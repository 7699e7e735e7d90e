#pragma once

#include "engine/core/EnumNames.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the script of the developers' spreadsheets is asked for. It knows the questions by these names.
NAMED_ENUM(SheetQuery, getGamedataTableList, getGamedataTable, getAllGamedataTables, getGamedataFileSetList,
           getGameDataFile, getGamedataFileUpdateDate)

// Its answer: a tag, one character, and what was asked for.
struct SheetReply
{
    static SheetReply Read(std::string_view reply);

    std::string tag;
    std::optional<SheetQuery> query;          // nothing: it is no answer to any question
    std::vector<std::string> names, payloads; // of tables, where it holds several; of a story: its date and its text
    std::string success, error;               // for the reader; one of them is empty
};
