#include "units/FighterAnim.h"

#include "gamedata/FighterAnims.h"

FighterAnim FighterAnim::Idle(const FighterAnims& row)
{
    return {.body = row.anim_Idle_LowerBody,
            .bodySpeed = row.anim_idleTimeScale,
            .upper = row.anim_Idle_UpperBody,
            .shield = row.anim_Idle_Shield,
            .upperSpeed = row.anim_idleTimeScale,
            .begin = Begin::AllAnywhere};
}

FighterAnim FighterAnim::Move(const FighterAnims& row)
{
    return {.body = row.anim_Move_LowerBody,
            .bodySpeed = row.anim_MoveTimeScale,
            .upper = row.anim_Move_UpperBody,
            .shield = row.anim_Move_Shield,
            .upperSpeed = row.anim_MoveTimeScale,
            .begin = Begin::AllAnywhere};
}

FighterAnim FighterAnim::Rush(const FighterAnims& row)
{
    return {.body = row.anim_Rush, .bodySpeed = row.anim_RushTimeScale, .begin = Begin::BodyAnywhere};
}

FighterAnim FighterAnim::TurnToRush(const FighterAnims& row) { return {.body = row.anim_AttackReadyToRush}; }

// In the air, or sliding over the ground. He lands where the push is nearly over.
FighterAnim FighterAnim::Pushed(const FighterAnims& row, bool lands)
{
    return {.body = lands ? row.anim_KnockbackToIdle : row.anim_Knockback, .bodyLoops = !lands};
}

FighterAnim FighterAnim::Skill(const FighterAnims& row, bool isReady)
{
    return isReady ? FighterAnim{.body = row.anim_SkillUse, .bodyLoops = false} : FighterAnim();
}

FighterAnim FighterAnim::Attack(const FighterAnims& row) const
{
    return {.body = body,
            .bodySpeed = bodySpeed,
            .upper = row.anim_Attack_UpperBody,
            .shield = row.anim_Attack_Shield,
            .upperSpeed = row.anim_AttackTimeScale,
            .upperLoops = false,
            .begin = Begin::BodyAnywhere};
}

FighterAnim FighterAnim::GetReady(const FighterAnims& row) const
{
    return {.body = body,
            .bodySpeed = bodySpeed,
            .upper = row.anim_AttackReady_UpperBody,
            .shield = row.anim_AttackReady_Shield,
            .upperSpeed = row.anim_AttackReadyTimeScale,
            .upperLoops = false,
            .deed = Deed::GetsReady,
            .begin = Begin::BodyAnywhere};
}

FighterAnim FighterAnim::GetReadyAsHeWalks(const FighterAnims& row) const
{
    FighterAnim anim = GetReady(row);
    anim.upperSpeed = row.anim_AttackReadyAndMoveTimeScale;
    anim.holdFrame = row.AttackReady_Move_WaitFrame;
    anim.deed = Deed::GetsReadyAsHeWalks;
    return anim;
}
