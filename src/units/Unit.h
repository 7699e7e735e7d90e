#pragma once

#include "engine/core/Component.h"
#include "units/FighterBody.h"
#include "units/UnitBuffValues.h"
#include "units/UnitData.h"
#include "units/UnitMemory.h"
#include "units/UnitParts.h"

#include <string_view>

class Arrow;
class GameProcess;
struct FighterAnim;
struct HitValues;
struct OriginalGameData_Projectile;
struct OriginalGameData_UnitBuff;
struct UserData_UnitSkill;

// A soldier in a battle. The battle takes him from the pool, sets him up for each use, and steps him; the player orders
// his kind about, the rest he does by himself.
class Unit : public Component,
             public FighterBody,
             public UnitData,
             public UnitBuffValues,
             private UnitParts,
             private UnitMemory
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
    eUnitState_Type StandingOrder() const; // the stance that the player has ordered for his kind
    void BreakOff(bool rush, bool shield); // ends his charge, beats down his shield until the next order

    // What others do to him. No attacker: a projectile or a skill.
    int SetDamage(int damage, Enemy* attacker, bool ignoreArmor, bool relic = false); // what he took
    void SetHeal(int heal);
    void SetHeal2(float share); // of maxHP
    void KnockBackAndStun(Vec3 velocity, float stunTime, float sufferResist, bool ice = false);
    void SetHook(Enemy* enemy); // null: lets go
    void Kill(bool skipGameOver);
    void Die(); // so that it is seen

    // Retreat
    void OnClickBack();
    void SetBackAction(bool on);
    void Runaway(); // he has left

    // Buffs. 0 seconds: without end; without a caster they hang on himself.
    void AddBuff(std::string_view id, float time, Unit* caster_unit = nullptr, Enemy* caster_enemy = nullptr,
                 Enemy* buffTarget = nullptr, bool viewRemainTime = false);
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

    // Parrying. How near something has to be for him to throw it back as he raises his shield; kNotSet: he never does.
    // Few can turn shots as they take another stance.
    float ParryingReach(const Enemy& enemy) const;
    float ParryingReach(const OriginalGameData_Projectile& shot, eUnitState_Type stance) const;
    float SecondsToRaiseShield() const; // if he were told to now. kFarthest: never, or nobody knows
    bool IsPushedForABlink() const;     // that holds no shield up
    bool CanRaiseShield() const { return SecondsToRaiseShield() <= 0; }
    float GetParryingAbleAndDis(bool monster, bool arrow) const; // then, to what he could parry; kNotSet: nothing

    // Distances to a place on the field: from his edge, and squared from his middle
    float GetDistance(Vec3 from) const;
    float GetDistanceForProjectile(Vec3 from) const;
    float GetSqrMagnitude(Vec3 from) const;

    void SetRvoEnable(); // others go round him
    void SetRvoDisable();
    void SetIgnoreOtherUnitHit(bool passes); // through the others, as if they weren't there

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
    float moveSpeed() const { return unitBuff_moveSpeed.value_or(stanceMoveSpeed()) * otherMoveSpeedScale; }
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

    // Poses for scenes
    void SetAnim_Idle(float timeScale);
    void SetAnim_Move(float timeScale);
    void SetAnim_NextWaveAndIdle(float timeScale);
    void SetAnim_NextWaveAndMove(float timeScale);
    void SetAnim_BeforeBattle_Idle();
    void SetAnim_BeforeBattle_Move();
    void SetAnim_BeforeBattle_BattleReady();
    void SetAnim_Shield();
    void Pause_EffectParticleSystem_Rush(bool pause);
    void ResetFlipX() { Face(false); }
    void RefreshAttachementAndSlot();
    void SetSkeleton_SetSlotsToSetupPose();

    // Looks
    void RequestViewHitDamage(); // flashes
    void SetAlpha(float alpha);
    void HoldLantern(bool holds, bool burns); // the band's
    std::optional<Vec3> Flame() const;        // of it or of his own light, in the world
    void RefreshLowSpec();                    // after a change of the graphics settings
    // An effect on a part of his body: "shield", "weapon", "head" or a bone. With a parent it stays where it began.
    void ShowEffect(std::string_view part, std::string_view effectName, Object* parent);

    void Build(); // his parts, below the root of a new template
    void Update() override;
    std::array<Label*, 7> Texts() const // that he can show
    {
        return {label_Text,    label_FloatingText, label_FloatingText2, label_AddEffectFloatingText,
                label_HitText, label_LeaderText,   label_FollowText};
    }

    static inline int count = 0;             // the next uniqueInstanceID
    static inline Ref<Unit> LastWarningUnit; // the last one who came into danger

