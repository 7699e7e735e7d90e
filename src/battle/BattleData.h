#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "runstate/PlayData_AlwaysEnemyBuff.h"
#include "runstate/SupportArrow.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

class Arrow;
class Enemy;
class Unit;
struct OriginalGameData_Enemy;
struct OriginalGameData_Stage;
struct UserData_Skill;

// One value for each of the first values of an enumeration.
template <class Kind, class Value, std::size_t count>
struct PerKind
{
    std::array<Value, count> values{};
    Value& operator[](Kind kind) { return values[static_cast<std::size_t>(kind)]; }
    const Value& operator[](Kind kind) const { return values[static_cast<std::size_t>(kind)]; }
};

// The state of one battle; the next one begins with all of it as it is here. Actors and screens read it, and write what
// is marked so.
struct BattleData
{
    // The stage
    std::string stageID;
    TableRow<OriginalGameData_Stage> currentBattleStagedata; // null until a battle starts
    int currentWave = 1;
    float playBatteTime = 0, stageTime = 0; // seconds of this battle, and of this wave
    float currentWaveMaxStageTime = 0;      // seconds until the next wave; 0: none comes by time

    // Scenes that move the fighters themselves. The battle stands still while one runs.
    bool viewStartDirection = false, viewEndDirection = false, viewNextWaveDirection = false;
    bool viewSpawnUnitDirection = false;

    // Soldiers. One who left the field stays as he was, switched off, until the outcome is handed over.
    std::vector<Unit*> battleUnitList;                              // on the field
    std::vector<Unit*> battleUnitList_all;                          // of the party, the fallen too
    std::vector<Unit*> runaway_unitList, dead_unitList;             // who fled, and who fell
    std::vector<Unit*> dead_unitList2;                              // who can't be revived
    std::vector<Unit*> supportUnitList;                             // shoot once before the battle, and go
    OrderedMap<std::string, std::vector<Unit*>> waitBattleUnitList; // battle slot → who waits there
    OrderedMap<int, int> unitStartHP;                               // soldier of the party → his health at the start
    bool hasSwordHero = false;                                      // militia of the party take part

    std::vector<SupportArrow> requestSupportArrowList;

    // Foes and projectiles
    std::vector<Enemy*> enemyList; // until their death is done with
    int enemyDeleyIndex = 0;       // whose turn it is to look for targets,
    int enemyDeleyCount = 50;      // and how many did in the last step
    std::vector<Arrow*> arrowList;
    std::vector<Ref<Arrow>> arrowList_Spawning; // made while a scene ran
    std::vector<PlayData_AlwaysEnemyBuff> alwaysEnemyBuffList;

    // Orders: the stance of each kind, and the seconds until it takes a new one
    PerKind<eUnit_Type, eUnitState_Type, 4> onActionUnitType;
    PerKind<eUnit_Type, float, 4> onActionUnitType_Cooltime;

    // What actors ask of the next step; they write this
    bool RequestCheckEnemyStun = false, RequestCheckEnemyStatusEffect_Fire = false, RequestCheckUnitWarning = false;
    bool RequestDisperseTarget_Enemy_UnitDead = false, RequestDisperseTarget_Enemy_EnemyHugeProcess = false;
    // How many there are of whom a soldier's skill asks: stunned and burning foes, soldiers in danger
    PerKind<eUnitSkill_ConditionType, int, 4> UnitSkill_CheckStatusDict;

    // Parrying
    int parryingAbleCount = 0;                       // charges left
    float parryingWaitTime = 0, parryingAddTime = 0; // seconds until the next parry, and until the next charge
    std::vector<Unit*> parryingEnemyUnitList, parryingProjectileUnitList; // who asked for one in this step
    // In the first wave: rushing foes and shots that could be parried, and those that were. Actors count them.
    int parrying_MaxCount_1wave = 0, parrying_Count_1wave = 0;
    int parryingProjectile_MaxCount_1wave = 0, parryingProjectile_Count_1wave = 0;

    // Weather
    bool mStrongWind = false;
    float strongWindTimer = 0, fireSpreadTimer = 0;
    float waitEvilTime = kFarthest; // seconds to the next volley of ghosts
    int evilRemainCount = 0;        // volleys left
    std::vector<Ref<Enemy>> lightningFirstTarget, coLightningTargetEnemyList;
    bool runCoLightningEnemy = false;

    // The player's skills and the pace
    std::shared_ptr<UserData_Skill> readySkillData; // waits for its target
    bool slowPlay = false;                          // screens write this
    bool mPause_SelectSkill2 = false;               // a skill is being chosen
    bool viewRelicPanel = false;

    // Sounds of this step, and the places of lists that play in turn
    std::vector<std::size_t> playSoundDict_ThisFrame; // hashes of their names
    OrderedMap<std::string, int> playSoundDict_OrderCheck;

    // The last large or small push, for whoever wants to show its weight
    float BreakTime_ShowAttack = 0, BreakTime_ShowAttackMax = 0, BreakTime_MaxValue = 1;

    // The ground
    float battleGround_minX = -360, battleGround_minY = -360, battleGround_maxX = 360, battleGround_maxY = 360;
    float minXInCamera = -360, maxXInCamera = 360;
    Colour battleBG_UnitShadowColor = Colour::black;
    float battleBG_FogAlpha = 0.588f, battleBG_LandFogAlpha = 1;

    // How the battle ends
    bool RequestGameOver = false; // given up: nobody else is called
    bool unit0Retreat = false;    // given up with the field empty: the fallen can't be revived
    bool viewUnit0Window = false; // all on the field have fallen, others wait in slots

    // What was used and done
    int startPotion = 0, useArrow_Fire = 0, useArrowThunder = 0;
    int startUseableRelicCount = 0;
    std::vector<std::string> useRelicList, spawnBattleSlotIDList, waitUnitIDList;
    struct EnemyAttacks // of one kind of foe, apart from its rushes; no kind: by the player's own skills
    {
        TableRow<OriginalGameData_Enemy> enemy;
        bool rushing = false;
        int damage = 0, damage_MilitiaShield = 0, damage_MilitiaNoShield = 0;
        int count = 0, count_MilitiaShield = 0, count_MilitiaNoShield = 0;
    };
    std::vector<EnemyAttacks> LogEnemyAttack;
    int LogParryingCount = 0;
    bool debug_checkUnit1 = false; // the end had to put the lists right
};
