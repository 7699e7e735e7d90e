#include "engine/Notes.h"
#include "engine/core/PlayerFolder.h"

#include <cmath>
#include <csignal>
#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>
#include <limits>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

class FilesTest : public testing::Test
{
protected:
    FilesTest() { fs::create_directories(folder); }
    ~FilesTest() override { fs::remove_all(folder); }

    std::vector<std::string> Names() const
    {
        std::vector<std::string> names;
        for (const auto& entry : fs::directory_iterator(folder))
            names.push_back(entry.path().filename());
        std::sort(names.begin(), names.end());
        return names;
    }

    fs::path folder = GameFolders().data / "files";
    fs::path file = folder / "settings.json";
    LogCapture log;
};

TEST_F(FilesTest, PlainNamesAreNeverPaths)
{
    for (const char* name : {"battle", "Unit_01", "a.b-c", "x.json"})
        EXPECT_TRUE(IsPlainName(name)) << name;
    for (const char* name : {"", ".", "..", ".hidden", "a/b", "../a", "a\\b", "a b", "a\nb", "é", "C:x"})
        EXPECT_FALSE(IsPlainName(name)) << name;
    EXPECT_FALSE(IsPlainName(std::string_view("a\0b", 3)));
    EXPECT_FALSE(IsPlainName(std::string(300, 'a')));
}

TEST_F(FilesTest, AreWrittenWholeOrNotAtAll)
{
    EXPECT_EQ(ReadFile(file), std::nullopt);
    EXPECT_EQ(ReadFile(folder), std::nullopt);
    std::string large(3'000'000, 'x');
    fs::path deep = folder / "deep" / "file";
    EXPECT_TRUE(WriteFileAtomically(deep, large));
    EXPECT_EQ(ReadFile(deep), large);

    EXPECT_TRUE(WriteFileAtomically(file, "one", true));
    EXPECT_TRUE(WriteFileAtomically(file, "two", true));
    EXPECT_TRUE(WriteFileAtomically(file, "three", true));
    EXPECT_EQ(ReadFile(file), "three");
    EXPECT_EQ(ReadFile(folder / "settings.json.bak"), "two");
    EXPECT_EQ(Names(), (std::vector<std::string>{"deep", "settings.json", "settings.json.bak"}));

    // A disk that takes no more.
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit tight{1000, before.rlim_max};
    auto ignored = signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &tight);
    EXPECT_FALSE(WriteFileAtomically(file, large, true));
    setrlimit(RLIMIT_FSIZE, &before);
    signal(SIGXFSZ, ignored);
    EXPECT_EQ(ReadFile(file), "three");
    EXPECT_EQ(log.Count("Can't write"), 1);
    EXPECT_FALSE(WriteFileAtomically("/sys/no/new/folder", "x"));
    EXPECT_EQ(log.Count("No such file"), 0) << "the folder couldn't be made, and that's the reason";
    EXPECT_EQ(Names(), (std::vector<std::string>{"deep", "settings.json", "settings.json.bak"}));
}

TEST_F(FilesTest, AreWholeWheneverTheGameIsKilled)
{
    const std::string contents[] = {std::string(300'000, 'a'), std::string(200'000, 'b')};
    for (const std::string& content : contents)
        ASSERT_TRUE(WriteFileAtomically(file, content, true));
    for (int round = 0; round < 10; ++round)
    {
        pid_t writer = fork();
        if (writer == 0)
            for (int i = 0;; ++i)
                WriteFileAtomically(file, contents[i % 2], true);
        std::this_thread::sleep_for(std::chrono::milliseconds(5 + 3 * round));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        for (const char* name : {"settings.json", "settings.json.bak"})
        {
            auto found = ReadFile(folder / name);
            EXPECT_TRUE(found == contents[0] || found == contents[1]) << name;
        }
    }
}

