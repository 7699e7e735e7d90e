#pragma once

#include "battle/Knockback.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "runstate/PlayData_UnitBuff.h"

#include <vector>

struct OriginalGameData_BattleSlot;

// Where a soldier is: he waits in a battle slot, is on the field, or has left it, on foot or fallen.
enum class eUnitPlace { SLOT, FIELD, LEFT };

// The state of a soldier in a battle; his next use begins with all of it as it is here. Others read it, and write what
// is marked so.
struct UnitData : Knockback
{
    // Who he is
    int uniqueInstanceID = 0;                             // of this use
    int playDataUniqueID = 0;                             // the run's soldier whom he stands for
    std::string battleSlotID;                             // the slot with which he came; empty: he is of the party
    TableRow<OriginalGameData_BattleSlot> battleSlotData; // its row, or none
    std::string originalUnitDataID;
    TableRow<OriginalGameData_Unit> originalUnitData;           // never null after Init,
    TableRow<OriginalGameData_UnitState> originalUnitStateData; // nor is that of his stance

    // How he is
    int hp = 0;
    eUnitState_Type state{};
    bool backAction = false;  // retreats
    bool requestKill = false; // has fallen
    eUnitPlace place{};       // only GameProcess::Move changes it
    float currentStunTime = 0;
    bool isStun_Ice = false;
    Ref<Enemy> hookEnemy; // who holds him
    bool flipX = false;   // looks to the left
    std::vector<PlayData_UnitBuff> UnitBuffList;

    // Whom he fights
    Ref<Enemy> target;
    bool meetTarget = false;                                        // has him within reach
    float attackTime = 0;                                           // since his last blow
    float effectTime = 0;                                           // towards the effect of his stance
    int attackCount = 0;                                            // blows in this battle
    bool attackTargetThisFrame = false, hitTargetThisFrame = false; // has struck in this step, was struck

    // Written by the battle: a target for one who shares them with others, and what scenes need
    Ref<Enemy> disperseTarget;
    float disperseTargetDis = 0;
    float spawnBattleSlotAlpha = -1; // as he fades in; below 0: he doesn't
    float otherMoveSpeedScale = 1, otherAnimSpeedScale = 1;
    Vec3 tempPos;
    bool isOnlyRush_IgnoreUserInputState = false; // a charge that no order stops
    Vec2 lastSetPos;                              // by SetPos or SetAddPos

    // Written by the battle and its buttons: what has happened since his last step
    bool CheckEnemyStun = false, CheckEnemyStatusEffect_Fire = false, CheckUnitWarning = false;
    bool CheckUserOrderAttack = false, CheckUserOrderShield = false;
};
