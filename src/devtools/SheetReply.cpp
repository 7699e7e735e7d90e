#include "devtools/SheetReply.h"

#include "engine/core/Text.h"

#include <algorithm>

namespace {

struct Answer
{
    std::string_view tag;
    SheetQuery query;
    std::string_view success;
};
// Some tags begin like others: the longer ones stand first.
constexpr Answer kAnswers[] = {
    {"GAMEDATAFILESET_LIST", SheetQuery::getGamedataFileSetList, "getGamedataFileList Complete"},
    {"GAMEDATATABLE_LIST", SheetQuery::getGamedataTableList, "getGamedataList Complete"},
    {"GAMEDATATABLE", SheetQuery::getGamedataTable, "getGamedata Complete"},
    {"ALLGAMEDATATABLES", SheetQuery::getAllGamedataTables, "getAllGamedatas Complete"},
    {"STORYENCONUNTER", SheetQuery::getGameDataFile, "getstoryencounter Complete"},
    {"GAMEDATA_FILE_UPDATEDATE", SheetQuery::getGamedataFileUpdateDate, "getFileUpdateDate Complete"}};

constexpr std::string_view kTypeStart = "TYPE_", kTypeEnd = "_ENDTYPE\n";

// "TYPE_UnitTable_ENDTYPE", a line break and the table, as often as there are tables. Rows may hold "TYPE_" too: only
// the last one before an end begins a name.
void ReadTables(std::string_view text, SheetReply& into)
{
    std::size_t table = 0;
    for (std::size_t end = text.find(kTypeEnd); end != text.npos; end = text.find(kTypeEnd, table))
    {
        const std::size_t start = text.rfind(kTypeStart, end);
        if (start == text.npos || start < table)
            break;
        if (!into.names.empty())
            into.payloads.emplace_back(text.substr(table, start - table));
        into.names.emplace_back(text.substr(start + kTypeStart.size(), end - start - kTypeStart.size()));
        table = end + kTypeEnd.size();
    }
    if (!into.names.empty())
        into.payloads.emplace_back(text.substr(table));
}

void ReadPayload(std::string_view text, SheetReply& into)
{
    const bool isStory = into.query == SheetQuery::getGameDataFile;
    const std::string_view between = isStory ? "\n" : kTypeEnd;
    const std::size_t end = text.find(between);
    const std::string_view first = text.substr(0, end);
    const std::string_view rest = end == text.npos ? "" : text.substr(end + between.size());
    switch (*into.query)
    {
    case SheetQuery::getAllGamedataTables:
        return ReadTables(text, into);
    case SheetQuery::getGamedataTableList:
    case SheetQuery::getGamedataTable:
        into.names = {std::string(first)};
        into.payloads = {std::string(rest)};
        return;
    case SheetQuery::getGameDataFile:
        into.payloads = {std::string(first), std::string(rest)};
        return;
    default:
        into.payloads = {std::string(text)};
    }
}

// A page of a broken server may be long.
std::string Undefined(std::string_view reply)
{
    constexpr int kShown = 300;
    const std::string start = Utf16Cut(reply, 0, kShown);
    return "Undefined server response: \n" + start + (start.size() < reply.size() ? "..." : "");
}

} // namespace

SheetReply SheetReply::Read(std::string_view reply)
{
    SheetReply read;
    for (const Answer& answer : kAnswers)
        if (reply.starts_with(answer.tag))
        {
            read.tag = answer.tag;
            read.query = answer.query;
            read.success = answer.success;
            ReadPayload(reply.substr(std::min(reply.size(), answer.tag.size() + 1)), read);
            return read;
        }

    constexpr std::string_view kNoConnection = "CONN_ERROR", kWrongPassword = "PASS_ERROR";
    read.tag = reply;
    if (reply.starts_with(kWrongPassword))
    {
        read.tag = kWrongPassword;
        read.error = "Error: password incorrect.";
    }
    else if (reply.starts_with(kNoConnection))
    {
        read.tag = kNoConnection;
        read.error = reply.substr(kNoConnection.size());
    }
    else if (reply == "TIME_OUT")
        read.error = "Operation timed out, connection aborted. Check your internet connection and try again.";
    else if (reply == "MISSING_PARAM")
        read.error = "Parsing Error: Missing parameters.";
    else
        read.error = Undefined(reply);
    return read;
}
