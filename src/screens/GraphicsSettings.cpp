#include "screens/GraphicsSettings.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "runstate/ExploreState.h"

GraphicsSettings GraphicsSettings::Stored()
{
    const Settings& store = GameSettings();
    return {store.GetInt("CONFIG_FPS", 30), store.GetInt("CONFIG_BLOOM") != 0, store.GetInt("CONFIG_FOG") != 0,
            store.GetInt("CONFIG_OTHERGRAPHIC") != 0};
}

void GraphicsSettings::Store() const
{
    Settings& store = GameSettings();
    store.SetInt("CONFIG_FPS", framesPerSecond);
    store.SetInt("CONFIG_BLOOM", bloom);
    store.SetInt("CONFIG_FOG", fog);
    store.SetInt("CONFIG_OTHERGRAPHIC", otherEffects);
}

void ProcesSpecConfig()
{
    const bool isMeasured = Explore().speedCheckMode;
    const GraphicsSettings wanted = isMeasured ? GraphicsSettings{50, true, true, true} : GraphicsSettings::Stored();
    const int rate = wanted.framesPerSecond;
    SetTargetFrameRate(rate >= 50 ? 50 : rate >= 40 ? 40 : rate);

    ExploreState& explore = Explore();
    explore.LowSpecMode_ChangeSpineColor_compulsory = explore.LowSpecMode_StunParticle = true;
    explore.LowSpecMode_FireParticle = explore.LowSpecMode_RushParticle = true;
    explore.LowSpecMode_ChangeSpineColor_other = wanted.otherEffects;
    explore.LowSpecMode_Fog = wanted.fog;
    explore.bloomEffect = wanted.bloom;
    if (!GameProcess::sInstance || !GameProcess::sInstance->object->IsActive())
        TheScreenEffects().bloom = wanted.bloom;
}
