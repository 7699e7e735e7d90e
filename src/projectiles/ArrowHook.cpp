#include "projectiles/ArrowHook.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/draw/SpriteRenderer.h"
#include "framework/Common.h"
#include "projectiles/ProjectileLine.h"
#include "units/Unit.h"

#include <algorithm>

void ArrowHook::BeginFlight()
{
    pull = {Number(0), Number(1), Number(2), Number(3), Number(4), Number(5), Number(6), Number(7)};
    hook = false;
    hookUnit = nullptr;
    if (hookAfterView)
        hookAfterView->object->SetActive(false);
}

void ArrowHook::Process()
{
    if (hook)
        Drag();
    else
        Arrow::Process();
}

// --- The catch

void ArrowHook::DamageUnit(Vec3, Vec3, Unit* target)
{
    constexpr int kBefore = 3;
    Enemy* thrower = caster_Enemy.Get();
    if (!target || !thrower)
        return;
    if (target->isHook())
        return ProcessFailHook(*target);

    hook = true;
    hookUnit = target;
    target->SetHook(thrower);
    if (hookAfterView)
    {
        hookAfterView->object->SetActive(true);
        hookAfterView->object->SetLocalZ(height);
        hookAfterView->SetSortingOrder(Common::GetSortingOrder(*target->object, kBefore));
    }
    if (hookAfterPosReset)
    {
        object->SetLocalPosition(target->object->LocalPosition());
        object->SetRotation(0);
        climbed = 0;
    }
    Battle().PlayAttackSound(attackSoundOption, sound_hits, selectShieldSoundIdx);
    SpawnEffect(Effect_Hook, PlaceOfView());
}

// --- The pull

void ArrowHook::Drag()
{
    Unit* unit = hookUnit.Get();
    Enemy* thrower = caster_Enemy.Get();
    if (!unit || unit->hp < 1 || !thrower || thrower->hp <= 0)
        return Kill(true);

    thrower->ResetAttackTime();
    const float step = pull.speed * DeltaTime();
    const Vec3 place = unit->object->LocalPosition(), way = thrower->object->LocalPosition() - place;
    unit->object->SetLocalPosition(place + way.Normalized() * step);
    object->SetLocalPosition(unit->object->LocalPosition());
    pull.distance -= step;
    if (pull.distance <= 0 || unit->backAction)
        return ProcessFailHook(*unit);

    auto isTouched = [unit](const Enemy* enemy) {
        return unit->GetDistance(enemy->object->LocalPosition()) <= enemy->size() / 2;
    };
    const std::vector<Enemy*>& enemies = Battle().enemyList;
    if (auto touched = std::ranges::find_if(enemies, isTouched); touched != enemies.end())
        ProcessSuccessHook(*unit, **touched);
}

void ArrowHook::ProcessSuccessHook(Unit& unit, const Enemy& enemy)
{
    const float strength = enemy.state == eEnemyState_Type::RUSH ? pull.successKnockbackHitRush : pull.successKnockback;
    const Vec3 way = (unit.object->LocalPosition() - enemy.object->LocalPosition()).Normalized();
    Battle().PlaySound(originalData->sound_hits_others);
    Release();
    Hurt(unit, pull.successDamage);
    unit.RequestViewHitDamage();
    unit.KnockBackAndStun(way * strength, pull.successStunTime, 1);
    Kill(false);
}

void ArrowHook::ProcessFailHook(Unit& unit)
{
    Hurt(unit, pull.failDamage);
    unit.KnockBackAndStun({}, pull.failStunTime, 1);
    Release();
    Kill(false);
}

void ArrowHook::Hurt(Unit& unit, float damage)
{
    const int taken = unit.SetDamage(static_cast<int>(damage), nullptr, false);
    Battle().LogUnitDamage(caster_Enemy.Get(), taken, unit);
}

void ArrowHook::Release()
{
    if (Unit* unit = hookUnit.Get())
        unit->SetHook(nullptr);
    hookUnit = nullptr;
    hook = false;
}

void ArrowHook::Kill(bool nowait)
{
    if (hook && !nowait)
        return;
    Release();
    Arrow::Kill(nowait);
}

// --- Looks

void ArrowHook::FrameStep()
{
    Arrow::FrameStep();
    if (!sprite_rope)
        return;
    if (const Enemy* thrower = caster_Enemy.Get())
        sprite_rope->from = thrower->transform_ThrowStart->Position();
    sprite_rope->to = arrowView->Position();
    sprite_rope->SetSortingOrder(Common::GetSortingOrder(*object));
}
