/*
 * Lists the animation fields of a fighter's row as table columns, so that different row types can
 * share one list. Row has to have a member for each name given here, as a struct derived from
 * FighterAnims does.
 */
#pragma once

#include "gamedata/Columns.h"

// Those of FighterAnims, as columns of a fighter's table.
template <class Row>
std::vector<Column> FighterAnimColumns()
{
    // Same names and order as in FighterAnims; a field added there needs its entry here too.
    return TRIMMED(anim_AttackReady_UpperBody, anim_AttackReady_Shield, anim_Attack_UpperBody, anim_Attack_Shield,
                   anim_Idle_UpperBody, anim_Idle_LowerBody, anim_Idle_Shield, anim_Move_UpperBody, anim_Move_LowerBody,
                   anim_Move_Shield, anim_Knockback, anim_KnockbackToIdle, anim_AttackReadyToRush, anim_Rush, anim_Back,
                   anim_Parrying, anim_Shield, anim_Shot, anim_ShotReady, anim_SkillReady, anim_SkillUse, shotReadyTime,
                   AttackReady_Move_WaitFrame, AttackReady_Move_WaitTime, anim_AttackTiming, anim_SkillTiming,
                   anim_AttackReadyTimeScale, anim_AttackReadyAndMoveTimeScale, anim_AttackTimeScale,
                   anim_MoveTimeScale, anim_RushTimeScale, anim_BackTimeScale, anim_ShieldTimeScale, anim_ShotTimeScale,
                   anim_ShotReadyTimeScale, anim_idleTimeScale);
}
