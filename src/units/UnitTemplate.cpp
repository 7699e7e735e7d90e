#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/BuffParticleParent.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/SpriteRadialFill.h"
#include "units/FallenBody.h"
#include "units/HeldLantern.h"
#include "units/Register.h"
#include "units/TemplateParts.h"
#include "units/Unit.h"

namespace {

constexpr Colour kIce{0.6f, 0.85f, 1, 0.7f};

// Unseen until it says something
Label* PutPassingText(const char* name, Object* parent, float y, float size, Colour ink)
{
    Label* label = PutText(name, parent, {0, y}, size, ink);
    label->SetAlpha(0);
    return label;
}

ParticleSystem* PutParticles(const char* name, Object* parent, const char* recipe)
{
    auto* particles = Put<ParticleSystem>(name, parent);
    particles->SetRecipe(recipe);
    particles->playsWhenEnabled = false;
    return particles;
}

ParticleSystemSimulation* PutGathering(const char* name, Object* parent, const char* recipe)
{
    ParticleSystem* particles = PutParticles(name, parent, recipe);
    return &particles->object->Add<ParticleSystemSimulation>();
}

BoneFollower* PutFollower(const char* name, Object* parent, Figure* figure)
{
    auto* follower = Put<BoneFollower>(name, parent);
    follower->figure = figure;
    follower->SetEnabled(false); // until something hangs on it
    return follower;
}

} // namespace

void Unit::Build()
{
    BuildFighter(*object, *this, kSoldiers);
    BuildTexts();
    BuildRush();
    heldLantern = Put<HeldLantern>("lantern", object);
    heldLantern->Build(*anim2, HeldLantern::Side::Behind);

    transform_Custom1 = PutFollower("bone1", object, anim2);
    transform_Custom2 = PutFollower("bone2", object, anim2);
    Sprite_EffectRange = Put<SpriteRadialFill>("effectRange", object);
    Sprite_EffectRange->object->LieFlat();
    auto* ice = Put<SpriteRenderer>("ice", object);
    ice->SetPicture("effects/glow");
    ice->SetTint(kIce);
    ice->SetSize({100, 130});
    ice->object->SetLocalY(50);
    stun_ice = ice->object;
    stun_ice->SetActive(false);
}

void Unit::BuildTexts()
{
    constexpr Colour kCalm{0.925f, 0.851f, 0.698f}, kSkill{1, 0.769f, 0.404f}, kHit{1, 0.91f, 0.722f};
    constexpr int kMostSkillMarks = 5;
    Object* parent = gauges->object;
    label_Text = PutText("buffs", parent, {0, 12}, 12, kCalm);
    label_FloatingText = PutPassingText("stance", parent, label_FloatingTextPos.y, 17, kCalm);
    label_FloatingText2 = PutPassingText("skill", parent, label_FloatingTextPos2.y, 17, kSkill);
    label_AddEffectFloatingText = PutPassingText("effect", parent, label_FloatingTextPos.y, 17, kCalm);
    label_HitText = PutPassingText("hit", parent, 30, 18, kHit);
    label_LeaderText = PutPassingText("ownBuff", parent, 54, 17, kSkill);
    label_FollowText = PutPassingText("otherBuff", parent, 72, 17, kCalm);

    skillMarks = Put<Widget>("skillMarks", parent)->object;
    for (int i = 0; i < kMostSkillMarks; ++i)
        Put<Sprite>("mark", skillMarks);
    auto* mark = Put<Sprite>("warning", parent);
    mark->SetPicture("icons/states/warning");
    mark->SetSize({24, 24});
    mark->object->SetLocalY(18);
    warning = mark->object;
}

void Unit::BuildRush()
{
    particle_RushReady1 = PutGathering("rushReady", object, "rush_ready");
    particle_RushReady2 = PutGathering("rushReadyShort", object, "rush_ready_short");
    particle_RushStart = PutParticles("rushStart", object, "rush_start");
    buffParticleParent = Put<BuffParticleParent>("buffParticles", object);
}

void RegisterUnits()
{
    RegisterTemplate("Unit", [](Object& root) { root.Add<Unit>().Build(); });
    RegisterFallenBody();
}
