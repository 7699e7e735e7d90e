#include "projectiles/ArrowGhost.h"

#include "engine/core/Clock.h"
#include "engine/core/Easing.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"
#include "framework/Common.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

void ArrowGhost::BeginFlight()
{
    constexpr float kCalmly = 90;
    stackCount = 0;
    distance = startDistance;
    rotationSpeed = kCalmly;
    readyTime = 0;
    go = false;
    damageWaitTimer = originalData->parrying_AddCheckTime;
    SetBrightness(0);
    AddStack();
    while (stackCount < stacks.size() && static_cast<float>(stackCount) < Number(0))
        AddStack();
}

void ArrowGhost::AddStack()
{
    if (stackCount == stacks.size())
        return;
    const Stack& added = stacks[stackCount];
    added.arm->SetLocalRotation(360.0f * static_cast<float>(stackCount) / static_cast<float>(stackCount + 1));
    added.arm->SetActive(true);
    ++stackCount;
    SetBrightness(brightness);
}

void ArrowGhost::ReadyAndGo(float waitTime, float speed)
{
    readyTime = orderReadyTime = waitTime;
    readySpeed = speed;
    go = waitTime <= 0;
}

// --- The step of the battle

void ArrowGhost::Process()
{
    if (isDone)
        return;
    Unit* unit = TargetOnField();
    if (!unit)
    {
        SetBrightness(brightness - DeltaTime());
        if (brightness <= 0)
            Kill(false);
        return;
    }
    object->SetLocalPosition(unit->object->LocalPosition());
    if (go)
        return CloseIn(*unit);
    if (readyTime > 0)
        Widen();
    else if (waitTime > 0)
        Wait();
    SetBrightness(brightness + DeltaTime());
}

void ArrowGhost::Wait()
{
    waitTime -= DeltaTime();
    if (waitTime <= 0)
        ReadyAndGo(Number(1), Number(2));
}

// It stops turning, and then the ring grows.
void ArrowGhost::Widen()
{
    constexpr float kBrake = 360;
    readyTime = std::max(readyTime - DeltaTime(), 0.0f);
    go = readyTime <= 0;
    rotationSpeed = std::max(rotationSpeed - kBrake * DeltaTime(), 0.0f);
    if (rotationSpeed <= 0)
        distance += Ease(Easing::EaseOutCubic, 0, readySpeed * DeltaTime(), readyTime / orderReadyTime);
    if (go)
        for (const Stack& stack : stacks)
            stack.trail->Clear();
}

void ArrowGhost::CloseIn(Unit& unit)
{
    rotationSpeed = 0;
    distance = std::max(distance - speed * DeltaTime(), 0.0f);
    if (distance > 0)
        return;
    SetBrightness(0);
    damageWaitTimer -= DeltaTime();
    if (damageWaitTimer <= 0)
        Strike(unit);
}

void ArrowGhost::Strike(Unit& unit)
{
    const Vec3 here = object->LocalPosition();
    for (std::size_t i = 0; i < stackCount; ++i)
        DamageUnit(here, here, &unit);
    Kill(false);
}

void ArrowGhost::Kill(bool nowait)
{
    for (const Stack& stack : stacks)
    {
        stack.trail->Clear();
        stack.arm->SetActive(false);
    }
    Arrow::Kill(nowait);
}

// --- Parrying, as it closes in: it falls on those around.

bool ArrowGhost::IsAbleParrying() const { return go && !isDone && target_Unit && distance <= ParryingDistance(); }

// Where nobody wards it off with a shield it has to come close.
float ArrowGhost::ParryingDistance() const
{
    const auto& shield = target_Unit->originalUnitData->stateDataDict.Get(eUnitState_Type::SHIELD);
    return shield ? shield->projectileParryingRange : 0;
}

// It closes in as soon as it is wide.
float ArrowGhost::SecondsToParrying() const
{
    if (isDone || !target_Unit || IsAbleParrying())
        return Arrow::SecondsToParrying();
    if (go)
        return (distance - ParryingDistance()) / speed;
    const float ready = readyTime > 0 ? readyTime : waitTime > 0 ? waitTime + Number(1) : kFarthest;
    return ParryingDistance() > 0 ? ready : kFarthest;
}

void ArrowGhost::Parrying(Vec3 from)
{
    Arrow::Parrying(from);
    ParryingComplete();
}

// --- Looks

void ArrowGhost::SetBrightness(float value)
{
    brightness = Clamp01(value);
    for (const Stack& stack : stacks)
    {
        stack.trail->startColour = startColor.WithAlpha(brightness);
        stack.head->SetTint(startColor.WithAlpha(brightness));
    }
}

void ArrowGhost::FrameStep()
{
    Arrow::FrameStep();
    trailsListParent->SetLocalRotation(trailsListParent->LocalRotation() - rotationSpeed * DeltaTime());
    Circle();
}

// They spread evenly over the ring. Who is in its upper half is behind the soldier.
void ArrowGhost::Circle()
{
    constexpr float kTurn = 60; // degrees a second, when another joins them
    constexpr int kBehind = -2, kBefore = 3;
    for (std::size_t i = 0; i < stackCount; ++i)
    {
        const Stack& stack = stacks[i];
        const float wanted = 360.0f * static_cast<float>(i) / static_cast<float>(stackCount);
        const float turn = Clamp(wanted - stack.arm->LocalRotation(), -kTurn * DeltaTime(), kTurn * DeltaTime());
        stack.arm->SetLocalRotation(stack.arm->LocalRotation() + turn);
        stack.head->object->SetLocalX(distance);
        const float place = std::fmod(stack.arm->LocalRotation() + trailsListParent->LocalRotation(), 360.0f);
        const bool isBehind = std::sin(place / kDegrees) >= 0;
        const int order = Common::GetSortingOrder(*object, isBehind ? kBehind : kBefore);
        stack.trail->SetSortingOrder(order);
        stack.head->SetSortingOrder(order);
    }
}
