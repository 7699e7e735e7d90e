#include "app/Register.h"
#include "app/SingleBattle.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/sound/Audio.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/GameOverScreen.h"
#include "screens/Panel_BattleView.h"
#include "screens/ResultAllGood.h"
#include "screens/UnitInfo_NameAndAddText.h"
#include "screens/WindowBattleResult.h"
#include "screens/forge/UpgradeScreen.h"
#include "units/Unit.h"

#include <gtest/gtest.h>

class Battles : public testing::Test
{
protected:
    Battles()
    {
        RegisterGame();
        GameSettings().SetInt("autoConfig", 1); // the graphics have been chosen
    }
    ~Battles() override
    {
        Explore() = {};
        GameDataManager::Dispose();
    }
    void Open(const char* scene)
    {
        LoadScene(scene);
        host.Step(2);
    }
    void OpenBattle(const char* stage)
    {
        SingleBattle::stageID = stage;
        Open("battle");
        WaitForFight();
    }
    void WaitForFight()
    {
        ASSERT_TRUE(host.StepUntil([] { return GameProcess::sInstance && !GameProcess::sInstance->pause(); }, 10));
        host.Step(5);
    }

    Host host;
};

TEST_F(Battles, LeadToTheNextOneAndToTheLobby)
{
    OpenBattle("moor_01");
    for (const char* wayOut : {"button_SelectMode", "button_MainMenu"})
    {
        WaitForFight();
        EXPECT_EQ(Audio::Music(), "bgm");
        EXPECT_TRUE(host.Click("pauseButton"));
        EXPECT_TRUE(GameProcess::sInstance->pause());
        EXPECT_TRUE(host.Click("abandon") && host.Click("labelText_Button_Yes"));
        ASSERT_TRUE(host.StepUntil([] { return !FindComponents<GameOverScreen>().empty(); }, 10));
        host.Step(60);
        EXPECT_TRUE(host.Click(wayOut));
        host.Step(2);
    }
    EXPECT_EQ(CurrentScene(), "ingame");
    GameDataManager::Dispose();
}

// The result tells how the party came out of it.
TEST_F(Battles, ShowsWhatAWonBattleBrought)
{
    OpenBattle("moor_01");
    const auto fallen = UserDataManager::sInstance->unitList.front();
    for (Unit* unit : std::vector(GameProcess::sInstance->battleUnitList))
        if (unit->playDataUniqueID == fallen->uniqueID)
            unit->SetDamage(unit->hp + 100, nullptr, true);
    host.Step(10);
    GameProcess::sInstance->OnClick_Clear();
    ASSERT_TRUE(host.StepUntil([] { return IsShown<WindowBattleResult>(); }, 10));
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(Audio::PlayCount("soldier_dead"), 1);
    EXPECT_EQ(Audio::Music(), "victory");
    ASSERT_EQ(FindComponents<ResultAllGood>().size(), 1u);
    const auto& lines = FindComponents<ResultAllGood>()[0]->UnitInfo_veryBadList;
    EXPECT_TRUE(lines[0]->object->IsActive());
    EXPECT_FALSE(lines[1]->object->IsActive());
    host.Click("button_Close");
    EXPECT_TRUE(IsShown<WindowBattleResult>()) << "nobody has read it yet";
    host.Step(60);
    EXPECT_TRUE(host.Click("button_Close"));
    host.Step(2);
    EXPECT_EQ(CurrentScene(), "ingame");
}

// The last foe may fall while the player is in the menu. He gives nothing up that is won, and goes on without it.
TEST_F(Battles, TheEndWaitsForTheMenu)
{
    OpenBattle("moor_01");
    EXPECT_TRUE(host.Click("pauseButton"));
    GameProcess::sInstance->OnClick_Clear();
    host.Step(100);
    EXPECT_FALSE(IsShown<WindowBattleResult>());
    EXPECT_TRUE(host.Click("abandon") && host.Click("labelText_Button_Yes"));
    ASSERT_TRUE(host.StepUntil([] { return IsShown<WindowBattleResult>(); }, 10));
    for (const auto& soldier : UserDataManager::sInstance->unitList)
        EXPECT_GT(soldier->hp(), 0);
}

TEST_F(Battles, BattlesAnswerEveryPressWithASound)
{
    OpenBattle("moor_01");
    GameProcess::sInstance->battleUnitList[0]->SetHP(50); // somebody needs the potion
    struct Press
    {
        const char *button, *sound;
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
}

TEST_F(Battles, RelicsAreExplainedBeforeTheyAreSpent)
{
    SingleBattle::stageID = "moor_01";
    LoadScene("battle");
    host.Step();
    UserDataManager& run = *UserDataManager::sInstance;
    run.AddRelic("Relic_FoxMask", false, true);
    WaitForFight();
    for (const char* answer : {"button_hide", "button_ok"})
    {
        EXPECT_TRUE(run.hasRelic("Relic_FoxMask"));
        EXPECT_TRUE(host.Click("retreatButton_Relic"));
        EXPECT_TRUE(GameProcess::sInstance->pause());
        EXPECT_TRUE(host.Click(answer));
        EXPECT_FALSE(GameProcess::sInstance->pause() || GameProcess::sInstance->viewRelicPanel) << answer;
    }
    EXPECT_FALSE(run.hasRelic("Relic_FoxMask"));
}

TEST_F(Battles, LetsDevelopersFightOneBattleAfterTheOther)
{
    SingleBattle::stageID = "moor_02";
    Explore().battleViewMode = true;
    ConsoleManager::noCheat = true;
    LoadScene("battle");
    for (int battle = 0; battle < 2; ++battle)
    {
        host.Step(3);
        WaitForFight();
        UserDataManager::sInstance->SetPotion(0);
        GameProcess::sInstance->OnClick_Clear();
        ASSERT_TRUE(host.StepUntil([] { return Panel_BattleView::sInstance->object->IsActive(); }, 10));
        EXPECT_GT(UserDataManager::sInstance->potion(), 0) << "each begins with the same";
        EXPECT_TRUE(host.Click("upgrade"));
        EXPECT_TRUE(IsShown<UpgradeScreen>());
        host.Key("Escape");
        host.Step(2);
        EXPECT_FALSE(IsShown<UpgradeScreen>());
        EXPECT_TRUE(host.Click(battle == 0 ? "start" : "pause"));
    }
    ASSERT_TRUE(host.StepUntil([] { return !GameProcess::sInstance->viewStartDirection; }, 10));
    host.Step(10);
    EXPECT_TRUE(GameProcess::sInstance->pause());
    EXPECT_TRUE(host.Click("toggle_TestPause")) << "without the other tools, too";
    WaitForFight();
    ConsoleManager::noCheat = false;
}
