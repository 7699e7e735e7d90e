#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Pool.h"
#include "engine/core/Tween.h"
#include "engine/draw/Particles.h"
#include "projectiles/Arrow.h"
#include "projectiles/ProjectileLine.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

GameProcess& Arrow::Battle() { return *GameProcess::sInstance; }

// --- The step of the battle: it sets the speed with which the next frames move it

void Arrow::Process()
{
    velocity = {};
    movesInScene = Battle().pause();
    if (isDone)
        return;
    if (waitTime > 0)
        waitTime -= DeltaTime();
    else if (absorb)
        FollowAbsorber();
    else if (parrying)
        FlyParried();
    else if (waitDamageTime)
        CountDownToHit();
    else
        Fly();
}

void Arrow::Fly()
{
    const Vec3 aim = RefreshTarget(), from = update_prevPos;
    if (onlyCheckWaitTime)
        object->SetLocalPosition(aim);
    velocity = (aim - from).Normalized() * speed;
    SetRotation(velocity);

    // Who has no way to go any more is there too.
    const float distance = onlyCheckWaitTime ? 0 : GetTargetOrPosDistance(aim);
    if (distance <= 0 || distance < speed * DeltaTime() || breakMove || velocity == Vec3())
        Arrive(from);
}

// --- The aim

Vec3 Arrow::RefreshTarget()
{
    const Vec3 breast = gotoEndTarget ? Vec3(0, endHeight - startHeight) : Vec3();
    if (Unit* unit = target_Unit.Get())
    {
        tmpTargetPos = unit->arrowTarget() + breast;
        if (unit->state == eUnitState_Type::BACK)
        {
            targetPos = unit->object->LocalPosition();
            target_BackUnit = unit;
            target_Unit = nullptr;
        }
    }
    else if (Enemy* enemy = target_Enemy.Get())
        tmpTargetPos = enemy->arrowTarget() + breast;
    return targetLock ? *targetLock : targetPos.value_or(tmpTargetPos);
}

Unit* Arrow::UnitAimedAt() const { return target_BackUnit ? target_BackUnit.Get() : target_Unit.Get(); }

Unit* Arrow::TargetOnField() const
{
    Unit* unit = target_Unit.Get();
    return unit && unit->hp >= 1 && unit->object->IsActiveSelf() ? unit : nullptr;
}

// From its tip to the edge of whomever it flies at, else to the place
float Arrow::GetTargetOrPosDistance(Vec3 aim) const
{
    const Vec3 here = object->LocalPosition();
    const Unit* unit = UnitAimedAt();
    if (!unit && !target_Enemy)
        return GetDistance(aim);
    const float distance = unit ? unit->GetDistanceForProjectile(here) : target_Enemy->GetDistanceForProjectile(here);
    return std::max(distance - static_cast<float>(arrowRange), 0.0f);
}

float Arrow::GetDistance(Vec3 from) const
{
    return std::max((from - object->LocalPosition()).XY().Length() - static_cast<float>(arrowRange), 0.0f);
}

float Arrow::GetTargetOrPosDistance_Sqrt(Vec3 aim) const
{
    const Vec3 here = object->LocalPosition();
    const Unit* unit = UnitAimedAt();
    return unit           ? unit->GetSqrMagnitude(here)
           : target_Enemy ? target_Enemy->GetSqrMagnitude(here)
                          : (aim - here).XY().SquaredLength();
}

void Arrow::SetRotation(Vec3 way, bool atOnce)
{
    constexpr float kMostAtOnce = 30;                  // degrees
    way = object->Parent()->Slanted(way).Normalized(); // as it is seen
    if (way == Vec3())
        return;
    if (!allowRotation)
    {
        const Vec3 scale = object->LocalScale();
        if (way.x * scale.x < 0)
            object->SetLocalScale({-scale.x, scale.y, scale.z});
        return;
    }
    const float wanted = std::atan2(way.y, way.x) * kDegrees;
    const float turn = std::remainder(wanted - object->LocalRotation(), 360.0f);
    const bool slowly = smoothAllowRotation && !atOnce && std::abs(turn) >= kMostAtOnce;
    object->SetLocalRotation(slowly ? object->LocalRotation() + std::copysign(kMostAtOnce, turn) : wanted);
}