TEST_F(FilesTest, ContentIsFoundBesideTheProgramOrInTheSourceTree)
{
    fs::path program = folder / "build/release/bin/lanternwardens";
    fs::create_directories(program.parent_path());
    fs::create_directories(folder / "content");
    EXPECT_EQ(FindFolders(program.c_str()).content, folder / "content");
    fs::create_directories(program.parent_path() / "content");
    EXPECT_EQ(FindFolders(program.c_str()).content, program.parent_path() / "content");

    fs::create_directories(folder / "build/release/gamedata");
    EXPECT_EQ(FindFolders(program.c_str()).packed, folder / "build/release/gamedata");

    setenv("LANTERN_DATA", "/somewhere", 1);
    setenv("LANTERN_CONTENT", "/else", 1);
    EXPECT_EQ(FindFolders(program.c_str()).data, "/somewhere");
    EXPECT_EQ(FindFolders(program.c_str()).content, "/else");
    EXPECT_EQ(FindFolders(program.c_str()).packed, "") << "these tables belong to the other content";
    unsetenv("LANTERN_DATA");
    unsetenv("LANTERN_CONTENT");
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
    unsetenv("HOME");
    EXPECT_TRUE(FindFolders(program.c_str()).data.is_absolute());
    setenv("HOME", home.c_str(), 1);
    setenv("XDG_DATA_HOME", "/xdg", 1);
    EXPECT_EQ(FindFolders(program.c_str()).data, "/xdg/lanternwardens");
    unsetenv("XDG_DATA_HOME");
}

TEST_F(FilesTest, AToolWithoutTablesFailsAndSaysSo)
{
    const fs::path program = folder / "build/release/bin/players";
    fs::create_directories(program.parent_path());
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // else it would tidy up this test's folder
    EXPECT_EXIT(FindToolFolders(program.c_str()), testing::ExitedWithCode(1), "no tables");
    fs::create_directories(folder / "content/tables");
    EXPECT_EQ(FindToolFolders(program.c_str()).content, folder / "content");
}

