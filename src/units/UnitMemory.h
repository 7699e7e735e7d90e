#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "gamedata/Fighters.h"
#include "gamedata/RowModel.h"
#include "units/FullStep.h"
#include "units/Gait.h"

#include <optional>
#include <string_view>

class Enemy;

// What a soldier remembers from step to step, for himself alone. Like his open state it is forgotten with each new use.
struct UnitMemory
{
    // Orders and stances
    std::optional<eUnitState_Type> orderState; // an order that waits until he can obey
    bool RequestSetState_UserOrder = false;    // goes back to the order of his kind with the next step
    unsigned enteredStates = 0;                // a bit for each whose beginning goes on now
    bool penetrationRush = false;              // charges through others
    bool readyNearbyAttack = false;            // a foe fights him hand to hand
    bool parryingSuccess = false;              // he asks for a parry, and shows it with
    std::string parryingSuccess_Effect;
    bool stop = false;

    // The last step
    std::optional<Vec3> prevPos;
    std::optional<eUnitState_Type> prevState;
    std::optional<bool> prevIsStun, prevIsKnockBack, prevMeetTarget2;
    Vec3 prevDeltaMove;
    int processSkipCount = 0, processSkipCount2 = 0, processSkipCount3 = 0; // steps without heavy work
    bool spawnsAndAttackComplete = false;                                   // has struck since he came
    float chargesAgainAt = 0;                                               // second of the battle

    // His way
    Gait gait;
    float lastCheckAttackRange = 0; // at which he stops and strikes
    float range2Time = kEndless;    // until he makes do with the second one
    float moveSpeed_CurveTime = 0;  // of a run-up
    Vec3 backTarget;                // of a retreat
    float backActionTimer = 0;      // until he has gone

    // His life
    float lifeTime = 0; // seconds left, without end at 0 or less
    int unitskillCheck_PrevHP = 0;
    Ref<Enemy> LastAtacker; // none: a projectile
    // Hits and damage since the skills that wait for them were last used
    int unitskillCheck_hitCount = 0, unitskillCheck_hitCount_OnlyShieldStatus = 0;
    int unitskillCheck_hitCount_NotShieldStatus = 0, unitskillCheck_hitAndArrowCount = 0;
    int unitskillCheck_hitAndArrowCount_OnlyShieldStatus = 0, unitskillCheck_hitAndArrowCount_NotShieldStatus = 0;
    int unitskillCheck_damage = 0;
    bool waitExecuteSkill = false; // a skill has its targets, and hasn't reached them

    // What he shows
    std::string_view animString, animString_Upper, animString_Shield; // what the layers were told to play
    std::string_view anim_Shield, anim_Parrying;                      // which of these he has now
    bool attackReady = false;                                         // holds his weapon ready
    bool areAttachmentsOld = true;
    float damageColorTime1 = 0, damageColorTime2 = 0; // of a flash: held, and fading
    Colour damageColor;
    std::optional<bool> prev_UpdateParryingAbleView1, prev_UpdateParryingAbleView2;
    bool showsDeath = false; // has fallen, which nobody has seen yet
};
