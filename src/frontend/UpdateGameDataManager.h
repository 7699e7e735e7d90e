#pragma once

#include "engine/core/Component.h"
#include "engine/services/CloudGames.h"

#include <optional>
#include <string>
#include <vector>

class Label;
template <class T>
class TypeBuilder;

// A data file to fetch from the update server.
struct NewDataFile
{
    std::string name, updateDate;
    bool isTable;
};

// What came of it.
struct FetchedFile
{
    std::optional<std::string> text;
    std::string fault;       // why there is none
    bool isAnswered = false; // the server is there: the next one may come
    bool isNone = false;     // it has no such file
    bool hasCome = false;    // to its last byte, whatever is in it
};

// The first scene: it takes the game from its start to the lobby, with a tip to read. Newer data files come from the
// server that a setting names; without one nobody is asked. Whatever goes wrong there, the game starts.
class UpdateGameDataManager : public Component
{
public:
    static inline bool allowsCheats = false; // developers keep their tools

    void OnStart() override;
    static void Describe(TypeBuilder<UpdateGameDataManager>& type);

    Label *label_checkdata = nullptr, *label_downloaddata = nullptr, *label_loading = nullptr,
          *label_datainit = nullptr;                       // one of them tells what is being done
    Label *label_firstTip = nullptr, *label_Tip = nullptr; // at the very first start, and later
    float timeOutLimit = 5;                                // seconds for each request

private:
    Routine Execute_Process1();  // from the first picture to the files that the game brings along
    Routine Execute_Process2();  // newer ones (UpdateGameDataManager_Download.cpp)
    Routine Execute_Process99(); // on to the lobby

    Routine coAskToStore();
    Routine coCountStarts();
    Routine coCopyBuiltInFiles();
    Routine coAskForNewVersion();
    Routine coSignIn();
    Routine coLoad();
    void ShowFirstTip();
    void ShowTip();
    void ShowStatus(const Label* shown);
    void OnComplteSignIn(bool success);
    void OnComplteLoadDataFromCloud(SavedGameStatus status, const std::string& data);

    Routine coReadLists(bool* isRead);
    Routine coDownload();
    Routine coFetch(std::string name, FetchedFile* file);

    std::vector<NewDataFile> downloadList;
    std::string offer; // tells one state of the server's lists from another
    bool authenticating = false;
};