TEST_F(FilesTest, SettingsComeBackAsTheyWere)
{
    const int smallest = std::numeric_limits<int>::min();
    {
        Settings settings(file);
        EXPECT_EQ(settings.GetInt("gold", smallest), smallest);
        EXPECT_EQ(settings.GetFloat("volume", 1), 1);
        EXPECT_EQ(settings.GetText("name", "nobody"), "nobody");
        EXPECT_TRUE(settings.Flush());
        EXPECT_FALSE(fs::exists(file)); // nothing to write
        settings.SetInt("gold", smallest);
        settings.SetFloat("volume", 0.3f);
        settings.SetFloat("whole", 2);
        settings.SetFloat("largest", std::numeric_limits<float>::max());
        settings.SetFloat("nothing", NAN);
        settings.SetText("name", "Elena \"등불\"\n\\");
        settings.SetText("broken", "a\xff");
        settings.SetInt("gone", 1);
        settings.Delete("gone");
        EXPECT_TRUE(settings.Flush());
    }
    Settings settings(file);
    EXPECT_EQ(settings.GetInt("gold"), smallest);
    EXPECT_EQ(settings.GetFloat("volume"), 0.3f);
    EXPECT_EQ(settings.GetFloat("whole"), 2);
    EXPECT_EQ(settings.GetFloat("largest"), std::numeric_limits<float>::max());
    EXPECT_EQ(settings.GetFloat("nothing", 5), 5);
    EXPECT_EQ(settings.GetText("name"), "Elena \"등불\"\n\\");
    EXPECT_EQ(settings.GetText("broken"), "a\uFFFD");
    EXPECT_FALSE(settings.Has("gone"));
    settings.DeleteAll();
    EXPECT_TRUE(settings.Flush());
    EXPECT_FALSE(Settings(file).Has("gold"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(FilesTest, SettingsCanBeEditedByHand)
{
    std::ofstream(file) << R"({"volume": 1, "gold": 2.9, "far": 99999999999, "list": [1], "password": true})";
    Settings settings(file);
    EXPECT_EQ(settings.GetFloat("volume"), 1);
    EXPECT_EQ(settings.GetInt("gold"), 2);
    EXPECT_EQ(settings.GetInt("far", 7), 7);
    EXPECT_EQ(settings.GetText("gold", "text"), "text");
    EXPECT_EQ(log.Count("\"list\""), 1);
}

TEST_F(FilesTest, DamagedSettingsAreKeptBesideAndTheGameStartsWithDefaults)
{
    for (const char* content : {"", "{\"password\": \"secret\", ", "[1]", "\0\0\0"})
    {
        std::ofstream(file, std::ios::trunc) << content;
        Settings settings(file);
        EXPECT_EQ(settings.GetInt("gold", 5), 5);
        EXPECT_TRUE(settings.IsLost()) << "the player is told";
        settings.SetInt("gold", 6);
        EXPECT_TRUE(settings.Flush());
        EXPECT_EQ(Settings(file).GetInt("gold"), 6);
    }
    EXPECT_EQ(ReadFile(folder / "settings.json.damaged2"), "{\"password\": \"secret\", ");
    EXPECT_EQ(log.Count("is damaged"), 4);
    EXPECT_EQ(log.Count(""), 4); // one line each
    EXPECT_EQ(log.Count("secret"), 0);

    fs::remove(file);
    std::ofstream(file.string() + ".bak", std::ios::trunc) << "{\"gol";
    EXPECT_TRUE(Settings(file).IsLost()) << "also if only a damaged one is left";
    EXPECT_TRUE(fs::exists(folder / "settings.json.bak.damaged"));
}

TEST_F(FilesTest, SettingsKeepTheFileBeforeThem)
{
    for (int gold : {1, 2})
    {
        Settings settings(file);
        settings.SetInt("gold", gold);
        EXPECT_TRUE(settings.Flush());
    }
    std::ofstream(file, std::ios::trunc) << "{\"gol";
    for (int start = 0; start < 2; ++start) // also if the first one ends before it writes
    {
        Settings settings(file);
        EXPECT_EQ(settings.GetInt("gold"), 1);
        EXPECT_FALSE(settings.IsLost());
    }
}

TEST_F(FilesTest, SettingsThatCantBeReadAreLeftAlone)
{
    fs::create_directories(file / "held"); // no program can read it as a file
    Settings settings(file);
    settings.SetInt("gold", 1);
    settings.Flush();
    EXPECT_EQ(Names(), std::vector<std::string>{"settings.json"});
    EXPECT_EQ(log.Count("can't be read"), 1);
}

TEST_F(FilesTest, OneGameHoldsThePlayersFolder)
{
    std::ofstream(folder / "settings.json.12-1.new") << "half";
    pid_t first = fork();
    if (first == 0)
    {
        const bool held = HoldPlayerFolder(folder);
        std::ofstream(folder / (held ? "held" : "refused"));
        pause();
    }
    while (!fs::exists(folder / "held") && !fs::exists(folder / "refused"))
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_FALSE(HoldPlayerFolder(folder));
    EXPECT_EQ(Names(), std::vector<std::string>{"held"}) << "what a killed game left is gone";
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);
    EXPECT_TRUE(HoldPlayerFolder(folder));
}

TEST_F(FilesTest, TheGameWritesTogetherWhatChangesWithinAMoment)
{
    Host::Options options;
    options.folders.data = folder / "data";
    fs::path file = options.folders.data / "settings.json";
    options.settingsInMemory = false;
    std::string id;
    {
        Host host(options);
        EXPECT_EQ(fs::status(options.folders.data).permissions(), fs::perms::owner_all); // passwords are settings too
        auto written = [&] { return Settings(file).GetInt("frame"); };
        Make<Doing>("a").onUpdate = [] { GameSettings().SetInt("frame", FrameCount()); };
        host.Step(20);
        EXPECT_EQ(written(), 1);
        host.Step(10);
        EXPECT_GT(written(), 20);
        host.Focus(false);
        host.Step();
        EXPECT_EQ(written(), 31) << "the system may end the game now";
        id = DeviceId();
        EXPECT_EQ(id.size(), 32u);
    }
    Host host(options); // what came after the last frame is kept too
    EXPECT_EQ(DeviceId(), id);
    EXPECT_EQ(GameSettings().GetInt("frame"), 31);
}

TEST_F(FilesTest, LogsFromEveryThreadReachTheListener)
{
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([] {
            for (int line = 0; line < 100; ++line)
                LogWarning("from a thread");
            LogErrorOnce("only once");
        });
    for (std::thread& thread : threads)
        thread.join();
    EXPECT_EQ(log.Count("from a thread"), 400);
    EXPECT_EQ(log.Count("only once"), 1);
}

} // namespace
