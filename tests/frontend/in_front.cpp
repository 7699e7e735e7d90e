/*
 * Opens windows over the lobby, the camp and a battle, and checks that the back key and quick
 * second taps stop at whatever is in front. Each test begins in the lobby; those that need a run
 * call SetOut first, which starts a mode and reads on to the camp. Windows are found as children
 * of the one WindowManager, and a tap is repeated at a fixed place rather than by button name,
 * because the button may be gone by the second one.
 */
#include "area/PlayData_SiteInArea.h"
#include "battle/hud/UISkills2Info.h"
#include "engine/core/World.h"
#include "engine/ui/Input.h"
#include "engine/ui/Sprite.h"
#include "explore/Journey.h"
#include "framework/WindowManager.h"
#include "frontend/GameStart.h"
#include "frontend/WindowConfig_Lobby.h"
#include "frontend/WindowCredit.h"
#include "frontend/WindowLanguage.h"
#include "screens/WindowConfig.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowMainAchievement.h"
#include "screens/WindowScore.h"
#include "screens/WindowScorePlaying.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/map/MapScreen.h"

#include <set>

// What lies in front takes the back key and the first tap, and nothing behind it does.
class InFront : public GameStart
{
protected:
    void Escape()
    {
        host.Key("Escape");
        host.Step(2);
    }
    // As fast as a hasty thumb does.
    void DoubleTap(const char* button)
    {
        // Looked up once, before the first tap: the second must hit the same spot even if another
        // window now lies there.
        const auto place = World::Get().hooks.touchPoint(button);
        ASSERT_TRUE(place) << button;
        host.Click(*place);
        host.Step(5);
        host.Click(*place);
        host.Step(5);
    }
    // ASSERT can't be used in a constructor, and a fatal failure here keeps the test body from
    // running.
    void SetUp() override
    {
        Open("ingame");
        ASSERT_TRUE(ComesToTheLobby());
    }
    void SetOut()
    {
        Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
        ASSERT_TRUE(SetsOut());
        ReachCamp();
    }
};

TEST_F(InFront, EachWindowClosesWithTheBackKeyOrWaitsForAnAnswer)
{
    const std::set<std::string> waits = {
        "Window_StoryEncounter", "UnitPosScreen_ManyUnit", // what is asked has to be answered
        "Window_PrivacyPolicy",                            // the player has to agree
        "Window_Processing",     "WindowSpeedCheck",       // something has to come to its end
        "Window_Autosave",                                 // passes by itself
        "WindowMessageBox",                                // goes by what it says
    };
    // These are skipped altogether, so nothing is claimed about what the back key does to them.
    const std::set<std::string> passBy = {"WindowNotice",
                                          "WindowNotice_Relic",
                                          "WindowAppellation",
                                          "WindowNoticeAchievement",
                                          "WindowNoticeMainAchievement",
                                          "WindowNewMode"};
    for (Object* window : WindowManager::instance->object->Children())
    {
        if (passBy.contains(window->Name()))
            continue;
        // This one is given a unit to ask about through its own Show; the others are simply
        // switched on.
        if (window->Name() == "UnitPosScreen_ManyUnit")
            UnitPosScreen_ManyUnit::sInstance->Show("Unit_Noel", nullptr);
        window->SetActive(true);
        host.Step(2);
        Escape();
        // Checked both ways: a window in the list must still be open after the key, and one
        // outside it must be closed.
        EXPECT_EQ(window->IsActive(), waits.contains(window->Name())) << window->Name();
        // All are hidden, not just this one, because the key may have brought up another, which
        // would take the next press.
        for (Object* each : WindowManager::instance->object->Children())
            each->SetActive(false);
        host.Step();
    }
}

