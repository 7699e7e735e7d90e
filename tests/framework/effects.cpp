/*
 * Runs effects, floating texts and range circles through their lives on a stepped host, from being
 * taken out of a pool to going back into it. A frame lasts 0.02 seconds, so the numbers of steps
 * are chosen to land before, within or after a fade. Much of it guards reuse: what one user
 * changes, such as scale, colour or offset, must not reach the next. The templates have to be
 * registered before anything is spawned, which the fixture does.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "framework/Common.h"
#include "framework/EffectTemplates.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/SpriteRange.h"
#include "framework/TextInfo.h"

#include <gtest/gtest.h>

class Effects : public testing::Test
{
protected:
    Effects() { RegisterEffectTemplates(); }

    template <class T>
    T& Take(const char* pool, const char* name)
    {
        return *Spawn(pool, name, nullptr)->template Get<T>();
    }
    Host host;
};

TEST_F(Effects, TheThousandthUseLooksLikeTheFirst)
{
    const char* names[] = {"hitunit", "stun", "fire"};
    for (int use = 0; use < 1000; ++use)
    {
        // Three names take turns, of which hitunit is the one that doesn't loop. The checks before
        // the first step see the effect as the pool hands it out.
        auto& effect = Take<Effect_ParticleSystem>("Effect", names[use % 3]);
        auto& particles = *effect.object->Get<ParticleSystem>();
        EXPECT_EQ(particles.StartColour().a, 1) << use;
        EXPECT_EQ(particles.Loops(), use % 3 > 0) << use;
        EXPECT_EQ(effect.object->Scale().x, 1) << use;
        host.Step(5);
        EXPECT_GT(particles.Count(), 0) << use;

        effect.object->SetLocalScale({-1, 1, 1}); // for a foe
        effect.fo = true;                         // its loops end
        effect.timeToPause = 0.05f;
        effect.FOAndStop(0.1f);
        // The fade of 0.1 seconds takes 5 frames. After 3 it is still running; after 8 the effect
        // has already gone back, and despawning it again must do no harm.
        host.Step(use % 2 ? 3 : 8);
        effect.Despawn(); // in the middle of its fade, or a second time
        ASSERT_EQ(PoolInUse("Effect"), 0) << use;
    }
    // A thousand uses have shared three objects, one for each name.
    EXPECT_EQ(FindComponents<Effect_ParticleSystem>(false).size(), 3u);
}

TEST_F(Effects, EndByThemselvesUnlessSomebodyHoldsThem)
{
    Ref<Effect_ParticleSystem> blow = &Take<Effect_ParticleSystem>("Effect", "hitunit");
    Ref<Effect_ParticleSystem> fire = &Take<Effect_ParticleSystem>("Effect", "fire");
    host.Step(100);
    EXPECT_FALSE(blow);
    ASSERT_TRUE(fire);
    fire->FadeOut(0.2f);
    host.Step(100);
    EXPECT_EQ(fire->object->Get<ParticleSystem>()->Count(), 0);
    // This fade would need 10 frames and is cancelled after 5. If only its effect were undone, the
    // rest of it would still darken the fire during the next 20.
    fire->FadeOut(0.2f);
    host.Step(5);
    fire->FadeOutCancel(); // the fade that runs ends too
    host.Step(20);
    EXPECT_GT(fire->object->Get<ParticleSystem>()->Count(), 0);
    EXPECT_EQ(fire->object->Get<ParticleSystem>()->StartColour().a, 1);
}

// Called soldiers wait switched off after their stance has put out the aura of the charge.
TEST_F(Effects, PartsOfAFighterStayFadedWhenHeIsSwitchedOn)
{
    Object* fighter = Object::Create("fighter");
    Object* aura = Instantiate("rush", fighter);
    auto& effect = *aura->Get<Effect_ParticleSystem>();
    effect.PoolName = "";
    effect.FadeOut(0.2f);
    // Switched off before a single frame of the fade has run, the aura must still be at 0 as soon
    // as the fighter is switched on, without another step.
    fighter->SetActive(false);
    host.Step(20);
    fighter->SetActive(true);
    EXPECT_EQ(aura->Get<ParticleSystem>()->StartColour().a, 0);
}

TEST_F(Effects, StandBesideWhatTheyBelongTo)
{
    Object* fighter = Object::Create("fighter");
    fighter->SetLocalPosition({0, -40});
    Take<Effect_ParticleSystem>("Effect", "fire").SetAutoSortingOrder(fighter, true, 3);
    host.Step(2);
    EXPECT_EQ(FindComponents<ParticleSystem>().front()->SortingOrder(), Common::GetSortingOrder(-40, 3));
}

TEST_F(Effects, StrengthGathersAtTheGivenTime)
{
    Object* ready = Instantiate("rush_ready", nullptr);
    ready->Get<Effect_ParticleSystem>()->autoDeactive = false;
    auto& simulation = ready->Add<ParticleSystemSimulation>();
    auto& particles = *ready->Get<ParticleSystem>();
    simulation.setSimulationTime = 0.5f;
    host.Step(3);
    EXPECT_FLOAT_EQ(particles.Time(), 2.5f);
    // One second backwards takes the time from 2.5 to 1.5. Two more go past the start, where no
    // particles are left.
    simulation.setSimulationTime = -1; // backwards from there
    host.Step(50);
    EXPECT_NEAR(particles.Time(), 1.5f, 0.001f);
    host.Step(100);
    EXPECT_EQ(particles.Count(), 0);
}

TEST_F(Effects, FloatingTextsComeAndGo)
{
    auto& text = Take<TextInfo>("UIPool", "TextInfo");
    text.ShowText_NoOutline(30, "+12");
    EXPECT_EQ(text.label->Alpha(), 0);
    struct
    {
        // The text appears over 10 frames and holds until frame 110. Then it fades over 25, so at
        // frame 123 it has 1 - 13/25 = 0.48 left, and the 13 frames after that take it past its
        // end.
        int frames;
        float alpha;
    } course[] = {{5, 0.5f}, {5, 1}, {99, 1}, {14, 0.48f}};
    for (auto [frames, alpha] : course)
    {
        host.Step(frames);
        EXPECT_NEAR(text.label->Alpha(), alpha, 0.01f);
    }
    text.label->SetOffset({0, 18}); // as a crowded field does
    host.Step(13);
    EXPECT_EQ(PoolInUse("UIPool"), 0);

    Object* screen = Object::Create("screen");
    // The text comes from the pool again, so the offset of 18 given to its last use must be gone.
    TextInfo* next = TextInfo::PutBelow(screen, {});
    next->ShowText_NoOutline(30, "+12");
    EXPECT_EQ(next->label->Offset().y, 0) << "it stands where it was put";
    screen->SetActive(false);
    EXPECT_EQ(PoolInUse("UIPool"), 0) << "it doesn't wait there until the screen opens again";
}

TEST_F(Effects, CirclesHoldAndFade)
{
    auto& circle = Take<SpriteRange>("Pool", "Prefab_RadialFillSprite");
    EXPECT_EQ(circle.alpha(), 0);
    circle.SetAlpha(0.8f);
    // It holds for 0.5 seconds, or 25 frames, and then fades over 0.8. Twenty frames into the fade
    // are half of it, so 0.4 of 0.8 is left.
    circle.SetFadeOut(0.5f, 0.8f);
    host.Step(25);
    EXPECT_FLOAT_EQ(circle.alpha(), 0.8f);
    host.Step(20);
    EXPECT_NEAR(circle.alpha(), 0.4f, 0.01f);
    host.Step(40);
    EXPECT_EQ(PoolInUse("Pool"), 0);
}

TEST_F(Effects, CirclesChooseTheirPictureBySize)
{
    auto& circle = Take<SpriteRange>("Pool", "Prefab_RadialFillSprite");
    circle.rangeSpriteList = {"effects/range-ring", "effects/glow", "effects/sector-disc"};
    // The picture is the last one whose width the size exceeds: 250 is over 200 and takes the
    // second. A size below all widths, such as 50, gets the first.
    circle.rangeMaxWidthList = {100, 200, 300};
    for (auto [size, picture] : {std::pair(50.0f, 0), {150.0f, 0}, {250.0f, 1}, {350.0f, 2}})
    {
        circle.SetSize(size);
        EXPECT_EQ(circle.object->Get<SpriteRenderer>()->Picture(), circle.rangeSpriteList[picture]) << size;
    }
}
