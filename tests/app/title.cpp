/*
 * Plays the game through its scenes and checks what a player would see and hear. Each test
 * registers the game on a fresh Host, loads the title or a battle by name, steps until GameProcess
 * is no longer paused, and then clicks buttons by their names. The checks read the singletons,
 * Audio and the components on show. Managers and the SingleBattle settings are global, so the
 * settings are made before the scene loads and GameDataManager is disposed of at the end.
 */
#include "app/Register.h"
#include "app/SingleBattle.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/sound/Audio.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/GameOverScreen.h"
#include "screens/Panel_BattleView.h"
#include "screens/ResultAllGood.h"
#include "screens/UnitInfo_NameAndAddText.h"
#include "screens/WindowBattleResult.h"
#include "units/Unit.h"

#include <gtest/gtest.h>

TEST(Title, PlaysItsMusicAndAsksBeforeItLeaves)
{
    Host host;
    // Capturing starts before the game registers, so the exact comparison at the end covers
    // registration and loading too; one more logged line fails the test.
    LogCapture log;
    RegisterGame();
    LoadScene("title");
    host.Step(2);
    EXPECT_EQ(Audio::Music(), "introbgm");
    // No comes first and has to leave the game running with the box closed, which the checks at
    // the top of the second round prove; Yes then quits.
    for (const char* answer : {"labelText_Button_No", "labelText_Button_Yes"})
    {
        EXPECT_FALSE(IsShown<WindowMessageBox>());
        EXPECT_FALSE(host.HasQuit());
        host.Key("Escape");
        host.Step();
        EXPECT_TRUE(host.Click(answer));
    }
    EXPECT_TRUE(host.HasQuit());
    EXPECT_EQ(log.Text(), "soundmanager init !!\n");
    GameDataManager::Dispose();
}

TEST(Title, LeadsIntoBattlesAndBack)
{
    Host host;
    RegisterGame();
    LoadScene("title");
    host.Step(2);
    ASSERT_TRUE(host.Click("buttonBattle"));
    // The first way out has to lead into another battle, since the second round waits for one
    // without starting it from the title; the second way out ends at the title.
    for (const char* wayOut : {"button_SelectMode", "button_MainMenu"})
    {
        ASSERT_TRUE(host.StepUntil([] { return GameProcess::sInstance && !GameProcess::sInstance->pause(); }, 10));
        host.Step(5);
        EXPECT_EQ(Audio::Music(), "bgm");
        EXPECT_TRUE(host.Click("pauseButton"));
        EXPECT_TRUE(GameProcess::sInstance->pause());
        EXPECT_TRUE(host.Click("abandon") && host.Click("labelText_Button_Yes"));
        ASSERT_TRUE(host.StepUntil([] { return !FindComponents<GameOverScreen>().empty(); }, 10));
        EXPECT_TRUE(host.Click(wayOut));
        host.Step(30);
        EXPECT_TRUE(host.Click("tipSkipButton"));
        host.Step(2);
    }
    EXPECT_EQ(CurrentScene(), "title");
    GameDataManager::Dispose();
}

// The result tells how the party came out of it.
TEST(Title, ShowsWhatAWonBattleBrought)
{
    Host host;
    RegisterGame();
    SingleBattle::stageID = "moor_01";
    LoadScene("battle");
    host.Step(2);
    ASSERT_TRUE(host.StepUntil([] { return !GameProcess::sInstance->pause(); }, 10));
    const auto fallen = UserDataManager::sInstance->unitList.front();
    // Walks a copy of the list, as a death may change the original during the loop. Damage of hp +
    // 100 is enough whatever hp the unit has left.
    for (Unit* unit : std::vector(GameProcess::sInstance->battleUnitList))
        if (unit->playDataUniqueID == fallen->uniqueID)
            unit->SetDamage(unit->hp + 100, nullptr, true, false);
    host.Step(10);
    GameProcess::sInstance->OnClick_Clear();
    ASSERT_TRUE(host.StepUntil([] { return IsShown<WindowBattleResult>(); }, 10));
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(Audio::PlayCount("soldier_dead"), 1);
    EXPECT_EQ(Audio::Music(), "victory");
    ASSERT_EQ(FindComponents<ResultAllGood>().size(), 1u);
    // One unit fell, so the first line is shown and the second stays hidden.
    const auto& lines = FindComponents<ResultAllGood>()[0]->UnitInfo_veryBadList;
    EXPECT_TRUE(lines[0]->object->IsActive());
    EXPECT_FALSE(lines[1]->object->IsActive());
    EXPECT_TRUE(host.Click("button_Close"));
    host.Step(2);
    EXPECT_EQ(CurrentScene(), "title");
    GameDataManager::Dispose();
}