TEST_F(InFront, WhateverAWindowOpensLiesBeforeIt)
{
    SetOut();
    // open brings up a window, button is clicked in it, and opened names the window that must then
    // be in front.
    struct Case
    {
        std::function<void()> open;
        const char *button, *opened;
    };
    const auto deeds = [] { WindowMainAchievement::sInstance->Show(); };
    const auto progress = [] { WindowScorePlaying::sInstance->Show(); };
    const auto options = [] { WindowConfig_Lobby::sInstance->Show(); };
    const Case cases[] = {
        {deeds, "row", "Window_MainAchievementInfo"},
        {deeds, "all", "WindowAchievement"},
        {progress, "row", "Window_MainAchievementInfo"},
        {progress, "button_Score", "WindowScore"},
        {[] { WindowScore::sInstance->Show_Current(); }, "modeIconList[0]", "Window_ModeInfo"},
        {[] { WindowConfig::sInstance->Show(); }, "graphics", "WindowConfigSpeed"},
        {[] { WindowConfig_InBattle::sInstance->Show(); }, "graphics", "WindowConfigSpeed"},
        {options, "graphics", "WindowConfigSpeed"},
        {options, "credit", "WindowCredit"},
    };
    const std::vector<Object*>& windows = WindowManager::instance->object->Children();
    for (const Case& each : cases)
    {
        for (Object* window : windows)
            window->SetActive(false);
        each.open();
        host.Step(2);
        ASSERT_TRUE(host.Click(each.button)) << each.button;
        const HitArea* touched = Input::FrontmostAt({});
        const Object* window = touched ? touched->object : nullptr;
        // Climbs from the part that was hit to the direct child of the manager, which is the
        // window itself. If nothing is hit, or the hit lies outside the windows, the result is
        // null and the name compared is empty.
        while (window && window->Parent() != WindowManager::instance->object)
            window = window->Parent();
        EXPECT_EQ(window ? window->Name() : "", each.opened) << each.button;
    }
}

TEST_F(InFront, ADoubleTapOpensNothingBehindALanguage)
{
    WindowConfig_Lobby::sInstance->Show();
    ASSERT_TRUE(host.Click("sprite_ButtonLanguage"));
    for (const char* language : {"label_Korean", "label_English", "label_Japanese", "label_Chinese_Simplified"})
    {
        // The first tap picks the language and closes the list; the second falls on the options
        // behind it and must open neither the credits nor the list again.
        DoubleTap(language);
        EXPECT_FALSE(IsShown<WindowCredit>() || IsShown<WindowLanguage>()) << language;
        ASSERT_TRUE(host.Click("sprite_ButtonLanguage"));
    }
}

TEST_F(InFront, ADoubleTapOnMarchShowsTheMap)
{
    SetOut();
    Explore().Choose(*Explore().currentSite->nextSite);
    DoubleTap("button_Move");
    EXPECT_TRUE(IsShown<MapScreen>());
    // Time for a march to begin, had the second tap gone through to the map; the phase must still
    // be Orders.
    host.Step(50);
    EXPECT_EQ(Explore().phase, Phase::Orders);
    EXPECT_FALSE(IsShown<WindowMessageBox>());
}

TEST_F(InFront, ADoubleTapAnswersOnePassage)
{
    SetOut();
    Window_StoryEncounter& story = *Window_StoryEncounter::sInstance;
    std::string after[2];
    for (std::string& text : after)
    {
        Journey::sInstance->PlayEncounter("moor_ferry");
        host.Step(300);
        ASSERT_FALSE(story.OpenChoices().empty());
        // True in the first turn only, where text is the first element: that turn taps once and
        // the second taps twice. Had the extra tap counted, it would have answered the next
        // passage as well and the texts would differ.
        if (&text == after)
            ASSERT_TRUE(host.Click("sprite_buttonBGs[0]"));
        else
            DoubleTap("sprite_buttonBGs[0]");
        host.Step(300);
        text = story.label_content->Text();
        // The run has to be back at camp before the same encounter is played again.
        ReachCamp();
    }
    // Two empty texts would be equal too, so the comparison below means something only with this.
    EXPECT_NE(after[0], "");
    EXPECT_EQ(after[0], after[1]);
}

TEST_F(InFront, TheBackKeyClosesWhatIsOpenInAFightBeforeItPauses)
{
    SetOut();
    Journey::sInstance->PlayEncounter("moor_01");
    // Reads through the passages until the battle runs; the loop stops there, before it would
    // clear the fight.
    ReadOn(IsFighting);
    GameProcess& battle = *GameProcess::sInstance;
    const std::pair<std::function<void()>, std::function<bool()>> panels[] = {
        {[&] { battle.OnClickRelcPanel(); }, [&] { return battle.viewRelicPanel; }},
        {[&] { battle.skill2Button1->OnClick_ViewSkills(); },
         [&] { return battle.skill2Button1->Sprite_viewSkillsBG->object->IsActive(); }}};
    for (const auto& [open, isOpen] : panels)
    {
        open();
        EXPECT_TRUE(isOpen());
        Escape();
        // One press closes the panel and does no more. The pause window may come only with the
        // next press, when nothing is open.
        EXPECT_FALSE(isOpen() || IsShown<WindowConfig_InBattle>());
    }
    Escape();
    EXPECT_TRUE(IsShown<WindowConfig_InBattle>());
}
