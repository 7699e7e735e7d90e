#include "framework/AlphaFollowers.h"

#include "engine/core/Type.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"

#include <algorithm>
#include <optional>

// Of the first source that is there, times that of its parent.
static std::optional<float> AlphaOf(const Widget* source, const Widget* parent)
{
    if (!source)
        return {};
    return source->Alpha() * (parent ? parent->Alpha() : 1);
}

void FollowAlpha_Ngui_Spine::Update()
{
    const auto alpha = source1 ? AlphaOf(source1, source1_Parent) : AlphaOf(source2, source2_Parent);
    if (targetUnit && alpha)
        targetUnit->SetParentAlpha(*alpha);
}

void FollowAlpha_Sprite_Ngui::Update()
{
    const auto alpha = source1 ? AlphaOf(source1, nullptr) : AlphaOf(source2, nullptr);
    if (target && alpha)
        target->SetAlpha(*alpha);
}

// ---- ParticleSystem_FollowAlpha ----------------------------------------------------------------------------------

void ParticleSystem_FollowAlpha::OnStart() { object->Collect(particlesSystemList, true); }

void ParticleSystem_FollowAlpha::Update()
{
    float shown = 1;
    for (const Widget* widget : followWidget)
        shown *= widget->Alpha();
    for (const Panel* panel : followPanel)
        shown *= panel->Alpha();
    if (followFOBoostPower)
        shown = std::max((shown - 0.8f) * 5, 0.0f);
    else if (followFOBoost)
        shown = std::max((shown - 0.25f) / 0.75f, 0.0f);
    SetAlpha(shown);
}

void ParticleSystem_FollowAlpha::SetAlpha(float alpha)
{
    if (alpha == a)
        return;
    a = alpha;
    for (ParticleSystem* system : particlesSystemList)
        system->SetStartColour(system->StartColour().WithAlpha(alpha));
    if (alpha2mode && !particlesSystemList.empty())
        EmitWhileSeen(*particlesSystemList.front());
    for (Object* follower : turnOffList)
        follower->SetActive(alpha != 0);
}

void ParticleSystem_FollowAlpha::EmitWhileSeen(ParticleSystem& main) const
{
    constexpr float kLastSeconds = 0.1f;
    if (a == 0 && !main.Emits())
        main.CutRemainingLife(kLastSeconds);
    main.SetEmits(a != 0);
}

// ---- widgets -----------------------------------------------------------------------------------------------------

void CheckInvertUIWidgetEnable::Update()
{
    if (checkUIPanelAlpha && widgetAlpha)
        widgetAlpha->SetAlpha(1 - checkUIPanelAlpha->Alpha());
}

void CheckAndFollowVisibleAndCancelTween::Update()
{
    if (followObject && !followObject->IsActive() && sprite && sprite->Alpha() != 0)
        ResetTween();
}

void CheckAndFollowVisibleAndCancelTween::OnDisable() { ResetTween(); }

void CheckAndFollowVisibleAndCancelTween::ResetTween()
{
    if (tween)
    {
        tween->ResetToBeginning();
        tween->SetEnabled(false);
    }
    if (sprite)
        sprite->SetAlpha(0);
}

// ---- fields ------------------------------------------------------------------------------------------------------

void FollowAlpha_Ngui_Spine::Describe(TypeBuilder<FollowAlpha_Ngui_Spine>& type)
{
    type.Field("source1", &FollowAlpha_Ngui_Spine::source1);
    type.Field("source1_Parent", &FollowAlpha_Ngui_Spine::source1_Parent);
    type.Field("source2", &FollowAlpha_Ngui_Spine::source2);
    type.Field("source2_Parent", &FollowAlpha_Ngui_Spine::source2_Parent);
}

void FollowAlpha_Sprite_Ngui::Describe(TypeBuilder<FollowAlpha_Sprite_Ngui>& type)
{
    type.Field("target", &FollowAlpha_Sprite_Ngui::target);
    type.Field("source1", &FollowAlpha_Sprite_Ngui::source1);
    type.Field("source2", &FollowAlpha_Sprite_Ngui::source2);
}

void ParticleSystem_FollowAlpha::Describe(TypeBuilder<ParticleSystem_FollowAlpha>& type)
{
    type.Field("followWidget", &ParticleSystem_FollowAlpha::followWidget);
    type.Field("followPanel", &ParticleSystem_FollowAlpha::followPanel);
    type.Field("followFOBoost", &ParticleSystem_FollowAlpha::followFOBoost);
    type.Field("followFOBoostPower", &ParticleSystem_FollowAlpha::followFOBoostPower);
    type.Field("alpha2mode", &ParticleSystem_FollowAlpha::alpha2mode);
    type.Field("turnOffList", &ParticleSystem_FollowAlpha::turnOffList);
}

void CheckInvertUIWidgetEnable::Describe(TypeBuilder<CheckInvertUIWidgetEnable>& type)
{
    type.Field("checkUIPanelAlpha", &CheckInvertUIWidgetEnable::checkUIPanelAlpha);
    type.Field("widgetAlpha", &CheckInvertUIWidgetEnable::widgetAlpha);
}

void CheckAndFollowVisibleAndCancelTween::Describe(TypeBuilder<CheckAndFollowVisibleAndCancelTween>& type)
{
    type.Field("sprite", &CheckAndFollowVisibleAndCancelTween::sprite);
    type.Field("followObject", &CheckAndFollowVisibleAndCancelTween::followObject);
    type.Field("tween", &CheckAndFollowVisibleAndCancelTween::tween);
}
