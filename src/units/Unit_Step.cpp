#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

using enum eUnitState_Type;

void Unit::Process(bool directionMode, bool noMove)
{
    attackTargetThisFrame = hitTargetThisFrame = false;
    NoteGait();
    ProcessBuff();
    if (directionMode && hp >= 1)
        SufferBarriers();
    if (requestKill) // he lies there until he is taken off the field
        return;
    if (std::exchange(RequestSetState_UserOrder, false))
        ObeyStandingOrder();
    ObeyWaitingOrder();
    AdvanceEffect();
    moveSpeed_CurveTime += DeltaTime();

    Enemy* before = target.Get();
    const Candidate candidate = ChooseTarget();
    if (Coast(candidate, before))
        return;
    ChooseRange(candidate, before);
    target = backAction ? nullptr : candidate.enemy;
    meetTarget = false;
    const float radius = backAction || directionMode ? 0 : RoomOnTheWayTo(candidate);

    AgeLife();
    if (requestKill)
        return;
    if (!stop)
        Move(radius, candidate.distance, directionMode, noMove);
    EndStep(Attack(directionMode));
}

void Unit::SufferBarriers()
{
    for (Enemy* enemy : Battle().enemyList)
        if (enemy->hp >= 1)
            hitTargetThisFrame |= enemy->ProcessAttackBarrier(*this);
}

// --- Whom he fights

Unit::Candidate Unit::ChooseTarget()
{
    constexpr int kSearchesEvery = 10; // steps
    const Candidate engaging = EngagingEnemy();
    SetEngaged(engaging.enemy);
    const Vec3 here = object->LocalPosition();
    if (SearchesSeldom())
        processSkipCount = (processSkipCount + 1) % kSearchesEvery;
    if (Enemy* forced = ForcedTarget())
        return {forced, forced->GetDistance(here)};
    if (readyNearbyAttack)
        return engaging;
    if (isDisperseTarget())
        return {disperseTarget.Get(), disperseTargetDis};
    if (!KeepsTarget())
        return SearchTarget();
    Enemy* kept = target.Get();
    return {kept, kept ? kept->GetDistance(here) : kFarthest};
}

// The foe who fights him hand to hand; of several the one with whom he has begun, else the nearest. A push doesn't end
// that.
Unit::Candidate Unit::EngagingEnemy() const
{
    Candidate nearest;
    if (!HasState(DEFAULT_NEARBY))
        return nearest;
    for (Enemy* enemy : Battle().enemyList)
    {
        if (enemy->target != this || enemy->hp < 1 || enemy->type() != eEnemy_Type::MILITIA)
            continue; // most of them, so this comes first
        const float distance = enemy->GetDistance(object->LocalPosition());
        if (readyNearbyAttack && target == enemy && distance <= enemy->range())
            return {enemy, distance};
        if (enemy->meetTarget && distance <= nearest.distance)
            nearest = {enemy, distance};
    }
    return nearest;
}

// He turns to who engages him, and back to his order when it is over.
void Unit::SetEngaged(bool engages)
{
    if (engages != readyNearbyAttack)
        attackTime = 0;
    if (engages && state == DEFAULT)
        SetState(DEFAULT_NEARBY, false);
    readyNearbyAttack = engages;
    if (!engages && state == DEFAULT_NEARBY)
        SetState(DEFAULT, false);
}

Enemy* Unit::ForcedTarget() const
{
    for (const PlayData_UnitBuff& buff : UnitBuffList)
        if (Enemy* enemy = buff.target.Get(); enemy && enemy->hp >= 1 && buff.originalData->targetChange)
            return enemy;
    return nullptr;
}

// Those from battle slots are many: on their way to a foe they look for another one only now and then.
bool Unit::SearchesSeldom() const
{
    return !battleSlotID.empty() && !IsBehindShield() && !isStun() && !isKnockBack() && target && target->hp >= 1 &&
           !meetTarget;
}

// Behind his shield a soldier stays with his target. Whoever aims at somebody outside of the picture looks for one who
// has come in.
bool Unit::KeepsTarget() const
{
    if (SearchesSeldom())
        return processSkipCount != 0;
    const bool isSeen = !target || !target->spawnScreenOut;
    if (IsBehindShield())
        return isSeen;
    if (battleSlotID.empty())
        return false;
    return isStun() || isKnockBack() || (target && target->hp >= 1 && isSeen);
}

// The nearest of each kind by their middles, and of these the one whose edge is nearest. Who hasn't come into view yet
// counts only if nobody else is left.
Unit::Candidate Unit::SearchTarget() const
{
    struct Kind
    {
        const OriginalGameData_Enemy* row;
        float squared;
        Enemy* enemy;
    };
    static std::vector<Kind> kinds; // one for all: soldiers search one after the other
    kinds.clear();
    const Vec3 here = object->LocalPosition();
    auto collect = [&](bool outOfView) {
        for (Enemy* enemy : Battle().enemyList)
        {
            if (enemy->hp < 1 || enemy->spawnScreenOut != outOfView)
                continue;
            const float squared = enemy->GetSqrMagnitude(here);
            const auto* row = enemy->originalEnemyData.get();
            auto known = std::ranges::find(kinds, row, &Kind::row);
            if (known == kinds.end())
                kinds.push_back({row, squared, enemy});
            else if (squared <= known->squared)
                *known = {row, squared, enemy};
        }
    };
    collect(false);
    if (kinds.empty())
        collect(true);

    Candidate nearest{nullptr, kFarthest, true};
    for (const Kind& kind : kinds)
        if (float distance = kind.enemy->GetDistance(here); !nearest.enemy || distance < nearest.distance)
            nearest = {kind.enemy, distance, true};
    return nearest;
}

