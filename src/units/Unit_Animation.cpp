#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "units/FighterAnim.h"
#include "units/UnitSkill.h"

#include <cmath>
#include <utility>

// Which animations a soldier plays. The choice is part of the rules: who holds his weapon ready as he walks strikes
// when he arrives.

using enum eUnitState_Type;
using Deed = FighterAnim::Deed;

void Unit::SetAnim2(bool attackTarget, float timeScale)
{
    const bool wasReady = attackReady;
    if (anim2->Skin() != originalUnitStateData->animSkinName)
    {
        WearSkin(originalUnitStateData->animSkinName);
        areAttachmentsOld = true;
        prev_UpdateParryingAbleView1 = {}; // the skin has put it away
    }
    SizeFigure(originalUnitStateData->animsacle);

    const bool fightsByHand = type() == eUnit_Type::MILITIA || readyNearbyAttack; // bowmen have a knife for that
    FighterAnim anim = fightsByHand ? MeleeAnim(attackTarget) : RangedAnim(attackTarget);
    ActOn(anim);
    if (isHook() || (isStun() && !isKnockBack()))
        anim.bodySpeed = anim.upperSpeed = 0;
    anim.bodySpeed *= timeScale;
    anim.upperSpeed *= timeScale;
    ShowAnim(anim);

    if (attackReady && !wasReady)
        Battle().PlaySound(originalUnitStateData->sound_attackReadys);
    if (attackTarget)
        attackReady = false;
    RefreshAttachementAndSlot();
}

void Unit::ActOn(const FighterAnim& anim)
{
    constexpr Vec3 kBeforeShield{-5.2f, 0, 0.7f}; // on the shield
    attackReady |= anim.deed == Deed::GetsReady || anim.deed == Deed::GetsReadyAsHeWalks;
    if (anim.deed == Deed::GetsReadyAsHeWalks)
        attackTime = attackSpeed() - originalUnitData->AttackReady_Move_WaitTime;
    if (anim.deed != Deed::ShowsParry)
        return;
    parryingSuccess = false;
    const std::string name = parryingSuccess_Effect.empty() ? "effect_parrying" : parryingSuccess_Effect;
    parryingSuccess_Effect.clear();
    SpawnEffect(name, PlaceOf(*transform_Shield) + kBeforeShield, nullptr, 2);
}

// --- The choice. The first rule that holds counts.

FighterAnim Unit::StepsAnim() const
{
    return gait.Walks() ? FighterAnim::Move(*originalUnitData) : FighterAnim::Idle(*originalUnitData);
}

FighterAnim Unit::MeleeAnim(bool attackTarget) const
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const GameProcess& battle = Battle();
    if (battle.viewNextWaveDirection || battle.viewStartDirection)
        return {};
    if (battle.viewSpawnUnitDirection && battleSlotData && battleSlotData->rushAnim_spawn && !spawnsAndAttackComplete)
        return FighterAnim::Rush(row);
    if (battle.viewEndDirection)
        return FighterAnim::Idle(row);
    if (backAction)
        return {row.anim_Back, row.anim_BackTimeScale};
    if (height > 0 || (isKnockBack() && state != SHIELD))
        return FighterAnim::Pushed(row, Lands());
    if (isStun())
        return FighterAnim::Idle(row);
    if (state == SHIELD)
        return ShieldAnim();
    if (animString == row.anim_SkillReady && !row.anim_SkillUse.empty())
        return FighterAnim::Skill(row, anim2->IsComplete());
    const FighterAnim steps = StepsAnim();
    if (attackTarget)
        return steps.Attack(row);
    if (meetTarget && IsTimeToGetReady(row.anim_AttackReadyTimeScale))
        return steps.GetReady(row);
    if (meetTarget || HasUsedSkill())
        return IsStriking() ? steps.Attack(row) : steps;
    return state == RUSH && gait.Walks() ? RushAnim() : WalkingAnim();
}

FighterAnim Unit::RangedAnim(bool attackTarget) const
{
    const OriginalGameData_Unit& row = *originalUnitData;
    if (Battle().viewStartDirection)
        return {};
    if (Battle().viewEndDirection)
        return FighterAnim::Idle(row);
    if (backAction)
        return {row.anim_Back, row.anim_BackTimeScale};
    if (isKnockBack() && state != SHIELD)
        return FighterAnim::Pushed(row, Lands());
    if (isStun())
        return FighterAnim::Idle(row);
    if (animString == row.anim_SkillReady && !row.anim_SkillUse.empty())
        return FighterAnim::Skill(row, anim2->IsComplete());
    if (attackTarget)
        return {row.anim_Shot, row.anim_ShotTimeScale, false};
    if (!meetTarget && gait.Walks())
        return FighterAnim::Move(row); // he comes back onto the field
    if (meetTarget && attackSpeed() > 0 && row.shotReadyTime >= attackSpeed() - attackTime)
        return {.body = row.anim_ShotReady,
                .bodySpeed = row.anim_ShotReadyTimeScale,
                .bodyLoops = false,
                .deed = Deed::GetsReady};
    const bool showsShot = animString == row.anim_Shot;
    const bool showsSkill =
        !row.anim_SkillReady.empty() && (animString == row.anim_SkillReady || animString == row.anim_SkillUse);
    const bool isFree = (showsShot && anim2->IsComplete()) || (!showsShot && !showsSkill) || HasUsedSkill();
    return isFree ? FighterAnim::Idle(row) : FighterAnim();
}

