#pragma once

#include "devtools/SheetReply.h"
#include "gamedata/DataLists.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Fields;

// A set of data files that the developers' spreadsheets offer: the sheet with its tables, and its stories by language.
struct GameDataFileSetInfo
{
    std::string id;
    std::string storyencounterscript, storyencounterscript_english, storyencounterscript_japanese,
        storyencounterscript_chinese_simplified;
    std::string info, desc;

    void ListFields(Fields& fields);
};

// Asks the spreadsheets for tables and stories, one question after another, and puts what they answer into the data
// cache. What can't be used is refused as a whole: the cache stays as it was.
class GoogleSheetHelper
{
public:
    static void GetGameDataFileSetList();
    static void GetGameDataTabeList();
    static void GetGameData(const std::string& tableName);
    static void GetAllGameDatas();
    static void GetStoryEncounter(const std::string& fileName, const std::string& fileId);
    static void GetGameDataFileUpdateDate(const std::string& fileName, const std::string& fileId);

    static void Forget();                                // what was asked until now
    static bool waitRecv() { return !requests.empty(); } // something isn't answered yet

    // After each answer; one of the texts is empty.
    static inline std::function<void(const std::string& tag, const std::string& success, const std::string& error)>
        completeResponseCallback;

    static inline DataSet fileSet; // from which is asked

    // What the server has
    static inline std::vector<GameDataFileSetInfo> gameDataFileSetList;
    static inline std::vector<GameDataTableInfo> gameDataTableInfos;
    static inline std::vector<GameDataFileInfo> gameDataFileInfoList;
    static inline std::string gameDataFileSetList_UpdateTime, gameDataTableAndFileLists_UpdateTime; // when it said so

private:
    struct Request
    {
        SheetQuery query;
        std::string name; // of the table or story
        std::vector<std::pair<std::string, std::string>> form;
        DataSet from;
    };
    static void SendRequest(SheetQuery query, const std::string& name, const char* field = nullptr,
                            const std::string& value = {});
    static void SendNext();
    static void ProcessResponse(const std::string& text, float seconds);
    static std::string ParseData(const SheetReply& reply, const Request& request); // the fault, or empty
    static std::string KeepTables(const SheetReply& reply, const Request& request);
    static std::string KeepStory(const SheetReply& reply, const Request& request);
    static void NoteDate(const std::string& date, const Request& request);

    static inline std::vector<Request> requests; // the first one is out
    static inline int session = 0;
};
