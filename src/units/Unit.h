#pragma once

#include "engine/core/Component.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_UnitBuff.h"
#include "units/FighterBody.h"
#include "units/UnitBuffValues.h"

#include <string_view>

class Arrow;
class BoneFollower;
class BuffParticleParent;
class FollowUnitAndEnemy;
class ParticleSystem;
class ParticleSystemSimulation;
class SpriteRadialFill;
struct HitValues;
struct OriginalGameData_BattleSlot;
struct OriginalGameData_PlayerData;
struct UserData_UnitSkill;
template <class T>
class TypeBuilder;

// A soldier in a battle. The battle takes him from the pool, sets him up for each use, and steps him; the player orders
// his kind about, the rest he does by himself.
class Unit : public Component, public FighterBody, public UnitBuffValues
{
public:
    Unit();
    ~Unit() override;

    // Set-up: Init, SetPos, SetHP. Who waits in a battle slot is switched off until he is called, with Init_SpawnUnit.
    void Init(std::string_view id, eUnitState_Type startState, int playDataUniqueID, bool upgraded,
              std::string_view battleSlotID);
    void Init_SpawnUnit();
    void SetHP(int value);
    void ResetStat();
    void ResetBackAction();
    void SetPos(float x, float y); // from the place where the stage puts soldiers
    void SetAddPos(float x, float y);
    void SetAttackTime(float seconds) { attackTime = seconds; }
    void Stop(bool on) { stop = on; } // stands still, and uses no skills

    // One step. In direction mode a scene brings him in: he passes through others and hits those who rush.
    void Process(bool directionMode, bool noMove);

    // Stances. He can take those that he has a row for. A player's order may have to wait, or be refused.
    void SetState(eUnitState_Type newState, bool userInput);
    bool HasState(eUnitState_Type which) const { return originalUnitData->stateDataDict.Has(which); }

    // What others do to him. No attacker: a projectile or a skill.
    void SetDamage(int damage, Enemy* attacker, bool ignoreArmor, bool relic);
    void SetHeal(int heal);
    void SetHeal2(float share); // of maxHP
    void KnockBackAndStun(Vec3 velocity, float stunTime, float sufferResist, bool ice);
    void SetHook(Enemy* enemy); // null: lets go
    void Kill(bool skipGameOver);

    // Retreat
    void OnClickBack();
    void SetBackAction(bool on);
    void Runaway(); // he has left

    // Buffs. 0 seconds: without end.
    void AddBuff(std::string_view id, float time, Unit* caster_unit, Enemy* caster_enemy, Enemy* buffTarget,
                 bool viewRemainTime);
    void AddBuffByProjectile(Unit* caster_unit, Enemy* caster_enemy, const std::vector<std::string>& normal,
                             const std::vector<float>& normalTimes, const std::vector<std::string>& rush,
                             const std::vector<float>& rushTimes, const std::vector<std::string>& shield,
                             const std::vector<float>& shieldTimes); // those for his stance

    // Blows
    Arrow* ExcuteArrowSkill(std::string_view projectilePrefab, bool guideProjectile, const HitValues& values,
                            bool resetAtackTime); // an arrow of the player's skill; null if it can't be made
    // The effect of his stance on all within the range; full strength up to checkRange. How many it reached. No list:
    // all foes.
    int ProcessEffect(float range, float checkRange, std::optional<Colour> targetChanageColor, float time1, float time2,
                      const std::vector<Enemy*>* enemyList, bool parryingCheck);
    float GetParryingAbleAndDis(bool monster, bool arrow) const; // to what he could parry now; kNotSet: nothing

    // Distances to a place on the field: from his edge, and squared from his middle
    float GetDistance(Vec3 from) const;
    float GetDistanceForProjectile(Vec3 from) const;
    float GetSqrMagnitude(Vec3 from) const;

    void SetRvoEnable(); // others go round him
    void SetRvoDisable();