FighterAnim Unit::ShieldAnim() const
{
    if (parryingSuccess)
        return {.body = anim_Parrying, .bodyLoops = false, .deed = Deed::ShowsParry};
    if (animString == anim_Parrying && !anim2->IsComplete())
        return {};
    return {anim_Shield, originalUnitData->anim_ShieldTimeScale};
}

bool Unit::HasUsedSkill() const
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const std::string& last = row.anim_SkillUse.empty() ? row.anim_SkillReady : row.anim_SkillUse;
    return !last.empty() && animString == last && anim2->IsComplete();
}

bool Unit::IsStriking() const
{
    return animString_Upper == originalUnitData->anim_Attack_UpperBody && !anim2_Upper->IsComplete();
}

bool Unit::IsTimeToGetReady(float speed) const
{
    const float interval = attackSpeed();
    return interval > 0 && speed > 0 && interval - attackTime <= originalUnitData->anim_AttackTiming / speed;
}

FighterAnim Unit::RushAnim() const
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const bool turnsToRush = animString_Upper == row.anim_AttackReady_UpperBody &&
                             !(animString == row.anim_AttackReadyToRush && anim2_Upper->IsComplete());
    return turnsToRush ? FighterAnim::TurnToRush(row) : FighterAnim::Rush(row);
}

// Who will soon be able to strike lifts his weapon and holds it so, and strikes as soon as he arrives.
FighterAnim Unit::WalkingAnim() const
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const FighterAnim steps = StepsAnim();
    if (IsStriking())
        return steps.Attack(row);
    const bool hasJustStruck = attackTime < attackSpeed() / 2; // quick ones would strike at once again
    const bool waits = hasJustStruck || !IsTimeToGetReady(row.anim_AttackReadyAndMoveTimeScale) || WillRushFirst();
    return waits ? steps : steps.GetReadyAsHeWalks(row);
}

// His stance is about to turn into a charge, before he reaches his target.
bool Unit::WillRushFirst() const
{
    if (!target || addEffect_Time() <= 0 || originalUnitStateData->addEffect_ChangeState != RUSH)
        return false;
    if (target->state == eEnemyState_Type::RUSH)
        return true;
    const float closing = moveSpeed() + (target->meetTarget ? 0 : target->moveSpeed());
    return target->GetDistance(object->LocalPosition()) >= closing * (addEffect_Time() - effectTime);
}

// --- What the layers play

// Those of a kind don't move as one: in what goes round each is somewhere else, `phase` of the way.
static void Play(Figure& layer, std::string_view anim, bool loops, float speed, float phase)
{
    layer.object->SetActive(true);
    layer.SetSpeed(speed);
    layer.Play(anim, loops);
    if (loops)
        layer.SetTrackTime(phase * layer.TrackLength());
}

float Unit::Phase() const
{
    constexpr float kGolden = 0.618034f; // spreads any number of them evenly
    const float turns = static_cast<float>(uniqueInstanceID) * kGolden;
    return turns - std::floor(turns);
}

// The same again goes on undisturbed.
static void PlayOn(Figure& layer, std::string_view anim, bool loops, float speed, float phase)
{
    if (layer.Animation() != anim || !layer.object->IsActiveSelf())
        Play(layer, anim, loops, speed, phase);
    layer.SetSpeed(speed);
}

// An empty name lets the body go on and puts the other layers away.
void Unit::ShowAnim(const FighterAnim& anim)
{
    anim2->object->SetActive(true);
    anim2->SetPaused(false);
    if (!anim.body.empty())
    {
        animString = anim.body;
        PlayOn(*anim2, anim.body, anim.bodyLoops, anim.bodySpeed, Phase());
    }
    ShowUpperAnim(*anim2_Upper, animString_Upper, anim.upper, anim);
    ShowUpperAnim(*anim2_Shield, animString_Shield, anim.shield, anim);
}

void Unit::ShowUpperAnim(Figure& layer, std::string_view& shown, std::string_view name, const FighterAnim& anim)
{
    const bool isOn = !name.empty() && name != "@";
    areAttachmentsOld |= layer.object->IsActiveSelf() != isOn;
    shown = name;
    if (!isOn)
        return layer.object->SetActive(false);
    PlayOn(layer, name, anim.upperLoops, anim.upperSpeed, Phase());
    HoldAt(layer, anim.holdFrame);
}

void Unit::SetAnim_SkillReady(float speed)
{
    animString = originalUnitData->anim_SkillReady;
    Play(*anim2, animString, false, speed, 0);
}

