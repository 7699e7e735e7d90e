/*
 * Checks the gamedata files on disk: their cipher and packing, the saved lists of tables and
 * files, the snapshot that a run reads, and the copies of built-in files. Tests that need a folder
 * create a TestTables first, because its constructor points GameFolders at its own folder and
 * disposes of the registry. They then write tables, call GameDataManager or FileHelper, and read
 * the result back.
 */
#include "TestTables.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/services/Cipher.h"
#include "gamedata/BuiltInFiles.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>

namespace fs = std::filesystem;

// A sample from outside pins the format. A round trip alone would still pass if EncryptStr and
// DecryptStr changed together.
TEST(DataFiles, ReadWhatOtherToolsWrite)
{
    // Made with zlib, base64 and "openssl enc -aes-256-ecb".
    auto file = FromBase64("zWXTeYwAr/cbq2ulcWzZLqxH9QxZDh1S0YfhPW/OjD4GHlcyCqCgQOgqr6enUoDboAt7rV0h8BtHnwH2nUzcVw==");
    EXPECT_EQ(FileHelper::DecryptStr(*file), R"([{"id":"hello","Korean":"안녕"}])");
}

TEST(DataFiles, KeepTheirTextButForAFirstCharacterThatOpensNothing)
{
    // A first character that opens no JSON is dropped, so "x[1]" becomes "[1]". The byte order
    // mark is three bytes but one character, and all three must go. An empty text comes back
    // empty, not as nullopt.
    const std::pair<std::string, std::string> cases[] = {
        {"[1]", "[1]"}, {"{\"a\": \"안녕\"}", "{\"a\": \"안녕\"}"}, {"\xEF\xBB\xBF[1]", "[1]"}, {"x[1]", "[1]"},
        {"", ""},
    };
    for (const auto& [text, kept] : cases)
        EXPECT_EQ(FileHelper::DecryptStr(FileHelper::EncryptStr(text)), kept);
}

TEST(DataFiles, TheKeyIsASetting)
{
    std::string withDefault = FileHelper::EncryptStr("[1]");
    GameSettings().SetText("DataFileKey", std::string(32, '7'));
    // The wrong key must give nullopt and not garbled text. Deleting the setting below brings the
    // default key back, and the first text opens again.
    EXPECT_EQ(FileHelper::DecryptStr(withDefault), std::nullopt);
    EXPECT_EQ(FileHelper::DecryptStr(FileHelper::EncryptStr("[1]")), "[1]");
    GameSettings().Delete("DataFileKey");
    EXPECT_EQ(FileHelper::DecryptStr(withDefault), "[1]");
}

TEST(DataFiles, ADownloadCannotGrowWithoutLimit)
{
    std::string bomb = Compress(std::string(1 << 20, 'a'));
    // The limit is inclusive: 1048576 bytes unpack with a limit of 1048576 but not with 1048575.
    // Half a stream gives nullopt, not the half that could be unpacked.
    EXPECT_EQ(Decompress(bomb, (1 << 20) - 1), std::nullopt);
    EXPECT_EQ(Decompress(bomb, 1 << 20)->size(), 1u << 20);
    EXPECT_EQ(Decompress(std::string_view(bomb).substr(0, bomb.size() / 2)), std::nullopt);
}

TEST(DataFiles, ListsRememberWhatWasSaved)
{
    TestTables tables;
    GameDataManager& data = GameDataManager::Instance();
    EXPECT_EQ(data.GetLastedDataVer(), "<Unknown>");
    data.SaveGameDataTable("UnitTable", "2023-01-01", "[]", {"set", "sheet"});
    // A second save under the same name replaces the whole entry: one entry stays, and its
    // dataName is empty instead of "set".
    data.SaveGameDataTable("UnitTable", "2024-03-01", "[]");
    data.SaveGameDataFile("StoryEncounterScript", "2023-12-24", "{}");
    // This isn't the latest date, as UnitTable was saved with 2024-03-01.
    EXPECT_EQ(data.GetLastedDataVer(), "2023-12-24");
    // Emptying the list in memory proves that the refresh takes it from the disk.
    data.gameDataTableList.clear();
    data.RefreshGameDataTableList();
    ASSERT_EQ(data.gameDataTableList.size(), 1u);
    EXPECT_EQ(data.gameDataTableList[0].updateDate, "2024-03-01");
    EXPECT_EQ(data.gameDataTableList[0].dataName, "");
    EXPECT_EQ(ToJson(data.gameDataFileList),
              R"([{"fileName":"StoryEncounterScript","updateDate":"2023-12-24","dataName":"","dataID":""}])");

    data.AllClearGamedataTable();
    EXPECT_FALSE(FileHelper::ExistsGamedataFile("UnitTable.txt"));
    EXPECT_TRUE(data.gameDataTableList.empty());
    // The version in front is cut off and the rows stay an array. With a version and no rows the
    // result is an empty text.
    EXPECT_EQ(GetJsonAndVerDataForGameData(R"(["v1.2",{"id":"a"}])"), R"([{"id":"a"}])");
    EXPECT_EQ(GetJsonAndVerDataForGameData(R"(["v1.2"])"), "");
}

TEST(DataFiles, AListOfUpdatesHasAnEnd)
{
    std::vector<GameDataTableInfo> list;
    for (int i = 0; i < 3000; ++i)
        list.push_back({"Spring_" + ToText(i), "2027-01-01", "", ""});
    EXPECT_EQ(ReadTableInfos(ToJson(list))->size(), 500u) << "the player waits for each of them";
}

