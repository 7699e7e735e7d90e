#pragma once

#include "engine/core/Component.h"
#include "projectiles/ArrowData.h"
#include "projectiles/ArrowParts.h"
#include "projectiles/HitValues.h"

class GameProcess;
struct UserData_Projectile;
template <class T>
class TypeBuilder;

// Whatever flies in a battle, of either side. The battle takes it from the pool, sets it up for each flight, and steps
// it; it ends by itself.
class Arrow : public Component, public ArrowParts, public HitValues, public ArrowData
{
public:
    Arrow();
    ~Arrow() override;

    // Set-up, from a row of the projectile table or with values of one's own: at somebody, whom it follows, or at a
    // place
    void Init(Unit& caster, Enemy& target, const UserData_Projectile& data);
    void Init(Enemy& caster, Unit& target, const UserData_Projectile& data);
    void Init(Vec3 from, int damage, Unit& target, const UserData_Projectile& data); // out of the night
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
    float GetDistance_Parrying(Vec3 from) const;
    virtual void Parrying(Vec3 from); // by somebody there

    void SetAlpha(float alpha);
    void Update() override { FrameStep(); }
    static void Describe(TypeBuilder<Arrow>& type);

protected:
    // What a subclass adds to every set-up. No data: it has values of its own.
    virtual void BeginFlight(const UserData_Projectile* /*data*/) {}
    virtual void FrameStep();
    // A hit on soldiers, on its way from one place to another; the target may be none.
    virtual void DamageUnit(Vec3 prePos, Vec3 newPos, Unit* target);
    void ParryingComplete(Vec3 prevPos, Vec3 newPos);
    void LeaveField();

    static GameProcess& Battle();
    Object* SpawnEffect(const std::string& name, Vec3 place) const; // on the field; null for "@" and ""

private:
    struct Impact; // what one hit does to one fighter
    template <class Target>
    struct Buffs;

    // Arrow_Init.cpp
    template <class Caster>
    void Begin(Caster& caster, const HitValues& values);
    template <class Caster>
    void Launch(Caster& caster, Vec3 aim);
    template <class Caster, class Target>
    void InitWithData(Caster& caster, Target& target, const UserData_Projectile& data);
    void TakeData(const UserData_Projectile& data, int casterAttack);
    void EndSetUp(const UserData_Projectile* data);

    // Arrow_Flight.cpp
    void Fly();
    void FollowAbsorber();
    void Arrive(Vec3 from, Vec3 at);
    void Strike();
    Vec3 RefreshTarget();
    float GetTargetOrPosDistance(Vec3 aim) const;
    float GetTargetOrPosDistance_Sqrt(Vec3 aim) const;
    void SetRotation(Vec3 newPos, Vec3 prevPos);

    // Arrow_Hits.cpp
    void DamageEnemy(Vec3 prePos, Vec3 newPos, Enemy* target);
    void ViewSplashImage(Vec3 pos);

    // Arrow_Parrying.cpp
    void FlyParried();
    void Parrying_DamageUnit(Vec3 newPos);
    void Parrying_DamageEnemy(Vec3 newPos);

    Vec3 hitFrom, hitAt; // while it strikes
};
