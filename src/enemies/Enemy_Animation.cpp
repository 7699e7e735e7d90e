#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Random.h"
#include "engine/draw/Figure.h"
#include "projectiles/Arrow.h"
#include "units/FighterAnim.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <set>

// Which animations a foe plays. The choice is part of the rules: who holds its weapon ready as it walks strikes when it
// arrives.

using enum eEnemyState_Type;
using Row = OriginalGameData_Enemy;
using Begin = FighterAnim::Begin;
using Deed = FighterAnim::Deed;

void Enemy::SetAnim2(bool attackTarget)
{
    const OriginalGameData_EnemyState& stance = *originalEnemyStateData;
    const bool wasReady = attackReady;
    Wear(stance.animSkeleton.empty() ? anim2->Asset() : stance.animSkeleton, stance.animsacle);
    if (anim2->Skin() != stance.animSkinName)
    {
        WearSkin(stance.animSkinName);
        areSlotsOld = true;
    }
    ShowFacing();

    const bool fightsByHand = type() == eEnemy_Type::MILITIA || neighboringAttack;
    FighterAnim anim = fightsByHand ? MeleeAnim(attackTarget) : RangedAnim(attackTarget);
    if (anim.deed != Deed::None)
        GetReady(anim.deed == Deed::GetsReadyAsHeWalks, !fightsByHand);
    NameAnim(anim);
    if (isStun() && !isKnockBack())
        anim.bodySpeed = anim.upperSpeed = 0;
    ShowAnim(anim);

    if (attackReady && !wasReady && stance.sound_attackReadys_timing_beforeAttack == 0)
        Battle().PlaySound(stance.sound_attackReadys);
    if (attackTarget)
        attackReady = false;
    RefreshSlots();
}

void Enemy::GetReady(bool walks, bool shoots)
{
    attackReady = true;
    if (walks)
        mAttackTime = attackSpeed() - originalEnemyData->AttackReady_Move_WaitTime;
    if (shoots)
        BattleHostNow().CheckTutorial(eResume_Condition::ReadyEnemyArrow);
}

// --- Names

// A part of its pattern may have one animation for everything; stunned and without its shell it moves differently.
std::string_view Enemy::ProcessAppendAnim(std::string_view name) const
{
    const Row& row = *originalEnemyData;
    if (name.empty() || name == "@")
        return name;
    if (!PartAnim().empty())
        name = PartAnim();
    if (isStun() && !row.changeAnim_Stun.empty())
        name = row.changeAnim_Stun;
    if (row.shell_HitCount <= 0 || mShellRemainCount > 0 || name == "@")
        return name;
    auto affix = [](const std::string& text) { return text == "@" ? std::string_view() : text; };
    return JoinedName(affix(row.value_shell_AppendAnim_Front), name, affix(row.value_shell_AppendAnim_End));
}

// They are few, and asked for again and again: each is made once.
std::string_view Enemy::JoinedName(std::string_view front, std::string_view name, std::string_view end)
{
    if (front.empty() && end.empty())
        return name;
    static std::set<std::string, std::less<>> known;
    static std::string joined;
    joined.assign(front).append(name).append(end);
    return *known.insert(joined).first;
}

bool Enemy::IsPartEnding() const
{
    return !enemyActionPattern_SetAnim_end.empty() && enemyActionPattern_SetAnim_end_time_beginwait <= 0;
}

bool Enemy::IsPartBeginning() const
{
    return !enemyActionPattern_SetAnim_start.empty() && enemyActionPattern_SetAnim_start_lifetime > 0;
}

const std::string& Enemy::PartAnim() const
{
    return IsPartEnding()      ? enemyActionPattern_SetAnim_end
           : IsPartBeginning() ? enemyActionPattern_SetAnim_start
                               : enemyActionPattern_SetAnim;
}

// From the names of the row to what is really played
void Enemy::NameAnim(FighterAnim& anim) const
{
    const Row& row = *originalEnemyData;
    anim.upperAlone =
        !anim.upper.empty() && ((row.anim_AttackReady_OnlyUpperBody && anim.upper == row.anim_AttackReady_UpperBody) ||
                                (row.anim_Attack_OnlyUpperBody && anim.upper == row.anim_Attack_UpperBody));
    for (std::string_view* name : {&anim.body, &anim.upper, &anim.shield})
        *name = ProcessAppendAnim(*name);

    if (PartAnim().empty())
        return;
    // A part of its pattern shows one picture of the whole body.
    if (!anim.body.empty())
    {
        anim.upper = anim.shield = {};
        anim.upperAlone = false;
    }
    anim.bodyLoops &= !IsPartEnding() && !IsPartBeginning();
    anim.bodySpeed = anim.upperSpeed = 1;
    anim.begin = Begin::AtStart;
}

