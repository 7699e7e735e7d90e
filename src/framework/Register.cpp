#include "framework/Register.h"

#include "engine/core/Type.h"
#include "framework/AutoDespawn.h"
#include "framework/EffectTemplates.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/Effect_SpineSystem.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/SpriteRadialFill.h"
#include "framework/SpriteRange.h"
#include "framework/TextInfo.h"

void RegisterFramework()
{
    RegisterComponent<AutoDespawn>("AutoDespawn");
    RegisterComponent<Effect_ParticleSystem>("Effect_ParticleSystem");
    RegisterComponent<Effect_SpineSystem>("Effect_SpineSystem");
    RegisterComponent<ParticleSystemSimulation>("ParticleSystemSimulation");
    RegisterComponent<SpriteRadialFill>("SpriteRadialFill");
    RegisterComponent<SpriteRange>("SpriteRange");
    RegisterComponent<TextInfo>("TextInfo");
    RegisterEffectTemplates();
}
