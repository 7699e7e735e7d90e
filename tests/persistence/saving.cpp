#include "area/PlayData_Area.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "persistence/AutoSave.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "runstate/TestRun.h"
#include "runstate/TutorialState.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace fs = std::filesystem;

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

    static constexpr std::string_view slot = SaveLoadHelper::kSlot;
    TestRun game;
    Host host;
};

TEST_F(SavedRuns, ReachTheDiskWithoutAnybodyWaiting)
{
    AutoSave::SetAutoSave_AddMoveCount();
    Camp(5);
    for (int i = 0; i < 2000 && SaveFile(slot).State() == eSaveState::NONE; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(5)); // the disk knows no virtual clock
    EXPECT_TRUE(SaveLoadHelper::IsSaved(slot)) << "the process may be killed now";
    EXPECT_EQ(SavedGold(), 5);
    EXPECT_EQ(AutoSave::GetAutoSave_MoveCount(), 1) << "the player hasn't seen it";
    EXPECT_TRUE(SaveLoadHelper::ProcessSave()); // the focus is lost
    EXPECT_EQ(AutoSave::GetAutoSave_MoveCount(), 0);

    Camp(6);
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
    SaveLoadHelper::FindAgain(slot);
    EXPECT_TRUE(SaveLoadHelper::IsSaved(slot));
    SaveLoadHelper::DeleteSave(slot);
    SaveLoadHelper::FindAgain(slot);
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
