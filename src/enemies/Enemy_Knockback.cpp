#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "gamedata/OriginalGameData_PlayerData.h"

#include <algorithm>
#include <utility>

// Pushes and stuns: how they take hold, and their course.

void Enemy::KnockBackAndStun(Vec3 velocity, float stun, float sufferResist, bool noStopAttackTime)
{
    stun *= stunTime_LastMul();
    const bool pushes = !(velocity == Vec3());
    if (stun == 0 && !pushes)
        return;
    inPrefab_Sound_attackReady.Stop();
    noStopAttackTime_KnockBack = noStopAttackTime && !isStun();
    remainAfterAtackWaitTime = 0;
    if (WardOff(stun))
        stun = 0;
    else if (stun > 0)
    {
        LastStunEnemy = this;
        Battle().RequestCheckEnemyStun = true;
    }
    prevDeltaMove = delta_lastMove = {};
    Stand();
    if (pushes || stun <= 0)
        TakePush(velocity, stun != 0, sufferResist);
    stunTime = std::max(stunTime, stun);
}

// Its shell lets no stun through, or it raises its guard as often as it can. False: the stun takes hold.
bool Enemy::WardOff(float stun)
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    if (mShellRemainCount > 0 && row.shell_ignoreStun)
        return true;
    if (stun <= 0 || row.autoDefence_stunAttack <= 0 || autoDefence_stunAttackRemainCount <= 0)
        return false;
    autoDefenceRemainTime = row.autoDefenceTime;
    SetState(eEnemyState_Type::SHIELD);
    --autoDefence_stunAttackRemainCount;
    areSlotsOld = true;
    ResetAttackTime();
    return true;
}

static constexpr float kOffGround = 0.001f;

// A push without a stun is a small one, however strong, and lifts nobody.
void Enemy::TakePush(Vec3 velocity, bool stuns, float sufferResist)
{
    const OriginalGameData_PlayerData& tuning = GameProcess::playerData();
    const bool lifts = stuns || velocity == Vec3(), isHeavy = originalEnemyData->noLargeKnockback;
    largeKnockBack = lifts && !isHeavy && velocity.Length() >= tuning.largeKnockBackStandard;

    const float weight = largeKnockBack ? tuning.knockBackWeight1 : tuning.knockBackWeight2;
    JoinPush(velocity * (sufferKnockbackWeight() * sufferResist * weight));
    knockBackHeightPerFrame = lifts && !isHeavy ? std::max(Lift(), 0.0f) : 0;
    if (knockBackHeightPerFrame > 0)
        height = std::max(height, kOffGround); // it hops, even where the push doesn't move it
    if (stuns || isKnockBack())
        rvoController->layer = kPushedLayer;
}

// --- Their course. Meanwhile it does nothing else.

void Enemy::BePushed(float radius)
{
    range2Time = Battle().range2TimeCheckAddTime;
    Vec3 step;
    if (isKnockBack())
    {
        step = FlyOn();
        EndIfSlow(step.Length());
    }
    anim2Parent->SetLocalY(originalEnemyData->addAnimY + height);
    MoveWithinField(step);
    if (hp <= 0)
        return Die(step);

    if (!isPaused && isStun())
        stunTime -= DeltaTime();
    meetTarget = false;
    attackNoMeetTarget &= IgnoresStun();
    if (!isKnockBack() && !isStun())
        rvoController->layer = kWalkerLayer;
    rvoController->SetRadius(radius);
}

// No push takes it off the field. Who hasn't come in yet isn't pushed any further out.
void Enemy::MoveWithinField(Vec3 step)
{
    const Vec3 before = object->LocalPosition(), inside = StepWithinField(step);
    const bool isStopped = GameProcess::playerData().outBattleGroundArea_CancelKockback && !(inside == before + step);
    object->SetLocalPosition(isStopped ? before : inside);
}
