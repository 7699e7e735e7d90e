#pragma once

#include "battle/AlwaysBuffs.h"
#include "battle/BattleLog.h"
#include "battle/GhostVolleys.h"
#include "battle/Lightning.h"
#include "battle/ParryRing.h"
#include "battle/Parrying.h"
#include "battle/Wind.h"
#include "engine/agents/Ground.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "gamedata/Fighters.h"
#include "runstate/SupportArrow.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

inline constexpr float kRoomInDepth = 1.35f;  // between fighters: each shows his head over the one before him
inline constexpr float kSlantOfGround = 0.6f; // who fight along one line are seen beside each other, not in a column

class Arrow;
class Enemy;
class FollowUnitAndEnemy;
class SpriteRange;
class TextInfo;
class Unit;
enum class eUnitSkill_ConditionType : int;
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
// is marked so. What has rules of its own keeps its data to itself.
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

    // Soldiers. GameProcess::Move leads them from place to place. One who left the field stays as he was, switched off,
    // until the outcome is handed over.
    std::vector<Unit*> battleUnitList;                              // on the field
    std::vector<Unit*> battleUnitList_all;                          // who are or were there
    OrderedMap<std::string, std::vector<Unit*>> waitBattleUnitList; // battle slot → who waits there
    std::vector<Unit*> supportUnitList;                             // shoot once before the battle, and go
    bool hasSwordHero = false;                                      // militia of the party, with shields, take part
    // Made when the battle is over: who has fled, who fell, and who can't be revived
    std::vector<Unit*> runaway_unitList, dead_unitList, dead_unitList2;

    std::vector<SupportArrow> requestSupportArrowList;

    // Foes and projectiles
    std::vector<Enemy*> enemyList;              // until their death is done with
    OrderedMap<std::string, int> beatenEnemies; // by their tag. They count for the run if the fight does
    int enemyDeleyIndex = 0;                    // whose turn it is to look for targets,
    int enemyDeleyCount = 50;                   // and how many did in the last step
    std::vector<Arrow*> arrowList;
    std::vector<Ref<Arrow>> arrowList_Spawning; // made while a scene ran
    AlwaysBuffs alwaysBuffs;

    PerKind<eUnit_Type, eUnitState_Type, 4> onActionUnitType; // orders: the stance of each kind

    // What actors ask of the next step; they write this
    bool RequestCheckEnemyStun = false, RequestCheckEnemyStatusEffect_Fire = false, RequestCheckUnitWarning = false;
    bool RequestDisperseTarget_Enemy_UnitDead = false, RequestDisperseTarget_Enemy_EnemyHugeProcess = false;
    // How many there are of whom a soldier's skill asks: stunned and burning foes, soldiers in danger
    PerKind<eUnitSkill_ConditionType, int, 4> UnitSkill_CheckStatusDict;

    Parrying parrying;
    ParryRing ring;
    std::vector<Ref<TextInfo>> fallenNames; // over the field
    Ref<Unit> lightBearer;                  // of a band without a lantern
    Ref<FollowUnitAndEnemy> bandLight;      // goes with him
    // In the first wave: rushing foes and shots that could be parried, and those that were. Actors count them.
    int parrying_MaxCount_1wave = 0, parrying_Count_1wave = 0;
    int parryingProjectile_MaxCount_1wave = 0, parryingProjectile_Count_1wave = 0;

    // Weather
    Wind windInBattle;
    Lightning lightning;
    GhostVolleys ghosts;

    // The player's skills and the pace
    std::shared_ptr<UserData_Skill> readySkillData; // waits for its target
    bool slowPlay = false;                          // screens write this
    bool mPause_SelectSkill2 = false;               // a skill is being chosen
    bool viewRelicPanel = false;

    // The ground
    float battleGround_minX = -360, battleGround_minY = -360, battleGround_maxX = 360, battleGround_maxY = 360;
    Ground BattleGround() const
    {
        return {{battleGround_minX, battleGround_minY}, {battleGround_maxX, battleGround_maxY}, kSlantOfGround};
    }
    float minXInCamera = -360, maxXInCamera = 360;
    Colour battleBG_UnitShadowColor = Colour::black;
    float battleBG_FogAlpha = 0.588f, battleBG_LandFogAlpha = 1;

    // How the battle ends
    bool isWon = false;           // the last foe has fallen: nothing can lose it any more
    bool isRetreating = false;    // everybody was told to leave
    bool RequestGameOver = false; // given up
    bool unit0Retreat = false;    // given up with the field empty: the fallen can't be revived
    bool viewUnit0Window = false; // all on the field have fallen, others wait in slots

    // What was used and done
    int startPotion = 0, useArrow_Fire = 0, useArrowThunder = 0;
    int startUseableRelicCount = 0;
    std::vector<std::string> useRelicList, spawnBattleSlotIDList, waitUnitIDList;
    BattleLog log;
    bool debug_checkUnit1 = false; // somebody had fallen, which nobody reported before the end
};
