#pragma once

#include "enemies/EnemyBuffValues.h"
#include "enemies/EnemyData.h"
#include "enemies/EnemyMemory.h"
#include "enemies/EnemyParts.h"
#include "engine/core/Component.h"
#include "gamedata/Fighters.h"
#include "units/FighterBody.h"

#include <string_view>

class GameProcess;
class PooledEffect;
struct FighterAnim;
struct OriginalGameData_EnemyBuff;
struct OriginalGameData_EnemySkill;
struct OriginalGameData_StageSpawnInfo;

// A foe in a battle. The battle takes it from the pool, sets it up for each use, and steps it; the rest it does by
// itself.
class Enemy : public Component, public FighterBody, public EnemyData, public EnemyBuffValues, EnemyMemory, EnemyParts
{
public:
    using Part = PlayData_EnemyActionPattern::Part; // the step of a pattern that casts a buff, or none

    Enemy();
    ~Enemy() override;

    void Init(const OriginalGameData_StageSpawnInfo& spawnInfo);
    void SetAddPos(float x, float y);

    // One step. While soldiers are called in it only ends its stuns and pushes.
    void Process(bool onlyKnockBackAndStun);

    // Stances. It can take those that it has a row for, and keeps its guard as long as that has to last.
    void SetState(eEnemyState_Type newState);
    bool HasState(eEnemyState_Type which) const { return originalEnemyData->stateDataDict.Has(which); }
    void BreakOff(bool rush, bool shield); // ends its charge, beats down its shield

    // What others do to it. Damage is taken in its next step.
    void SetDamage(int damage, eStatusEffect ignoreStatusEffect, bool ignoreArmor);
    void SetHeal(int heal);
    void SetHeal2(float share); // of maxHP
    void SetRecoverShell(int hits);
    void SetRecoverShell2(float share);
    void KnockBackAndStun(Vec3 velocity, float stun, float sufferResist, bool noStopAttackTime = false);
    void AddStatusEffect(eStatusEffect status, float time, eStatusEffect_Overlapping overlap, bool shelled);
    void ResetAttackTime();
    void CountAsBeaten(); // once, for the deeds
    // Takes it off the field: at once and for certain, or when its fire bursts. Then the battle may be won.
    void Kill(bool direct, bool skipClearCheck, bool ableCheckAndProcessFireExplosion);

    bool isStatusEffect(eStatusEffect status) const;
    bool IsFireDamage(eStatusEffect ignoreStatusEffect) const; // burns, and suffers from it
    bool IsImmune_ParryingStun_Projectile(std::string_view projectileID) const;

    // It swallows an arrow of the player's skills.
    void AddAbsorb(bool fire, bool thunder);
    void ViewAbsorbArrow();

    // Buffs. The caster may be none.
    void AddBuff(Part callAction, Enemy* caster, std::string_view id, float time);
    void AddBuff(Part callAction, Unit* caster, std::string_view id, float time);
    void AddBuffByProjectile(Unit* caster_unit, Enemy* caster_enemy, const std::vector<std::string>& normal,
                             const std::vector<float>& normalTimes, const std::vector<std::string>& rush,
                             const std::vector<float>& rushTimes, const std::vector<std::string>& shield,
                             const std::vector<float>& shieldTimes); // those for its stance

    // Strikes a soldier who comes too close, if it has a barrier.
    bool ProcessAttackBarrier(Unit& unit);

    // Distances to a place on the field: from its edge, and squared from its middle
    float GetDistance(Vec3 from) const;
    float GetDistanceForProjectile(Vec3 from) const;
    float GetSqrMagnitude(Vec3 from) const { return (object->LocalPosition() - from).SquaredLength(); }

