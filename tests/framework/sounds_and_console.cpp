/*
 * Plays sounds and writes console lines through the framework's managers, then reads the outcome
 * from the engine's play counts, the labels and the captured log. The managers are reached through
 * their instance calls inside a live Host, and the sound manager needs Init before it plays.
 * Settings, the explore state and the static noCheat flag are shared, so tests that change the
 * last two put them back.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "framework/ConsoleManager.h"
#include "framework/ErrorLog.h"
#include "framework/Register.h"
#include "framework/SingletonMono.h"
#include "framework/SoundManager.h"
#include "runstate/ExploreState.h"

#include <gtest/gtest.h>

TEST(Sounds, AreHeardAfterInitEachAsWhatItIs)
{
    Host host;
    LogCapture log;
    SoundManager& sounds = SoundManager::instance();
    sounds.PlaySoundOnce("ui_click");
    EXPECT_EQ(Audio::PlayCount("ui_click"), 0);
    sounds.Init();
    EXPECT_TRUE(GameSettings().Has("bgmVolume"));
    EXPECT_FALSE(GameSettings().Has("soundVolume"));

    for (const auto& [name, kind] : Audio::KnownSounds())
    {
        // A name is played only by the call that fits its kind: for music the count goes 0, then
        // 1, and for a sound it is 1 at once and PlayBGM leaves it there. A count of 1 also shows
        // that a call made before Init is not made up for later.
        const bool isMusic = kind == "music";
        sounds.PlaySoundOnce(name);
        EXPECT_EQ(Audio::PlayCount(name), !isMusic) << name;
        sounds.PlayBGM(name);
        EXPECT_EQ(Audio::PlayCount(name), 1) << name;
        EXPECT_EQ(sounds.playedBGM() == name, isMusic);
    }
    sounds.PlayLoopingSound("Rain", 1);
    sounds.StopAll(false);
    EXPECT_FALSE(Audio::IsLooping("Rain"));
    EXPECT_EQ(Audio::Music(), "");
    // The whole log is compared, so none of the refused calls above may write a line.
    EXPECT_EQ(log.Text(), "soundmanager init !!\n");
}

TEST(Sounds, MutedOnesAreNotPlayed)
{
    Host host;
    SoundManager& sounds = SoundManager::instance();
    sounds.Init();
    sounds.MuteSoundByTag(eSoundTag::inGame | eSoundTag::UI, true);
    // The exception by name has to win over the mute of its tag, while ui_open stays silent.
    sounds.MuteSound("ui_click", false);
    sounds.PlaySoundOnce("ui_click");
    sounds.PlaySoundOnce("ui_open");
    sounds.PlaySoundOnce("sword_hit");
    EXPECT_EQ(Audio::PlayCount("ui_click"), 1);
    EXPECT_EQ(Audio::PlayCount("ui_open") + Audio::PlayCount("sword_hit"), 0);
}

class Console : public testing::Test
{
protected:
    Console() { RegisterFramework(); }
    // The flag is static and would otherwise stay set for the tests that follow.
    ~Console() override { ConsoleManager::noCheat = false; }
    Host host;
    LogCapture log;
};

TEST_F(Console, TakesErrorsOfTablesAndIsSeenByDevelopersOnly)
{
    ConsoleManager& console = ConsoleManager::instance();
    console.Init();
    ConsoleLogError("no such store");
    EXPECT_EQ(log.Count("no such store"), 1);
    EXPECT_TRUE(console.labelLastLog->Text().ends_with("no such store[-]"));
    EXPECT_FALSE(console.object->IsActive());

    // The setting is changed once the old console is gone, so the next call to instance() has to
    // make a new one that comes up active.
    console.object->Destroy();
    host.Step();
    GameSettings().SetInt("developer", 1);
    EXPECT_TRUE(ConsoleManager::instance().object->IsActive());
    ConsoleManager::noCheat = true;
    host.Step(2);
    EXPECT_FALSE(ConsoleManager::instance().object->IsActive());
}

TEST_F(Console, KeepsLinesWhileItIsHidden)
{
    GameSettings().SetInt("developer", 1);
    ConsoleManager& console = ConsoleManager::instance();
    console.Init();
    console.Log("one", false);
    console.Log("two", false, Colour{1, 0.5f, 0, 1});
    EXPECT_TRUE(host.Click("toolAll"));
    // Lines logged before the list was opened are all there. The 0.5 of green becomes 80 in hex:
    // 0.5 * 255 = 127.5, rounded up to 128.
    EXPECT_EQ(console.textList->object->Get<Label>()->Text(), "[FFFFFF]one[-]\n[FF8000]two[-]");
    EXPECT_FALSE(console.labelLastLog->object->IsActive());
    EXPECT_EQ(log.Count("<color=FF8000>two</color>"), 1);
    console.HideLog();
    EXPECT_TRUE(host.Click("toolLog"));
    EXPECT_TRUE(console.labelLastLog->object->IsActive());
}

TEST_F(Console, SwitchesSingleEffects)
{
    Explore().LowSpecMode_RushParticle = false;
    Instantiate("LowSpecControlUI", &Canvas());
    host.Step();
    host.Click("OnQuitButton");
    host.Click("RushParticle");
    host.Click("Fog");
    EXPECT_TRUE(Explore().LowSpecMode_RushParticle);
    EXPECT_FALSE(Explore().LowSpecMode_Fog);
    Explore() = {};
}

// A type of its own gives the test its own instance, apart from other singletons made from the
// template.
class SignIn : public SingletonMono<SignIn>
{};

TEST(SceneSingleton, OnlyItsOwnEndCounts)
{
    for (int game = 0; game < 2; ++game) // a game that has ended leaves nothing behind for the next
    {
        Host host;
        LogCapture log;
        SignIn* first = SignIn::Instance();
        ASSERT_TRUE(first);
        SignIn& second = Object::Create("second")->Add<SignIn>();
        // The end of a surplus copy must not mark the singleton as gone; only after the end of the
        // first does Instance() return null and log it, once.
        second.object->Destroy();
        host.Step();
        EXPECT_EQ(SignIn::Instance(), first);
        first->object->Destroy();
        host.Step();
        EXPECT_EQ(SignIn::Instance(), nullptr);
        EXPECT_EQ(log.Count("already destroyed"), 1);
    }
}
