#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/draw/Figure.h"
#include "framework/SoundManager.h"

#include <algorithm>
#include <utility>

void Enemy::EndStep(const Strike& strike)
{
    PlayReadySounds();
    AnnounceAttack();
    const bool needsAnim = NeedsNewAnim(strike.attacked);
    prevState = state;
    prevIsStun = isStun();
    prevIsKnockBack = isKnockBack();
    prevMeetTarget2 = meetTarget;
    prevFlipX = flipX;
    prevPause = isPaused;
    prevWalks = gait.Walks();
    prevPartAnim = PartAnim();
    prevAttackTime = mAttackTime;

    if (strike.kamikaze)
        return Burst(*strike.kamikaze);
    if (strike.attacked)
        ShowAttack();
    if (needsAnim && !originalEnemyStateData->animSkinName.empty())
        SetAnim2(strike.attacked);
}

// Its legs set off and stop also in steps without much thought.
void Enemy::ShowGait()
{
    if (std::exchange(prevWalks, gait.Walks()) != gait.Walks() && !originalEnemyStateData->animSkinName.empty())
        SetAnim2(false);
}

// Whether the time left before its attack has come down to this since its last step
bool Enemy::ComesDownTo(float timeLeft) const
{
    const float interval = attackSpeed();
    return prevAttackTime && SecondsToAttack() <= timeLeft && timeLeft < interval - *prevAttackTime;
}

void Enemy::PlayReadySounds()
{
    constexpr const char* kFuse = "ignite";
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    if (const float early = stance.sound_attackReadys_timing_beforeAttack; early > 0 && ComesDownTo(early))
        Battle().PlaySound(stance.sound_attackReadys);
    if (const float early = stance.inPrefab_Sound_attackReadys_timing_beforeAttack; early > 0 && ComesDownTo(early))
        inPrefab_Sound_attackReady.Play(kFuse, SoundManager::instance().soundVolume());
    if (!meetTarget && prevMeetTarget2 != false)
        inPrefab_Sound_attackReady.Stop();
}

// Choosing animations is heavy work: what runs is left alone until something changes that it depends on.
bool Enemy::NeedsNewAnim(bool attacked) const
{
    if (attacked || prevState != state || prevIsStun != isStun() || prevIsKnockBack != isKnockBack() ||
        prevPause != isPaused || prevMeetTarget2 != meetTarget || prevFlipX != flipX || prevWalks != gait.Walks() ||
        prevPartAnim != PartAnim() || !IsSteady())
        return true;
    if (isStun())
        return std::ranges::any_of(Layers(), [](const Figure* layer) { return layer->Speed() > 0; });
    return (!isKnockBack() && IsHeldInAnim()) || IsInPushedAnim() || !RunsOn(*anim2) || !RunsOn(*anim2_Upper);
}

// Nothing comes up that looks different.
bool Enemy::IsSteady() const
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    if (state == eEnemyState_Type::RUSH || state == eEnemyState_Type::SHIELD || isStun())
        return true;
    return state == eEnemyState_Type::DEFAULT && !row.anim_AttackReady_OnlyUpperBody &&
           !ComesDownTo(ReadyTime(row.anim_AttackReadyTimeScale)) &&
           !ComesDownTo(ReadyTime(row.anim_AttackReadyAndMoveTimeScale)) &&
           !(type() == eEnemy_Type::ARCHER && ComesDownTo(shotReadyTime()));
}

bool Enemy::RunsOn(const Figure& layer) const
{
    return !layer.object->IsActiveSelf() || (layer.Loop() && layer.Speed() > 0) || (meetTarget && !layer.IsComplete());
}

bool Enemy::IsHeldInAnim() const
{
    auto isHeld = [](const Figure& layer) { return layer.object->IsActiveSelf() && layer.Speed() <= 0; };
    return isHeld(*anim2) || isHeld(*anim2_Upper);
}

bool Enemy::IsInPushedAnim() const
{
    const std::string& anim = anim2->Animation();
    return !anim.empty() &&
           (anim == originalEnemyData->anim_Knockback || anim == originalEnemyData->anim_KnockbackToIdle);
}
