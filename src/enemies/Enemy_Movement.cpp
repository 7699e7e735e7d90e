#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

#include <algorithm>

using enum eEnemyState_Type;

namespace {

// How little it gives way to others
namespace Priority {
constexpr float standing = 0, entering = 0.1f, walking = 0.33f, fighting = 0.66f, charging = 0.9f;
}

// However others drive it on: who goes much slower is seen to stand.
float WalkingSpeed(const Enemy& foe) { return std::min(foe.moveSpeed(), foe.originalEnemyData->moveSpeed); }

} // namespace

void Enemy::SetAddPos(float x, float y)
{
    const Vec3 here = object->LocalPosition();
    object->SetLocalPosition({here.x + x, here.y + y});
}

void Enemy::Stand() { rvoController->SetGoal(object->LocalPosition(), 0, 0); }

void Enemy::GiveWay(float priority, float radius)
{
    rvoController->priority = priority;
    rvoController->SetRadius(radius);
}

// One step towards a place, round the others
void Enemy::WalkTo(Vec3 goal)
{
    const float speed = moveSpeed();
    rvoController->SetGoal(goal, speed, 2 * speed);
    const Vec3 delta = rvoController->Delta(DeltaTime());
    prevDeltaMove = {delta.x, delta.y};
    if (speed > 0)
        delta_lastMove = prevDeltaMove;
}

// A crowd may press it to the edge of the field, but not over it.
void Enemy::MoveOn() { object->SetLocalPosition(StepWithinField(prevDeltaMove)); }

// --- From outside of the screen

bool Enemy::IsOnScreen() const
{
    constexpr float kMargin = 0.3f; // of the half width
    const Vec3 here = object->LocalPosition();
    const Ground ground = Battle().BattleGround();
    return here.x >= ground.Left(here.y) + kMargin * Battle().minXInCamera &&
           here.x <= ground.Right(here.y) + kMargin * Battle().maxXInCamera;
}

// Some haven't come in yet, others were thrown out of it.
bool Enemy::IsInPicture() const
{
    const float x = object->Position().x;
    return !spawnScreenOut && Battle().camera_Unit->Left() <= x && x <= Battle().camera_Unit->Right();
}

// Where the soldiers can see and reach it: it comes there before it fights. Where others hold it up it fights at once,
// but shoots only from the field. Who can't walk fights from where it stands.
bool Enemy::HasComeIn() const
{
    if (originalEnemyData->moveSpeed <= 0)
        return true;
    const Vec3 here = object->LocalPosition();
    const Ground ground = Battle().BattleGround();
    const float x = here.x, left = ground.Left(here.y), right = ground.Right(here.y);
    const bool shoots = type() == eEnemy_Type::ARCHER && !readyNearbyAttack;
    const bool isOnField = left <= x && x <= right;
    return rvoController->IsHeldUp() ? isOnField || !shoots : isOnField && (!shoots || x <= right - standDepth);
}

// It walks straight in: there is nobody to go round yet. Returns whether that was its step.
bool Enemy::WalkIn()
{
    constexpr float kFarInside = 500;
    if (!spawnScreenOut || isStun() || isKnockBack() || autoDefenceRemainTime != 0)
        return false;
    if (IsOnScreen())
    {
        spawnScreenOut = false;
        target = nullptr;
        MoveOn();
        return true;
    }
    if (isPaused)
        return true;
    if (prevDeltaMove.x == 0 && prevDeltaMove.y == 0)
    {
        GiveWay(Priority::entering, 0);
        const Vec3 here = object->LocalPosition();
        const bool isRight = here.x >= Battle().BattleGround().Right(here.y);
        WalkTo(here + Vec3(isRight ? -kFarInside : kFarInside, 0));
        SetAnim_BeforeBattle_Move(1);
        GiveWay(Priority::entering, originalEnemyData->size_collider1 / 2);
    }
    MoveOn();
    LeaveRoom(); // a wave comes in side by side
    return true;
}

// --- Steps without much thought

