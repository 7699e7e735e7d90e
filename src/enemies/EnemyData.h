#pragma once

#include "battle/Knockback.h"
#include "gamedata/Fighters.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyState.h"
#include "runstate/PlayData_EnemyBuff.h"
#include "runstate/PlayData_StatusEFfect.h"

#include <optional>
#include <vector>

class Arrow;

// The state of a foe in a battle; its next use begins with all of it as it is here. Others read it, and write what is
// marked so.
struct EnemyData : Knockback
{
    // Who it is
    int uniqueInstanceID = 0; // of this use
    std::string originalEnemyDataID;
    TableRow<OriginalGameData_Enemy> originalEnemyData;           // never null after Init,
    TableRow<OriginalGameData_EnemyState> originalEnemyStateData; // nor is that of its stance

    // How it is
    int hp = 0;
    eEnemyState_Type state{};
    int mShellRemainCount = 0;                 // hits that its shell still takes
    int prevShellRemainCountThisFrame = 0;     // before the last of them, until its next step
    int autoDefence_stunAttackRemainCount = 0; // stuns that it can still ward off,
    float autoDefenceRemainTime = 0;           // and for how long it stays behind its guard
    float stunTime = 0;                        // seconds left
    bool flipX = false;                        // looks to the left
    bool checkCoWaitAndProcessKill = false;    // has fallen, and will burst: it stays on the field until then
    std::vector<PlayData_StatusEFfect> statusEffectList;
    std::vector<PlayData_EnemyBuff> buffList; // the oldest first

    // Whom it fights
    Ref<Unit> target;
    bool meetTarget = false;         // has him within reach
    bool attackNoMeetTarget = false; // has waited so long for him that it strikes where it stands
    float mAttackTime = 0;           // since its last attack
    int attackCount = 0;             // attacks in this battle
    Ref<Arrow> lastShotArrow;
    bool spawnScreenOut = false;                    // still walks in from outside of the screen
    std::optional<Vec3> prevMovePos_NoMeetWaitTime; // in the world: from where it came at its target

    // Written by the battle: a target for one who shares them with others, and whether it has to keep its own in its
    // next step
    Ref<Unit> disperseTarget;
    float disperseTargetDis = 0;
    bool Delay_HugeProcess = false;
    bool checkEnemyTagKill = false; // its death has been counted
};
