#include "app/Register.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"
#include "framework/Localize.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfigSpeed.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowSpeedCheck.h"

#include <gtest/gtest.h>

// The graphics settings: chosen by hand in a battle, and by the benchmark.
class Graphics : public testing::Test
{
protected:
    Graphics()
    {
        RegisterGame();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        ChangeLanguage(eLanguages::ENGLISH);
        run = std::make_unique<UserDataManager>();
        for (const char* layout : {"GameProcess", "WindowConfig_InBattle", "WindowConfigSpeed", "WindowSpeedCheck"})
            Layouts::Build(layout)->SetActive(false);
    }
    ~Graphics() override
    {
        run.reset();
        SetPlatform(Platform::Desktop);
        GameDataManager::Dispose();
    }
    static std::vector<int> Stored()
    {
        const Settings& store = GameSettings();
        return {store.GetInt("CONFIG_FPS", 30), store.GetInt("CONFIG_BLOOM"), store.GetInt("CONFIG_FOG"),
                store.GetInt("CONFIG_OTHERGRAPHIC")};
    }

    Host host;
    std::unique_ptr<UserDataManager> run;
};

TEST_F(Graphics, AreStoredWhenTheWindowIsClosed)
{
    GameSettings().SetInt("CONFIG_FPS", 45); // from an older game
    const Label& name = *WindowConfig_InBattle::sInstance->label_GraphicSetting;
    WindowConfig_InBattle::sInstance->Show();
    EXPECT_EQ(name.Text(), "My own");

    struct Case
    {
        const char* press;
        std::vector<int> stored;
        const char* name;
    };
    const Case cases[] = {{"toggle_Bloom", {40, 1, 0, 0}, "My own"},
                          {"preset_High", {50, 1, 1, 1}, "High"},
                          {"preset_Normal", {30, 0, 1, 1}, "Normal"},
                          {"toggle_OtherGraphic_Off", {30, 0, 1, 0}, "My own"},
                          {"preset_Fast", {30, 0, 0, 0}, "Low"}};
    for (const Case& test : cases)
    {
        SCOPED_TRACE(test.press);
        host.Step();
        const std::vector<int> before = Stored();
        ASSERT_TRUE(host.Click("graphics") && host.Click(test.press));
        EXPECT_EQ(Stored(), before);
        WindowConfigSpeed::sInstance->Hide();
        EXPECT_EQ(Stored(), test.stored);
        EXPECT_EQ(name.Text(), test.name);
        EXPECT_EQ(TargetFrameRate(), test.stored[0]);
        EXPECT_EQ(Explore().LowSpecMode_Fog, test.stored[2] != 0);
    }
}

TEST_F(Graphics, AreChosenByTheBenchmark)
{
    struct Case
    {
        float framesPerSecond;
        Platform platform;
        std::vector<int> stored;
    };
    const Case cases[] = {{35.1f, Platform::Android, {50, 1, 1, 1}},
                          {50, Platform::IPhone, {30, 0, 1, 1}},
                          {34.9f, Platform::Android, {30, 0, 1, 1}},
                          {19.9f, Platform::Android, {30, 0, 0, 0}}};
    WindowSpeedCheck& window = *WindowSpeedCheck::sInstance;
    for (const Case& test : cases)
    {
        SCOPED_TRACE(test.framesPerSecond);
        SetPlatform(test.platform);
        window.Show();
        host.Step(2, 1 / test.framesPerSecond);
        EXPECT_EQ(GameProcess::sInstance->battleUnitList.size(), 6u);
        EXPECT_TRUE(TheScreenEffects().bloom) << "it measures all that High asks for";
        EXPECT_FALSE(host.Click("button_Hide"));
        ASSERT_TRUE(host.StepUntil([] { return !GameProcess::sInstance->pause(); }, 4, 1 / test.framesPerSecond));
        host.Focus(false);
        host.Focus(true);
        host.Step(1, 1 / test.framesPerSecond);
        EXPECT_FALSE(GameProcess::sInstance->pause()) << "the menu would hold it up";
        ASSERT_TRUE(host.StepUntil([&] { return window.button_Hide->IsActive(); }, 10, 1 / test.framesPerSecond));
        EXPECT_EQ(Stored(), test.stored);
        EXPECT_FALSE(run->HasAndHadUnit("Unit_Alisi")) << "who fought here belongs to no run";
        EXPECT_FALSE(Explore().speedCheckMode);
        host.Step();
        EXPECT_TRUE(host.Click("button_Hide"));
        EXPECT_EQ(GameSettings().GetInt("autoConfig"), 1);
    }
}
