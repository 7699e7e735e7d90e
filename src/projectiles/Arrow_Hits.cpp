#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "framework/Common.h"
#include "framework/PooledEffect.h"
#include "projectiles/Arrow.h"
#include "units/Blow.h"
#include "units/Unit.h"

#include <algorithm>

Blow Arrow::ParriedBlow() const
{
    const OriginalGameData_Projectile& row = *originalData;
    return {.damage = parryingDamage,
            .ignoreStatusEffectDamage_Status = row.parryingIgnoreStatusEffectDamage_Status,
            .ignoreArmor = row.parryingIgnoreArmor,
            .knockback = parryingKnockback,
            .sufferResist = row.parryingKnockbackSufferResist,
            .stunTime = parryingStunTime,
            .resetRush = row.parryingResetRush,
            .resetShield = row.parryingResetShield,
            .statusEffect = row.parryingStatusEffect,
            .statusEffect_Time = row.parryingStatusEffect_Time,
            .statusEffect_overlapping = row.parryingStatusEffect_overlapping};
}

// --- What hits on both sides have in common

namespace {

bool IsShielding(const Unit& unit) { return unit.state == eUnitState_Type::SHIELD; }
bool IsShielding(const Enemy& enemy) { return enemy.state == eEnemyState_Type::SHIELD; }

const OriginalGameData_UnitState& Stance(const Unit& unit) { return *unit.originalUnitStateData; }
const OriginalGameData_EnemyState& Stance(const Enemy& enemy) { return *enemy.originalEnemyStateData; }

int OrderOf(const Unit& unit) { return Common::GetSortingOrder(*unit.object); }
int OrderOf(const Enemy& enemy)
{
    return Common::GetSortingOrder(enemy.object->LocalPosition().y + enemy.originalEnemyData->addAnimY);
}

// The living within a radius, but for the one who was hit already
template <class Target, class Strike>
void ForEachAround(const std::vector<Target*>& all, Vec3 middle, float radius, const Target* without, Strike strike)
{
    for (Target* target : all)
        if (radius > 0 && target != without && target->hp >= 1 && target->GetDistance(middle) <= radius)
            strike(*target);
}

std::string_view Or(std::string_view name, std::string_view usual) { return name.empty() ? usual : name; }

} // namespace

// A raised shield wards off stuns, and stays up.
template <class Target>
bool Arrow::IsGuarded(const Target& target) const
{
    return originalData->condition_noShield && IsShielding(target);
}

template <class Target>
void Arrow::GiveBuffs(Target& target) const
{
    const OriginalGameData_Projectile& row = *originalData;
    target.AddBuffByProjectile(caster_Unit.Get(), caster_Enemy.Get(), row.hitTarget_Buff_Normal,
                               row.hitTarget_Buff_Normal_Time, row.hitTarget_Buff_Rush, row.hitTarget_Buff_Rush_Time,
                               row.hitTarget_Buff_Shield, row.hitTarget_Buff_Shield_Time);
}

template <class Target>
void Arrow::PlayHitSound(const Target& target) const
{
    Battle().PlayAttackSound(attackSoundOption, sound_hits, selectShieldSoundIdx, Stance(target));
}

// --- Effects

Vec3 Arrow::PlaceOfView() const { return object->Parent()->ToLocal(arrowView->Position()); }

Object* Arrow::SpawnEffect(std::string_view name, Vec3 place) const
{
    const PooledEffect* effect = SpawnFieldEffect(object->Parent(), name, place, Common::GetSortingOrder(place.y));
    return effect ? effect->object : nullptr;
}

// Where its tip is, or on the target's breast; it faces him, before both.
template <class Target>
void Arrow::ShowHit(const Target& target, std::string_view name, Vec3 direction) const
{
    constexpr int kBefore = 3;
    const Vec3 onBreast = target.PlaceOf(*target.transform_ArrowTarget), onView = PlaceOfView();
    const Vec3 up(0, 0, target.arrowEndHeight() / 3);
    const Vec3 onTip = IsShielding(target) ? onView : onView + direction * static_cast<float>(arrowRange) + up;

    Object* effect = SpawnEffect(name, effectHitPos_TaragetArrowTargetPos ? onBreast : onTip);
    if (effect && (effect->LocalScale().x > 0) == target.flipX)
        effect->SetLocalScale({-effect->LocalScale().x, effect->LocalScale().y, effect->LocalScale().z});
    for (Object* each : {effect, SpawnEffect(effect_anim_End, hitAfterPosReset_AnimEffect ? onBreast : onView)})
        if (auto* pooled = each ? each->Get<PooledEffect>() : nullptr)
            pooled->SetSortingOrder(std::max(Common::GetSortingOrder(*object), OrderOf(target)) + kBefore);
}

