/*
 * Turns each question to the spreadsheets into a form, queues it and sends it once the one before
 * is answered. An answer is matched with the front request, checked, and then put into the public
 * lists or handed to GameDataManager for saving; last of all the callback hears the outcome.
 * Queue, lists and callback are static, so they are shared by whoever asks and outlive any scene.
 */
#include "devtools/GoogleSheetHelper.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/services/Records.h"
#include "engine/services/SpreadsheetScript.h"
#include "engine/story/Story.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"

#include <algorithm>

void GameDataFileSetInfo::ListFields(Fields& fields)
{
    KEEP(fields, id, storyencounterscript, storyencounterscript_english, storyencounterscript_japanese,
         storyencounterscript_chinese_simplified, info, desc);
}

// ---- questions ---------------------------------------------------------------------------------------------------

static void LogYellow(const std::string& what) { LogInfo("<color=yellow>Get " + what + "</color>"); }

void GoogleSheetHelper::GetGameDataFileSetList()
{
    LogYellow("GameDataFileSet List");
    // Emptied before asking and set again only when a list could be read, so after a failure the
    // time is blank while the old list remains.
    gameDataFileSetList_UpdateTime.clear();
    SendRequest(SheetQuery::getGamedataFileSetList, "");
}

void GoogleSheetHelper::GetGameDataTabeList()
{
    LogYellow("GameDataList");
    gameDataTableAndFileLists_UpdateTime.clear();
    SendRequest(SheetQuery::getGamedataTableList, "", "type", "Version");
}

void GoogleSheetHelper::GetGameData(const std::string& tableName)
{
    LogYellow("GameData - " + tableName);
    SendRequest(SheetQuery::getGamedataTable, tableName, "type", tableName);
}

void GoogleSheetHelper::GetAllGameDatas()
{
    LogYellow("AllGameDatas");
    SendRequest(SheetQuery::getAllGamedataTables, "");
}

void GoogleSheetHelper::GetStoryEncounter(const std::string& fileName, const std::string& fileId)
{
    LogYellow("GetStoryEncounter");
    SendRequest(SheetQuery::getGameDataFile, fileName, "fileid", fileId);
}

void GoogleSheetHelper::GetGameDataFileUpdateDate(const std::string& fileName, const std::string& fileId)
{
    LogYellow("GameDataFileUpdateDate");
    SendRequest(SheetQuery::getGamedataFileUpdateDate, fileName, "fileid", fileId);
}

// Answers don't say which question they belong to, so only one is out at a time.
void GoogleSheetHelper::SendRequest(SheetQuery query, const std::string& name, const char* field,
                                    const std::string& value)
{
    // fileSet is copied now, so choosing another set while this request waits changes neither the
    // sheet it goes to nor the set its result is saved under.
    Request request{query, name, {{"action", std::string(NameOf(query))}}, fileSet};
    if (field)
        request.form.emplace_back(field, value);
    requests.push_back(std::move(request));
    // A size of 1 means nothing was out, so this one goes at once; from 2 on, ProcessResponse
    // sends it after the answer before it.
    if (requests.size() == 1)
        SendNext();
}

void GoogleSheetHelper::SendNext()
{
    SpreadsheetScript& script = GameSpreadsheets();
    // An empty id leaves spreadsheetId as it stands, so the question goes to the sheet that was
    // set before.
    if (!requests.front().from.id.empty())
        script.spreadsheetId = requests.front().from.id;
    script.onStatus = LogInfo;
    // The session number is copied at sending. After Forget it no longer matches, so a late answer
    // is dropped instead of being taken for the front of a newer or empty queue.
    script.Send(requests.front().form, [mine = session](const std::string& text, float seconds) {
        if (mine == session)
            ProcessResponse(text, seconds);
    });
}

// Drops the questions without running the callback; waitRecv turns false at once, and a new
// question can go out while an old answer is still under way.
void GoogleSheetHelper::Forget()
{
    requests.clear();
    ++session;
}

// ---- answers -----------------------------------------------------------------------------------------------------

