// What a press reaches, and what becomes of it.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"

#include <gtest/gtest.h>

namespace {

// Areas made by Add write their name and a blank to clicked, so it tells who got a click and in
// what order. ClickAt empties it first, Finger doesn't. Places are measured from the middle of the
// canvas to the middle of the object.
class Touches : public testing::Test
{
protected:
    // Of two at the same depth, the one added later lies in front. The handler keeps the pointer
    // and not a copy of the name, so pass literals.
    HitArea& Add(const char* name, Vec2 at, Vec2 size = {100, 100}, Object* parent = nullptr)
    {
        Object* made = Object::Create(name, parent ? parent : &Canvas());
        made->SetLocalPosition(at);
        made->Add<Sprite>().SetSize(size);
        auto& area = made->Add<HitArea>();
        area.OnClick([this, name] { clicked += std::string(name) + " "; });
        return area;
    }
    std::string ClickAt(Vec2 at)
    {
        host.Step(20); // a tap of its own
        clicked.clear();
        host.Click(at);
        return clicked;
    }
    // A finger, not the mouse.
    void Finger(InputEvent::Kind kind, Vec2 at, int finger = 0)
    {
        InputEvent event{kind, at, finger};
        event.isTouch = true;
        World::Get().input.Add(event);
        host.Step();
    }

