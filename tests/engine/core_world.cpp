// What reaches the game from outside of its frame: input, focus, other threads, the device.

#include "engine/Notes.h"
#include "engine/core/World.h"

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

namespace {

// Notes each hook with the name of its object, such as "back:front ". What OnBackKey returns
// decides whether the key goes on to the next component. OnFocus also checks that HasFocus has
// already changed when the hook runs.
class Window : public Noting
{
public:
    bool answers = true;
    bool OnBackKey() override
    {
        NoteHook("back");
        return answers;
    }
    void OnFocus(bool focused) override
    {
        NoteHook(focused ? "focused" : "left");
        EXPECT_EQ(HasFocus(), focused);
    }
    void OnPause(bool paused) override { NoteHook(paused ? "paused" : "resumed"); }
    void OnQuit() override { NoteHook("quit"); }
};

TEST(BackKey, IsAnsweredOnceByTheFrontmostActiveComponent)
{
    Host host;
    auto& behind = Make<Window>("behind");
    auto& middle = Make<Window>("middle");
    auto& front = Make<Window>("front");
    // Drops older notes first, and runs two frames so that a key delivered twice would show.
    auto press = [&] {
        TakeNotes();
        host.Key("Escape");
        host.Step(2);
        return TakeNotes();
    };
    host.Step();
    EXPECT_EQ(press(), "back:front ");
    front.answers = false;
    EXPECT_EQ(press(), "back:front back:middle ");
    // An inactive object and a disabled component are both passed over, so the key goes straight
    // to the last one.
    front.object->SetActive(false);
    middle.SetEnabled(false);
    EXPECT_EQ(press(), "back:behind ");
    behind.answers = false;
    EXPECT_EQ(press(), "back:behind ");

    front.object->SetActive(true);
    // The hook decides who is in front: reversed, "behind" is asked first, and as it doesn't
    // answer, "front" follows.
    World::Get().hooks.sortByDrawing = [](std::vector<Component*>& all) { std::reverse(all.begin(), all.end()); };
    EXPECT_EQ(press(), "back:behind back:front ");

    SetPlatform(Platform::IPhone);
    EXPECT_EQ(press(), "");
    SetPlatform(Platform::Desktop);

    // A text field that took the key for itself.
    World::Get().hooks.inputSteps.push_back({"taking", [] {
                                                 // Taken by reference, since the mark has to be on
                                                 // the world's own events and not on copies.
                                                 for (InputEvent& event : World::Get().input.OfThisFrame())
                                                     event.isTaken = true;
                                             }});
    EXPECT_EQ(press(), "");
}

TEST(Game, HearsOfFocusPauseAndQuit)
{
    Host host;
    Make<Window>("a");
    Make<Window>("off").object->SetActive(false);
    host.Step();
    TakeNotes();
    host.Focus(false);
    host.Pause(true);
    host.Pause(false);
    host.Focus(true);
    // The changes are only queued until the next frame, which then reports them in the order they
    // came, without merging the pause and its end.
    EXPECT_EQ(TakeNotes(), "");
    host.Step();
    EXPECT_EQ(TakeNotes(), "left:a paused:a resumed:a focused:a ");
    // Only asks for the end: a frame must run before the game has quit, and three frames still
    // give a single note.
    QuitGame();
    EXPECT_FALSE(host.HasQuit());
    host.Step(3);
    EXPECT_EQ(TakeNotes(), "quit:a ");
    EXPECT_TRUE(host.HasQuit());
}

TEST(Game, DoesTheWorkOfOtherThreadsInALaterFrame)
{
    Host host;
    std::thread::id ranOn;
    Make<Doing>("a").onUpdate = [&] {
        // Work posted in frame 1 runs in frame 2, and what that work posts runs in frame 3.
        if (FrameCount() == 1)
            OnMainThread([&] {
                ranOn = std::this_thread::get_id();
                EXPECT_EQ(FrameCount(), 2);
                OnMainThread([] { EXPECT_EQ(FrameCount(), 3); });
            });
    };
    host.Step();
    // A default thread id stands for no thread, so nothing has run yet.
    EXPECT_EQ(ranOn, std::thread::id());
    host.Step();
    EXPECT_EQ(ranOn, std::this_thread::get_id());

    int done = 0;
    // Joined before stepping, so the work is surely posted by then.
    std::thread([&] { OnMainThread([&] { ++done; }); }).join();
    EXPECT_TRUE(host.StepUntil([&] { return done == 1; }, 1));
    // The count never reaches 2, so this must give up and return false.
    EXPECT_FALSE(host.StepUntil([&] { return done == 2; }, 1));
}

TEST(Game, KnowsTheSystemsLanguage)
{
    // Chinese counts as "zh" for zh_CN, while Taiwan and the traditional script get English, as do
    // languages not catered for.
    const std::pair<const char*, const char*> cases[] = {
        {"ko_KR.UTF-8", "ko"}, {"ja_JP", "ja"}, {"zh_CN.UTF-8", "zh"}, {"zh_TW.UTF-8", "en"}, {"zh_Hant_HK", "en"},
        {"de_DE", "en"},       {"C", "en"}};
    for (auto [locale, language] : cases)
    {
        // Set anew for each case, so the language must be read on each call and not remembered.
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(SystemLanguage(), language);
    }
    unsetenv("LC_ALL");
}

} // namespace