TEST(Title, BattlesAnswerEveryPressWithASound)
{
    Host host;
    RegisterGame();
    SingleBattle::stageID = "moor_01";
    LoadScene("battle");
    host.Step(2);
    ASSERT_TRUE(host.StepUntil([] { return !GameProcess::sInstance->pause(); }, 10));
    host.Step(5);
    struct Press
    {
        const char *button, *sound;
        // A running total, not the plays for this press alone, so the order of the rows matters:
        // ui_denied goes 0, 1, 2 over three rows, and ui_click stands at 6 after six presses.
        int times;
    };
    for (const Press& press : {Press{"UIUnitInfo[2]", "rush_cry", 1},
                               {"UIUnitInfo[2]", "rush_cry", 1},
                               {"UISkillInfo[0]", "ui_denied", 0},
                               {"UISkillInfo[0]", "ui_denied", 1},
                               {"retreatButton", "ui_denied", 2},
                               {"pauseButton", "ui_click", 6}})
    {
        EXPECT_TRUE(host.Click(press.button));
        EXPECT_EQ(Audio::PlayCount(press.sound), press.times) << press.button << " " << press.sound;
    }
    GameDataManager::Dispose();
}

TEST(Title, RelicsAreExplainedBeforeTheyAreSpent)
{
    Host host;
    RegisterGame();
    SingleBattle::stageID = "moor_01";
    LoadScene("battle");
    host.Step();
    const UserDataManager& run = *UserDataManager::sInstance;
    UserDataManager::sInstance->AddRelic("Relic_FoxMask", false, true);
    ASSERT_TRUE(host.StepUntil([] { return GameProcess::sInstance && !GameProcess::sInstance->pause(); }, 10));
    host.Step(5);
    // Hiding the panel has to keep the relic, which the next round checks first; ok spends it,
    // which is checked after the loop.
    for (const char* answer : {"button_hide", "button_ok"})
    {
        EXPECT_TRUE(run.hasRelic("Relic_FoxMask"));
        EXPECT_TRUE(host.Click("retreatButton_Relic"));
        EXPECT_TRUE(GameProcess::sInstance->pause());
        EXPECT_TRUE(host.Click(answer));
        EXPECT_FALSE(GameProcess::sInstance->pause() || GameProcess::sInstance->viewRelicPanel) << answer;
    }
    EXPECT_FALSE(run.hasRelic("Relic_FoxMask"));
    GameDataManager::Dispose();
}

TEST(Title, LetsDevelopersFightOneBattleAfterTheOther)
{
    Host host;
    RegisterGame();
    SingleBattle::stageID = "moor_02";
    SingleBattle::isForDevelopers = true;
    LoadScene("battle");
    for (int battle = 0; battle < 2; ++battle)
    {
        host.Step(3);
        ASSERT_TRUE(host.StepUntil([] { return !GameProcess::sInstance->pause(); }, 10));
        // Emptied here so that a count above 0 after the battle can only come from a refill.
        UserDataManager::sInstance->SetPotion(0);
        GameProcess::sInstance->OnClick_Clear();
        ASSERT_TRUE(host.StepUntil([] { return Panel_BattleView::sInstance->object->IsActive(); }, 10));
        EXPECT_GT(UserDataManager::sInstance->potion(), 0) << "each begins with the same";
        EXPECT_TRUE(host.Click("start"));
    }
    // The flag is static and outlives this Host, so it would still be set for later battles in the
    // same process.
    SingleBattle::isForDevelopers = false;
    GameDataManager::Dispose();
}
