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
    if (WalksIn())
        return;
    const bool isHeld = isStun() || isKnockBack();
    if (onlyKnockBackAndStun && !isHeld && autoDefenceRemainTime == 0)
        return;
    processErrorCheckCode = 10;
    if (RestsOrCoasts(candidate, before))
        return;

    processErrorCheckCode = 13;
    const float radius = CheckAttackRange(candidate, before);
    AdvanceGuard();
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
        prevMovePos_NoMeetWaitTime = object->Position();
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
    const Candidate neighbour = CheckNeighbours();
    const bool keeps = KeepsTarget(onlyKnockBackAndStun);
    if (readyNearbyAttack)
        return neighbour;
    if (!isDisperseTarget() && !keeps)
        return WhomItCanStrike(SearchTarget());
    Unit* unit = isDisperseTarget() ? disperseTarget.Get() : target.Get();
    return WhomItCanStrike({unit, unit ? unit->GetDistance(object->LocalPosition()) : kFarthest});
}

// Where others stand between it and its target, it fights the nearest who is in reach, as long as he is.
Enemy::Candidate Enemy::WhomItCanStrike(const Candidate& wanted)
{
    const auto isInReach = [this](const Unit* unit, float distance) {
        return unit && distance <= lastCheckAttackRange && MayAttack(*unit) && !unit->backAction;
    };
    const auto distanceTo = [this](const Unit* unit) { return unit->GetDistance(object->LocalPosition()); };
    if (state != DEFAULT || isInReach(wanted.unit, wanted.distance))
        standIn = nullptr;
    else if (!standIn || !isInReach(standIn.Get(), distanceTo(standIn.Get())))
    {
        standIn = nullptr;
        float nearest = kFarthest;
        if (headway.IsHeldUp() || rvoController->GoesRound())
            for (Unit* unit : Battle().battleUnitList)
                if (const float distance = distanceTo(unit); distance < nearest && isInReach(unit, distance))
                    standIn = unit, nearest = distance;
    }
    return standIn ? Candidate{standIn.Get(), distanceTo(standIn.Get())} : wanted;
}

// An archer turns to militia who come close, and fights them by hand; the nearest of several.
Enemy::Candidate Enemy::CheckNeighbours()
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
    neighboringAttack = nearest.unit;
    if (!neighboringAttack)
        nearest.distance = kFarthest;

    if (neighboringAttack != readyNearbyAttack)
        mAttackTime = 0;
    readyNearbyAttack = neighboringAttack;
    if (neighboringAttack && state == DEFAULT)
        SetState(DEFAULT_NEARBY);
    else if (!neighboringAttack && state == DEFAULT_NEARBY)
        SetState(DEFAULT);
    return nearest;
}

// Looking for a target is heavy work: it is left out as long as nothing has changed, and where the battle says so.
// What is asked last has the last word.
bool Enemy::KeepsTarget(bool onlyKnockBackAndStun)
{
    const bool isHeld = isStun() || isKnockBack();
    if (isHeld)
        meetTarget = false;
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