bool Enemy::Shows(const std::string& shown, std::string_view name) const
{
    return !shown.empty() && shown == ProcessAppendAnim(name);
}

// --- The choice. The first rule that holds counts.

FighterAnim Enemy::StepsAnim() const
{
    return gait.Walks() ? FighterAnim::Move(*originalEnemyData) : FighterAnim::Idle(*originalEnemyData);
}

FighterAnim Enemy::MeleeAnim(bool attackTarget) const
{
    const Row& row = *originalEnemyData;
    const bool isEngaged = meetTarget || attackNoMeetTarget;
    if (Battle().viewEndDirection)
        return FighterAnim::Idle(row);
    if (ShowsPush(!IgnoresStun()))
        return FighterAnim::Pushed(row, Lands());
    if (isStun() && row.waitFirstAttack)
        return FighterAnim::Idle(row);
    if (state == SHIELD)
        return Shows(animString, row.anim_Parrying) && !anim2->IsComplete()
                   ? FighterAnim()
                   : FighterAnim{.body = row.anim_Shield, .bodySpeed = row.anim_ShieldTimeScale};
    if (Shows(animString, row.anim_SkillReady) && !row.anim_SkillUse.empty())
        return FighterAnim::Skill(row, anim2->IsComplete());
    if (remainAfterAtackWaitTime > 0)
        return FighterAnim::Idle(row).Attack(row); // it stands until it has caught its breath
    if (attackTarget)
        return StepsAnim().Attack(row);
    if (MayAttack() && isEngaged && IsTimeToGetReady(row.anim_AttackReadyTimeScale))
        return ReadyAnim();
    if (isEngaged || HasUsedSkill())
        return IsStriking() ? StepsAnim().Attack(row) : StepsAnim();
    return state == RUSH && gait.Walks() ? RushAnim() : WalkingAnim();
}

FighterAnim Enemy::RangedAnim(bool attackTarget) const
{
    const Row& row = *originalEnemyData;
    if (Battle().viewEndDirection)
        return FighterAnim::Idle(row);
    if (ShowsPush(true))
        return FighterAnim::Pushed(row, Lands());
    if (state == SHIELD)
        return {.body = row.anim_Shield, .bodySpeed = row.anim_ShieldTimeScale};
    const FighterAnim shot{.body = OfShot(row.projecttile_First_ShotAnim, attackCount - 1, row.anim_Shot),
                           .bodySpeed =
                               OfShot(row.projecttile_First_ShotTimeScale, attackCount - 1, row.anim_ShotTimeScale),
                           .bodyLoops = false};
    if (lastShotArrow && lastShotArrow->waitShotMotion)
        return shot; // until what it threw is gone
    if (Shows(animString, row.anim_SkillReady) && !row.anim_SkillUse.empty())
        return FighterAnim::Skill(row, anim2->IsComplete());
    if (attackTarget || remainAfterAtackWaitTime > 0)
        return shot;
    if (meetTarget && shotReadyTime() >= SecondsToAttack())
        return {.body = OfShot(row.projecttile_First_ShotReadyAnim, attackCount, row.anim_ShotReady),
                .bodySpeed = OfShot(row.projecttile_First_ShotReadyTimeScale, attackCount, row.anim_ShotReadyTimeScale),
                .bodyLoops = false,
                .deed = Deed::GetsReady};
    if (Shows(animString, shot.body) && !anim2->IsComplete())
        return shot; // goes on, also after a scene or a stun has held it up
    const bool showsSkill = !row.anim_SkillReady.empty() &&
                            (Shows(animString, row.anim_SkillReady) || Shows(animString, row.anim_SkillUse));
    if (showsSkill && !HasUsedSkill())
        return {};
    return StepsAnim();
}

// Behind its shield it doesn't look pushed.
bool Enemy::ShowsPush(bool isShaken) const
{
    return state != SHIELD && isKnockBack() && (isShaken || (height == 0 && largeKnockBack));
}

bool Enemy::HasUsedSkill() const
{
    const Row& row = *originalEnemyData;
    return Shows(animString, row.anim_SkillUse.empty() ? row.anim_SkillReady : row.anim_SkillUse) &&
           anim2->IsComplete();
}

bool Enemy::IsStriking() const
{
    return Shows(animString_Upper, originalEnemyData->anim_Attack_UpperBody) && !anim2_Upper->IsComplete();
}

float Enemy::shotReadyTime() const
{
    return OfShot(originalEnemyData->projecttile_First_ReadyTime, attackCount, originalEnemyData->shotReadyTime);
}

// How long before its attack it lifts its weapon, if it does so at that speed
float Enemy::ReadyTime(float speed) const { return speed > 0 ? originalEnemyData->anim_AttackTiming / speed : 0; }

bool Enemy::IsTimeToGetReady(float speed) const { return SecondsToAttack() <= ReadyTime(speed); }

