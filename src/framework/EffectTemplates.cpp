#include "framework/EffectTemplates.h"

#include "engine/core/Engine.h"
#include "engine/draw/ParticleRecipe.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Label.h"
#include "framework/AutoDespawn.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/SpriteRange.h"
#include "framework/TextInfo.h"

static void BuildParticleEffect(Object& root, const std::string& recipe)
{
    auto& effect = root.Add<Effect_ParticleSystem>(); // before its particles: it makes them new for each use
    auto& particles = root.Add<ParticleSystem>();
    particles.SetRecipe(recipe);
    effect.autoDeactive = !particles.Loops(); // whoever holds a fire or a curse ends it
}

static void BuildCircle(Object& root)
{
    constexpr float kLongestShown = 1.5f; // longer than any circle stays and fades
    root.Add<SpriteRange>();
    auto& despawn = root.Add<AutoDespawn>();
    despawn.poolManagerName = "Pool";
    despawn.leftTime = kLongestShown;
}

static void BuildFloatingText(Object& root)
{
    auto& label = root.Add<Label>();
    label.SetSize({640, 60});
    label.SetBold(true);
    root.Add<TextInfo>().label = &label;
}

static void BuildSkyText(Object& root)
{
    BuildFloatingText(root);
    Label& label = *root.Get<TextInfo>()->label;
    label.SetBold(false);
    label.SetLineSpacing(3);
    label.SetHeight(0); // the sky has room
}

void RegisterEffectTemplates()
{
    for (const std::string& name : ParticleRecipeNames())
        RegisterTemplate(name, [name](Object& root) { BuildParticleEffect(root, name); });
    RegisterTemplate("Prefab_RadialFillSprite", BuildCircle);
    RegisterTemplate("TextInfo", BuildFloatingText);
    RegisterTemplate("SkyText", BuildSkyText);
}