private:
    struct Skill;
    struct Candidate // for his target
    {
        Enemy* enemy = nullptr;
        float distance = kFarthest;
        bool searched = false; // among all foes
    };
    struct Deeds // of a step
    {
        bool attacked = false; // struck by hand, or shot
        bool charged = false;  // struck in a charge
        bool acted = false;    // one of them, or it was time for a blow
    };
    struct UpgradeStats // what the run's upgrades add in a stance
    {
        float hp = 0, attack_add = 0, attack_mul = 0, armor_add = 0, armor_mul = 0, armordamagemul_add = 0;
        float statuseffect_time_add = 0;
    };
    static GameProcess& Battle();
    const UpgradeStats& Upgrades() const { return preloadUpgradeStatDict[static_cast<std::size_t>(state)]; }
    float stanceMoveSpeed() const; // before buffs
    float stanceAttackSpeed() const;

    // UnitTemplate.cpp
    void BuildTexts();
    void BuildRush();

    // Unit_Init.cpp
    void ForgetLastUse();
    void TakeNumber();
    void BindRows(std::string_view id, std::string_view slotID);
    void ReadUpgrades();
    void ListSkills(bool upgraded);
    void AddSkill(const std::string& id, int uses);
    void DressForSkills();
    Effect_ParticleSystem* AttachEffect(const std::vector<std::string>& boneAndEffect, BoneFollower& follower);
    void ChooseShieldAnims();
    void TakeFirstBuffs(bool upgraded);
    void ReadyLooks();
    void SizeHealthBar();
    void ReadyParticles();

    // Unit_Step.cpp
    void SufferBarriers();
    Candidate ChooseTarget();
    Candidate EngagingEnemy() const;
    void SetEngaged(bool engages);
    Enemy* ForcedTarget() const;
    bool IsBehindShield() const { return state == eUnitState_Type::SHIELD && type() == eUnit_Type::MILITIA; }
    bool SearchesSeldom() const;
    bool KeepsTarget() const;
    Candidate SearchTarget() const;
    bool Coast(const Candidate& candidate, const Enemy* before);
    void ChooseRange(const Candidate& candidate, const Enemy* before);
    float RoomOnTheWayTo(const Candidate& candidate) const;
    void AgeLife();
    void EndStep(Deeds deeds);

    // Unit_Movement.cpp
    void Move(float radius, float targetDistance, bool directionMode, bool noMove);
    void ComeIn();
    Vec3 PlaceToMeet(const Enemy& enemy) const;
    void GiveWay(float priority, float radius);
    void WalkTo(Vec3 goal, float priority, float radius, bool moves);
    void NoteGait();
    void TurnTo(const Enemy& enemy);
    void Face(bool left);
    void ShowFacing();
    void BePushed(bool directionMode);
    void TakePush(Vec3 push, float speed, bool stuns);

    // Unit_State.cpp
    eUnitState_Type Accepted(eUnitState_Type wanted) const;
    bool IgnoresOrders() const;
    bool HasToWait(eUnitState_Type order) const;
    bool WouldChargeTooSoon(eUnitState_Type order) const;
    void ObeyStandingOrder();
    void ObeyWaitingOrder();
    void ChangeGuard(bool raisesShield);
    void EnterState(eUnitState_Type before, bool userInput);
    void ShowRush(eUnitState_Type before);

    // Unit_Parrying.cpp
    bool CanParry(const Enemy& enemy) const;
    bool CanParry(const Arrow& arrow, eUnitState_Type stance) const;
    void ParryEnemy();
    void ParryProjectile();

    // Unit_Attack.cpp
    Deeds Attack(bool directionMode);
    Deeds Fight(bool directionMode);
    bool IsChargeDue() const;
    Enemy* InWayOfRush(bool directionMode) const;
    void StrikeInRush(Enemy& enemy);
    void StrikeByHand(Enemy& enemy);
    void Strike(Enemy& enemy, Colour fan);
    void StrikeAround(const Enemy& middle, Colour fan, bool callsLightning);
    void CallLightning(Enemy& enemy, int count);
    void ShowRushHit(const Enemy& enemy);
    void ShowHit(const Enemy& enemy);
    Vec3 PlaceOfHit(const Enemy& enemy) const;

    // Unit_Effect.cpp
    void AdvanceEffect();
    bool ProcessEffect(Enemy& enemy, float distance, float range, float checkRange);
    Vec3 DrawDirection(const Enemy& enemy) const;
    void ShowRing(float range, Colour colour);

    // Unit_Skills.cpp
    void ProcessUnitSkill();
    bool IsDue(const UserData_UnitSkill& data) const;
    float DamageFor(const UserData_UnitSkill& data) const;
    void SpendHits(const UserData_UnitSkill& data);
    Routine coProcessUnitSkill2AndWaitTime(float time, Skill* skill);
    void ProcessUnitSkill2(Skill& skill);
    void ListEnemies(const UserData_UnitSkill& data, std::vector<Enemy*>& enemies) const;
    void ListUnits(const UserData_UnitSkill& data, std::vector<Unit*>& units);
    void SortByDistance(std::vector<Enemy*>& enemies, bool farFirst) const;

    // Unit_SkillExecution.cpp
    void ExecuteUnitSkill_Enemy(Skill& skill, std::vector<Enemy*>& enemies);
    void ExecuteUnitSkill_Unit(Skill& skill, const std::vector<Unit*>& units, Enemy* enemy);
    float BeginSkill(Skill& skill, float readySpeed);
    void EndSkill(Skill& skill);
    static void PlaySkillSounds(const Skill& skill);
    void HelpUnits(Skill& skill, const std::vector<Unit*>& units, Enemy* enemy);
    void HitEnemies(Skill& skill, std::vector<Enemy*>& enemies);
    void HitWithSkill(const UserData_UnitSkill& data, Enemy& middle);
    void ShowSkillFan(const UserData_UnitSkill& data, float direction);
    void ShootWithSkill(const UserData_UnitSkill& data, std::vector<Enemy*>& enemies);

    // Unit_Health.cpp
    void CountHit(int damage, bool byHand, bool relic);
    void Flee();

    // Unit_Buffs.cpp, Unit_BuffValues.cpp
    void ProcessBuff();
    static bool IsOver(const PlayData_UnitBuff& buff);
    void FoldBuff(const OriginalGameData_UnitBuff& row, bool& passesThroughOthers);
    void PostProcessBuff();
    void RemoveBuff(std::size_t place);
    template <class Test>
    void EndBuffs(Test ends)
    {
        for (std::size_t i = 0; i < UnitBuffList.size();)
            if (ends(UnitBuffList[i]))
                RemoveBuff(i);
            else
                ++i;
    }
    void EndBuffsByHit(const Enemy& enemy);
    bool HasChangeRushState_Buff() const;
    void RefreshBuffAlwaysText();
    void ShowNewBuff(const OriginalGameData_UnitBuff& row, bool isOwn);
    ParticleSystem& ParticlesOfBuff(const std::string& name);

    // Unit_Animation.cpp
    void SetAnim2(bool attackTarget, float timeScale);
    void ActOn(const FighterAnim& anim);
    FighterAnim MeleeAnim(bool attackTarget) const;
    FighterAnim RangedAnim(bool attackTarget) const;
    FighterAnim ShieldAnim() const;
    FighterAnim StepsAnim() const;
    FighterAnim RushAnim() const;
    FighterAnim WalkingAnim() const;
    bool HasUsedSkill() const;
    bool IsStriking() const;
    bool IsTimeToGetReady(float speed) const;
    bool WillRushFirst() const;
    void ShowAnim(const FighterAnim& anim);
    void ShowUpperAnim(Figure& layer, std::string_view& shown, std::string_view name, const FighterAnim& anim);
    void SetAnim_SkillReady(float speed);
    float Phase() const;
    void Pose(const std::array<std::string_view, 3>& anims, float speed, bool loops = true);
    void ShowAttachments(const std::vector<std::string>& triplets);

    // Unit_View.cpp
    void ShowHealth();
    void ShowSkillCount();
    void DrawSkillMarks(int count, bool rests);
    void ShowRushReady();
    void ShowStun();
    void SortParts();
    void PutSpentSkillsAway();
    void ShowColour();
    void ShowParryingAble();
    void UpdateParryingAbleView(bool inparryingArea, bool waitCoolTime);
    void RefreshFog();
    void SpawnLightMasks();
    Effect_ParticleSystem* SpawnEffectOn(std::string_view part, std::string_view name, BoneFollower& follower,
                                         int before);
    Object* SpawnEffect(const std::string& name, Vec3 place, const Enemy* enemy, int before);
    void ViewDeadEffect();
    void FlashText(Label& label, const std::string& text, float comes, float stays, float goes);
    Vec3 AboveHealthBar(Vec3 place) const;
    void ShowFloatingText(Label& label, const std::string& text);

    static constexpr float kBackTime = 2.4f; // of a retreat, in which he fades away, and can be called back

    std::array<UpgradeStats, static_cast<std::size_t>(eUnitState_Type::NONE)> preloadUpgradeStatDict;
    std::string projectileOfUpgrade; // or empty
    std::vector<Skill> UnitSkillList;
    std::string unitBuff_viewEffect_Unit_ByHitEnemy; // or empty
};