void Arrow::ViewSplashImage(Vec3 place) const
{
    SpawnEffect(Battle().rain() ? Or(effect_Splash_onlyRain, effect_Splash) : effect_Splash, place);
    Battle().ShowCircle(object->Parent(), place, splashRadius, splashColor.a > 0 ? splashColor : tmpViewRangeColor);
}

// --- Hits on soldiers

void Arrow::DamageUnit(Vec3 prePos, Vec3 newPos, Unit* target)
{
    if (target)
    {
        const Vec3 direction = (newPos - prePos).Normalized();
        auto hitIfAlive = [this, direction, unit = Ref<Unit>(target)] {
            if (unit && unit->hp >= 1)
                HitUnit(*unit, direction);
        };
        if (delayUnitHit > 0)
            Battle().CallInBattle(delayUnitHit, hitIfAlive, object);
        else
            hitIfAlive();
        ShowHit(*target,
                IsShielding(*target) ? Or(effect_HitAndShield, "hitAndShieldEnemyArrow")
                                     : Or(effect_Hit, "hitArrowUnit"),
                direction);
    }
    const Blow splash = OnOthers();
    ForEachAround(Battle().battleUnitList, newPos, splashRadius, target, [&](Unit& unit) {
        if (splash.damage > 0)
            Damage(unit, splash);
        GiveBuffs(unit);
        PlayHitSound(unit);
        Push(unit, splash, DirectionFor(unit, unit.object->LocalPosition() - newPos));
    });
}

void Arrow::HitUnit(Unit& unit, Vec3 direction)
{
    const Blow hit = OnTarget();
    Damage(unit, hit);
    GiveBuffs(unit);
    PlayHitSound(unit);
    Push(unit, hit, DirectionFor(unit, direction));
}

void Arrow::Parrying_DamageUnit(Vec3 newPos)
{
    ForEachAround<Unit>(Battle().battleUnitList, newPos, parryingRadius, nullptr, [&](Unit& unit) {
        const Blow blow = ParriedBlow();
        if (blow.damage > 0)
            Damage(unit, blow);
        PlayHitSound(unit);
        Push(unit, blow, unit.object->LocalPosition() - newPos);
    });
}

void Arrow::Damage(Unit& unit, const Blow& blow) const
{
    const int taken = unit.SetDamage(blow.damage, nullptr, blow.ignoreArmor);
    const bool rushes = caster_Enemy && caster_Enemy->state == eEnemyState_Type::RUSH;
    Battle().log.NoteHit(casterKind, rushes, taken, unit);
}

// Some push away from the shooter, whichever way they came.
Vec3 Arrow::DirectionFor(const Unit& unit, Vec3 way) const
{
    return originalData->knockBack_NewCalc ? unit.object->LocalPosition() - startPos_CasterPos : way;
}

void Arrow::Push(Unit& unit, const Blow& blow, Vec3 way) const
{
    unit.KnockBackAndStun(way.Normalized() * blow.knockback, IsGuarded(unit) ? 0 : blow.stunTime, blow.sufferResist,
                          iceStun);
}

// --- Hits on foes. What breaks a guard goes by the shell that it had before the hit.

namespace {

void Hurt(Enemy& enemy, const Blow& blow)
{
    enemy.SetDamage(blow.damage, blow.ignoreStatusEffectDamage_Status, blow.ignoreArmor);
}

bool Shove(Enemy& enemy, const Blow& blow, Vec3 way, bool guarded, bool immune = false)
{
    const bool shoves = blow.knockback > 0 || blow.stunTime > 0;
    if (shoves)
        enemy.KnockBackAndStun(way.Normalized() * blow.knockback, guarded || immune ? 0 : blow.stunTime,
                               blow.sufferResist, immune);
    return shoves;
}

// What bursts beside him ends his charge before it hurts him, but only if it pushes him.
void ShoveAside(Enemy& enemy, const Blow& blow, Vec3 from, bool guarded, bool immune = false)
{
    if (Shove(enemy, blow, enemy.object->LocalPosition() - from, guarded, immune))
        enemy.BreakOff(blow.resetRush && !guarded, false);
}

void Settle(Enemy& enemy, const Blow& blow, bool guarded, bool hadShell)
{
    enemy.BreakOff(false, blow.resetShield && !guarded && !hadShell);
    enemy.AddStatusEffect(blow.statusEffect, blow.statusEffect_Time, blow.statusEffect_overlapping, hadShell);
}

// A foe's own effects go before those of the projectile.
std::string_view EffectOn(const Enemy& enemy, const Arrow& arrow)
{
    const OriginalGameData_Enemy& row = *enemy.originalEnemyData;
    if (IsShielding(enemy))
        return Or(arrow.effect_HitAndShield, "hitAndShieldArrow");
    const std::string_view usual = Or(row.hitArrowEffectName, arrow.effect_Hit);
    return enemy.mShellRemainCount > 0 ? Or(row.shell_hitArrowEffectName, usual) : usual;
}

} // namespace