// --- Arrival

void Arrow::Arrive(Vec3 from)
{
    if (sprite_afterViewLine)
        sprite_afterViewLine->Flash();
    const Vec3 here = object->LocalPosition();
    const Vec3 way = Vec3(here.x - from.x, here.y - from.y, -from.z).Normalized();
    auto edge = [way](const auto& target) {
        return target.object->LocalPosition() - way * (target.projectileHitSize() / 2);
    };
    if (const Unit* unit = UnitAimedAt())
        hitAt = edge(*unit);
    else if (target_Enemy)
        hitAt = edge(*target_Enemy);
    else
        hitAt = Vec3(here.x, here.y) + way * static_cast<float>(arrowRange);
    hitFrom = way == Vec3() ? from : hitAt - way; // it pushes along its way, which lies higher than its target's feet

    velocity = {};
    waitDamageTime = true;
    damageWaitTime = originalData->parrying_AddCheckTime;
    if (damageWaitTime <= 0)
        Hit();
}

// The last chance to parry it. The tutorial gives all the time in the world.
void Arrow::CountDownToHit()
{
    if (Tutorial().NeedCheckParryingAble_Arrow())
        return;
    damageWaitTime -= DeltaTime();
    if (damageWaitTime <= 0)
        Hit();
}

void Arrow::Hit()
{
    auto alive = [](auto& target) { return target && target->hp >= 1 ? target.Get() : nullptr; };
    if (!hurtsUnits)
        DamageEnemy(hitFrom, hitAt, alive(target_Enemy));
    else if (!target_BackUnit)
        DamageUnit(hitFrom, hitAt, alive(target_Unit));
    else if (target_BackUnit->GetDistanceForProjectile(object->LocalPosition()) < speed * DeltaTime())
        DamageUnit(hitFrom, hitAt, target_BackUnit.Get());

    if (splashRadius > 0)
        ViewSplashImage(hitAt);
    Kill(false);
}

// --- Into a foe who swallows it

void Arrow::StartAbsorb(Enemy& enemy, float distance)
{
    absorb = true;
    absorbEnemy = &enemy;
    absorbdistance = distance;
}

void Arrow::FollowAbsorber()
{
    constexpr float kSwallows = 0.7f; // seconds
    Enemy* enemy = absorbEnemy.Get();
    if (!enemy)
        return Kill(true);
    const Vec3 goal = enemy->object->LocalPosition();
    velocity = (goal - update_prevPos).Normalized() * speed;
    SetRotation(velocity);
    if (absorb2 || enemy->GetDistance(object->LocalPosition()) > absorbdistance)
        return;

    absorb2 = true;
    SetAlpha(0);
    SetTrail(false);
    if (!absorb_anim)
        return Kill(true);
    absorb_anim->object->SetLocalZ(enemy->arrowEndHeight());
    absorb_anim->object->SetActive(true);
    absorb_anim->Play();
    enemy->ViewAbsorbArrow();
    DelayedCall(kSwallows, [this] { Kill(true); }, {.owner = object});
}

// --- The end

// Until the last that follows from its hit has happened
float Arrow::SecondsAfterHit() const
{
    const float splash = delaySplashDamageTime + delayTotalSplashDamageTime;
    const float all = delayKillWaitTime + splash + delayUnitHit;
    return all > 0 ? std::max(2 * all, splash + delayTotalSplashDamageTime_OnlyDamage) : 0;
}

void Arrow::Kill(bool nowait)
{
    if (!object->IsActiveSelf())
        return;
    isDone = true;
    if (const float rest = SecondsAfterHit(); !nowait && !absorb && rest > 0)
        DelayedCall(rest, [this] { LeaveField(); }, {.owner = object});
    else
        LeaveField();
}

void Arrow::LeaveField()
{
    std::erase(Battle().arrowList, this);
    Despawn(object);
}
