#include "TestRun.h"
#include "engine/core/Settings.h"
#include "runstate/SafeModeManager.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

TEST(GameModes, AreEarnedDuringARunAndKept)
{
    TestRun game;
    GameSettings().DeleteAll();
    game.tables.BuiltIn("GameModeTable", R"([{"id": "MODE_Open", "condition_HasNotTags": ["never"]},
        {"id": "MODE_Kind", "condition_tags": ["kind", "kind"], "condition_HasNotTags": ["cruel"]},
        {"id": "MODE_Rich", "condition_tags": ["$gold"]}])");
    UserDataManager& run = game.Start();
    GameModes::LoadMode();
    GameModes::viewNewMode.clear();
    GameModes::ClearNewModeInfo();
    GameModes::SetMode("MODE_Rich", false);
    EXPECT_EQ(GameModes::ModeList, Texts{"MODE_Open"});

    run.SetGold(0);
    run.AddTagCount("cruel", 1);
    run.AddTagCount("kind", 1);
    run.AddTagCount("kind", 1);
    EXPECT_FALSE(GameModes::HasMode("MODE_Kind"));
    run.SubTagCount("cruel", 1);
    run.SetGold(5);
    Explore().speedCheckMode = true;
    run.AddTagCount("other", 1);
    EXPECT_FALSE(GameModes::HasMode("MODE_Kind")) << "measuring the graphics earns nothing";
    Explore().speedCheckMode = false;
    run.AddTagCount("other", 1);
    run.AddTagCount("other", 1);
    EXPECT_EQ(GameModes::viewNewMode, (Texts{"MODE_Kind", "MODE_Rich"}));
    EXPECT_EQ(GameModes::GetAndDeleteNoewModeInfo(), "MODE_Kind,MODE_Rich") << "each once";
    EXPECT_EQ(GameModes::GetNewModeInfo(), "");

    GameModes::LoadMode();
    EXPECT_EQ(GameModes::ModeList, (Texts{"MODE_Open", "MODE_Kind", "MODE_Rich"})) << "in the order of the table";
    GameModes::SetMode("MODE_Rich", true);
    GameModes::ClearAllMode();
    EXPECT_EQ(GameModes::ModeList, Texts{"MODE_Open"}) << "also what was given twice";
    GameModes::LoadMode();
    EXPECT_EQ(GameModes::ModeList, Texts{"MODE_Open"});
}

class Restarts : public testing::Test
{
protected:
    using Safe = SafeModeManager;
    Restarts()
    {
        Safe::Restarts(1);
        Safe::inGameSafeModeExcute_ChapterList.clear();
        Safe::InitSafeMode();
    }
    ~Restarts() override { Safe::InitSafeMode(); }
};

TEST_F(Restarts, AreDueAtTheCampsThatTheLimitsName)
{
    Safe::playBattleCount = Safe::playChapaterCount = 9;
    EXPECT_FALSE(Safe::CheckCamp(2, true, true)) << "not by themselves";
    Safe::safeMode = true;
    EXPECT_FALSE(Safe::CheckCamp(2, true, true)) << "without limits";

    Safe::safeMode_BattleCountInChapters = {3, 10};
    EXPECT_TRUE(Safe::CheckCamp(1, false, false));
    EXPECT_FALSE(Safe::CheckCamp(1, true, true)) << "never at the very first site";
    EXPECT_FALSE(Safe::CheckCamp(2, false, false));
    EXPECT_FALSE(Safe::CheckCamp(3, false, false));
    Safe::playBattleCount = 10;
    EXPECT_FALSE(Safe::CheckCamp(2, true, false)) << "before the chapter's story was told";
    EXPECT_TRUE(Safe::CheckCamp(2, true, true));

    Safe::safeMode_Chapters = {3};
    EXPECT_TRUE(Safe::CheckCamp(3, true, true));
    Safe::Restarts(3);
    EXPECT_FALSE(Safe::CheckCamp(3, true, true)) << "once for each chapter";
    Safe::safeMode_MaxPlayChapter = 2;
    Safe::playChapaterCount = 1;
    EXPECT_FALSE(Safe::CheckCamp(3, true, true));
    EXPECT_TRUE(Safe::CountLobbyReturn()) << "the chapter that comes next would reach the limit";
    Safe::playChapaterCount = 2;
    EXPECT_TRUE(Safe::CheckCamp(3, true, true));
}

TEST_F(Restarts, AreDueAfterSomeReturnsToTheLobby)
{
    Safe::safeMode = true;
    Safe::safeMode_MaxLobbyCount = 3;
    Safe::safeMode_MaxPlayChapter = 1;
    EXPECT_FALSE(Safe::CountGameClear()) << "after a cleared run chapters don't count beside returns";
    EXPECT_TRUE(Safe::CountLobbyReturn());
    EXPECT_TRUE(Safe::CountGameClear());
    Safe::Restarts(1);
    EXPECT_FALSE(Safe::CountGameClear());
}
