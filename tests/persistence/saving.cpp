#include "Patience.h"
#include "area/PlayData_Area.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "framework/ConsoleManager.h"
#include "persistence/AchievementManager.h"
#include "persistence/AutoSave.h"
#include "persistence/JourneyFiles.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "persistence/SlainFoes.h"
#include "runstate/TestRun.h"
#include "runstate/TutorialState.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <sys/resource.h>

namespace fs = std::filesystem;

// Every file that the game writes takes its place by this call.
static std::function<void()> beforeWrite;
int rename(const char* from, const char* to) noexcept
{
    if (beforeWrite)
        beforeWrite();
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

// A run that rests at the first site of its map.
class SavedRuns : public testing::Test
{
protected:
    SavedRuns()
    {
        game.Start();
        Explore().currentArea = std::make_shared<PlayData_Area>("nowhere");
        auto site = std::make_unique<PlayData_SiteInArea>();
        site->uniqueInstanceID = 1;
        Explore().currentArea->allSiteInAreaList.push_back(std::move(site));
        Explore().currentSite = Explore().currentArea->allSiteInAreaList[0].get();
        Explore().phase = Phase::Camp;
        SaveLoadHelper::DeleteSave(slot);
    }
    ~SavedRuns() override
    {
        SaveLoadHelper::DeleteSave(slot);
        Tutorial() = {};
        Explore() = {};
    }

    void Camp(int gold) // the run is told apart by its gold
    {
        game.run->SetGold(gold);
        SaveLoadHelper::Save(false, slot);
    }
    int SavedGold() const // -1: there is no run
    {
        SavedAllData data;
        return SaveLoadHelper::LoadData(slot, data) == eSaveState::GOOD ? data.userDataManager.mGold : -1;
    }

    // Until it goes nothing fits on the disk.
    struct FullDisk
    {
        FullDisk()
        {
            std::signal(SIGXFSZ, SIG_IGN);
            getrlimit(RLIMIT_FSIZE, &before);
            const rlimit full{16, before.rlim_max};
            setrlimit(RLIMIT_FSIZE, &full);
        }
        ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }
        rlimit before;
    };

    static constexpr std::string_view slot = SaveLoadHelper::kSlot;
    TestRun game;
    Host host{{.settingsInMemory = false}};
};

TEST_F(SavedRuns, ReachTheDiskWithoutAnybodyWaiting)
{
    AutoSave::SetAutoSave_AddMoveCount();
    Camp(5);
    EXPECT_TRUE(ComesTrue([] { return SaveFile(slot).State() != eSaveState::NONE; }));
    EXPECT_TRUE(SaveLoadHelper::IsSaved(slot)) << "the process may be killed now";
    EXPECT_EQ(SavedGold(), 5);
    EXPECT_EQ(AutoSave::GetAutoSave_MoveCount(), 1) << "the player hasn't seen it";
    EXPECT_TRUE(SaveLoadHelper::ProcessSave()); // the focus is lost
    EXPECT_EQ(AutoSave::GetAutoSave_MoveCount(), 0);

    GameSettings().SetInt("achievement_first", 1);
    Camp(6);
    EXPECT_NE(ReadFile(GameFolders().data / "settings.json")->find("achievement_first"), std::string::npos)
        << "what came before a save isn't earned again after it";
    game.run->SetGold(7);
    Explore().phase = Phase::March;
    SaveLoadHelper::Save(true, slot);
    EXPECT_EQ(SavedGold(), 6) << "on the way the last camp counts";
}

TEST_F(SavedRuns, OutlastTheSettings)
{
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());
    GameSettings().DeleteAll();
    SaveLoadHelper::SettleAtStart(slot);
    EXPECT_TRUE(SaveLoadHelper::IsSaved(slot));
    SaveLoadHelper::DeleteSave(slot);
    SaveLoadHelper::SettleAtStart(slot);
    EXPECT_FALSE(SaveLoadHelper::IsSaved(slot));
}

TEST_F(SavedRuns, EndWithTheRun)
{
    Camp(5);
    SaveLoadHelper::DeleteSave(slot);
    Explore().phase = Phase::Over;
    EXPECT_TRUE(SaveLoadHelper::ProcessSave());
    EXPECT_FALSE(SaveLoadHelper::Save(true, slot));
    host.Step(3);
    EXPECT_FALSE(SaveLoadHelper::IsSaved(slot));
    EXPECT_EQ(SavedGold(), -1);
}

TEST_F(SavedRuns, StayWhenThereIsNoneToTakeTheirPlace)
{
    Camp(5);
    Tutorial().tutorialIdx = 0;
    Camp(6);
    Tutorial().tutorialIdx = 1;
    Explore().currentSite = {};
    Camp(8); // as in the lobby
    EXPECT_TRUE(SaveLoadHelper::ProcessSave());
    EXPECT_EQ(SavedGold(), 5);
}