// Returns whether that was its step.
bool Enemy::RestOrCoast(const Candidate& candidate, const Unit* before)
{
    if (remainAfterAtackWaitTime > 0 && autoDefenceRemainTime == 0)
    {
        remainAfterAtackWaitTime = std::max(remainAfterAtackWaitTime - DeltaTime(), 0.0f);
        return remainAfterAtackWaitTime > 0;
    }
    if (isPaused || !MayCoast(candidate, before) || !SkipStep())
        return false;
    MoveOn();
    ShowGait();
    AnnounceAttack(); // whom it would have struck is gone
    return true;
}

// It thinks only in every eleventh step. False: in this one.
bool Enemy::SkipStep()
{
    constexpr int kActsEvery = 11;
    processSkipCount2 = (processSkipCount2 + 1) % kActsEvery;
    return processSkipCount2 != 0;
}

// An archer without a target stands. Militia far from theirs go on as before, as long as that leads there. Whom others
// slow down looks for a way.
bool Enemy::MayCoast(const Candidate& candidate, const Unit* before) const
{
    constexpr float kFar = 1.2f; // times its range
    if (prevIsStun != false || prevIsKnockBack != false || isStun() || isKnockBack() || autoDefenceRemainTime != 0 ||
        !enemyActionPatternList.empty())
        return false;
    if (type() == eEnemy_Type::ARCHER)
        return state == DEFAULT && !candidate.unit;
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const float reach = lastCheckAttackRange == 0 ? range() : lastCheckAttackRange;
    if (meetTarget || prevMeetTarget2 != false || row.attackPeriod > 0 || (state != DEFAULT && state != RUSH) ||
        prevState != state || lastCheckAttackRange < 0 || candidate.distance <= kFar * reach || IsHeldInAnim() ||
        IsInPushedAnim() || !candidate.unit || !IsFullStep(prevDeltaMove.Length(), moveSpeed(), DeltaTime()))
        return false;
    if (candidate.searched)
        return candidate.unit == before;

    const Vec3 way = candidate.unit->object->LocalPosition() - object->LocalPosition();
    auto leadsThere = [](float step, float rest) {
        return (step >= 0 && rest > 0) || (step <= 0 && rest < 0) || (step == 0 && rest == 0);
    };
    return leadsThere(prevDeltaMove.x, way.x) && leadsThere(prevDeltaMove.y, way.y);
}

// --- How near it has to come

// Where others hold it up on its way it makes do with its second range.
void Enemy::ChooseRange(const Candidate& candidate, const Unit* before)
{
    const Vec3 here = object->LocalPosition();
    const float step = isPaused ? 0 : DeltaTime(), halfStep = moveSpeed() * DeltaTime() * 0.5f;
    lastCheckAttackRange = range();
    const bool hasMoved = prevPos && (here - *prevPos).XY().SquaredLength() >= halfStep * halfStep;
    prevPos = here;
    if ((candidate.unit != before && !rvoController->IsHeldUp()) || hasMoved || prevState != state)
        range2Time = Battle().range2TimeCheckAddTime;
    if (state == RUSH || candidate.distance > lastCheckAttackRange)
        range2Time -= step;
    if (state != RUSH && range2Time <= 0 && range2() != 0)
        lastCheckAttackRange = range2();
    if (const float period = originalEnemyData->attackPeriod; period > 0 && hp >= 1 && target && !isPaused)
    {
        attackNoMeetTargetTime = std::min(attackNoMeetTargetTime + step, period);
        attackNoMeetTarget = attackNoMeetTargetTime >= period;
    }
}

// The guard that it raised against stuns goes down by itself, but not in a pause.
void Enemy::AdvanceGuard()
{
    constexpr float kRightAfterPause = 0.01f;
    if (originalEnemyData->autoDefence_stunAttack < 1 || autoDefenceRemainTime <= 0)
        return;
    autoDefenceRemainTime -= DeltaTime();
    if (autoDefenceRemainTime > 0)
        return;
    autoDefenceRemainTime = isPaused ? kRightAfterPause : 0;
    if (autoDefenceRemainTime == 0)
        SetState(DEFAULT);
}

// --- The way to its target

