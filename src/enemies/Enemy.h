#pragma once

#include "enemies/EnemyBuffValues.h"
#include "enemies/EnemyData.h"
#include "enemies/EnemyMemory.h"
#include "enemies/EnemyParts.h"
#include "engine/core/Component.h"
#include "units/FighterBody.h"

#include <string_view>

class GameProcess;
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

    // What others do to it. Damage is taken in its next step.
    void SetDamage(int damage, eStatusEffect ignoreStatusEffect, bool ignoreArmor);
    void SetHeal(int heal);
    void SetHeal2(float share); // of maxHP
    void SetRecoverShell(int hits);
    void SetRecoverShell2(float share);
    void KnockBackAndStun(Vec3 velocity, float stun, float sufferResist, bool noStopAttackTime);
    void AddStatusEffect(eStatusEffect status, float time, eStatusEffect_Overlapping overlap, bool shelled);
    void ResetAttackTime();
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
    float GetSqrMagnitude(Vec3 from) const;

    // Stats: of its row, its stance and its buffs
    eEnemy_Type type() const { return originalEnemyData->type; }
    int maxHP() const { return originalEnemyData->hp; }
    int armor() const;
    float armorDamageMul() const; // 0 to 1
    int minDamage() const;
    int attack() const;
    float attackSpeed() const; // seconds between attacks; none at 0 or less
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
    bool isDisperseTarget() const { return originalEnemyData->disperseTarget && !neighboringAttack; }
    float size() const { return originalEnemyData->size; }
    float projectileHitSize() const { return originalEnemyData->projectileHitSize; }

    bool isStun() const { return stunTime > 0; }
    bool isKnockBack() const { return !(knockBackPower == Vec3()) || height > 0; }

    // Where projectiles end and begin: on the ground, and how high above it
    Vec3 arrowTarget() const { return object->LocalPosition(); }
    Vec3 arrowStart() const;
    Vec3 throwStart() const;
    float arrowEndHeight() const { return transform_ArrowTarget->LocalPosition().y; }
    float arrowStartHeight() const { return transform_ArrowStart->LocalPosition().y; }

    // Poses for scenes
    void SetAnim_BeforeBattle_Idle();
    void SetAnim_BeforeBattle_Move(float timeScale);
    void SetAnim_NextWave_Move(float timeScale) { SetAnim_BeforeBattle_Move(timeScale); }
    void BeforeBattle_Pause(bool pause);
    void BeforeBattle_EffectPause(bool pause);
    void Pause_EffectParticleSystem_Rush(bool pause);
    void PauseAnim2();
    void ResetFlipX(); // looks to the soldiers

    // Looks
    void RequestColorChanage(Colour colour, float time1, float time2); // a flash: held, then fading
    void SetOverlayColor(Colour colour);
    Colour GetOverlayColor() const { return overlayColor.value_or(Colour{0, 0, 0, 0}); }
    void ViewHitLightning();
    void RefreshLowSpec();

    void Update() override;

    Object *transform_fire = nullptr, *transform_Lightning = nullptr; // where it burns, and where lightning strikes it
    static inline int count = 0;                                      // the next uniqueInstanceID
    static inline Ref<Enemy> LastStunEnemy, LastFireEnemy;            // who was stunned last, and who caught fire
};
