/*
 * Runs the data loader against a server of the test's own. The first test reads server replies by
 * themselves; the others open the scene, press its buttons and look at the stored tables and the
 * messages. The fixture starts the server, points the game's spreadsheet settings at it and puts
 * shared settings back afterwards. Replies arrive in real time, so a test that has asked for a
 * table calls Settle before it looks. Setting server.answer replaces the server's reply with one
 * of the test's choosing.
 */
#include "SheetServer.h"
#include "SourceFolder.h"
#include "TestFolder.h"
#include "app/Register.h"
#include "devtools/GoogleSheetHelper.h"
#include "devtools/GoogleSheetProcess_Runtime.h"
#include "devtools/UIGameDataTable.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/SpreadsheetScript.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/UpdateGameDataManager.h"
#include "frontend/WindowLanguage.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/UserDataManager.h"
#include "screens/Panel_BattleView.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <thread>

using Texts = std::vector<std::string>;

// ---- answers -----------------------------------------------------------------------------------------------------

TEST(SheetReply, IsReadByItsTag)
{
    struct Case
    {
        std::string text, tag;
        Texts names, payloads;
        std::string error;
    };
    const std::string end = "_ENDTYPE\n";
    // In a reply with several tables a name stands between TYPE_ and _ENDTYPE, and its payload
    // runs up to the next such name. "TYPE_X" inside the data leads to no end mark of its own, so
    // it stays data. A story reply splits at its first line break only, into 2024 and the rest.
    const Case cases[] = {{"GAMEDATATABLE_LIST|Version" + end + "[]", "GAMEDATATABLE_LIST", {"Version"}, {"[]"}, ""},
                          {"GAMEDATATABLE UnitTable" + end + "[1]", "GAMEDATATABLE", {"UnitTable"}, {"[1]"}, ""},
                          {"ALLGAMEDATATABLES ", "ALLGAMEDATATABLES", {}, {}, ""},
                          {"ALLGAMEDATATABLES TYPE_A" + end + R"(["TYPE_X"])" + "TYPE_B" + end + "[2]",
                           "ALLGAMEDATATABLES",
                           {"A", "B"},
                           {R"(["TYPE_X"])", "[2]"},
                           ""},
                          {"STORYENCONUNTER 2024\nline\nline", "STORYENCONUNTER", {}, {"2024", "line\nline"}, ""},
                          {"GAMEDATA_FILE_UPDATEDATE 2024", "GAMEDATA_FILE_UPDATEDATE", {}, {"2024"}, ""},
                          {"PASS_ERROR and more", "PASS_ERROR", {}, {}, "Error: password incorrect."},
                          {"CONN_ERRORno way", "CONN_ERROR", {}, {}, "no way"},
                          {"MISSING_PARAM.", "MISSING_PARAM.", {}, {}, "Undefined server response: \nMISSING_PARAM."}};
    for (const Case& test : cases)
    {
        const SheetReply reply = SheetReply::Read(test.text);
        EXPECT_EQ(reply.tag, test.tag);
        EXPECT_EQ(reply.names, test.names) << test.text;
        EXPECT_EQ(reply.payloads, test.payloads) << test.text;
        EXPECT_EQ(reply.error, test.error);
        // A reply is either a success or an error, never both or neither.
        EXPECT_EQ(reply.success.empty(), !test.error.empty());
    }
}

// ---- the scene ---------------------------------------------------------------------------------------------------

// The data loader with a server of its own. Requests run on the real clock.
class DataLoader : public testing::Test
{
protected:
    // Port 0 lets the system pick a free port, so the address has to be asked from the server
    // afterwards.
    DataLoader() : server({.port = 0, .password = "sesame", .logs = folders.data / "logs"})
    {
        GameDataManager::Dispose();
        RegisterGame();
        GameSpreadsheets().address = server.Address();
        GameSpreadsheets().password = "sesame";
    }
    ~DataLoader() override
    {
        // These are shared by the whole program and outlive the fixture; left as they are, they
        // would reach into the next test.
        GameSpreadsheets() = {};
        Explore() = {};
        GameDataManager::Dispose();
        ConsoleManager::noCheat = ConsoleManager::noLinkRecentData = false;
        UserDataManager::playerDataID = "player";
        UserDataManager::playerDataID2 = UserDataManager::playerDataID_origin = "";
        GoogleSheetHelper::gameDataFileSetList.clear();
        GoogleSheetHelper::gameDataTableInfos.clear();
        GoogleSheetHelper::gameDataFileInfoList.clear();
    }
    void Open()
    {
        LoadScene("GameDataLoader");
        host.Step(2);
        Settle();
    }
    // Until all questions are answered
    void Settle()
    {
        // Counts idle steps in a row. One answer may lead to the next question, so a single idle
        // step proves nothing; a pending request sets the count back to 0, and after 30 seconds
        // the wait is given up.
        int quiet = 0;
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (quiet < 20 && std::chrono::steady_clock::now() < end)
        {
            host.Step();
            quiet = GoogleSheetHelper::waitRecv() || !Loader().ableOrder() ? 0 : quiet + 1;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // A failure here only leaves Settle; the test that called it goes on.
        ASSERT_GE(quiet, 20);
    }
    // Works only while the loader exists: Instance is null once the game has started.
    static GoogleSheetProcess_Runtime& Loader() { return *GoogleSheetProcess_Runtime::Instance; }
    static DataFileDates DatesOf(std::string_view name)
    {
        const std::vector<DataFileDates> all = DataFileDates::All();
        const auto found = std::ranges::find(all, name, &DataFileDates::name);
        return found == all.end() ? DataFileDates() : *found;
    }
    Texts CloseMessages()
    {
        Texts told;
        // The step after each box lets a waiting one come up, so the texts are gathered in the
        // order shown.
        for (; IsShown<WindowMessageBox>(); host.Step())
        {
            told.push_back(WindowMessageBox::sInstance->labelText->Text());
            WindowMessageBox::sInstance->OnClick_Hide();
        }
        return told;
    }

    LogCapture log;
    TestFolder own;
    // Members are built in the order they stand here: folders needs own, and server writes its
    // logs under folders. On the way out the order is reversed, so the host goes before the
    // server.
    const Folders folders = GameFolders() = {SourceFolder() / "content", own.path, own.path / "cache"};
    SheetServer server;
    Host host;
};

TEST_F(DataLoader, ComparesFetchesAndStartsTheGame)
{
    Open();
    EXPECT_EQ(CloseMessages(), Texts{});
    EXPECT_EQ(Loader().popupListGameDataFile->Value(), "content - conte ~ ntent");
    const DataFileDates story = DatesOf("StoryEncounterScript_English");
    EXPECT_TRUE(story.file && story.local.empty() && !story.server.empty());
    EXPECT_EQ(Loader().grid->object->Children().size(), DataFileDates::All().size());

    Loader().OnClick_Language();
    EXPECT_TRUE(IsShown<WindowLanguage>());
    EXPECT_TRUE(WindowLanguage::sInstance->OnBackKey());

    Loader().GetGameDataTable("UnitTable");
    Settle();
    // The fetched table's dates agree now, while the EnemyTable, which nobody asked for, still
    // differs.
    EXPECT_FALSE(DatesOf("UnitTable").Differs());
    EXPECT_TRUE(DatesOf("EnemyTable").Differs());
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("UnitTable.txt"),
              ReadFile(folders.content / "tables" / "UnitTable.json"));