TEST_F(SavedRuns, OutlastAFullDisk)
{
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());
    const fs::path folder = GameFolders().data / "saves", aside = GameFolders().data / "aside";
    fs::rename(folder, aside);
    ASSERT_TRUE(WriteFileAtomically(folder, "nothing fits in here"));
    Camp(6);
    EXPECT_FALSE(SaveLoadHelper::ProcessSave());
    fs::remove(folder);
    fs::rename(aside, folder);
    EXPECT_EQ(SavedGold(), 5);
    EXPECT_TRUE(SaveLoadHelper::ProcessSave()) << "there is room again, and it still waits";
    EXPECT_EQ(SavedGold(), 6);
}

// What it has earned lies on the disk before it is gone, or at the latest in its place.
TEST_F(SavedRuns, EndWithAllThatTheyEarnedAlsoOnAFullDisk)
{
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());
    GameSettings().SetInt("achievement_first", 1);
    auto disk = std::make_optional<FullDisk>();
    bool wasThere = false;
    Settings::onWrite = [&](bool isDone) {
        wasThere = wasThere || (!isDone && SavedGold() == 5);
        disk.reset(); // what the save takes is room enough
    };
    SaveLoadHelper::DeleteSave(slot);
    Settings::onWrite = nullptr;
    EXPECT_TRUE(wasThere);
    EXPECT_FALSE(SaveLoadHelper::IsSaved(slot));
    EXPECT_NE(ReadFile(GameFolders().data / "settings.json")->find("achievement_first"), std::string::npos);
}

// At each moment a kill leaves the run as it was, or its end with all that it earned.
TEST_F(SavedRuns, EndInOneMoment)
{
    const fs::path data = GameFolders().data, left = data / "left";
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());
    GameSettings().SetInt("achievement_first", 1);
    Settings::onWrite = [&](bool) {
        if (!fs::exists(left))
            fs::copy(data / "saves", left);
    };
    SaveLoadHelper::DeleteSave(slot);
    Settings::onWrite = nullptr;

    fs::remove_all(data / "saves");
    fs::rename(left, data / "saves");
    Settings& settings = GameSettings();
    settings = Settings(data / "settings.json.bak"); // as they were then
    EXPECT_EQ(settings.GetInt("achievement_first"), 1);
    SaveLoadHelper::SettleAtStart(slot);
    EXPECT_FALSE(SaveLoadHelper::IsSaved(slot));
    EXPECT_EQ(SavedGold(), -1);
}

// Whoever goes on from an earlier camp fights again what came after it.
TEST_F(SavedRuns, CountEachFoeOnceWheneverTheGameIsKilled)
{
    game.tables.BuiltIn("AchievementTable", R"([
        {"id": "wolves", "enum_check_type": "ENEMYTAGKILL", "check_value": ["wolf", "99"]}])");
    game.Start();
    AchievementManager::Dispose();
    SlainFoes::Begin({});
    game.run->SetGold(0); // one for each wolf
    const auto fight = [this] {
        game.run->killEnemyTagCountDict_thisBattle = {{"wolf", 1}};
        AchievementManager::Instance().CheckAndProcessInBattle();
        game.run->SetGold(game.run->gold() + 1);
    };
    const auto save = [](bool direct) { return SaveLoadHelper::Save(direct, slot) && SaveLoadHelper::ProcessSave(); };
    const std::pair<const char*, std::function<void()>> stops[] = {{"a camp", [&] { EXPECT_TRUE(save(false)); }},
                                                                   {"save and leave", [&] { EXPECT_TRUE(save(true)); }},
                                                                   {"a store",
                                                                    [&] {
                                                                        Explore().phase = Phase::Site;
                                                                        Explore().playing = Playing::Store;
                                                                        EXPECT_TRUE(save(true));
                                                                    }},
                                                                   {"two camps, the first of them still being written",
                                                                    [&] {
                                                                        SaveLoadHelper::Save(false, slot);
                                                                        fight();
                                                                        EXPECT_TRUE(save(false));
                                                                    }},
                                                                   {"the end", [&] {
                                                                        SlainFoes::Keep(SlainFoes::Reached());
                                                                        SaveLoadHelper::DeleteSave(slot);
                                                                    }}};

    ASSERT_TRUE(save(true));
    const fs::path data = GameFolders().data, moments = data.parent_path() / "moments";
    for (const auto& [stop, saveThere] : stops)
    {
        SCOPED_TRACE(stop);
        fight();
        fight();
        int count = 0;
        beforeWrite = [&] { fs::copy(data, moments / ToText(count++), fs::copy_options::recursive); };
        fs::create_directories(moments);
        saveThere();
        beforeWrite = nullptr;
        EXPECT_GT(count, 1);

        const Settings now = GameSettings();
        for (int moment = 0; moment < count; ++moment)
        {
            GameFolders().data = moments / ToText(moment);
            GameSettings() = Settings(GameFolders().data / "settings.json");
            AchievementManager::Dispose();
            SaveLoadHelper::SettleAtStart(slot);
            const int wolves = SaveLoadHelper::IsSaved(slot) ? SavedGold() : game.run->gold();
            EXPECT_EQ(AchievementManager::Instance().GetAchievement_Value("wolves"), wolves) << moment;
        }
        GameFolders().data = data;
        GameSettings() = now;
        AchievementManager::Dispose();
        fs::remove_all(moments);
    }
    SlainFoes::Begin({});
}

