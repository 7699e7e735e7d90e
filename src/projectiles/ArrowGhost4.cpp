#include "projectiles/ArrowGhost4.h"

#include "engine/core/Clock.h"
#include "engine/core/Tween.h"
#include "engine/draw/Particles.h"
#include "units/Unit.h"

#include <algorithm>

void ArrowGhost4::BeginFlight()
{
    Vanish();
    damageWaitTimer = originalData->parrying_AddCheckTime;
}

void ArrowGhost4::Vanish()
{
    shoot = false;
    for (ParticleSystem* anim : animList)
        anim->object->SetActive(false);
}

void ArrowGhost4::Preview(float seconds)
{
    previewTimer = seconds;
    for (ParticleSystem* anim : animList)
        anim->object->SetActive(true);
}

void ArrowGhost4::SetShootAbleParrying()
{
    shoot = true;
    damageWaitTimer += kNoticed;
}

void ArrowGhost4::Cancel()
{
    Vanish();
    Kill(false);
}

float ArrowGhost4::SecondsToParrying() const
{
    return shoot || isDone ? Arrow::SecondsToParrying() : std::max(previewTimer, 0.0f);
}

float ArrowGhost4::SecondsToHit() const
{
    return damageWaitTimer + (shoot ? 0 : std::max(previewTimer, 0.0f) + kNoticed);
}

float ArrowGhost4::GetDistance(Vec3 from) const { return Arrow::GetDistance(from - disCheck->LocalPosition()); }

void ArrowGhost4::FrameStep()
{
    if (target_Unit)
        object->SetLocalPosition(target_Unit->object->LocalPosition());
}

void ArrowGhost4::Process()
{
    if (isDone)
        return;
    Unit* unit = TargetOnField();
    if (!unit)
        return Cancel();
    object->SetLocalPosition(unit->object->LocalPosition());
    (shoot ? damageWaitTimer : previewTimer) -= DeltaTime();
    if (shoot && damageWaitTimer <= 0)
        Strike(*unit);
}

void ArrowGhost4::Strike(Unit& unit)
{
    constexpr float kLeaves = 4; // seconds
    const Vec3 here = object->LocalPosition();
    SpawnEffect(effect_GhostHit, here);
    DamageUnit(here, here, &unit);
    Vanish();
    isDone = true;
    DelayedCall(kLeaves, [this] { Kill(false); }, {.owner = object});
}

// It flies nowhere: what it brought falls on those around.
void ArrowGhost4::Parrying(Vec3 from)
{
    Arrow::Parrying(from);
    Vanish();
    ParryingComplete();
}
