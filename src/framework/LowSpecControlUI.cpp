/*
 * Ties the toggles of a developers' panel to the low-spec flags in the explore state. OnStart
 * copies each flag into its toggle, and from then on a change of the toggle is written straight
 * back. The handlers hold references to the flags, so the explore state has to outlive them.
 */
#include "framework/LowSpecControlUI.h"

#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "runstate/ExploreState.h"

static void Bind(Toggle* toggle, bool& flag)
{
    if (!toggle)
        return;
    // Comes before the handler is attached, so filling in the stored value doesn't run it.
    toggle->Set(flag, false);
    toggle->onChange = [&flag](Toggle& changed) { flag = changed.Value(); };
}

void LowSpecControlUI::OnStart()
{
    ExploreState& effects = Explore();
    Bind(ChangeSpineColor_compulsory, effects.LowSpecMode_ChangeSpineColor_compulsory);
    Bind(ChangeSpineColor, effects.LowSpecMode_ChangeSpineColor_other);
    Bind(StunParticle, effects.LowSpecMode_StunParticle);
    Bind(FireParticle, effects.LowSpecMode_FireParticle);
    Bind(RushParticle, effects.LowSpecMode_RushParticle);
    Bind(Fog, effects.LowSpecMode_Fog);
}

void LowSpecControlUI::OnQuitButton()
{
    if (group)
        group->SetActive(!group->IsActive());
}

void LowSpecControlUI::Describe(TypeBuilder<LowSpecControlUI>& type)
{
    FIELDS(type, ChangeSpineColor_compulsory, ChangeSpineColor, StunParticle, FireParticle, RushParticle, Fog, group);
    HANDLERS(type, OnQuitButton);
}
