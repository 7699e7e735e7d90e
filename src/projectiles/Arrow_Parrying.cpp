#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Easing.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// A parried projectile turns against the other side: it flies in an arc to a new place, and strikes whoever is there.

namespace {

// Of those equally near the first
template <class Target>
const Object* NearestAlive(const std::vector<Target*>& all, Vec3 from)
{
    auto distance = [from](const Target* target) {
        return target->hp >= 1 ? target->GetDistanceForProjectile(from) : kFarthest;
    };
    auto nearest = std::ranges::min_element(all, {}, distance);
    return nearest != all.end() && (*nearest)->hp >= 1 ? (*nearest)->object : nullptr;
}

template <class Target>
bool TouchesOne(const std::vector<Target*>& all, Vec3 from)
{
    return std::ranges::any_of(all,
                               [from](const Target* target) { return target->GetDistanceForProjectile(from) <= 0; });
}

} // namespace

bool Arrow::IsAbleParrying() const { return originalData->CanBeParried() && !parrying && !isDone; }

float Arrow::SecondsToParrying() const { return IsAbleParrying() ? kNotSet : kFarthest; }

float Arrow::SecondsToHit() const
{
    if (waitDamageTime)
        return damageWaitTime;
    return onlyCheckWaitTime ? std::max(waitTime, 0.0f) + originalData->parrying_AddCheckTime : kFarthest;
}

float Arrow::GetDistance_Parrying(Vec3 from) const
{
    const float distance = (from - object->LocalPosition()).XY().Length();
    return std::max(distance - static_cast<float>(parryingRange), 0.0f);
}

// Some don't fly any more: they strike where they are.
bool Arrow::StrikesWhereParried() const
{
    return originalData->moveTypeAfterParrying == eMoveTypeAfterParrying::direct ||
           !(originalData->parryingMoveSpeed > 0);
}

void Arrow::Parrying(Vec3 from)
{
    waitDamageTime = breakMove = false;
    parrying = true;
    parryingTarget_Enemy = hurtsUnits;
    parryingTime = 0;
    parryingStartHeight = height;
    parryingStartClimbed = climbed;
    if (!StrikesWhereParried())
        ChooseLanding(from);
}

void Arrow::ChooseLanding(Vec3 from)
{
    constexpr float kShareOfWay = 0.9f;
    const Vec3 here = object->LocalPosition();
    float longest = originalData->parryingMaxDistance;
    Vec3 aim = here + Vec3(longest, 0); // towards the foes
    if (originalData->moveTypeAfterParrying == eMoveTypeAfterParrying::goback)
        aim = startPos;
    else if (originalData->moveTypeAfterParrying == eMoveTypeAfterParrying::nearbyTarget)
        if (const Object* target = parryingTarget_Enemy ? NearestAlive(Battle().enemyList, from)
                                                        : NearestAlive(Battle().battleUnitList, from))
        {
            aim = target->LocalPosition();
            longest = std::min(longest, (aim - here).Length());
        }
    parryingStartPos = here.XY();
    parryingTargetPos = parryingStartPos + (aim - here).XY().Normalized() * (longest * kShareOfWay);
    parryingDistance = (parryingTargetPos - parryingStartPos).Length();
}

// It rises, falls back to its height, and then to the ground.
static float HeightInArc(float start, float rise, float share)
{
    constexpr float kTop = 0.32f, kBack = 2 * kTop;
    if (share < kTop)
        return Ease(Easing::EaseOutSine, start, start + rise, share / kTop);
    if (share < kBack)
        return Ease(Easing::EaseOutSine, start, start + rise, 1 - (share - kTop) / kTop);
    return Ease(Easing::EaseInSine, start, 0, (share - kBack) / (1 - kBack));
}

void Arrow::FlyParried()
{
    constexpr float kRise = 0.15f; // of the way
    const float pace = originalData->parryingMoveSpeed;
    if (StrikesWhereParried())
        return ParryingComplete();

    parryingTime += DeltaTime();
    const float flown = parryingTime * pace;
    if (flown >= parryingDistance)
    {
        object->SetLocalPosition(parryingTargetPos);
        return ParryingComplete();
    }
    const float share = flown / parryingDistance;
    height = HeightInArc(parryingStartHeight, parryingDistance * kRise, share);
    climbed = Lerp(parryingStartClimbed, 0, share); // it comes down where one sees it
    velocity = (parryingTargetPos - parryingStartPos).Normalized() * pace;
    SetRotation(velocity);
    if (!originalData->parrying_OnlyLandHit && MeetsSomebody())
        ParryingComplete();
}

bool Arrow::MeetsSomebody() const
{
    const Vec3 here = object->LocalPosition();
    return parryingTarget_Enemy ? TouchesOne(Battle().enemyList, here) : TouchesOne(Battle().battleUnitList, here);
}

void Arrow::ParryingComplete()
{
    const Vec3 here = object->LocalPosition();
    if (parryingTarget_Enemy)
        Parrying_DamageEnemy(here);
    else
        Parrying_DamageUnit(here);
    SpawnEffect(effect_ParryingSplash, here);
    Battle().ShowCircle(object->Parent(), here, parryingRadius, splashColor);
    Kill(false);
}
