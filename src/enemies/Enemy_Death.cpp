#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Object.h"
#include "engine/draw/Camera.h"
#include "framework/PooledEffect.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

#include <utility>

// It has left the field, or only waits to burst.
bool Enemy::HasFallen() const { return checkCoWaitAndProcessKill || !object->IsActive(); }

// Nobody comes to the help of a great foe that has fallen, nor does the next wave.
static void TurnBackWhoIsOnTheWay()
{
    GameProcess& battle = *GameProcess::sInstance;
    battle.currentWaveMaxStageTime = 0;
    const float left = battle.camera_Unit->Left(), right = battle.camera_Unit->Right();
    for (Enemy* enemy : std::vector(battle.enemyList))
    {
        const float x = enemy->object->Position().x, room = enemy->size();
        if (enemy->hp > 0 && enemy->spawnScreenOut && (x + room < left || x - room > right))
            enemy->Kill(true, true, false);
    }
}

void Enemy::CountAsBeaten()
{
    const std::string& tag = originalEnemyData->enemyTag;
    if (!std::exchange(checkEnemyTagKill, true) && !tag.empty())
        ++Battle().beatenEnemies[tag];
}

void Enemy::Die(std::optional<Vec3> push)
{
    CountAsBeaten();
    if (originalEnemyData->alwaysHPBar)
    {
        ProcessActionPattern(); // the last one begins also if a single blow took all that was left
        TurnBackWhoIsOnTheWay();
        Battle().OnFallenEnemy();
    }
    Kill(false, false, true);
    ViewDeadEffect(push);
}

void Enemy::Kill(bool direct, bool skipClearCheck, bool ableCheckAndProcessFireExplosion)
{
    if (checkCoWaitAndProcessKill && !direct)
        return;
    if (ableCheckAndProcessFireExplosion && isStatusEffect(eStatusEffect::FIRE) && Run().statusEffect_Fire_Explosion())
        StartRoutine(coWaitAndProcessKill(direct, skipClearCheck));
    else
        ProcessKill(direct, skipClearCheck);
}

void Enemy::ProcessKill(bool direct, bool skipClearCheck)
{
    constexpr float kAfterTheOthers = 0.1f; // seconds: who falls in the same step is gone by then
    inPrefab_Sound_attackReady.Stop();
    target = disperseTarget = nullptr;
    hp = 0;
    GameProcess& battle = Battle();
    battle.OnDeadEnemy(*this);
    TakeEffectsOff();
    if (skipClearCheck)
        return;
    battle.OnFallenEnemy();
    if (direct)
        battle.OnDeadEnemy2(false);
    else
        battle.CallInBattle(kAfterTheOthers, [] { Battle().OnDeadEnemy2(false); });
}

// --- Who burns may burst a moment later. The wait goes on in a pause; at the end of the battle the field is cleared
// anyway.

Routine Enemy::coWaitAndProcessKill(bool direct, bool skipClearCheck)
{
    target = disperseTarget = nullptr;
    checkCoWaitAndProcessKill = true;
    hp = 0;
    for (float wait = Run().statusEffect_Fire_Explosion_DelayTime(); wait > 0; wait -= DeltaTime())
    {
        co_await NextFrame();
        if (Battle().viewEndDirection)
        {
            checkCoWaitAndProcessKill = false;
            co_return;
        }
    }
    Battle().PlaySound(GameProcess::playerData().statusEffect_Fire_Explosion_Sound);
    ProcessKill(direct, skipClearCheck);
    BurstInFire();
    checkCoWaitAndProcessKill = false;
}

void Enemy::BurstInFire()
{
    const UserDataManager& run = Run();
    const float range = run.statusEffect_Fire_Explosion_Range(), push = run.statusEffect_Fire_Explosion_Knockback();
    const Vec3 here = object->LocalPosition();
    SpawnEffect(run.statusEffect_Fire_Explosion_Effect(), PlaceOf(*transform_Dead), SortingOrder());
    LeaveBody({}, SortingOrder());
    for (Enemy* enemy : Battle().enemyList)
    {
        if (enemy == this || enemy->GetDistance(here) > range)
            continue;
        enemy->SetDamage(run.statusEffect_Fire_Explosion_Damage(), eStatusEffect::NONE, false);
        enemy->KnockBackAndStun((enemy->object->LocalPosition() - here).Normalized() * push,
                                run.statusEffect_Fire_Explosion_StunTime(),
                                run.statusEffect_Fire_Explosion_KnockbackSufferResist());
    }
    ShowCircle(run.statusEffect_Fire_Explosion_RangeColor(), range);
}

// --- How it falls

void Enemy::ViewDeadEffect(std::optional<Vec3> push)
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    if (!checkCoWaitAndProcessKill) // who waits to burst still stands
        LeaveBody(push.value_or(Vec3()), SortingOrder());
    const bool isSeen = ShowDeath(row.deadEffect, row.knockbackAndDeadEffect, row.deadEffectScale,
                                  push.value_or(Vec3()), SortingOrder(3));
    if (isSeen && IsFireDamage(eStatusEffect::NONE))
        ShowBurningHit(4);
}

// Flames leap up where it is hit.
void Enemy::ShowBurningHit(int before)
{
    constexpr float kInTheAir = 20;
    if (!Explore().LowSpecMode_ChangeSpineColor_other)
        return;
    const bool isInTheAir = height > 0 || (isKnockBack() && knockBackHeightPerFrame > 0);
    const Vec3 place = PlaceOf(*transform_fire) + Vec3(0, 0, isInTheAir ? kInTheAir : 0);
    if (PooledEffect* effect =
            SpawnEffect(GameProcess::playerData().viewEffectName_NormalAttack, place, SortingOrder(before)))
        effect->SetAutoSortingOrder(object, true, before);
}
