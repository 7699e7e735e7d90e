#include "app/Register.h"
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
