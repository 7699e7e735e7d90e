// Where he is to go, and how he gets there.

#include "screens/march/March_Unit.h"

#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Sprite.h"
#include "runstate/TutorialState.h"
#include "screens/march/MarchManager.h"

#include <algorithm>
#include <cmath>

// ---- orders ------------------------------------------------------------------------------------------------------

void March_Unit::Order_Target(float goalX, float goalY, bool noMove, bool fast)
{
    constexpr float kThere = 0.1f;
    ground = goalY;
    if (noMove)
    {
        object->SetLocalPosition({goalX, Ground(), 0});
        moveTo.reset();
        fastMove = hasJumped = false;
        return Stand();
    }
    fastMove = fast || HasFallen(); // nobody crawls
    hasJumped = false;
    moveTo = goalX;
    if (std::fabs(goalX - x()) <= kThere)
        Stand();
    else // who skips the way steps out of view, and turns his back on nobody
        SetAnim_Move(!fastMove && (goalX < x()) == linkEnemyID.empty());
}

// Nobody lies behind others, nor before their feet.
float March_Unit::Ground() const
{
    constexpr float kNearer = 28;
    return HasFallen() ? MarchManager::kGroundY - kNearer : ground.value_or(object->LocalPosition().y);
}

void March_Unit::Stand()
{
    enemySpawnData ? SetAnim_Shield() : SetAnim_Idle();
    Face(!linkEnemyID.empty());
}

void March_Unit::Appear(float goalX)
{
    const float y = ground.value_or(object->LocalPosition().y);
    object->SetLocalY(Ground());
    Order_Target(goalX, y, false, true);
    SetAlpha(0);
}

void March_Unit::OrderEnter()
{
    SetAlpha(0);
    enterTime = 1;
    SetRank(Rank::OnTheMove);
}

void March_Unit::OrderExit(eRemoveAction action)
{
    constexpr float kFarLeft = -420, kSoon = 0.1f;
    Sprite_GaugeHPBG->object->SetActive(false);
    moveTo.reset();
    removeAction = action;
    if (Tutorial().isInLessons())
        return Despawn(object);
    if (action == eRemoveAction::EXIT)
    {
        SetRank(Rank::OnTheMove);
        SetAnim_Move(true);
        exitTime = std::max((x() - kFarLeft) / MarchManager::speedPerSec, kSoon);
        return;
    }
    SetAnim_Idle();
    exitTime = action == eRemoveAction::KILL ? kSoon : 1;
}

void March_Unit::WaitTime(float seconds)
{
    waitTime = seconds;
    anim->SetSpeed(0);
}

void March_Unit::FadeIn(float seconds)
{
    if (object->IsActive())
        StartRoutine(coFadeIn(seconds));
}

Routine March_Unit::coFadeIn(float seconds)
{
    SetAlpha(0);
    co_await While([this] { return waitTime > 0; });
    for (float time = 0; time <= seconds && !IsLeaving(); time += DeltaTime())
    {
        SetAlpha(time / seconds);
        co_await NextFrame();
    }
    if (!IsLeaving())
        SetAlpha(1);
}

// ---- each frame --------------------------------------------------------------------------------------------------

void March_Unit::Update()
{
    if (march)
        SetColor(march->unitColor);
    if (waitTime > 0)
    {
        if ((waitTime -= DeltaTime()) <= 0)
            anim->SetSpeed(speed);
        return;
    }
    ShowHealth();
    if (IsLeaving())
        return Leave();
    alphaIsSet = false;
    Enter();
    Walk();
}

void March_Unit::Leave()
{
    exitTime -= DeltaTime();
    if (exitTime <= 1)
        SetAlpha(std::max(exitTime, 0.0f));
    if (removeAction == eRemoveAction::EXIT)
    {
        const float step = MarchManager::speedPerSec * DeltaTime();
        object->SetLocalX(x() + (linkEnemyID.empty() ? -step : step));
    }
    if (exitTime <= 0)
        Despawn(object);
}

void March_Unit::Enter()
{
    if (enterTime <= 0)
        return;
    enterTime -= DeltaTime();
    if (enterTime > 0 && enterTime <= 1)
        SetAlpha(1 - enterTime);
}

void March_Unit::Walk()
{
    constexpr float kToOtherRank = 24; // a second
    const float y = object->LocalPosition().y, most = kToOtherRank * DeltaTime();
    object->SetLocalY(y + Clamp(Ground() - y, -most, most));
    if (!moveTo)
    {
        if (!alphaIsSet && mAlpha != 1)
            SetAlpha(1);
        return;
    }
    const float goal = *moveTo, step = MarchManager::speedPerSec * DeltaTime();
    const bool toTheRight = goal >= x();
    float place = toTheRight ? std::min(x() + step, goal) : std::max(x() - step, goal);
    const bool arrived = place == goal;
    if (arrived)
    {
        moveTo.reset();
        Stand();
    }
    if (fastMove)
        WalkFast(arrived, goal, toTheRight, place);
    else if (!alphaIsSet && mAlpha < 1)
        SetAlpha(std::min(mAlpha + 2 * DeltaTime(), 1.0f));
    object->SetLocalPosition({place, object->LocalPosition().y, 0});
}

// He fades away, and comes into view again half a second before his goal.
void March_Unit::WalkFast(bool arrived, float goal, bool toTheRight, float& place)
{
    constexpr float kSecondsShort = 0.5f;
    const float change = 2 * DeltaTime();
    if (arrived)
    {
        fastMove = hasJumped = false;
        SetAlpha(1);
    }
    else if (hasJumped)
        SetAlpha(std::min(mAlpha + change, 1.0f));
    else if (mAlpha > change)
        SetAlpha(mAlpha - change);
    else
    {
        SetAlpha(0);
        hasJumped = true;
        place = goal - (toTheRight ? kSecondsShort : -kSecondsShort) * MarchManager::speedPerSec;
    }
}