    // Stats: of its row, its stance and its buffs
    eEnemy_Type type() const { return originalEnemyData->type; }
    int maxHP() const { return originalEnemyData->hp; }
    int armor() const;
    float armorDamageMul() const; // 0 to 1
    int minDamage() const;
    int attack() const;
    float attackSpeed() const; // seconds between attacks; none at 0 or less
    bool IsInPicture() const;
    float SecondsToAttack() const; // kFarthest: never, or something else comes before
    float SecondsToStrike() const; // as far as one can see; kFarthest: it can't reach anybody
    float range() const;
    float range2() const;
    float moveSpeed() const;
    float stunTime_LastMul() const;
    float fireTime_LastMul() const;
    float sufferKnockbackWeight() const;
    float attackBarrier_Range() const;
    int attackBarrier_Damage() const;
    float attackBarrier_Knockback() const;
    float attackBarrier_StunTime() const;
    const std::string& projectile() const; // empty: it fights hand to hand
    void NoteForTips() const;              // a lost run tells how to fight it
    struct NextShot
    {
        const Unit* at = nullptr;
        std::string_view projectile;
        float seconds = 0;        // until it flies
        bool isAnnounced = false; // by words
    };
    void ListNextShots(std::vector<NextShot>& shots) const;
    bool AnnouncesThrow() const; // of something that can be parried
    // What its words announce: its next blow, or else what it is about to do
    struct Coming
    {
        enum class Kind { Plan, ToThrowBack, ToHold }; // the last two by raised shields
        std::string_view text;                         // its key; empty: nothing
        Kind kind{};
        float seconds = kFarthest, whole = 0; // until it comes, and as it was announced
        bool IsBlow() const { return kind != Kind::Plan; }
    };
    Coming WhatComes() const;
    bool Speaks() const;             // of it: others may come first
    bool AsksForShields() const;     // by its words, to hold them
    float SecondsToSaidBlow() const; // kFarthest: none
    float ShareOfCallLeft() const;   // of the time that it takes to call the next wave; 1: it doesn't
    bool isDisperseTarget() const { return originalEnemyData->disperseTarget && !neighboringAttack; }
    float size() const { return originalEnemyData->size; }
    float projectileHitSize() const { return originalEnemyData->projectileHitSize; }

    bool isStun() const { return stunTime > 0; }

    // Poses for scenes
    void SetAnim_BeforeBattle_Idle();
    void SetAnim_BeforeBattle_Move(float timeScale);
    void SetAnim_NextWave_Move(float timeScale) { SetAnim_BeforeBattle_Move(timeScale); }
    void BeforeBattle_Pause(bool pause);
    void BeforeBattle_EffectPause(bool pause);
    void Pause_EffectParticleSystem_Rush(bool pause);
    void ResetFlipX(); // looks to the soldiers

    // Looks
    void RequestColorChanage(Colour colour, float time1, float time2); // a flash: held, then fading
    void ViewHitLightning();
    void RefreshLowSpec();

    void Update() override;
    std::array<Label*, 2> Texts() const { return {label_Debug, label_ShellOrAutoDefenceCount}; } // that it can show

    Object *transform_fire = nullptr, *transform_Lightning = nullptr; // where it burns, and where lightning strikes it
    static inline int count = 0;                                      // the next uniqueInstanceID
    static inline Ref<Enemy> LastStunEnemy, LastFireEnemy;            // who was stunned last, and who caught fire

    void Build(); // makes its parts on a new template

private:
    static constexpr unsigned kWalkerLayer = 1, kPushedLayer = 1u << 29; // of its agent: nobody goes round the pushed

    static GameProcess& Battle();

    // The first attacks may have values of their own.
    template <class Value>
    static const Value& OfShot(const std::vector<Value>& first, int shot, const Value& others)
    {
        return shot >= 0 && shot < std::ssize(first) ? first[static_cast<std::size_t>(shot)] : others;
    }

    void BuildGauges();
    void BuildHoldSign();

    // Enemy_Init.cpp
    void ForgetLastUse();
    void BindRows(std::string_view id);
    void Place(float x, float y);
    void TakeFirstState(const std::vector<std::string>& names);
    void ReadyLooks();
    void Dress();
    void Wear(const std::string& asset, float size);
    void SizeHealthBar();
    void AttachEffects();
    void TakeEffectsOff();

    // Enemy_State.cpp
    void ShowRush();
    void SetShellRemainCount(int hits);
    void CheckAndProcessSheelRemainCount0_AppendAnim();
    void RefreshShellViewSlot();

    // Enemy_Step.cpp, Enemy_StepEnd.cpp
    struct Candidate // for its target
    {
        Unit* unit = nullptr;
        float distance = kFarthest;
        bool searched = false; // among all soldiers
    };
    struct Strike
    {
        bool attacked = false;                          // a blow by hand or a shot
        TableRow<OriginalGameData_EnemyState> kamikaze; // the stance in which it dies of it, or none
    };
    void Process2(bool onlyKnockBackAndStun);
    void TellFailure(const char* what);
    void FailIfTold();
    void NoteApproach();
    Candidate ChooseTarget(bool onlyKnockBackAndStun);
    Candidate FindNeighbour() const;
    void TurnToNeighbour(bool isThere);
    bool KeepsTarget(bool onlyKnockBackAndStun) const;
    Candidate SearchTarget() const;
    Unit* FindStandIn(const Candidate& wanted) const;
    void EndStep(const Strike& strike);
    void ShowGait();
    bool ComesDownTo(float timeLeft) const;
    void PlayReadySounds();