void Arrow::DamageEnemy(Vec3 prePos, Vec3 newPos, Enemy* target)
{
    std::vector<Enemy*> reached;
    if (target)
    {
        const Vec3 direction = (newPos - prePos).Normalized();
        HitEnemy(*target, direction);
        ShowHit(*target, EffectOn(*target, *this), direction);
        reached.push_back(target);
    }
    ForEachAround(Battle().enemyList, newPos, splashRadius, target, [&](Enemy& enemy) {
        if (delaySplashDamageTime + delayTotalSplashDamageTime > 0)
            SplashEnemyLater(enemy, newPos);
        else
            SplashEnemy(enemy, newPos);
        reached.push_back(&enemy);
    });
    CallLightning(reached);
}

void Arrow::HitEnemy(Enemy& enemy, Vec3 direction)
{
    const Blow hit = OnTarget();
    const bool guarded = IsGuarded(enemy), hadShell = enemy.mShellRemainCount > 0;
    Shove(enemy, hit, direction, guarded);
    Hurt(enemy, hit);
    GiveBuffs(enemy);
    PlayHitSound(enemy);
    enemy.BreakOff(hit.resetRush && !guarded, false);
    Settle(enemy, hit, guarded, hadShell);
}

void Arrow::SplashEnemy(Enemy& enemy, Vec3 from)
{
    const Blow splash = OnOthers();
    const bool guarded = IsGuarded(enemy), hadShell = enemy.mShellRemainCount > 0;
    ShoveAside(enemy, splash, from, guarded);
    if (splash.damage > 0)
        Hurt(enemy, splash);
    GiveBuffs(enemy);
    PlayHitSound(enemy);
    Settle(enemy, splash, guarded, hadShell);
}

// A wave that runs outwards: first it pushes, then it hurts.
void Arrow::SplashEnemyLater(Enemy& enemy, Vec3 from)
{
    const float comes = delayTotalSplashDamageTime + enemy.GetDistance(from) / splashRadius * delaySplashDamageTime;
    auto call = [&](float seconds, auto strike) {
        auto strikeIfThere = [strike, reached = Ref<Enemy>(&enemy)] {
            if (reached && !Battle().viewEndDirection)
                strike(*reached);
        };
        Battle().CallInBattle(seconds, strikeIfThere, object);
    };
    call(comes, [splash = OnOthers(), from](Enemy& reached) {
        ShoveAside(reached, splash, from, false);
        Settle(reached, splash, false, reached.prevShellRemainCountThisFrame > 0);
    });
    call(comes + delayTotalSplashDamageTime_OnlyDamage, [this](Enemy& reached) {
        if (splashDamage > 0)
            Hurt(reached, OnOthers());
        GiveBuffs(reached);
        PlayHitSound(reached);
    });
}

void Arrow::Parrying_DamageEnemy(Vec3 newPos)
{
    Battle().PlayAttackSound(attackSoundOption, sound_parrying_hits, selectShieldSoundIdx);
    std::vector<Enemy*> reached;
    ForEachAround<Enemy>(Battle().enemyList, newPos, parryingRadius, nullptr, [&](Enemy& enemy) {
        const Blow blow = ParriedBlow();
        const bool immune = enemy.IsImmune_ParryingStun_Projectile(originalData->id);
        const bool guarded = IsGuarded(enemy), hadShell = enemy.mShellRemainCount > 0;
        ShoveAside(enemy, blow, newPos, guarded, immune);
        if (blow.damage > 0)
            Hurt(enemy, blow);
        Settle(enemy, blow, guarded, hadShell);
        reached.push_back(&enemy);
    });
    CallLightning(reached);
}

void Arrow::CallLightning(const std::vector<Enemy*>& reached) const
{
    if (callLightingCount > 0)
    {
        Battle().ResetTargetLightning();
        Battle().TargetLightning(reached);
    }
    if (lastCallLighting)
        Battle().CallLightning(callLightingCount, callLightingCount_OnlyRange, false);
}
