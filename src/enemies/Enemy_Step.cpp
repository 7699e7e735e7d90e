#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

using enum eEnemyState_Type;

// One foe that fails must not hold up the others.
void Enemy::Process(bool onlyKnockBackAndStun)
{
    try
    {
        Process2(onlyKnockBackAndStun);
    }
    catch (const std::exception& failure)
    {
        TellFailure(failure.what());
    }
    prevShellRemainCountThisFrame = mShellRemainCount;
}

// Once for each use. The checkpoint says how far the step came.
void Enemy::TellFailure(const char* what)
{
    if (std::exchange(isFailureTold, true))
        return;
    ConsoleLogError("enemy process err1 - " + ToText(processErrorCheckCode) + "//" + what);
    ConsoleLogError("enemy process err2 - " + originalEnemyDataID + " " + std::string(NameOf(state)) + " " +
                    ToText(hp));
}

void Enemy::Process2(bool onlyKnockBackAndStun)
{
    isPaused = Battle().pause();
    NoteApproach();
    NoteGait();
    if (checkCoWaitAndProcessKill)
        return;
    processErrorCheckCode = 0;
    ProcessDamage();
    if (HasFallen())
        return;
    ProcessActionPattern();
    ProcessBuff();
    if (!onlyKnockBackAndStun)
        StrikeAllWithinBarrier();

    processErrorCheckCode = 1;
    AdvanceStatusEffects();
    FailIfTold();

    processErrorCheckCode = 3;
    const Unit* before = target.Get();
    const Candidate candidate = ChooseTarget(onlyKnockBackAndStun);
    processErrorCheckCode = 8;
    if (WalkIn())
        return;
    const bool isHeld = isStun() || isKnockBack();
    if (onlyKnockBackAndStun && !isHeld && autoDefenceRemainTime == 0)
        return;
    processErrorCheckCode = 10;
    if (RestOrCoast(candidate, before))
        return;

    processErrorCheckCode = 13;
    target = candidate.unit;
    meetTarget = attackNoMeetTarget = false;
    ChooseRange(candidate, before);
    AdvanceGuard();
    const float radius = state == RUSH ? 0 : originalEnemyData->size_collider1 / 2;
    processErrorCheckCode = 18;
    if (isHeld)
        BePushed(radius);
    else
        Move(radius, candidate.distance);
    if (HasFallen())
        return;

    processErrorCheckCode = 36;
    const Strike strike = Attack();
    processErrorCheckCode = 55;
    EndStep(strike);
    processErrorCheckCode = 99;
}

// From where it has come until its target is near: who parries it throws it back there.
void Enemy::NoteApproach()
{
    const bool hasWaited = originalEnemyStateData->meetWaitTime != meetWaitTime;
    if (!hasWaited && !Tutorial().pause())
        prevMovePos_NoMeetWaitTime = object->LocalPosition();
}

// For developers, to see what a failure looks like
void Enemy::FailIfTold()
{
    if (originalEnemyData->makeErrorCount >= 1 && makeErrorCount >= 1 && --makeErrorCount == 0)
        throw std::runtime_error("as EnemyTable told it to");
}

// --- Whom it fights

Enemy::Candidate Enemy::ChooseTarget(bool onlyKnockBackAndStun)
{
    if (isStun() || isKnockBack())
        meetTarget = false;
    const Candidate neighbour = FindNeighbour();
    TurnToNeighbour(neighbour.unit);
    if (neighbour.unit)
        return neighbour;
    const auto at = [this](Unit* unit) {
        return Candidate{unit, unit ? unit->GetDistance(object->LocalPosition()) : kFarthest};
    };
    const Candidate wanted = isDisperseTarget()                  ? at(disperseTarget.Get())
                             : KeepsTarget(onlyKnockBackAndStun) ? at(target.Get())
                                                                 : SearchTarget();
    standIn = FindStandIn(wanted);
    return standIn ? at(standIn.Get()) : wanted;
}