    // Enemy_Movement.cpp
    void Stand();
    void GiveWay(float priority, float radius);
    void WalkTo(Vec3 goal);
    void MoveOn();
    void LeaveRoom(const Unit* keepInReach = nullptr);
    bool IsOnScreen() const; // or just beside it
    bool HasComeIn() const;
    bool WalkIn();
    bool RestOrCoast(const Candidate& candidate, const Unit* before);
    bool MayCoast(const Candidate& candidate, const Unit* before) const;
    bool SkipStep();
    void ChooseRange(const Candidate& candidate, const Unit* before);
    void AdvanceGuard();
    bool MayAttack() const;
    bool MayAttack(const Unit& unit) const;
    void Move(float radius, float distance);
    void Approach(float radius);
    void NoteGait();
    void ShoveOthers(Vec3 step);
    void TurnTo(const Unit& unit);
    void Face(bool left);
    void ShowFacing();

    // Enemy_Knockback.cpp
    bool WardOff(float stun);
    void TakePush(Vec3 velocity, bool stuns, float sufferResist);
    void BePushed(float radius);
    void MoveWithinField(Vec3 step);

    // Enemy_Attack.cpp
    Strike Attack();
    void AdvanceAttackWhileHeld();
    void KeepLastWait();
    void AdvanceAttackTime();
    bool IsTimeToAttack() const;
    bool IgnoresStun() const;
    void Shoot();
    float SecondsToShot() const; // at its target; kFarthest: it doesn't aim
    void StrikeByHand();
    Strike StrikeInRush(Unit& unit);
    bool IsSafeBehindShield(const Unit& unit) const;
    void Hurt(Unit& unit, int damage, bool ignoreArmor = false);
    void Push(Unit& unit, bool isShielded);
    void StrikeAround(const Unit* spared, bool rushes);
    void StrikeAllWithinBarrier();
    static Vec3 Away(const Object& from, const Object& whom);
    void PlayHitSound(const Unit* unit) const;
    void ShowHit(const Unit& unit);
    void ShowAttack();
    void Burst(const OriginalGameData_EnemyState& stance);

    // Enemy_Volleys.cpp
    void ShootAt(const Ref<Unit>& unit, std::string_view projectileID);
    std::vector<Ref<Unit>> SoldiersByDistance(bool nearFirst) const;
    Routine coVolley(std::vector<Ref<Unit>> targets, float term, std::string projectileID);
    Routine coSalvo(std::vector<Ref<Unit>> targets, std::string projectileID);
    Routine coContinuityProjectile(int shots, float term, Ref<Unit> unit, std::string projectileID);
    Routine coMultiTargetProjectile(int shots, float term, Ref<Unit> first, std::string projectileID, float limitRange);
    Routine coAutoTargetingProjectile(float delayTime, int shots, std::string projectileID, bool nearFirst);

    // Enemy_Health.cpp, Enemy_Death.cpp
    void ProcessDamage();
    int DamageOf(const RequestDamage& hit) const;
    void ShowBrokenShell();
    void CatchFire(eStatusEffect status, float time, bool shelled);
    void AdvanceStatusEffects();
    bool HasFallen() const;
    void Die(std::optional<Vec3> push);
    void ProcessKill(bool direct, bool skipClearCheck);
    Routine coWaitAndProcessKill(bool direct, bool skipClearCheck);
    void BurstInFire();
    void ViewDeadEffect(std::optional<Vec3> push);

    // Enemy_Buffs.cpp
    void TakeBuff(Part callAction, Enemy* caster_enemy, Unit* caster_unit, std::string_view id, float time);
    void CalcBuffValue();
    void FoldBuff(const OriginalGameData_EnemyBuff& row);
    void ProcessBuff();
    void AnswerAbsorbed(int& count, std::string& projectileID, std::optional<float>& time);

    // Enemy_Words.cpp
    void ShowBuffText();
    Coming ComingSkill() const;
    std::string BuffText() const;
    void AnnounceAttack();
    float SecondsToThrown() const;
    void FollowAnnouncedThrow();
    float SecondsToSkill(const std::string& id) const;

