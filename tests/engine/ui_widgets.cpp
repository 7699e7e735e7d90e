// Movements of widgets, edges that hold on to others, and trees that hang in the world.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"

#include <gtest/gtest.h>

namespace {

TEST(WidgetTweens, LiveWhileTheGameStandsAndReplaceEachOther)
{
    Host host;
    Object* window = Object::Create("window", &Canvas());
    auto& sprite = window->Add<Sprite>();
    SetTimeScale(0);
    int ended = 0;
    auto& out = TweenAlpha::Begin(*window, 1, 0);
    out.onFinished.push_back([&] { ++ended; });
    host.Step(25);
    EXPECT_NEAR(sprite.Alpha(), 0.5f, 0.03f);

    auto& in = TweenAlpha::Begin(*window, 0.5f, 1, 0.2f);
    EXPECT_EQ(&in, &out);
    host.Step(9);
    EXPECT_NEAR(sprite.Alpha(), 0.5f, 0.03f) << "it starts from where the other left it, after its delay";
    host.Step(30);
    EXPECT_EQ(sprite.Alpha(), 1);
    EXPECT_EQ(ended, 1);
    TweenAlpha::Begin(*window, 0, 0.25f);
    EXPECT_EQ(sprite.Alpha(), 0.25f) << "without a length it holds at once";

    in.style = WidgetTween::Style::PingPong;
    in.seconds = 0.2f;
    in.from = 0;
    in.to = 1;
    in.ResetToBeginning();
    EXPECT_EQ(sprite.Alpha(), 0);
    in.PlayForward();
    host.Step(10);
    const float there = sprite.Alpha();
    host.Step(10);
    EXPECT_GT(there, 0.9f);
    EXPECT_LT(sprite.Alpha(), 0.1f);
    EXPECT_TRUE(in.IsPlaying());
}

TEST(Anchors, FollowTheEdgesOfOthers)
{
    Host host;
    auto& panel = Object::Create("panel", &Canvas())->Add<Sprite>();
    panel.SetSize({400, 300});
    panel.object->SetLocalPosition({20, 50});
    Object* tab = Object::Create("tab", panel.object);
    auto& sprite = tab->Add<Sprite>();
    sprite.SetSize({100, 40});
    auto& anchor = tab->Add<Anchor>();
    anchor.bottom = {&panel, 1, 8, true};
    anchor.UpdateAnchors();
    EXPECT_EQ(tab->Position(), Vec3(20, 50 + 150 + 8 + 20));
    panel.SetHeight(500);
    anchor.left = {&panel, 0, 10, true};
    anchor.right = {&panel, 1, -10, true};
    anchor.UpdateAnchors();
    EXPECT_EQ(tab->Position(), Vec3(20, 50 + 250 + 8 + 20));
    EXPECT_FLOAT_EQ(sprite.Size().x, 380);
}

TEST(WidgetTrees, InTheWorldAreDrawnByCamerasAlone)
{
    Host host;
    auto bar = [](Object* parent) {
        auto& sprite = Object::Create("bar", parent)->Add<Sprite>();
        sprite.SetSize({40, 6});
        sprite.SetFade({}, {});
        return &sprite;
    };
    Object* fighter = Object::Create("fighter");
    auto& gauges = Object::Create("gauges", fighter)->Add<WidgetRoot>();
    gauges.inWorld = true;
    Sprite* health = bar(gauges.object);
    Batch batch;
    auto drawn = [&](auto draw) {
        batch.Begin();
        draw();
        return batch.Vertices().size();
    };
    EXPECT_EQ(drawn([&] { gauges.Draw(batch); }), 4u);
    EXPECT_EQ(drawn([&] { DrawInterface(batch); }), 0u);
    health->SetAlpha(0);
    EXPECT_EQ(drawn([&] { gauges.Draw(batch); }), 0u);

    bar(&Canvas());
    EXPECT_EQ(drawn([&] { DrawInterface(batch); }), 4u);
    health->SetAlpha(1);
    fighter->SetParent(&Canvas()); // shown in a window: once, with everything else
    EXPECT_EQ(drawn([&] { DrawInterface(batch); }), 8u);
}

} // namespace
