/*
 * A Host is made before the objects in it; components are added, their fields set and the host
 * stepped, and then colours, places and activity are read back. Scattering and overlay colours set
 * by hand are read right after the call, so they must act without a step. Cases run in a loop
 * share their components, so nothing of one case may linger in the next.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "framework/AlphaFollowers.h"
#include "framework/AutoMove.h"
#include "framework/AutoSwitches.h"
#include "framework/CustomShader.h"
#include "framework/PlaceKeepers.h"
#include "framework/SpineSkeletonColor.h"

#include <gtest/gtest.h>

TEST(Presentation, ParticlesGoBeforeTheWidgetsTheyFollow)
{
    Host host;
    auto& effect = Object::Create("effect")->Add<ParticleSystem>();
    auto& follower = effect.object->Add<ParticleSystem_FollowAlpha>();
    auto& widget = Object::Create("widget")->Add<Sprite>();
    Object* light = Object::Create("light");
    follower.followWidget = {&widget};
    follower.turnOffList = {light};
    struct
    {
        bool power, boost;
        float widget, particles;
    } cases[] = {
        {true, true, 0.9f, 0.5f}, {true, true, 0.7f, 0}, {false, true, 0.625f, 0.5f}, {false, false, 0.3f, 0.3f}};
    // With both flags on, 0.7 already gives 0, while boost alone still gives 0.5 at 0.625, so
    // followFOBoostPower decides when both are set. The light goes off in the second case and must
    // come back in the third.
    for (const auto& expected : cases)
    {
        follower.followFOBoostPower = expected.power;
        follower.followFOBoost = expected.boost;
        widget.SetAlpha(expected.widget);
        host.Step();
        EXPECT_NEAR(effect.StartColour().a, expected.particles, 1e-5f);
        EXPECT_EQ(light->IsActive(), expected.particles > 0);
    }
}

TEST(Presentation, PlacesAreKeptWhateverParentsDo)
{
    Host host;
    Object* parent = Object::Create("parent");
    Object* child = Object::Create("child", parent);
    child->Add<FixGlobalScale>().keepPositiveX = true;
    child->Add<FixedRotation>();
    // Unaided, the child would get a global x scale of 1 * -2 = -2 and a rotation of 30; it has to
    // end with 2 and 0.
    parent->SetLocalScale({-2, 1, 1});
    parent->SetLocalRotation(30);
    host.Step(2);
    EXPECT_EQ(child->Scale().x, 2);
    EXPECT_NEAR(child->Rotation(), 0, 0.01f);
}

TEST(Presentation, SceneryIsScatteredTheSameWayFromTheSameSeed)
{
    Vec3 places[2];
    bool flips[2];
    for (int game = 0; game < 2; ++game)
    {
        // Each turn needs a new Host, since the two draws can only match if the random numbers
        // start over.
        Host host;
        auto& move = Object::Create("stone")->Add<AutoMove>();
        auto& picture = move.object->Add<SpriteRenderer>();
        move.Range_Xmin = -300;
        move.Range_Xmax = 300;
        move.Range_Ymax = 100;
        move.RefreshAutoMove();
        places[game] = move.object->LocalPosition();
        flips[game] = picture.FlipX();
        EXPECT_TRUE(places[game].y >= 0 && places[game].y <= 100);
    }
    EXPECT_EQ(places[0], places[1]);
    EXPECT_EQ(flips[0], flips[1]);
}

TEST(Presentation, FiguresTakeEveryChangeOfTheirOverlay)
{
    Host host;
    Object* fighter = Object::Create("fighter");
    auto& figure = fighter->Add<Figure>();
    auto& colour = fighter->Add<SpineSkeletonColor>();
    // The last two differ in alpha alone, so a change of alpha by itself must get through too.
    for (Colour wanted : {Colour::white, Colour{1, 0, 0, 0.5f}, Colour{1, 0, 0, 1}})
    {
        colour.SetOverlayColor(wanted);
        EXPECT_EQ(figure.Fill(), wanted);
    }
    auto& tween = fighter->Add<TweenColorSpine>();
    tween.SetStartToCurrentValue();
    tween.to = Colour::clear;
    tween.PlayForward();
    // The tween starts from the opaque red set last, so alpha runs from 1 to 0 and is about half
    // way after 25 steps.
    host.Step(25);
    EXPECT_NEAR(figure.Fill().a, 0.5f, 0.05f);
}

TEST(Presentation, LightFallsOnPicturesOfBothKinds)
{
    Host host;
    const Colour dusk{0.5f, 0.25f, 0, 1};
    auto& stone = Object::Create("stone")->Add<SpriteRenderer>();
    auto& sign = Object::Create("sign")->Add<Sprite>();
    stone.SetTint(dusk);
    sign.SetTint(dusk);
    auto& onStone = stone.object->Add<CustomShader_Sprite>();
    auto& onSign = sign.object->Add<NGUICustomShader>();
    // Rows are reckoned from dusk, not from the tint the row before has left: brightness 2 doubles
    // 0.5 and 0.25 to 1 and 0.5, and distance 1 halves them to 0.25 and 0.125 even after a row
    // that ended in white.
    struct
    {
        float intensity, brightness, distance;
        Colour seen;
    } cases[] = {{0, 1, 0, dusk}, {0, 2, 0, {1, 0.5f, 0}}, {1, 1, 0, Colour::white}, {0, 1, 1, {0.25f, 0.125f, 0}}};
    for (const auto& expected : cases)
    {
        onStone.intensity = onSign.intensity = expected.intensity;
        onStone.brightnessFactor = onSign.brightnessFactor = expected.brightness;
        onStone.distance = onSign.distance = expected.distance;
        host.Step();
        EXPECT_EQ(stone.Tint(), expected.seen);
        EXPECT_EQ(sign.Tint(), expected.seen);
    }
}

TEST(Presentation, TimersEnd)
{
    Host host;
    auto& turning = Object::Create("turning")->Add<AutoRotation>();
    turning.rotaionSpeedPerSecond = 90;
    auto& going = Object::Create("going")->Add<AutoDisable>();
    going.SetTimeOut(0.5f);
    // The half second has to run out between step 20 and step 30.
    host.Step(20);
    EXPECT_TRUE(going.object->IsActive());
    EXPECT_EQ(turning.object->LocalRotation(), 0); // no time given
    host.Step(10);
    EXPECT_FALSE(going.object->IsActive());
}