// --- Steps without much thought

// Soldiers from battle slots go on as before for some steps, while nothing has changed: archers without a target stand,
// militia far from theirs walk on. Whom others slow down looks for a way. Returns whether that was his step.
bool Unit::Coast(const Candidate& candidate, const Enemy* before)
{
    constexpr int kArcherActsEvery = 11, kMilitiaActsEvery = 5; // steps
    constexpr float kFarFromTarget = 1.5f;                      // times his range
    if (battleSlotID.empty() || isStun() || isKnockBack() || prevIsStun != isStun() ||
        prevIsKnockBack != isKnockBack() || Battle().pause())
        return false;
    if (type() == eUnit_Type::ARCHER && state == DEFAULT && !candidate.enemy)
    {
        processSkipCount2 = (processSkipCount2 + 1) % kArcherActsEvery;
        return processSkipCount2 != 0;
    }
    if (type() != eUnit_Type::MILITIA || !candidate.enemy || (state != DEFAULT && state != RUSH) ||
        prevMeetTarget2 != meetTarget || candidate.distance <= range() * kFarFromTarget ||
        (candidate.searched && candidate.enemy != before) ||
        !IsFullStep(prevDeltaMove.Length(), moveSpeed(), DeltaTime()))
        return false;
    processSkipCount3 = (processSkipCount3 + 1) % kMilitiaActsEvery;
    if (processSkipCount3 == 0)
        return false;
    object->SetLocalPosition(StepWithinField(prevDeltaMove));
    return true;
}

// --- How near he has to come

// As many as the foe is broad find a place before it.
static bool IsFirstRowFull(const Enemy& enemy, const Unit& comer)
{
    constexpr float kRoom = 40; // for each of them
    float room = enemy.size();
    for (const Unit* other : GameProcess::sInstance->battleUnitList)
    {
        if (room <= 0)
            break;
        if (other->target == &enemy && other != &comer && other->type() == eUnit_Type::MILITIA &&
            enemy.GetDistance(other->object->LocalPosition()) <= other->range())
            room -= kRoom;
    }
    return room <= 0;
}

// Where others hold him up on his way, or have filled the first row, he makes do with his second range: he strikes from
// there. A charge goes through them.
void Unit::ChooseRange(const Candidate& candidate, const Enemy* before)
{
    const float step = DeltaTime(), speed = moveSpeed();
    const Vec3 here = object->LocalPosition();
    const float halfStep = speed * step * 0.5f;
    const bool hasMoved = prevPos && !isStun() && !isKnockBack() && speed != 0 &&
                          (here - *prevPos).XY().SquaredLength() >= halfStep * halfStep;
    prevPos = here;
    const bool getsOn = hasMoved && state != RUSH;
    const bool isSentElsewhere = candidate.enemy != before && !rvoController->IsHeldUp();
    const float budget = speed > 0 && candidate.enemy ? candidate.distance / speed * Battle().range2TimeCheckScale +
                                                            Battle().range2TimeCheckAddTime
                                                      : kEndless;
    range2Time = getsOn || isSentElsewhere || prevState != state ? budget : std::min(range2Time, budget);

    if (state == RUSH || candidate.distance > range())
        range2Time -= step;
    penetrationRush |= state == RUSH && (range2Time <= 0 || isOnlyRush_IgnoreUserInputState);
    const bool makesDo =
        state != RUSH && range2() != 0 &&
        (range2Time <= 0 || rvoController->IsHeldUp() || (candidate.enemy && IsFirstRowFull(*candidate.enemy, *this)));
    lastCheckAttackRange = makesDo ? range2() : range();
}

float Unit::RoomOnTheWayTo(const Candidate& candidate) const
{
    const float close = size_collider2() / 2;
    if (state == RUSH)
    {
        const bool waitsAtTheEdge = candidate.enemy && candidate.enemy->spawnScreenOut;
        return penetrationRush && !waitsAtTheEdge ? 0 : close;
    }
    return candidate.distance > lastCheckAttackRange ? size_collider1() / 2 : close;
}

// --- The end of a step

void Unit::AgeLife()
{
    if (lifeTime <= 0)
        return;
    lifeTime -= DeltaTime();
    if (lifeTime > 0)
        return;
    lifeTime = -1;
    Die();
}

void Unit::EndStep(Deeds deeds)
{
    prevState = state;
    if (backAction)
        Flee();
    attackTargetThisFrame = deeds.attacked;
    spawnsAndAttackComplete |= deeds.attacked;
    const std::string& effect = viewEffect_Unit_ByHitEnemy();
    if ((deeds.attacked || deeds.charged) && !effect.empty() && effect != "@")
        ShowEffect("center", effect, object->Parent());
    if (deeds.acted && originalUnitData->onlyOnceAttackLife)
        Die();

    if (!originalUnitStateData->animSkinName.empty())
        SetAnim2(deeds.attacked, otherAnimSpeedScale);
    ProcessUnitSkill();
    PostProcessBuff();
    CheckUserOrderShield = CheckUserOrderAttack = false; // skills answer at once, or not at all
    CheckEnemyStun = CheckEnemyStatusEffect_Fire = CheckUnitWarning = false;
    prevIsStun = isStun();
    prevIsKnockBack = isKnockBack();
    prevMeetTarget2 = meetTarget;
}
