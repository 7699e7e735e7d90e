#include "app/Register.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/sound/Audio.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"

#include <gtest/gtest.h>

TEST(Title, PlaysItsMusicAndAsksBeforeItLeaves)
{
    Host host;
    LogCapture log;
    RegisterGame();
    LoadScene("title");
    host.Step(2);
    EXPECT_EQ(Audio::Music(), "introbgm");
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

TEST(Title, LeadsIntoABattleAndBack)
{
    Host host;
    RegisterGame();
    LoadScene("title");
    host.Step(2);
    ASSERT_TRUE(host.Click("buttonBattle"));
    for (const char* answer : {"labelText_Button_Yes", "labelText_Button_No"})
    {
        ASSERT_TRUE(host.StepUntil([] { return GameProcess::sInstance && !GameProcess::sInstance->pause(); }, 10));
        host.Step(5);
        EXPECT_TRUE(host.Click("pauseButton"));
        EXPECT_TRUE(GameProcess::sInstance->pause());
        EXPECT_TRUE(host.Click("abandon") && host.Click("labelText_Button_Yes"));
        ASSERT_TRUE(host.StepUntil([] { return IsShown<WindowMessageBox>(); }, 10));
        EXPECT_TRUE(host.Click(answer));
    }
    host.Step(2);
    EXPECT_EQ(CurrentScene(), "title");
    GameDataManager::Dispose();
}
