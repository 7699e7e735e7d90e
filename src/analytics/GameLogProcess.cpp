/*
 * Collects the rows of the play log and posts them to a spreadsheet script, one batch at a time.
 * StartLog() names the log and sends its head at once, while SendLog() only queues rows. Update()
 * sends the next batch when no answer is awaited, and the answer clears recvWait so that a later
 * Update() can go on.
 */
#include "analytics/GameLogProcess.h"

#include "analytics/PlayLogRow.h"
#include "engine/core/Engine.h"
#include "engine/services/SpreadsheetScript.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"

#include <algorithm>

bool GameLogProcess::IsOn() { return !ConsoleManager::noCheat && !GameSpreadsheets().address.empty(); }

void GameLogProcess::OnDestroy()
{
    // Another instance may have taken the place already; it must not be cleared.
    if (instance == this)
        instance = nullptr;
}

// Which data the journey is played with
static std::string RefreshDataInfo()
{
    GameDataManager& data = GameDataManager::Instance();
    data.RefreshGameDataFileList();
    data.RefreshGameDataTableList();
    std::string info;
    auto add = [&](const std::string& name, const auto& entry) {
        // All fields are parted by the same semicolon, so the text is read in fours: name, update
        // date, data name, data ID.
        for (const std::string* field : {&name, &entry.updateDate, &entry.dataName, &entry.dataID})
            info.append(info.empty() ? "" : ";").append(*field);
    };
    for (const GameDataFileInfo& file : data.gameDataFileList)
        add(file.fileName, file);
    for (const GameDataTableInfo& table : data.gameDataTableList)
        add(table.tableName, table);
    return info;
}

void GameLogProcess::StartLog()
{
    // Set even if the log is off, since the seconds in later rows count from here.
    gameStartTime = GameTime();
    if (!IsOn())
        return;
    const std::int64_t now = UnixSeconds();
    const std::string& player = ReadRun()->playerData->id;
    logfilename = "Log_" + LocalTimeText("yyyy/MM/dd_hh:mm:ss", now) + "_" + player;
    std::vector<std::pair<std::string, std::string>> form{
        {"logfile", logfilename}, {"log1", LocalTimeText("yyyy/MM/dd_HH:mm:ss", now) + ";" + player}};
    if (std::string info = RefreshDataInfo(); !info.empty())
        form.emplace_back("log_gamedatainfo", std::move(info));
    Send(std::move(form));

    if (Explore().battleViewMode)
        SendLog("전투 View모드", "", false);
    if (restartCount > 0)
        SendLog(ToText(restartCount) + "번째 재시작", "", false);
    SendLog(PlayLogRow::Header(), "", false);
}

void GameLogProcess::SendLog(std::string_view content, std::string_view content2, bool autoAddInfo)
{
    // A row with the run's state needs a chapter and is dropped without one; plain rows are queued
    // anyway.
    if (!IsOn() || (autoAddInfo && !Explore().currentChapter))
        return;
    LogInfo(Format("PlayLog - {0} {1}", content, content2));
    sendLogList.push_back(autoAddInfo ? PlayLogRow::OfRun(content, content2, GameTime() - gameStartTime)
                                      : PlayLogRow::Plain(content, content2));
}

void GameLogProcess::Update()
{
    if (!recvWait && !sendLogList.empty())
        SendRows();
}

void GameLogProcess::SendRows()
{
    constexpr std::size_t kMost = 20;
    std::vector<std::pair<std::string, std::string>> form{{"logfile", logfilename}};
    // With 45 rows waiting, three requests carry 20, 20 and 5. The keys start again at "log1" in
    // each.
    const std::size_t count = std::min(sendLogList.size(), kMost);
    for (std::size_t i = 0; i < count; ++i)
        form.emplace_back("log" + ToText(i + 1), std::move(sendLogList[i]));
    // The texts at the front were moved out above, so they have to leave the queue before anything
    // reads it again.
    sendLogList.erase(sendLogList.begin(), sendLogList.begin() + static_cast<std::ptrdiff_t>(count));
    Send(std::move(form));
}

// A request that fails is answered, too; its rows are lost.
void GameLogProcess::Send(std::vector<std::pair<std::string, std::string>> form)
{
    // Set before the request, so that an answer which comes at once isn't overwritten. The
    // callback holds a Ref and checks it, because the component may be gone by then.
    recvWait = true;
    GameSpreadsheets().Send(std::move(form), [log = Ref(this)](const std::string&, float) {
        if (log)
            log->recvWait = false;
    });
}