// Some leave those alone who are in certain stances.
bool Enemy::MayAttack() const { return !target || MayAttack(*target); }
bool Enemy::MayAttack(const Unit& unit) const
{
    return unit.hp >= 1 && std::ranges::count(originalEnemyStateData->value_attackDenyStateList, unit.state) == 0;
}

void Enemy::Move(float radius, float distance)
{
    if (!target)
    {
        prevDeltaMove = {}; // it would drift on otherwise
        GiveWay(Priority::standing, radius);
        return LeaveRoom();
    }
    const bool isNear = distance <= lastCheckAttackRange && HasComeIn();
    const bool hasWaited = originalEnemyStateData->meetWaitTime == 0 || meetWaitTime <= 0;
    meetTarget = isNear && hasWaited && MayAttack();
    if (meetTarget || attackNoMeetTarget)
    {
        GiveWay(Priority::fighting, radius);
        if (meetTarget)
            LeaveRoom(target.Get());
    }
    else if (!isPaused)
    {
        if (!isNear)
            meetWaitTime = originalEnemyStateData->meetWaitTime;
        else if (!Tutorial().NeedCheckParryingAble_Monster())
            meetWaitTime -= DeltaTime();
        Approach(radius);
    }
    if (meetTarget)
    {
        attackNoMeetTargetTime = 0;
        attackNoMeetTarget = false;
    }
}

// For the others, so that each of them can be seen; behind its shield it only shuffles. Who shoots doesn't step back to
// where it couldn't.
void Enemy::LeaveRoom(const Unit* keepInReach)
{
    const Vec3 here = object->LocalPosition();
    const float speed = state == SHIELD ? 0 : WalkingSpeed(*this);
    if (!keepInReach)
        return StepAside(speed);
    StepAside(speed, Reach{keepInReach->object->LocalPosition(), keepInReach->size(), lastCheckAttackRange});
    if (!HasComeIn())
        object->SetLocalX(here.x);
    if (!HasComeIn())
        object->SetLocalPosition(here); // farther back the field's side leans inwards
}

void Enemy::Approach(float radius)
{
    if (state == SHIELD)
        return LeaveRoom();
    const bool rushes = state == RUSH;
    GiveWay(rushes ? Priority::charging : Priority::walking, radius);
    const Vec3 before = object->LocalPosition();
    WalkTo(target->object->LocalPosition());
    MoveOn();
    const Vec3 step = object->LocalPosition() - before;
    if (!rushes && originalEnemyData->pushOtherTarget_Distance > 0)
        ShoveOthers(step);
    if (rvoController->IsHeldUp())
        LeaveRoom();
}

// The soldiers in its way are pushed along.
void Enemy::ShoveOthers(Vec3 step)
{
    const float reach = originalEnemyData->pushOtherTarget_Distance;
    for (Unit* unit : Battle().battleUnitList)
    {
        const Vec3 place = unit->object->LocalPosition();
        if (unit->hp >= 1 && GetSqrMagnitude(place) <= reach * reach && GetDistance(place) <= reach)
            unit->object->SetLocalPosition(unit->StepWithinField(step));
    }
}

// --- Facing: as one sees it

void Enemy::NoteGait()
{
    if (isStun() || isKnockBack())
        return gait.Stand();
    const Vec3 here = object->Position();
    const bool fights = meetTarget || attackNoMeetTarget || (!target && !spawnScreenOut);
    gait.Note(here, WalkingSpeed(*this), fights, DeltaTime());
    Face(gait.Turn(flipX, target ? target->object->Position().x - here.x : 0, fights));
}

// Whoever strikes looks at his foe at once.
void Enemy::TurnTo(const Unit& unit) { Face(unit.object->Position().x < object->Position().x); }

void Enemy::Face(bool left)
{
    flipX = left;
    ShowFacing();
}

// Some stances are drawn the other way round.
void Enemy::ShowFacing()
{
    for (Figure* layer : Layers())
        layer->SetFlipX(flipX != originalEnemyStateData->flipX);
}

void Enemy::ResetFlipX() { Face(true); }