TEST(DataFiles, NamesFromOutsideStayInTheFolder)
{
    TestTables tables;
    GameDataManager& data = GameDataManager::Instance();
    fs::path outside = tables.folder / "data" / "precious.txt";
    WriteFileAtomically(outside, "kept");
    // The name that climbs out is tried in the saved list, then in a save, a delete and a read.
    // The file outside must survive them all, and the clearing at the end too.
    tables.Cached("gamedatalist", R"([{"tableName": "../precious", "updateDate": "1"}, {"tableName": "UnitTable"}])");
    tables.Cached("UnitTable", "[]");
    data.RefreshGameDataTableList();
    EXPECT_EQ(data.gameDataTableList.size(), 1u);
    EXPECT_FALSE(data.SaveGameDataTable("../precious", "1", "[]"));
    FileHelper::deleteStringFromGamedataFile("../precious.txt");
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("../precious.txt"), std::nullopt);
    data.AllClearGamedataTable();
    EXPECT_EQ(ReadFile(outside), "kept");
}

TEST(DataFiles, ARunKeepsReadingItsSnapshot)
{
    TestTables tables;
    tables.Cached("UnitTable", R"([{"id": "old"}])");
    // SkillTable has no file here, which must not keep UnitTable from being copied.
    FileHelper::MakeOtherFiles({"UnitTable", "SkillTable"}, true);
    tables.Cached("UnitTable", R"([{"id": "new"}])");
    FileHelper::linkOtherFiles = true;
    EXPECT_TRUE(tables.Load().GetUnitData("old", false));
    FileHelper::linkOtherFiles = false;
    EXPECT_TRUE(tables.Load().GetUnitData("new", false));
    FileHelper::linkOtherFiles = true;
    // With the snapshot gone a read finds nothing. It must not fall back on UnitTable.txt, which
    // holds the new rows.
    FileHelper::deleteStringFromGamedataFile("saved_UnitTable.txt");
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("UnitTable.txt"), std::nullopt);
}

// Tables of two versions would mix.
TEST(DataFiles, ASnapshotThatFindsNoRoomLeavesNoOlderOneBehind)
{
    TestTables tables;
    tables.Cached("UnitTable", R"([{"id": "old"}])");
    FileHelper::MakeOtherFiles({"UnitTable"}, true);
    tables.Cached("UnitTable", R"([{"id": "new"}])");
    // By default this signal ends the process when a file outgrows the limit. Ignored, it lets the
    // write fail with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit drops to 16 bytes. The hard one stays, since a process without
    // privileges couldn't raise it again.
    const rlimit full{16, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    FileHelper::MakeOtherFiles({"UnitTable"}, true);
    setrlimit(RLIMIT_FSIZE, &before);
    FileHelper::linkOtherFiles = true;
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("UnitTable.txt"), std::nullopt);
}

TEST(DataFiles, DamagedPackedStoriesAreReadAsTheyWereWritten)
{
    TestTables tables;
    WriteFileAtomically(tables.folder / "content/stories/common/ko.story", "== greeting\n안녕\n");
    WriteFileAtomically(tables.folder / "content/stories/common/en.story", "== greeting\nHello\n");
    const std::string script = ReadBuiltInFile("StoryEncounterScript_English").value();
    // Set only after the script was read, so that the expected text comes from the .story files.
    GameFolders().packed = tables.folder / "packed";
    const std::string packed = FileHelper::EncryptStr(script);
    // Cuts the file to about half, but at a multiple of 16 bytes, the AES block: 96 bytes would
    // become 48.
    WriteFileAtomically(tables.folder / "packed/StoryEncounterScript_English.bytes",
                        packed.substr(0, packed.size() / 32 * 16));
    GameDataManager& data = GameDataManager::Instance();
    data.selectLanguage = eLanguages::ENGLISH;
    // Two loads may leave only one line about the damage in the log.
    for (int start = 0; start < 2; ++start)
        data.AllLoadGameDataTable(true);
    EXPECT_EQ(data.storyEncounterScript, script);
    EXPECT_EQ(tables.log.Count("is damaged"), 1);
}

TEST(DataFiles, TheGamesOwnFilesReplaceOlderCopiesButNoDownloads)
{
    TestTables tables;
    tables.BuiltIn("UnitTable", "[1]");
    tables.BuiltIn("SkillTable", "[1]");
    GameDataManager& data = GameDataManager::Instance();
    data.SaveGameDataTable("SkillTable", "2024", "[2]");
    // True means that a copy was made: the first time, and again once the built-in text changes
    // from [1] to [3]. SkillTable was saved as a download, so its [2] stays.
    EXPECT_TRUE(data.CopyBuiltInFile("UnitTable"));
    EXPECT_FALSE(data.CopyBuiltInFile("UnitTable"));
    tables.BuiltIn("UnitTable", "[3]");
    EXPECT_TRUE(data.CopyBuiltInFile("UnitTable"));
    EXPECT_FALSE(data.CopyBuiltInFile("SkillTable"));
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("UnitTable.txt"), "[3]");
    EXPECT_EQ(FileHelper::readStringFromGamedataFile("SkillTable.txt"), "[2]");
}