void GoogleSheetHelper::ProcessResponse(const std::string& text, float seconds)
{
    // Leaves the queue before the callback runs, so that waitRecv no longer counts it.
    const Request request = std::move(requests.front());
    requests.erase(requests.begin());
    SheetReply reply = SheetReply::Read(text);
    // A reply that names no query isn't parsed: its own success or error text stands.
    if (reply.query)
        reply.error =
            reply.query == request.query ? ParseData(reply, request) : "The server answered another question.";
    if (!reply.error.empty())
        reply.success.clear();
    LogInfo(reply.success + reply.error + " Time: " + ToText(seconds));
    // Has to come before the callback. If that asks something on an empty queue, SendRequest sends
    // it at once, and a SendNext afterwards would send it a second time.
    if (!requests.empty())
        SendNext();
    if (completeResponseCallback)
        completeResponseCallback(reply.tag, reply.success, reply.error);
}

// Relies on the reply holding enough payloads: one for a list or a date, two for a story, and one
// per name for tables.
std::string GoogleSheetHelper::ParseData(const SheetReply& reply, const Request& request)
{
    switch (request.query)
    {
    case SheetQuery::getGamedataTableList:
        if (auto infos = ReadTableInfos(reply.payloads[0]))
            gameDataTableInfos = std::move(*infos);
        else
            return "The list of tables is damaged.";
        gameDataTableAndFileLists_UpdateTime = Common::GetNowTimeString(true);
        return "";
    case SheetQuery::getGamedataFileSetList: {
        // Read into a fresh list and moved over only when that worked, so a damaged answer doesn't
        // touch the old one.
        std::vector<GameDataFileSetInfo> sets;
        if (!ReadRecord(reply.payloads[0], sets))
            return "The list of file sets is damaged.";
        gameDataFileSetList = std::move(sets);
        gameDataFileSetList_UpdateTime = Common::GetNowTimeString(true);
        return "";
    }
    case SheetQuery::getGamedataTable:
    case SheetQuery::getAllGamedataTables:
        return KeepTables(reply, request);
    case SheetQuery::getGameDataFile:
        return KeepStory(reply, request);
    case SheetQuery::getGamedataFileUpdateDate:
        NoteDate(reply.payloads[0], request);
    }
    return "";
}

// Goes over the tables twice: all are checked before the first is written. If the third of five is
// damaged, none of the five is saved.
std::string GoogleSheetHelper::KeepTables(const SheetReply& reply, const Request& request)
{
    std::vector<std::string> tables;
    for (std::size_t i = 0; i < reply.names.size(); ++i)
    {
        const std::string& name = reply.names[i];
        if (!IsPlainName(name) || (!request.name.empty() && name != request.name))
            return "The server sent a table that wasn't asked for.";
        tables.push_back(GetJsonAndVerDataForGameData(reply.payloads[i]));
        if (!IsListOfRows(tables.back()))
            return "The table " + name + " is damaged. Nothing was changed.";
    }
    for (std::size_t i = 0; i < tables.size(); ++i)
    {
        const std::string& name = reply.names[i];
        // The date comes from the list of tables read earlier; a table that isn't in it is saved
        // with an empty date.
        const auto known = std::ranges::find(gameDataTableInfos, name, &GameDataTableInfo::tableName);
        const std::string date = known == gameDataTableInfos.end() ? "" : known->updateDate;
        if (!GameDataManager::Instance().SaveGameDataTable(name, date, tables[i], request.from))
            return "The table " + name + " can't be written.";
    }
    return "";
}

std::string GoogleSheetHelper::KeepStory(const SheetReply& reply, const Request& request)
{
    // The story is loaded only as a test and the result thrown away, so text that can't be read
    // never gets to saving. Payload 0 is the date, payload 1 the text.
    std::string fault;
    if (!Story::Load(reply.payloads[1], request.name, &fault))
        return request.name + " is damaged: " + fault;
    if (!GameDataManager::Instance().SaveGameDataFile(request.name, reply.payloads[0], reply.payloads[1],
                                                      &request.from))
        return request.name + " can't be written.";
    NoteDate(reply.payloads[0], request);
    return "";
}

void GoogleSheetHelper::NoteDate(const std::string& date, const Request& request)
{
    // Keeps one entry per file name: a known one is overwritten, even if it came from another set.
    // For a new one the iterator is taken from emplace, as growing the vector can make the old one
    // invalid.
    auto known = std::ranges::find(gameDataFileInfoList, request.name, &GameDataFileInfo::fileName);
    if (known == gameDataFileInfoList.end())
        known = gameDataFileInfoList.emplace(known);
    *known = {request.name, date, request.from.name, request.from.id};
}