    Host host;
    std::string clicked;
};

// What has come to its place or was behind it waits for a tap of its own.
TEST_F(Touches, ComeTwiceOnlyToWhatTheyHaveHit)
{
    Add("below", {});
    HitArea& above = Add("above", {});
    // The second tap skips the long wait of ClickAt and lands 3 beside the first, near enough to
    // count as the same place.
    const auto doubleTap = [this] {
        ClickAt({});
        host.Click(Vec2{3, 0});
        return clicked;
    };
    EXPECT_EQ(doubleTap(), "above above ");
    bool isNew = true;
    // Joins the handler from Add, which still writes the name. With isNew the area is hidden and
    // shown again within the click and counts as new for the second tap; without it the second tap
    // meets below, which the first hasn't hit. Either way the second tap is lost.
    above.OnClick([&] {
        above.object->SetActive(false);
        above.object->SetActive(isNew); // with another question
    });
    EXPECT_EQ(doubleTap(), "above ");
    isNew = false;
    EXPECT_EQ(doubleTap(), "above ");
    EXPECT_EQ(doubleTap(), "below below ");
}

// Not by a thumb that still goes by what was there before, nor by a double tap.
TEST_F(Touches, HaveToBeMeantWhereTheyCostSomething)
{
    const Vec2 here{}, elsewhere{300, 0};
    Add("talk", here, {200, 200});
    Add("other", elsewhere);
    Object* made = Object::Create("potion", &Canvas());
    made->Add<Sprite>().SetSize({100, 100});
    auto& potion = made->Add<Button>();
    potion.costs = true;
    potion.OnClick([this] { clicked += "potion "; });
    HitArea& cover = Add("cover", here);
    // Puts changed into the opposite state, taps at lastTouch and waits 50 steps, then makes the
    // change and waits the given steps before tapping the potion. A click that goes to talk or
    // cover instead makes the result false.
    const auto buysAfter = [&](Object& changed, bool isThere, Vec2 lastTouch, int steps) {
        changed.SetActive(!isThere);
        host.Click(lastTouch);
        host.Step(50);
        changed.SetActive(isThere);
        host.Step(steps);
        clicked.clear();
        host.Click(here);
        return clicked == "potion ";
    };
    cover.object->SetActive(false);
    // Where the last touch was, 20 steps after the change are too few and 40 enough; elsewhere 5
    // are too few and 15 enough. Being uncovered counts like appearing.
    EXPECT_FALSE(buysAfter(*made, true, here, 20));
    EXPECT_TRUE(buysAfter(*made, true, here, 40));
    EXPECT_FALSE(buysAfter(*made, true, elsewhere, 5));
    EXPECT_TRUE(buysAfter(*made, true, elsewhere, 15)) << "who has aimed at it has seen it";
    EXPECT_FALSE(buysAfter(*cover.object, false, here, 20)) << "something lay over it";
    EXPECT_TRUE(buysAfter(*cover.object, false, here, 40));

    // A second tap after 8 steps is taken for a double tap and buys nothing more; after 20 it buys
    // again. With byThePiece even the quick one counts.
    for (const auto& [pause, byThePiece, bought] :
         {std::tuple(8, false, "potion "), std::tuple(20, false, "potion potion "),
          std::tuple(8, true, "potion potion ")})
    {
        potion.byThePiece = byThePiece;
        host.Step(50);
        clicked.clear();
        host.Click(here);
        host.Step(pause);
        host.Click(here);
        EXPECT_EQ(clicked, bought);
    }
}

TEST_F(Touches, ReachTheFrontmostThatCanBeSeen)
{
    HitArea& below = Add("below", {});
    HitArea& above = Add("above", {});
    EXPECT_EQ(ClickAt({}), "above ");
    below.object->Get<Sprite>()->SetDepth(5);
    EXPECT_EQ(ClickAt({}), "below ");
    below.object->Get<Sprite>()->SetDepth(0);

    Object* panel = Object::Create("panel", &Canvas());
    panel->Add<Panel>();
    above.object->SetParent(panel);
    panel->Get<Panel>()->SetAlpha(0);
    EXPECT_EQ(ClickAt({}), "below ") << "what is clear lets through";
    panel->Get<Panel>()->SetAlpha(0.01f);
    EXPECT_EQ(ClickAt({}), "above ");
    // A disabled HitArea lets the press through to what lies behind, unlike a disabled Button.
    above.SetEnabled(false);
    EXPECT_EQ(ClickAt({}), "below ");

    above.SetEnabled(true);
    // Without handlers the area still takes the press, so below gets nothing. At 60 there is
    // nothing to hit, as the areas reach just 50 from their middle.
    above.ClearHandlers(); // a cover
    EXPECT_EQ(ClickAt({}), "");
    EXPECT_EQ(ClickAt({60, 0}), "");
}

TEST_F(Touches, DisabledButtonsTakeThePressForNothing)
{
    Add("below", {});
    Object* made = Object::Create("button", &Canvas());
    made->Add<Sprite>().SetSize({100, 100});
    auto& button = made->Add<Button>();
    button.SetNormalPicture("button-normal");
    button.OnClick([this] { clicked += "button "; });
    EXPECT_EQ(ClickAt({}), "button ");
    button.SetEnabled(false);
    EXPECT_EQ(ClickAt({}), "");
    EXPECT_EQ(made->Get<Sprite>()->Picture(), "button-disabled");
    button.SetEnabled(true);
    // The press goes by the picture now shown: "primary" at its end becomes "pressed", and the
    // release brings this picture back, not the one given to SetNormalPicture.
    made->Get<Sprite>()->SetPicture("round-button-small-primary"); // by code, past the button
    host.Press({});
    host.Step();
    EXPECT_EQ(made->Get<Sprite>()->Picture(), "round-button-small-pressed");
    host.Release({});
    host.Step();
    EXPECT_EQ(made->Get<Sprite>()->Picture(), "round-button-small-primary");
}

TEST_F(Touches, ForgiveThumbsButNotTheMouse)
{
    // Fills the canvas behind the others, so the mouse hits it exactly. A thumb has to be led past
    // it to the near area, whose edge is at -50, and not to the far one, whose edge is at -30.
    Add("cover", {}, {720, 1280}).ClearHandlers();
    Add("near", {-100, 0});
    Add("far", {20, 0});
    const Vec2 between{-42, 0}; // 8 from the one, 12 from the other
    EXPECT_EQ(ClickAt(between), "");
    Finger(InputEvent::Kind::Press, between);
    Finger(InputEvent::Kind::Release, between);
    EXPECT_EQ(clicked, "near ");
}

TEST_F(Touches, OfTwoFingersAreToldApart)
{
    Add("left", {-200, 0});
    Add("right", {200, 0});
    Finger(InputEvent::Kind::Press, {-200, 0}, 0);
    Finger(InputEvent::Kind::Press, {200, 0}, 1);
    EXPECT_EQ(Input::Pointers().size(), 2u);
    Finger(InputEvent::Kind::Release, {200, 0}, 1);
    EXPECT_EQ(clicked, "right ");
    Finger(InputEvent::Kind::Release, {-200, 300}, 0); // slipped off
    EXPECT_EQ(clicked, "right ");

    // From here a second finger counts for nothing while the first is down. clicked isn't emptied,
    // so "right " is still the earlier click.
    Input::SetMultiTouch(false);
    Finger(InputEvent::Kind::Press, {-200, 0}, 0);
    Finger(InputEvent::Kind::Press, {200, 0}, 1);
    Finger(InputEvent::Kind::Release, {200, 0}, 1);
    EXPECT_EQ(clicked, "right ");
}

TEST_F(Touches, OfASecondFingerWaitForWhatTheFirstHasOpened)
{
    Object* question = nullptr;
    // Takes question by reference, as it is still null here and is set just below.
    Add("ask", {-200, 0}).OnClick([&] { question->SetActive(true); });
    Add("act", {200, 0});
    question = Add("question", {}, {720, 1280}).object;
    for (const bool inOneFrame : {true, false})
    {
        question->SetActive(false);
        clicked.clear();
        host.Press({-200, 0}, 0);
        host.Press({200, 0}, 1);
        host.Step();
        host.Release({-200, 0}, 0);
        // With 0 both releases fall into one step; with 5 the question has already stood for a
        // while. In both cases the second finger must reach neither act, which it pressed, nor the
        // question now lying over it.
        host.Step(inOneFrame ? 0 : 5);
        host.Release({200, 0}, 1);
        host.Step();
        EXPECT_EQ(clicked, "ask ");
    }
}

TEST_F(Touches, DraggedButtonsMoveTheirListAndArentClicked)
{
    RegisterTemplate("row", [](Object& row) { row.Add<Sprite>().SetSize({300, 100}); });
    Object* window = Object::Create("list", &Canvas());
    auto& panel = window->Add<Panel>();
    panel.SetSize({300, 400});
    panel.clips = true;
    auto& list = window->Add<RecyclingList>();
    list.elementPrefab = "row";
    list.itemSize = {300, 100};
    int refreshed = 0, chosen = -1;
    list.onRefresh = [&](Object&, int) { ++refreshed; };
    list.onClick = [&](Object&, int index) { chosen = index; };
    list.SetCount(1000);
    host.Step();
    EXPECT_LE(refreshed, 6) << "only those in sight exist";

    // The list begins at the upper edge of the panel, at 200. A height of 50 is 150 below that,
    // which is in row 1.
    host.Click(Vec2{0, 50});
    EXPECT_EQ(chosen, 1);
    chosen = -1;
    host.Press({0, -100});
    host.Step();
    // Pulls the list up by 250 in moves of 25. That is two and a half rows, so row 0 leaves the
    // panel and row 4 is well inside it.
    for (float y = -100; y <= 150; y += 25)
    {
        host.Move({0, y});
        host.Step();
    }
    host.Release({0, 150});
    host.Step();
    EXPECT_EQ(chosen, -1);
    EXPECT_EQ(list.Element(0), nullptr);
    EXPECT_NE(list.Element(4), nullptr);

    const float share = list.Share();
    host.Step(10);
    EXPECT_GT(list.Share(), share) << "it glides on";
    list.ScrollTo(1);
    EXPECT_NE(list.Element(999), nullptr);
    // Two rows take 200 of the 400, so there is nothing to scroll and the share falls back to 0.
    list.SetCount(2);
    EXPECT_EQ(list.Share(), 0);
}

TEST_F(Touches, MoveLongTextsFromEndToEnd)
{
    Object* window = Object::Create("credits", &Canvas());
    window->Add<Panel>().SetSize({300, 200});
    auto& label = Object::Create("text", Object::Create("content", window))->Add<Label>();
    label.SetSize({300, 200});
    auto& view = window->Add<ScrollView>();
    host.Step();
    // Set after the step, so ScrollTo has to take in the 20 lines without a frame in between.
    label.SetText(std::string(19, '\n') + "The end");
    view.ScrollTo(0);
    auto upperEdge = [&] { return label.object->ToWorld({0, label.UpperEdge()}).y; };
    EXPECT_FLOAT_EQ(upperEdge(), 100);
    view.ScrollTo(1);
    EXPECT_FLOAT_EQ(upperEdge() - label.PrintedHeight(), -100);
}

TEST_F(Touches, OneBackKeyPressDoesOneThing)
{
    struct Closes : Component
    {
        bool OnBackKey() override
        {
            object->SetActive(false);
            return true;
        }
    };
    Object* behind = Object::Create("behind", &Canvas());
    Object* front = Object::Create("front", &Canvas());
    // Depth brings this one to the front although it was made first, so it gets the key first. Its
    // true from OnBackKey keeps the press from the other window.
    behind->Add<Sprite>().SetDepth(3);
    for (Object* window : {front, behind})
        window->Add<Closes>();
    host.Key("Escape");
    host.Step();
    EXPECT_FALSE(behind->IsActive());
    EXPECT_TRUE(front->IsActive());
    host.Key("Escape");
    host.Step();
    EXPECT_FALSE(front->IsActive());
}

TEST_F(Touches, SlidersAndTogglesTellOnlyWhatPlayersDo)
{
    Object* made = Object::Create("slider", &Canvas());
    made->Add<Widget>().SetSize({438, 54});
    auto& slider = made->Add<Slider>();
    int told = 0;
    slider.onChange = [&](Slider&) { ++told; };
    slider.Set(0.5f, false);
    host.Step();
    EXPECT_EQ(told, 0);
    host.Press({100, 0});
    host.Step();
    // 0.75 fits a way of 400 from end to end, 0.5 + 100 / 400; over the full width of 438 it would
    // be about 0.73.
    EXPECT_FLOAT_EQ(slider.Value(), 0.75f);
    host.Move({900, 0});
    host.Step();
    EXPECT_FLOAT_EQ(slider.Value(), 1);
    host.Release({900, 0});
    host.Step();
    // One for the press and one for the move, which is held at 1 though 900 lies far beyond the
    // end. The release changes no value and isn't told.
    EXPECT_EQ(told, 2);

    Toggle* toggles[2];
    for (int i = 0; i < 2; ++i)
    {
        Object* one = Object::Create(i ? "b" : "a", &Canvas());
        one->SetLocalPosition({i * 200.0f, 200});
        one->Add<Sprite>().SetSize({92, 48});
        toggles[i] = &one->Add<Toggle>();
        toggles[i]->group = 1;
    }
    toggles[0]->Set(true, false);
    host.Click("b");
    EXPECT_FALSE(toggles[0]->Value());
    EXPECT_TRUE(toggles[1]->Value());
    host.Click("b");
    EXPECT_TRUE(toggles[1]->Value()) << "one of a group stays on";
}

} // namespace
