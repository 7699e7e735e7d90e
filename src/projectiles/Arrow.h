#pragma once

#include "engine/core/Component.h"
#include "projectiles/ArrowData.h"
#include "projectiles/ArrowParts.h"
#include "projectiles/HitValues.h"

#include <string_view>

class GameProcess;
struct UserData_Projectile;

// Whatever flies in a battle, of either side. The battle takes it from the pool, sets it up for each flight, and steps
// it; it ends by itself.
class Arrow : public Component, public ArrowParts, public HitValues, public ArrowData
{
public:
    // Set-up: from a row of the projectile table, or with values of one's own at somebody or at a place
    void Init(Unit& caster, Enemy& target, const UserData_Projectile& data);
    void Init(Enemy& caster, Unit& target, const UserData_Projectile& data);
    void Init(Vec3 from, int casterAttack, Unit& target, const UserData_Projectile& data); // out of the night
    void Init(Unit& caster, Enemy& target, const HitValues& values);
    void Init(Enemy& caster, Unit& target, const HitValues& values);
    void Init(Unit& caster, Vec3 target, const HitValues& values);
    void Init(Enemy& caster, Vec3 target, const HitValues& values);

    // For whoever shoots it
    void SetTrail(bool on);
    void SetTargetLock(Vec3 place) { targetLock = place; }
    void SetCallLightning(int count, bool onlyRange, bool lastCall);
    void StartAbsorb(Enemy& enemy, float distance); // he swallows it as soon as it is that near

    virtual void Process();         // one step of the battle
    virtual void Kill(bool nowait); // else when all has happened that follows from its hit

    virtual bool IsAbleParrying() const;
    virtual float SecondsToParrying() const;    // until it is able; kFarthest: nobody knows, or never
    virtual float SecondsToHit() const;         // until it is too late; kFarthest: it flies, and may miss
    virtual float GetDistance(Vec3 from) const; // from its tip
    float GetDistance_Parrying(Vec3 from) const;
    virtual void Parrying(Vec3 from); // by somebody there

    void SetAlpha(float alpha);
    void Update() override { FrameStep(); }

protected:
    virtual void BeginFlight() {} // what a subclass adds to each set-up
    virtual void FrameStep();
    // Strikes a soldier, or none, and those around, on its way from one place to another.
    virtual void DamageUnit(Vec3 prePos, Vec3 newPos, Unit* target);
    void ParryingComplete();
    Unit* TargetOnField() const;           // null once he has fallen or left
    float Number(std::size_t index) const; // of those that its row adds for its kind; 0 for a missing one

    static GameProcess& Battle();
    Object* SpawnEffect(std::string_view name, Vec3 place) const; // null for none
    Vec3 PlaceOfView() const;                                     // on the field, as high as it flies

private:
    // Arrow_Init.cpp
    void ForgetLastFlight();
    void TakeRow(const UserData_Projectile& data, int casterAttack);
    template <class Caster>
    void LeaveHand(Caster& caster, Vec3 from);
    Vec3 OwnPlace(Vec3 place) const;
    void StartAt(Vec3 place, float above);
    void AimAt(Unit& target);
    void AimAt(Enemy& target);
    void AimAt(Vec3 place);
    void Begin();
    template <class Caster, class Target>
    void InitWithData(Caster& caster, Target& target, const UserData_Projectile& data);
    template <class Caster, class Target>
    void InitWithValues(Caster& caster, Target& target, const HitValues& values);

    // Arrow_Flight.cpp
    void Fly();
    Vec3 RefreshTarget();
    Unit* UnitAimedAt() const; // also one who flees
    float GetTargetOrPosDistance(Vec3 aim) const;
    float GetTargetOrPosDistance_Sqrt(Vec3 aim) const;
    void SetRotation(Vec3 way, bool atOnce = false);
    void Arrive(Vec3 from);
    void CountDownToHit();
    void Hit();
    void FollowAbsorber();
    float SecondsAfterHit() const;
    void LeaveField();

    // Arrow_View.cpp
    void Move();
    void Climb();
    void ShowView();
    void ShowLines();

    // Arrow_Hits.cpp
    Blow ParriedBlow() const;
    template <class Target>
    bool IsGuarded(const Target& target) const;
    template <class Target>
    void GiveBuffs(Target& target) const;
    template <class Target>
    void PlayHitSound(const Target& target) const;
    template <class Target>
    void ShowHit(const Target& target, std::string_view name, Vec3 direction) const;
    void ViewSplashImage(Vec3 place) const;
    void HitUnit(Unit& unit, Vec3 direction);
    void Damage(Unit& unit, const Blow& blow) const;
    void Push(Unit& unit, const Blow& blow, Vec3 way) const;
    Vec3 DirectionFor(const Unit& unit, Vec3 way) const;
    void DamageEnemy(Vec3 prePos, Vec3 newPos, Enemy* target);
    void HitEnemy(Enemy& enemy, Vec3 direction);
    void SplashEnemy(Enemy& enemy, Vec3 from);
    void SplashEnemyLater(Enemy& enemy, Vec3 from);
    void CallLightning(const std::vector<Enemy*>& reached) const;
    void Parrying_DamageUnit(Vec3 newPos);
    void Parrying_DamageEnemy(Vec3 newPos);

    // Arrow_Parrying.cpp
    bool StrikesWhereParried() const;
    void ChooseLanding(Vec3 from);
    void FlyParried();
    bool MeetsSomebody() const;

    Vec3 hitFrom, hitAt; // while it strikes
};