FighterAnim Enemy::ReadyAnim() const
{
    FighterAnim anim = StepsAnim().GetReady(*originalEnemyData);
    if (originalEnemyData->anim_AttackReady_OnlyUpperBody)
        anim.body = anim.shield = {};
    return anim;
}

FighterAnim Enemy::RushAnim() const
{
    const Row& row = *originalEnemyData;
    const bool turnsToRush = Shows(animString_Upper, row.anim_AttackReady_UpperBody) &&
                             !(Shows(animString, row.anim_AttackReadyToRush) && anim2_Upper->IsComplete());
    return turnsToRush ? FighterAnim::TurnToRush(row) : FighterAnim::Rush(row);
}

// Who will soon be able to strike lifts its weapon and holds it so, and strikes as soon as it arrives.
FighterAnim Enemy::WalkingAnim() const
{
    const FighterAnim steps = StepsAnim();
    if (IsStriking())
        return steps.Attack(*originalEnemyData);
    return WillSoonStrike() ? steps.GetReadyAsHeWalks(*originalEnemyData) : steps;
}

bool Enemy::WillSoonStrike() const
{
    const Row& row = *originalEnemyData;
    const float speed = row.anim_AttackReadyAndMoveTimeScale;
    if (!IsTimeToGetReady(speed) || row.waitFirstAttack || !target || row.skipAttackTimeCalcWithMoveSpeed ||
        !MayAttack())
        return false;
    const float closing = moveSpeed() + (target->meetTarget ? 0 : target->moveSpeed());
    return target->GetDistance(object->LocalPosition()) - range() <= closing * ReadyTime(speed);
}

// --- What the layers play

void Enemy::ShowAnim(const FighterAnim& anim)
{
    const bool isUpperNew = IsNew(anim.upper, animString_Upper), isShieldNew = IsNew(anim.shield, animString_Shield);
    const bool isBodyNew = IsNew(anim.body, animString);
    const bool allAnywhere = anim.begin == Begin::AllAnywhere && (isBodyNew || isUpperNew || isShieldNew);
    const bool bodyAnywhere = allAnywhere || (anim.begin == Begin::BodyAnywhere && isBodyNew);

    anim2->SetPaused(false);
    if (anim.body == "@")
        animString.clear();
    else if (!anim.body.empty())
        PlayLayer(*anim2, animString, anim.body, anim.bodyLoops, anim.bodySpeed);
    anim2->object->SetActive(!anim.upperAlone);
    ShowUpperAnim(*anim2_Upper, animString_Upper, anim.upper, anim);
    ShowUpperAnim(*anim2_Shield, animString_Shield, anim.upperAlone ? "" : anim.shield, anim);
    if (anim.upperAlone && Shows(animString_Upper, originalEnemyData->anim_AttackReady_UpperBody))
        FollowAttackTime();

    for (Figure* layer : Layers())
        if (layer == anim2 ? bodyAnywhere : allAnywhere)
            layer->SetTrackTime(layer->TrackLength() * LookRandom().Float01());
}

bool Enemy::IsNew(std::string_view name, const std::string& shown)
{
    return !name.empty() && name != "@" && name != shown;
}

// The same again goes on undisturbed.
void Enemy::PlayLayer(Figure& layer, std::string& shown, std::string_view name, bool loops, float speed)
{
    layer.SetSpeed(speed);
    if (shown == name)
        return;
    shown = name;
    layer.Play(name, loops);
}

void Enemy::ShowUpperAnim(Figure& layer, std::string& shown, std::string_view name, const FighterAnim& anim)
{
    const bool isSeen = !name.empty() && name != "@";
    areSlotsOld |= layer.object->IsActiveSelf() != isSeen;
    if (!isSeen)
    {
        shown.clear();
        return layer.object->SetActive(false);
    }
    if (!layer.object->IsActiveSelf())
        shown.clear(); // begins anew
    layer.object->SetActive(true);
    const bool isSame = shown == name;
    PlayLayer(layer, shown, name, anim.upperLoops, anim.upperSpeed);
    if (isSame)
        HoldAt(layer, anim.holdFrame);
}

// How far it has got ready shows how much time is left.
void Enemy::FollowAttackTime()
{
    const Row& row = *originalEnemyData;
    const float whole = row.sync_anim_AttackReady                  ? ReadyTime(row.anim_AttackReadyTimeScale)
                        : row.sync_anim_AttackReadyWithMinWaitTime ? row.minWaitAttackTime
                                                                   : 0;
    if (whole <= 0)
        return;
    const bool isAtStart = mAttackTime == 0 || isStun() || attackSpeed() <= 0;
    anim2_Upper->SetTrackTime(isAtStart ? 0 : anim2_Upper->TrackLength() * (1 - (attackSpeed() - mAttackTime) / whole));
}