    Loader().toggleAlwaysGamedataDownload->Set(true);
    Loader().toggleCheat->Set(true);
    Loader().inputPlayerID->SetValue("player");
    Loader().toggleBattleView->Set(true);
    Loader().OnClickStartGame();
    const auto hasLeft = [] { return !GoogleSheetProcess_Runtime::Instance; };
    // Settle can't be used here, because it asks the loader, which is gone once the game starts.
    // 20000 steps with 1 ms of sleep each give it at least 20 seconds.
    for (int i = 0; i < 20000 && !hasLeft(); ++i)
    {
        host.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(hasLeft()) << log.Text();
    EXPECT_TRUE(std::ranges::none_of(GameDataManager::Instance().gameDataTableList,
                                     [](const auto& table) { return table.updateDate.empty(); }));
    EXPECT_EQ(GameDataManager::Instance().gameDataFileList.size(), 4u);
    EXPECT_FALSE(ConsoleManager::noCheat);
    host.Step(3);
    EXPECT_TRUE(Panel_BattleView::sInstance && Panel_BattleView::sInstance->object->IsActive()) << log.Text();
    EXPECT_EQ(log.Count("sesame"), 0) << "the password is nobody's business";
}

TEST_F(DataLoader, LeavesTheDataOfTheJourneyThatLedThere)
{
    // Both are left on as if from before: opening the loader has to turn linking off, but take
    // over the cheats.
    FileHelper::linkOtherFiles = true;
    UpdateGameDataManager::allowsCheats = true;
    Open();
    EXPECT_FALSE(FileHelper::linkOtherFiles);
    EXPECT_TRUE(Loader().toggleCheat->Value()) << "the game was started with --cheats";
    // The fixture's destructor doesn't reset this one, so the test does.
    UpdateGameDataManager::allowsCheats = false;
    Loader().OnClickGetAllMode();
    EXPECT_EQ(GameModes::ModeList.size(), GameDataManager::Instance().gameModeDict.size());
    EXPECT_GT(GameModes::ModeList.size(), 3u);
}

TEST_F(DataLoader, TellsOnceThatTheServerIsBroken)
{
    const std::string broken[] = {"", "<html>Bad gateway</html>", "PASS_ERROR"};
    for (const std::string& reply : broken)
    {
        // One box is expected, however many questions get this reply while the scene opens.
        server.answer = [&](const auto&) { return reply; };
        Open();
        EXPECT_EQ(CloseMessages().size(), 1u) << reply;
    }
}

TEST_F(DataLoader, RefusesDamagedTables)
{
    Open();
    Loader().GetGameDataTable("UnitTable");
    Settle();
    // A good copy is stored first; each bad reply then has to leave it untouched.
    const auto kept = FileHelper::readStringFromGamedataFile("UnitTable.txt");
    // In turn: data cut off in the middle, no data after the end mark, another table than was
    // asked for, no end mark, and another kind of reply.
    const std::string replies[] = {"GAMEDATATABLE UnitTable_ENDTYPE\n[{\"id\": \"cu",
                                   "GAMEDATATABLE UnitTable_ENDTYPE\n", "GAMEDATATABLE EnemyTable_ENDTYPE\n[]",
                                   "GAMEDATATABLE UnitTable", "GAMEDATA_FILE_UPDATEDATE 2024"};
    for (const std::string& reply : replies)
    {
        server.answer = [&](const auto&) { return reply; };
        Loader().GetGameDataTable("UnitTable");
        Settle();
        EXPECT_EQ(CloseMessages().size(), 1u) << reply;
        EXPECT_EQ(FileHelper::readStringFromGamedataFile("UnitTable.txt"), kept) << reply;
    }
}
