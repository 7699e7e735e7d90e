#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "engine/draw/Figure.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr unsigned kAgentLayer = 1, kOffLayer = 1u << 30;

// How little he gives way to others
namespace Priority {
constexpr float standing = 0, held = 0.2f, walking = 0.33f, retreating = 0.5f, fighting = 0.66f, charging = 0.9f,
                pushed = 1;
}

// However others drive him on: who goes much slower is seen to stand.
float WalkingSpeed(const Unit& unit) { return std::min(unit.moveSpeed(), unit.originalUnitData->moveSpeed); }

} // namespace

void Unit::Move(float radius, float targetDistance, bool directionMode, bool noMove)
{
    const bool rushes = state == eUnitState_Type::RUSH;
    if (backAction)
        WalkTo(backTarget, Priority::retreating, radius, true);
    else if (isKnockBack() || isStun() || isHook())
        BePushed(directionMode);
    else if (!directionMode && !noMove && !Battle().BattleGround().Holds(object->LocalPosition().XY()))
        ComeIn();
    else if (!target)
    {
        GiveWay(Priority::standing, radius);
        StepAside(WalkingSpeed(*this));
    }
    else if (targetDistance <= lastCheckAttackRange)
    {
        meetTarget = true;
        GiveWay(Priority::fighting, directionMode ? size_collider2() / 2 : radius); // others may have come with him
        StepAside(WalkingSpeed(*this), Reach{target->object->LocalPosition(), target->size(), lastCheckAttackRange});
    }
    else
        WalkTo(PlaceToMeet(*target), rushes ? Priority::charging : Priority::walking, radius, rushes || !noMove);
}

// Whom nobody can reach yet from the field they await side by side, instead of crowding before him.
Vec3 Unit::PlaceToMeet(const Enemy& enemy) const
{
    const Vec3 there = enemy.object->LocalPosition();
    const Vec2 nearest = Battle().BattleGround().Nearest(there.XY());
    const bool isInReach = enemy.GetDistance({nearest.x, nearest.y}) <= lastCheckAttackRange;
    return isInReach ? there : Vec3(there.x, object->LocalPosition().y);
}

// Who was called back from his way off runs onto the ground, past the others and also behind his shield.
void Unit::ComeIn()
{
    constexpr float kSlowest = 60, kRuns = 2; // for those who never walk in a fight; times his speed, as he ran off
    GiveWay(Priority::walking, 0);
    const Vec3 here = object->LocalPosition(), there(Battle().BattleGround().Nearest(here.XY()), here.z);
    const float step = kRuns * std::max(originalUnitData->moveSpeed, kSlowest) * DeltaTime();
    const float way = (there - here).Length();
    object->SetLocalPosition(way <= step ? there : Lerp(here, there, step / way));
}

void Unit::GiveWay(float priority, float radius)
{
    rvoController->priority = priority;
    rvoController->SetRadius(radius);
}

void Unit::WalkTo(Vec3 goal, float priority, float radius, bool moves)
{
    GiveWay(priority, radius);
    rvoController->SetGoal({goal.x, goal.y}, moveSpeed(), moveSpeed());
    const Vec3 here = object->LocalPosition(), step = rvoController->Delta(DeltaTime());
    const Vec3 next = backAction ? here + step : StepWithinField(step); // foes outside come in by themselves
    prevDeltaMove = next - here;
    if (moves)
        object->SetLocalPosition(next);
    if (moves && !backAction && rvoController->IsHeldUp()) // while he waits for a place
        StepAside(WalkingSpeed(*this));
}

// A push carries him on over the ground, and through the air if it lifted him. While it does, or while he is stunned or
// held, he does nothing else.
void Unit::BePushed(bool directionMode)
{
    range2Time = Battle().range2TimeCheckAddTime;
    Vec3 step;
    if (isKnockBack())
    {
        step = FlyOn();
        EndIfSlow(knockBackPower.Length() * DeltaTime());
    }
    anim2Parent->SetLocalY(height);
    object->SetLocalPosition(StepWithinField(step));
    if (hp <= 0)
        Die();
    if (isStun() && !directionMode)
        currentStunTime -= DeltaTime();

    if (isKnockBack())
        GiveWay(Priority::pushed, 0);
    else
        GiveWay(Priority::held, size_collider2() / 2);
}

