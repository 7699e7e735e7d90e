/*
 * Drives the message box through real clicks and key presses, with a screen underneath that counts
 * what reaches it. The fixture loads the texts, sets English and builds a window manager holding
 * just that box; tests then step once before they show anything. Shown() and notes are the two
 * things mostly looked at: which text is in front, and which actions have run in what order.
 * Language and game data are global, so the fixture restores the one and disposes of the other.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "framework/Localize.h"
#include "framework/Register.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <iterator>

// A screen that heeds the back key in both ways.
class ScreenBelow : public Component
{
public:
    int asked = 0, polled = 0;
    // The count is at least 1 here, so as a bool it is always true: the screen reports the key as
    // taken.
    bool OnBackKey() override { return ++asked; }
    void Update() override { polled += Input::BackKeyWentDown(); }
};

class Windows : public testing::Test
{
protected:
    Windows()
    {
        RegisterFramework();
        GameDataManager::Instance().LoadTextGameData();
        ChangeLanguage(eLanguages::ENGLISH);
        screen = &Object::Create("screen", &Canvas())->Add<ScreenBelow>();
        // The scope stays open to the end of the constructor, so the list of windows is filled in
        // before it closes.
        BuildScope scope;
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"WindowMessageBox"};
    }
    ~Windows() override
    {
        ChangeLanguage(eLanguages::KOREAN);
        GameDataManager::Dispose();
    }

    WindowMessageBox& Box() { return *WindowMessageBox::sInstance; }
    // Gives "none" for a hidden box, so one comparison checks both that a box is open and what it
    // says.
    std::string Shown() { return IsShown<WindowMessageBox>() ? Box().labelText->Text() : "none"; }
    // Returns an action that adds its word and a space to notes when run; the text is copied into
    // it, so it may outlive the argument.
    auto Note(std::string text)
    {
        return [this, text] { notes += text + " "; };
    }

    Host host;
    LogCapture quiet;
    ScreenBelow* screen;
    std::string notes;
};

TEST_F(Windows, RegisterAtTheStartAndAreHidden)
{
    // The box has to be known before the first step. The other tests reach it through Box(), which
    // dereferences this pointer unchecked.
    ASSERT_TRUE(WindowMessageBox::sInstance);
    host.Step();
    EXPECT_FALSE(WindowManager::instance->IsShowChild());
}

// Each box is seen once, and its actions run once, in order.
TEST_F(Windows, BoxesWaitForEachOther)
{
    host.Step();
    Box().Show("first", Note("first"));
    // The newest box goes in front and the older ones wait beneath it. The third is shown from
    // inside the answer to the second, and still has to come before the first.
    Box().Show_YesNo("second", [this] {
        Note("yes")();
        Box().Show("third", Note("third"));
    });
    EXPECT_EQ(Shown(), "second");
    EXPECT_TRUE(host.Click("labelText_Button_Yes"));
    EXPECT_EQ(Shown(), "third");
    EXPECT_FALSE(host.Click("labelText_Button_Yes"));
    EXPECT_TRUE(host.Click("labelText_Button"));
    EXPECT_EQ(Shown(), "first");
    EXPECT_TRUE(host.Click("labelText_Button"));
    EXPECT_EQ(Shown(), "none");
    EXPECT_EQ(notes, "yes third first ");
}

TEST_F(Windows, ADoubleTapAnswersOneQuestion)
{
    host.Step();
    Box().Show_YesNo("Is it dark?", [this] { Box().Show_YesNo("Do you march?", Note("yes")); });
    // The place is kept from the first question, because the finger stays where it is while the
    // box under it changes.
    const Vec2 yes = Box().labelText_Button_Yes->object->Position().XY();
    host.Step(20); // it is read
    // The first tap answers "Is it dark?" and brings up the second question; the next tap comes
    // too soon after that and must change nothing.
    for (const char* asked : {"Do you march?", "Do you march?"})
    {
        host.Click(yes);
        EXPECT_EQ(Shown(), asked);
    }
    host.Step(40);
    host.Click(yes);
    EXPECT_EQ(notes, "yes ");
}

TEST_F(Windows, TheBackKeyClosesABoxOnlyIfAllowedAndNeverReachesBelow)
{
    host.Step();
    Box().Show_YesNo("Really?", Note("yes"), Note("no"));
    host.Key("Escape");
    host.Step();
    EXPECT_EQ(Shown(), "Really?");
    // The leave belongs to the question now in front and must outlast the message laid over it,
    // for the third press closes the question.
    Box().AllowEscapeButton();
    Box().Show("It is done.", Note("read")); // there is one answer
    host.Key("Escape");
    host.Step();
    // Emptied here, so that the last check shows that closing the question by key ran neither yes
    // nor no.
    EXPECT_EQ(std::exchange(notes, ""), "read ");
    EXPECT_EQ(Shown(), "Really?");
    host.Key("Escape");
    host.Step();
    EXPECT_EQ(Shown(), "none");
    EXPECT_EQ(screen->asked + screen->polled, 0);
    host.Key("Escape");
    host.Step();
    EXPECT_EQ(screen->asked, 1);
    EXPECT_EQ(notes, "");
}

TEST_F(Windows, TextsFollowLanguageAndRun)
{
    host.Step();
    Box().Show("{eviltowers}");
    EXPECT_EQ(Shown(), "{eviltowers}");
    EXPECT_EQ(Box().labelText->FontSize(), 31);
    EXPECT_EQ(Box().labelText_Button->Text(), "OK");
    EXPECT_EQ(Box().labelText_Button_No->Text(), "No");

    ChangeLanguage(eLanguages::KOREAN);
    EXPECT_EQ(Box().labelText_Button_No->Text(), "아니요");
    // The run isn't handed to the box; being alive is enough for the placeholder to be filled from
    // it.
    UserDataManager run;
    run.chapter = 3;
    Box().Show("탑(이)가 {eviltowers}개");
    // The particle in brackets is settled by the word before it: 탑 ends in a consonant, so 이 is
    // kept and 가 dropped.
    EXPECT_EQ(Shown(), "탑이 2개");
    EXPECT_EQ(Box().labelText->FontSize(), 34);
}

TEST_F(Windows, ARelicOfTheRunSettlesAQuestion)
{
    host.Step();
    GameDataManager::Instance().AllLoadGameDataTable(true);
    UserDataManager run;
    run.relicDict["Relic_OldPipe"] = std::make_shared<PlayData_Relic>("Relic_OldPipe");
    Box().Show_YesNo("March on?", {}, {}, true, "Relic_OldPipe");
    EXPECT_FALSE(Box().labelText_Use->object->IsActive()) << "who isn't tired needs no pipe";
    Box().OnClick_No();
    run.fatigueMax = 50;
    // Now there is tiredness for the relic to take away, so its button appears and the No button
    // moves out from 99 to 217. Using it counts as yes and spends the relic.
    run.SetFatigue(30);

    Box().Show_YesNo("March on?", Note("yes"), Note("no"), true, "Relic_OldPipe");
    EXPECT_EQ(Box().labelText_UseRelicCount->Text(), "1");
    EXPECT_EQ(Box().labelText_Button_No->object->LocalPosition().x, 217);
    EXPECT_TRUE(host.Click("labelText_Use"));
    EXPECT_EQ(notes, "yes ");
    EXPECT_FALSE(run.hasRelic("Relic_OldPipe"));

    Box().Show_YesNo("March on?", {}, {}, true, "Relic_OldPipe"); // used up
    EXPECT_FALSE(Box().labelText_Use->object->IsActive());
    EXPECT_EQ(Box().labelText_Button_No->object->LocalPosition().x, 99);
}

TEST_F(Windows, ObjectsOfOtherLanguagesAreHidden)
{
    auto& localize = Object::Create("title", &Canvas())->Add<Localize_Gameobject>();
    Object *korean = Object::Create("korean"), *both = Object::Create("both"), *japanese = Object::Create("japanese");
    localize.koreanList = {korean, both};
    localize.japaneseList = {japanese, both};
    struct
    {
        eLanguages language;
        bool korean, both, japanese;
    } cases[] = {{eLanguages::KOREAN, true, true, false},
                 {eLanguages::JAPANESE, false, true, true},
                 {eLanguages::CHINESE_SIMPLIFIED, false, false, false}};
    // The object in two lists is the hard one: in Japanese, hiding the Korean list must not hide
    // it again. Chinese has no list here, so everything goes.
    for (const auto& expected : cases)
    {
        ChangeLanguage(expected.language);
        host.Step();
        EXPECT_EQ(korean->IsActive(), expected.korean);
        EXPECT_EQ(both->IsActive(), expected.both);
        EXPECT_EQ(japanese->IsActive(), expected.japanese);
    }
}

TEST_F(Windows, AllOfTheGameAreBuiltAndHidden)
{
    WindowManager* all = nullptr;
    {
        BuildScope scope;
        all = &Object::Create("all windows", &Canvas())->Add<WindowManager>();
        std::ranges::copy_if(Layouts::Names(), std::back_inserter(all->windows),
                             [](const std::string& name) { return name.starts_with("Window"); });
    }
    host.Step();
    // Keeps the checks below from passing on a list that is nearly empty.
    EXPECT_GT(all->windows.size(), 30u);
    EXPECT_EQ(all->object->Children().size(), all->windows.size());
    EXPECT_FALSE(all->IsShowChild());
    EXPECT_EQ(quiet.Text(), "");
}