// Whom it fights first: the man whom it has met, and where others stand between it and its target the nearest in reach.
// Null if it goes to the one it wants.
Unit* Enemy::FindStandIn(const Candidate& wanted) const
{
    const auto distanceTo = [this](const Unit& unit) { return unit.GetDistance(object->LocalPosition()); };
    const auto isInReach = [this](const Unit& unit, float distance) {
        return distance <= lastCheckAttackRange && MayAttack(unit) && !unit.backAction;
    };
    if (state != DEFAULT || (wanted.unit && isInReach(*wanted.unit, wanted.distance)))
        return nullptr;
    for (Unit* known : {standIn.Get(), meetTarget ? target.Get() : nullptr})
        if (known && isInReach(*known, distanceTo(*known)))
            return known;
    if (!rvoController->IsHeldUp())
        return nullptr;
    Candidate nearest;
    for (Unit* unit : Battle().battleUnitList)
        if (const float distance = distanceTo(*unit); distance < nearest.distance && isInReach(*unit, distance))
            nearest = {unit, distance};
    return nearest.unit;
}

// Militia who come close to an archer; the nearest of several
Enemy::Candidate Enemy::FindNeighbour() const
{
    Candidate nearest;
    if (const float range = originalEnemyData->neighboringAttackRange; range > 0 && HasState(DEFAULT_NEARBY))
    {
        nearest.distance = range;
        for (Unit* unit : Battle().battleUnitList)
            if (unit->hp >= 1 && unit->type() == eUnit_Type::MILITIA)
                if (float distance = unit->GetDistance(object->LocalPosition()); distance <= nearest.distance)
                    nearest = {unit, distance};
    }
    return nearest;
}

// It fights them by hand, until they are gone.
void Enemy::TurnToNeighbour(bool isThere)
{
    if (isThere != readyNearbyAttack)
        mAttackTime = 0;
    neighboringAttack = readyNearbyAttack = isThere;
    if (isThere && state == DEFAULT)
        SetState(DEFAULT_NEARBY);
    else if (!isThere && state == DEFAULT_NEARBY)
        SetState(DEFAULT);
}

// Looking for a target is heavy work: it is left out as long as nothing has changed, and where the battle says so.
// What is asked last has the last word.
bool Enemy::KeepsTarget(bool onlyKnockBackAndStun) const
{
    const bool isHeld = isStun() || isKnockBack();
    const Unit* kept = target.Get();
    const bool isThere = kept && kept->object->IsActive(), lives = isThere && kept->hp >= 1;
    const bool hasRecovered = (!isStun() && prevIsStun == true) || (!isKnockBack() && prevIsKnockBack == true);

    bool keeps = Delay_HugeProcess && kept && kept->hp >= 1 && prevState == state && !hasRecovered;
    if (prevPause != isPaused)
        keeps = keeps && isPaused;
    if (kept && !isThere)
        keeps = false;
    if (isHeld || spawnScreenOut || onlyKnockBackAndStun || (lives && (meetTarget || isPaused || state == SHIELD)))
        keeps = true;

    const OriginalGameData_Enemy& row = *originalEnemyData;
    const bool isInTimeWithAnim = row.sync_anim_AttackReady || row.sync_anim_AttackReadyWithMinWaitTime;
    if (isInTimeWithAnim && prevMeetTarget2 == true && lives)
        keeps = keeps && kept->GetSqrMagnitude(object->LocalPosition()) <= range() * range();
    return keeps || (lives && remainAfterAtackWaitTime > DeltaTime());
}

// The nearest by their middles; archers first, if it goes for those
Enemy::Candidate Enemy::SearchTarget() const
{
    const Vec3 here = object->LocalPosition();
    const bool wantsArchers = originalEnemyData->archerFirstTargeting && Battle().archerLiveCount() > 0;
    Unit* nearest = nullptr;
    float best = kFarthest;
    for (Unit* unit : Battle().battleUnitList)
    {
        if (unit->hp < 1 || !unit->object->IsActive() || unit->backAction ||
            (wantsArchers && unit->type() != eUnit_Type::ARCHER))
            continue;
        if (float squared = unit->GetSqrMagnitude(here); squared <= best)
            nearest = unit, best = squared;
    }
    return {nearest, nearest ? nearest->GetDistance(here) : kFarthest, true};
}