// --- Facing: as one sees it

void Unit::NoteGait()
{
    if (isKnockBack() || isStun() || isHook())
        return gait.Stand();
    const Vec3 here = object->Position();
    gait.Note(here, WalkingSpeed(*this), meetTarget, DeltaTime());
    Face(gait.Turn(flipX, target ? target->object->Position().x - here.x : 0, meetTarget));
}

// Whoever strikes looks at his foe at once.
void Unit::TurnTo(const Enemy& enemy) { Face(enemy.object->Position().x < object->Position().x); }

void Unit::Face(bool left)
{
    flipX = left;
    ShowFacing();
}

// Some stances are drawn the other way round.
void Unit::ShowFacing()
{
    for (Figure* layer : Layers())
        layer->SetFlipX(flipX != originalUnitStateData->flipX);
}

// --- Being pushed, stunned and held

void Unit::KnockBackAndStun(Vec3 velocity, float stunTime, float sufferResist, bool ice)
{
    const bool pushes = !(velocity == Vec3());
    if ((!pushes && stunTime == 0) || (backAction && hp > 0)) // nothing stops who runs away
        return;
    if (pushes && !isHook())
        TakePush(velocity * (sufferKnockbackWeight() * sufferResist), velocity.Length(), stunTime != 0);
    if (!immune_Stun())
    {
        if (currentStunTime < stunTime)
            isStun_Ice = ice;
        currentStunTime = std::max(currentStunTime, stunTime);
        if (stunTime > 0)
            EndBuffs([](const auto& buff) { return buff.originalData->endCondition_Stun; });
    }
    if (pushes)
        EndBuffs([](const auto& buff) { return buff.originalData->endCondition_Knockback; });
}

void Unit::TakePush(Vec3 push, float speed, bool stuns)
{
    const OriginalGameData_PlayerData& tuning = GameProcess::playerData();
    largeKnockBack = stuns && speed >= tuning.largeKnockBackStandard;
    const Vec3 before = knockBackPower;
    JoinPush(push * (largeKnockBack ? tuning.knockBackWeight1 : tuning.knockBackWeight2));

    knockBackHeightPerFrame = 0;
    if (!stuns)
        return;
    const float lift = Lift();
    if (lift > 0)
    {
        knockBackHeightPerFrame = lift;
        return;
    }
    // What doesn't lift him is a small push.
    knockBackPower = before;
    largeKnockBack = false;
    JoinPush(push * tuning.knockBackWeight2);
}

void Unit::SetHook(Enemy* enemy)
{
    if (enemy && state == eUnitState_Type::RUSH)
        SetState(eUnitState_Type::DEFAULT, false);
    hookEnemy = enemy;
    ObeyWaitingOrder();
}

// --- His place, and how others see him

void Unit::SetPos(float x, float y)
{
    x += Battle().currentBattleStagedata->addUserUnitPosX;
    object->SetLocalPosition({x, y});
    lastSetPos = {x, y};
}

void Unit::SetAddPos(float x, float y)
{
    const Vec3 here = object->LocalPosition();
    lastSetPos = {here.x + x, here.y + y};
    object->SetLocalPosition(lastSetPos);
}

void Unit::SetRvoEnable()
{
    rvoController->SetEnabled(true);
    rvoController->layer = kAgentLayer;
}

void Unit::SetRvoDisable()
{
    rvoController->SetEnabled(false);
    rvoController->SetRadius(0);
    rvoController->layer = kOffLayer;
}

void Unit::SetIgnoreOtherUnitHit(bool passes)
{
    constexpr unsigned kOthers = 1; // their bit in the mask
    rvoController->collidesWith =
        passes ? rvoController->collidesWith & ~kOthers : rvoController->collidesWith | kOthers;
}
