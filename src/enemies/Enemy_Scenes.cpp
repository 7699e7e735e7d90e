#include "enemies/Enemy.h"
#include "engine/draw/Figure.h"
#include "framework/Effect_ParticleSystem.h"
#include "runstate/ExploreState.h"

#include <array>

// Poses for scenes, which move the foes themselves.

void Enemy::SetAnim_BeforeBattle_Move(float timeScale) { Pose(originalEnemyData->anim_MoveTimeScale * timeScale); }

void Enemy::SetAnim_BeforeBattle_Idle()
{
    Pose(originalEnemyData->anim_idleTimeScale); // it walks on the spot
    RefreshSlots();
}

void Enemy::Pose(float speed)
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    auto show = [&](Figure& layer, std::string& shown, const std::string& anim) {
        const std::string_view name = ProcessAppendAnim(anim);
        const bool isSeen = !name.empty() && name != "@";
        layer.object->SetActive(isSeen);
        shown = isSeen ? name : "";
        layer.SetSpeed(speed);
        layer.Play(shown, true);
    };
    show(*anim2, animString, row.anim_Move_LowerBody);
    show(*anim2_Shield, animString_Shield, row.anim_Move_Shield);
    show(*anim2_Upper, animString_Upper, row.anim_Move_UpperBody);
    prevWalks = true;
    areSlotsOld = true;
}

void Enemy::BeforeBattle_Pause(bool pause)
{
    SetAnim2(false);
    if (!pause)
        return;
    for (Figure* layer : Layers())
        layer->SetSetupPose();
    areSlotsOld = true;
    RefreshSlots();
    PauseAnim2();
}

void Enemy::BeforeBattle_EffectPause(bool pause)
{
    if (state == eEnemyState_Type::RUSH)
        Pause_EffectParticleSystem_Rush(pause);
}

void Enemy::Pause_EffectParticleSystem_Rush(bool pause)
{
    if (Explore().LowSpecMode_RushParticle)
        effectParticleSystem_Rush->Pause(pause);
}