    // Enemy_Patterns.cpp
    float SecondsToStandStill() const;
    void ProcessActionPattern();
    void BeginNextPart(PlayData_EnemyActionPattern& pattern);
    void ExecuteActionPatternPart(const Part& part);
    void StopActionPatternPart(const Part& part);
    void Stopbuff_ActionPatternPart(const PlayData_EnemyActionPatternPart& part);
    void AdvancePartAnim();

    // Enemy_Skills.cpp, Enemy_SkillEffects.cpp
    using SkillRow = TableRow<OriginalGameData_EnemySkill>;
    void ExecuteSkill(const std::string& id, const Part& caller, float time);
    Routine DelayAndProcessExecuteSkill(SkillRow row, Part caller, float time);
    void ProcessExecuteSkill(const SkillRow& row, const Part& caller, float time);
    template <class Actor>
    void ChooseSkillTargets(const OriginalGameData_EnemySkill& row, const std::vector<Actor*>& all,
                            std::vector<Actor*>& chosen) const;
    void DoSkill(const SkillRow& row, const Part& caller, float time);
    void GiveBuffs(const OriginalGameData_EnemySkill& row, const Part& caller, float time);
    void HelpWithSkill(const OriginalGameData_EnemySkill& row, Enemy& enemy);
    void HitWithSkill(const OriginalGameData_EnemySkill& row, Unit& unit);
    void ShootWithSkill(const OriginalGameData_EnemySkill& row, Unit& unit);
    void SplashWithSkill(const OriginalGameData_EnemySkill& row);
    void ChangeAddedAnim(const OriginalGameData_EnemySkill& row);
    Routine coFIAnimAdd(float time);
    Routine coFOAnimAdd(float time);
    static inline std::vector<Enemy*> skillTarget_EnemyList; // of the skill that is running
    static inline std::vector<Unit*> skillTarget_UnitList;

    // Enemy_Animation.cpp
    void SetAnim2(bool attackTarget);
    bool NeedsNewAnim(bool attacked) const;
    bool IsSteady() const;
    bool RunsOn(const Figure& layer) const;
    bool IsHeldInAnim() const;
    bool IsInPushedAnim() const;
    std::string_view ProcessAppendAnim(std::string_view name) const;
    static std::string_view JoinedName(std::string_view front, std::string_view name, std::string_view end);
    bool IsPartEnding() const;
    bool IsPartBeginning() const;
    const std::string& PartAnim() const; // what a part of its pattern shows instead of everything else
    void NameAnim(FighterAnim& anim) const;
    bool Shows(const std::string& shown, std::string_view name) const;
    void GetReady(bool walks, bool shoots);
    FighterAnim MeleeAnim(bool attackTarget) const;
    FighterAnim RangedAnim(bool attackTarget) const;
    FighterAnim StepsAnim() const;
    FighterAnim ReadyAnim() const;
    FighterAnim RushAnim() const;
    FighterAnim WalkingAnim() const;
    bool ShowsPush(bool isShaken) const;
    bool HasUsedSkill() const;
    bool IsStriking() const;
    bool WillSoonStrike() const;
    float shotReadyTime() const;
    float ReadyTime(float speed) const;
    bool IsTimeToGetReady(float speed) const;
    void ShowAnim(const FighterAnim& anim);
    static bool IsNew(std::string_view name, const std::string& shown);
    static void PlayLayer(Figure& layer, std::string& shown, std::string_view name, bool loops, float speed);
    void ShowUpperAnim(Figure& layer, std::string& shown, std::string_view name, const FighterAnim& anim);
    void FollowAttackTime();

    // Enemy_View.cpp, Enemy_Scenes.cpp
    void ShowHealth();
    void ShowDefences();
    void ShowHold();
    void SortParts();
    void ShowStatus();
    void ShowColour();
    void ShowRushPulse();
    void RequestViewHitDamage(eStatusEffect ignoreStatusEffect);
    void ShowBurningHit(int before);
    void RefreshSlots();
    void ShowAttachments(const std::vector<std::string>& groups, bool on);
    void SpawnLightMasks();
    int SortingOrder(int before = 0) const;
    PooledEffect* SpawnEffect(std::string_view name, Vec3 place, int order) const;
    void ShowCircle(Colour colour, float radius) const;
    void Pose(float speed);
};