    // Stats: of his row, his stance, the run's upgrades and his buffs
    eUnit_Type type() const { return originalUnitData->type; }
    const std::string& group() const { return originalUnitData->group; }
    int maxHP() const;
    int armor() const;
    float armorDamageMul() const; // 0 to 1
    int minDamage() const;
    int attack() const;
    float attackSpeed() const; // seconds between blows; none at 0 or less
    float range() const;
    float range2() const;
    float moveSpeed() const { return ownMoveSpeed() * otherMoveSpeedScale; }
    float statusEffect_Time() const;
    const std::string& projectile() const; // empty: he fights hand to hand
    bool isDisperseTarget() const { return originalUnitData->disperseTarget; }
    float size() const { return originalUnitData->size; }
    float size_collider1() const { return originalUnitData->size_collider1; }
    float size_collider2() const { return originalUnitData->size_collider2; }
    float projectileHitSize() const
    {
        return originalUnitData->projectileHitSize + originalUnitStateData->projectileHitSizeAdd;
    }
    int callLightingCountMin() const;
    int callLightingCountMax() const;
    bool immune_Stun() const { return unitBuff_immune_Stun.value_or(false); }
    Colour value_attackAngle_RangeColor() const;
    const std::string& viewEffect_Unit_ByHitEnemy() const { return unitBuff_viewEffect_Unit_ByHitEnemy; }
#define STANCE_STAT(name)                                                                                              \
    auto name() const { return unitBuff_##name ? *unitBuff_##name : originalUnitStateData->name; }
    STANCE_STATS(STANCE_STAT)
#undef STANCE_STAT

    bool warningView() const; // in danger
    bool isStun() const { return currentStunTime > 0; }
    bool isHook() const { return static_cast<bool>(hookEnemy); }
    bool isKnockBack() const { return !(knockBackPower == Vec3()) || height > 0; }

    // Where projectiles end and begin: on the ground, and how high above it
    Vec3 arrowTarget() const { return object->LocalPosition(); }
    Vec3 arrowStart() const;
    Vec3 throwStart() const;
    float arrowEndHeight() const { return transform_ArrowTarget->LocalPosition().y; }
    float arrowStartHeight() const { return transform_ArrowStart->LocalPosition().y; }

    // Poses for scenes
    void SetAnim_Idle(float timeScale);
    void SetAnim_Move(float timeScale);
    void SetAnim_NextWaveAndIdle(float timeScale);
    void SetAnim_NextWaveAndMove(float timeScale);
    void SetAnim_BeforeBattle_Idle();
    void SetAnim_BeforeBattle_Move();
    void SetAnim_BeforeBattle_BattleReady();
    void SetAnim_Shield();
    void PauseAnim2();
    void Pause_EffectParticleSystem_Rush(bool pause);
    void ResetFlipX() { Face(false); }
    void RefreshAttachementAndSlot();
    void SetSkeleton_SetSlotsToSetupPose(); // with the next frame

    // Looks
    void RequestViewHitDamage(); // flashes
    void SetOverlayColor(Colour colour);
    Colour GetOverlayColor() const { return overlayColor.value_or(Colour{0, 0, 0, 0}); }
    void SetAlpha(float alpha);
    void UpdateParryingAbleView(bool inparryingArea, bool waitCoolTime);
    void RefreshLowSpec();
    void RefreshFog();
    // An effect on a part of his body: "shield", "weapon", "head" or a bone. With a parent it stays where it began.
    void ShowEffect(std::string_view part, std::string_view effectName, Object* parent);
    void ViewDeadEffect(std::optional<Vec3> knockBack);

    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<Unit>& type);

    // --- Who he is
    static inline int count = 0;                          // the next uniqueInstanceID
    int uniqueInstanceID = 0;                             // of this use
    int playDataUniqueID = 0;                             // the run's soldier whom he stands for
    std::string battleSlotID;                             // the slot with which he came; empty: he is of the party
    TableRow<OriginalGameData_BattleSlot> battleSlotData; // its row, or none
    std::string originalUnitDataID;
    TableRow<OriginalGameData_Unit> originalUnitData;           // never null after Init,
    TableRow<OriginalGameData_UnitState> originalUnitStateData; // nor is that of his stance

    // --- How he is
    int hp = 0;
    eUnitState_Type state{};
    bool backAction = false;   // retreats
    bool requestKill = false;  // has fallen
    float currentStunTime = 0; // seconds left
    bool isStun_Ice = false;
    Ref<Enemy> hookEnemy; // who holds him
    Vec3 knockBackPower;  // of a push, units per second
    float height = 0;     // above the ground
    bool largeKnockBack = false;
    bool flipX = false; // looks to the left
    std::vector<PlayData_UnitBuff> UnitBuffList;

    // --- Whom he fights
    Ref<Enemy> target;
    bool meetTarget = false;   // has him within reach
    float attackTime = 0;      // since his last blow
    int attackCount = 0;       // blows in this battle
    Ref<Enemy> disperseTarget; // given to him by the battle, if he is one of those who spread out
    float disperseTargetDis = 0;
    bool attackTargetThisFrame = false, hitTargetThisFrame = false; // has struck in this step, was struck

    // --- What scenes and orders write
    float spawnBattleSlotAlpha = -1; // as he fades in; below 0: he doesn't
    float otherMoveSpeedScale = 1, otherAnimSpeedScale = 1;
    Vec3 tempPos;
    Vec2 lastSetPos;                              // by SetPos or SetAddPos
    bool isOnlyRush_IgnoreUserInputState = false; // a charge that no order stops
    // Since his last step
    bool CheckEnemyStun = false, CheckEnemyStatusEffect_Fire = false, CheckUnitWarning = false;
    bool CheckUserOrderAttack = false, CheckUserOrderShield = false;
    static inline Ref<Unit> LastWarningUnit; // the last one who came into danger

private:
    bool stop = false;
    struct Skill; // that he uses by himself
    std::vector<Skill> UnitSkillList;
    std::optional<Colour> overlayColor;
    std::string unitBuff_viewEffect_Unit_ByHitEnemy; // or empty
    void Face(bool left);
    float ownMoveSpeed() const; // before scenes change his pace
};
