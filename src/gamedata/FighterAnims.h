/*
 * Plain data with a default for each field, which stands until something writes over it.
 * FighterAnimColumns names the same fields, so one that is renamed or removed here has to change
 * there too.
 */
#pragma once

#include <string>

// Columns that soldiers and foes share: their animations by name, then the times of these in seconds.
struct FighterAnims
{
    // By default an animation is called like its field without the prefix: anim_Rush is "Rush".
    std::string anim_AttackReady_UpperBody = "AttackReady_UpperBody";
    std::string anim_AttackReady_Shield = "AttackReady_Shield", anim_Attack_UpperBody = "Attack_UpperBody";
    std::string anim_Attack_Shield = "Attack_Shield", anim_Idle_UpperBody = "Idle_UpperBody";
    std::string anim_Idle_LowerBody = "Idle_LowerBody", anim_Idle_Shield = "Idle_Shield";
    std::string anim_Move_UpperBody = "Move_UpperBody", anim_Move_LowerBody = "Move_LowerBody";
    std::string anim_Move_Shield = "Move_Shield", anim_Knockback = "Knockback";
    std::string anim_KnockbackToIdle = "KnockbackToIdle", anim_AttackReadyToRush = "AttackReadyToRush";
    std::string anim_Rush = "Rush", anim_Back = "Back", anim_Parrying = "Parrying", anim_Shield = "Shield";
    // The two skill animations have no default name and stay empty unless set.
    std::string anim_Shot = "Shot", anim_ShotReady = "ShotReady", anim_SkillReady, anim_SkillUse;
    float shotReadyTime = 1.3f;
    // Starts at -1, so that a frame count of 0 can be told from one that was never set.
    int AttackReady_Move_WaitFrame = -1;
    float AttackReady_Move_WaitTime = 0, anim_AttackTiming = 0, anim_SkillTiming = 0;
    float anim_AttackReadyTimeScale = 1, anim_AttackReadyAndMoveTimeScale = 1, anim_AttackTimeScale = 1;
    float anim_MoveTimeScale = 1, anim_RushTimeScale = 1, anim_BackTimeScale = 1, anim_ShieldTimeScale = 1;
    float anim_ShotTimeScale = 1, anim_ShotReadyTimeScale = 1, anim_idleTimeScale = 1;
};
