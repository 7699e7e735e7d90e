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
    FIELDS(type, source1, source1_Parent, source2, source2_Parent);
}

void FollowAlpha_Sprite_Ngui::Describe(TypeBuilder<FollowAlpha_Sprite_Ngui>& type)
{
    FIELDS(type, target, source1, source2);
}

void ParticleSystem_FollowAlpha::Describe(TypeBuilder<ParticleSystem_FollowAlpha>& type)
{
    FIELDS(type, followWidget, followPanel, followFOBoost, followFOBoostPower, alpha2mode, turnOffList);
}

void CheckInvertUIWidgetEnable::Describe(TypeBuilder<CheckInvertUIWidgetEnable>& type)
{
    FIELDS(type, checkUIPanelAlpha, widgetAlpha);
}

void CheckAndFollowVisibleAndCancelTween::Describe(TypeBuilder<CheckAndFollowVisibleAndCancelTween>& type)
{
    FIELDS(type, sprite, followObject, tween);
}