// The lessons may be begun over a saved run. Until they are saved in its place it goes on with what it began with.
TEST_F(SavedRuns, ChangeTogetherWithTheirTables)
{
    ConsoleManager::noLinkRecentData = true;
    const auto begin = [this](const std::string& version) {
        game.tables.Cached("UnitTable", version);
        JourneyFiles::Begin();
    };
    const auto tablesOfSaved = [] {
        SavedAllData data;
        SaveLoadHelper::LoadData(slot, data);
        JourneyFiles::Continue(data.isSecondSet);
        const std::string read = FileHelper::readStringFromGamedataFile("UnitTable.txt").value_or("none");
        JourneyFiles::ReadNewest();
        return read;
    };
    game.tables.BuiltIn("UnitTable", "[]");
    begin("[1]");
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());

    const fs::path folder = GameFolders().data / "saves", aside = GameFolders().data / "aside";
    for (const bool areCopiesKept : {false, true})
    {
        begin("[2]");
        std::optional<FullDisk> disk;
        if (!areCopiesKept)
            disk.emplace();
        else
        {
            fs::rename(folder, aside);
            ASSERT_TRUE(WriteFileAtomically(folder, "nothing fits in here"));
        }
        Camp(6);
        EXPECT_FALSE(SaveLoadHelper::ProcessSave());
        disk.reset();
        if (areCopiesKept)
        {
            fs::remove(folder);
            fs::rename(aside, folder);
        }
        EXPECT_EQ(SavedGold(), 5);
        EXPECT_EQ(tablesOfSaved(), "[1]") << areCopiesKept;
    }
    for (const char* version : {"[3]", "[4]"})
    {
        begin(version);
        Camp(6);
        EXPECT_TRUE(SaveLoadHelper::ProcessSave());
        EXPECT_EQ(tablesOfSaved(), version);
    }
    ConsoleManager::noLinkRecentData = false;
}

TEST_F(SavedRuns, TellWhyTheyCantBeRead)
{
    SavedAllData data;
    EXPECT_EQ(SaveLoadHelper::LoadData(slot, data), eSaveState::NONE);
    Camp(5);
    ASSERT_TRUE(SaveLoadHelper::ProcessSave());
    const fs::path file = GameFolders().data / "saves" / "autosave3.save";
    const std::string good = ReadFile(file).value();
    for (const std::string& bytes : {std::string(), good.substr(0, good.size() / 2), std::string("LWSAVE")})
    {
        WriteFileAtomically(file, bytes);
        EXPECT_EQ(SaveLoadHelper::LoadData(slot, data), eSaveState::DAMAGED);
        EXPECT_TRUE(SaveLoadHelper::IsSaved(slot)) << "who sets out anew is asked";
        EXPECT_EQ(ReadFile(file), bytes) << "it is kept";
    }
}

struct MovesCase
{
    bool option;
    int chapter;
    bool firstSite;
    int moves, limit;
    bool expected;
};

TEST_F(SavedRuns, AreShownAtSomeCamps)
{
    game.tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "autoSave_MoveCount": 3},
        {"id": "rarely", "autoSave_MoveCount": 0}])");
    game.Start();
    PlayData_SiteInArea before;
    for (const MovesCase& given : {MovesCase{false, 2, true, 9, 3, false}, MovesCase{true, 2, true, 0, 3, true},
                                   MovesCase{true, 1, true, 2, 3, false}, MovesCase{true, 1, true, 3, 3, true},
                                   MovesCase{true, 2, false, 2, 3, false}, MovesCase{true, 2, false, 9, 0, false}})
    {
        game.run->Init({}, given.limit ? "player" : "rarely");
        game.run->chapter = given.chapter;
        Explore().currentSite->prevSite = given.firstSite ? nullptr : &before;
        AutoSave::SetAutoSave(given.option);
        AutoSave::SetAutoSave_RestMoveCount();
        for (int i = 0; i < given.moves; ++i)
            AutoSave::SetAutoSave_AddMoveCount();
        EXPECT_EQ(AutoSave::IsAutoSaveTiming(), given.expected) << given.chapter << " " << given.moves;
    }
}