// --- Poses for scenes

void Unit::Pose(const std::array<std::string_view, 3>& anims, float speed, bool loops)
{
    const auto layers = Layers();
    for (std::size_t i = 0; i < layers.size(); ++i)
        if (anims[i] == "@")
            layers[i]->object->SetActive(false);
        else
            Play(*layers[i], anims[i], loops, speed, Phase());
    areAttachmentsOld = true;
}

void Unit::SetAnim_Idle(float timeScale)
{
    const OriginalGameData_Unit& row = *originalUnitData;
    Pose({row.anim_Idle_LowerBody, row.anim_Idle_UpperBody, row.anim_Idle_Shield}, row.anim_idleTimeScale * timeScale);
    SetSkeleton_SetSlotsToSetupPose();
}

void Unit::SetAnim_Move(float timeScale)
{
    const OriginalGameData_Unit& row = *originalUnitData;
    Pose({row.anim_Move_LowerBody, row.anim_Move_UpperBody, row.anim_Move_Shield}, row.anim_MoveTimeScale * timeScale);
    RefreshAttachementAndSlot();
}

void Unit::SetAnim_NextWaveAndIdle(float timeScale)
{
    SetAnim_Idle(timeScale);
    Face(true);
}

void Unit::SetAnim_NextWaveAndMove(float timeScale)
{
    SetAnim_Move(timeScale);
    Face(true);
}

void Unit::SetAnim_BeforeBattle_Idle()
{
    if (const std::string& anim = originalUnitData->anim_Idle_NoBattle; anim == "@")
        SetAnim_Idle(1);
    else
        Pose({anim, "@", "@"}, 1);
    RefreshAttachementAndSlot();
}

void Unit::SetAnim_BeforeBattle_Move()
{
    if (const std::string& anim = originalUnitData->anim_Move_NoBattle; anim == "@")
        SetAnim_Move(1);
    else
        Pose({anim, "@", "@"}, 1);
    RefreshAttachementAndSlot();
}

void Unit::SetAnim_BeforeBattle_BattleReady()
{
    if (const std::string& anim = originalUnitData->anim_BattleReady; anim == "@")
        SetAnim_Idle(1);
    else
        Pose({anim, "@", "@"}, 1, false);
    RefreshAttachementAndSlot();
}

void Unit::SetAnim_Shield() { Pose({anim_Shield, "@", "@"}, originalUnitData->anim_ShieldTimeScale); }

void Unit::Pause_EffectParticleSystem_Rush(bool pause)
{
    if (Explore().LowSpecMode_RushParticle && state == RUSH)
        effectParticleSystem_Rush->Pause(pause);
}

// --- Attachments

void Unit::SetSkeleton_SetSlotsToSetupPose()
{
    SetSlotsToSetup();
    areAttachmentsOld = true;
    prev_UpdateParryingAbleView1 = {};
    RefreshAttachementAndSlot();
}

// What his row shows and hides, then what his skills have left, then what his buffs bring
void Unit::RefreshAttachementAndSlot()
{
    if (!std::exchange(areAttachmentsOld, false) || originalUnitStateData->animSkinName.empty())
        return;
    const OriginalGameData_Unit& row = *originalUnitData;
    const bool second =
        !row.condition_upgrade_Slot2.empty() && ReadRun()->GetUpgradeLv(row.condition_upgrade_Slot2) > 0;
    const auto& shown =
        second && !row.showAttachmentsSlot2.empty() ? row.showAttachmentsSlot2 : row.showAttachmentsSlot;
    const auto& hidden =
        second && !row.hideAttachmentsSlot2.empty() ? row.hideAttachmentsSlot2 : row.hideAttachmentsSlot;
    ShowAttachments(shown);
    for (std::size_t i = 0; i + 1 < hidden.size(); i += 2)
        HideAttachment(hidden[i], hidden[i + 1]);

    auto isOwn = [&](const std::string& slot) {
        for (std::size_t i = 1; i < shown.size(); i += 3)
            if (shown[i] == slot)
                return true;
        return false;
    };
    for (const Skill& skill : UnitSkillList)
        if (const auto& slot = skill.data->showAttachmentsSlot(); slot.size() >= 3)
        {
            if (skill.remainCountWithDelay >= 1)
                ShowAttachment(slot[0], slot[1], slot[2]);
            else if (!isOwn(slot[1]))
                ShowAttachment(slot[0], slot[1], "");
        }
    for (const PlayData_UnitBuff& buff : UnitBuffList)
        ShowAttachments(buff.originalData->showAttachmentsSlot);
    if (BearsLantern(row) && LightOf(row) <= 0)
        ShowAttachments({"auto", "lantern", "lantern-out", "auto", "glow", ""});
}

void Unit::ShowAttachments(const std::vector<std::string>& triplets)
{
    for (std::size_t i = 0; i + 2 < triplets.size(); i += 3)
        ShowAttachment(triplets[i], triplets[i + 1], triplets[i + 2]);
}
