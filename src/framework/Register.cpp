/*
 * Enters the component classes of this folder under their names, then translates the layouts and
 * registers the effect templates. Each entry joins a class, given as template argument, to a
 * string that equals the class name. The list covers what can be attached by name; SoundManager
 * isn't in it because its own instance() creates it, and PooledEffect can't be, as it is abstract.
 */
#include "framework/Register.h"

#include "engine/core/Type.h"
#include "framework/AlphaFollowers.h"
#include "framework/AutoDespawn.h"
#include "framework/AutoMove.h"
#include "framework/AutoSwitches.h"
#include "framework/BuffParticleParent.h"
#include "framework/ButtonReactionControl.h"
#include "framework/ConsoleManager.h"
#include "framework/CustomShader.h"
#include "framework/EffectTemplates.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/Effect_SpineSystem.h"
#include "framework/Localize.h"
#include "framework/LowSpecControlUI.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/PlaceKeepers.h"
#include "framework/SkeletonsToLoad.h"
#include "framework/SpineSkeletonColor.h"
#include "framework/SpriteRadialFill.h"
#include "framework/SpriteRange.h"
#include "framework/TextInfo.h"
#include "framework/WindowMessageBox.h"

void RegisterFramework()
{
    // The entries are in alphabetical order without regard to upper and lower case. A new class
    // needs its header above as well as its line here; one header can bring several classes, as
    // PlaceKeepers.h does with four.
    RegisterComponent<AutoDespawn>("AutoDespawn");
    RegisterComponent<AutoDisable>("AutoDisable");
    RegisterComponent<AutoHide>("AutoHide");
    RegisterComponent<AutoMove>("AutoMove");
    RegisterComponent<AutoRotation>("AutoRotation");
    RegisterComponent<BoneFollowerController>("BoneFollowerController");
    RegisterComponent<BuffParticleParent>("BuffParticleParent");
    RegisterComponent<ButtonReactionControl>("ButtonReactionControl");
    RegisterComponent<CheckAndFollowVisibleAndCancelTween>("CheckAndFollowVisibleAndCancelTween");
    RegisterComponent<CheckInvertUIWidgetEnable>("CheckInvertUIWidgetEnable");
    RegisterComponent<ClickAndHide>("ClickAndHide");
    RegisterComponent<ConsoleManager>("ConsoleManager");
    RegisterComponent<CustomShader_Sprite>("CustomShader_Sprite");
    RegisterComponent<Effect_ParticleSystem>("Effect_ParticleSystem");
    RegisterComponent<Effect_SpineSystem>("Effect_SpineSystem");
    // Declares no Describe of its own: it has nothing to set, since it takes its rotation from the
    // object in OnCreate.
    RegisterComponent<FixedRotation>("FixedRotation");
    RegisterComponent<FixGlobalScale>("FixGlobalScale");
    RegisterComponent<FollowAlpha_Ngui_Spine>("FollowAlpha_Ngui_Spine");
    RegisterComponent<FollowAlpha_Sprite_Ngui>("FollowAlpha_Sprite_Ngui");
    RegisterComponent<Localize_Gameobject>("Localize_Gameobject");
    RegisterComponent<Localize_NGUIFont>("Localize_NGUIFont");
    RegisterComponent<LowSpecControlUI>("LowSpecControlUI");
    RegisterComponent<NGUICustomShader>("NGUICustomShader");
    RegisterComponent<ParticleSystem_FollowAlpha>("ParticleSystem_FollowAlpha");
    RegisterComponent<ParticleSystemSimulation>("ParticleSystemSimulation");
    RegisterComponent<SkeletonsToLoad>("SkeletonsToLoad");
    // Has no fields to describe either; it looks for its figure when a colour is first set or
    // read.
    RegisterComponent<SpineSkeletonColor>("SpineSkeletonColor");
    RegisterComponent<SpriteRadialFill>("SpriteRadialFill");
    RegisterComponent<SpriteRange>("SpriteRange");
    RegisterComponent<TextInfo>("TextInfo");
    RegisterComponent<TransformPosArrange>("TransformPosArrange");
    RegisterComponent<TweenColorSpine>("TweenColorSpine");
    RegisterComponent<Window_MessageBoxImage>("Window_MessageBoxImage");
    RegisterComponent<WindowMessageBox>("WindowMessageBox");

    // Runs once the whole list above is entered. A component added below this line would not yet
    // be known during the two calls.
    TranslateLayouts();
    RegisterEffectTemplates();
}
