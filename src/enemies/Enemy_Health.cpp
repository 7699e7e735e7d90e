#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "framework/PooledEffect.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <utility>

// --- Hits wait for its next step: those of one step count together. Each of them wears the shell down at once.

void Enemy::SetDamage(int damage, eStatusEffect ignoreStatusEffect, bool ignoreArmor)
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    auto behind = [&](float armour) { return static_cast<int>((1 - armour) * static_cast<float>(damage)) - armor(); };
    int taken = ignoreArmor ? damage : behind(armorDamageMul());
    // A guard that has just been raised softens the first hit.
    if (row.autoDefence_stunAttack > 0 && autoDefenceRemainTime > 0 && autoDefenceRemainTime == row.autoDefenceTime)
    {
        constexpr float kNotNewAnyMore = 0.01f; // seconds
        autoDefenceRemainTime = std::max(autoDefenceRemainTime - kNotNewAnyMore, 0.0f);
        taken = behind(armorDamageMul() + row.autoDefenceArmorDamageMulAdd);
    }
    requestDamageList.push_back({taken, ignoreStatusEffect});
    if (mShellRemainCount <= 0)
        return;
    SetShellRemainCount(mShellRemainCount - 1);
    if (mShellRemainCount == 0)
        ShowBrokenShell();
}

void Enemy::ProcessDamage()
{
    for (const RequestDamage& hit : requestDamageList)
    {
        const int taken = DamageOf(hit);
        if (hp <= 0)
            break;
        hp = std::max(hp - taken, 0);
        if (hp > 0)
        {
            if (taken > 0)
                RequestViewHitDamage(hit.ignoreStatusEffect);
            continue;
        }
        Battle().OnFallenEnemy();
        if (!isKnockBack()) // else it falls where the push takes it
            Die({});
    }
    requestDamageList.clear();
}

// What it suffers from makes every hit worse.
int Enemy::DamageOf(const RequestDamage& hit) const
{
    if (mShellRemainCount > 0 && originalEnemyData->shell_ignoreDamage)
        return 0;
    float factor = 1;
    int more = 0;
    if (hit.ignoreStatusEffect != eStatusEffect::ALL)
        for (const PlayData_StatusEFfect& effect : statusEffectList)
            if (effect.type != hit.ignoreStatusEffect)
            {
                factor += effect.damageMul - 1;
                more += effect.damageAdd;
            }
    return static_cast<int>(factor * static_cast<float>(std::max(hit.damage, minDamage()))) + more;
}

void Enemy::ShowBrokenShell()
{
    constexpr int kBefore = 5;
    if (PooledEffect* effect =
            SpawnEffect(originalEnemyData->shell_brokenEffect, PlaceOf(*transform_Dead), SortingOrder(kBefore)))
        effect->SetAutoSortingOrder(object, true, kBefore);
}

// --- Help

void Enemy::SetHeal(int heal) { hp = std::min(hp + heal, maxHP()); }
void Enemy::SetHeal2(float share) { SetHeal(static_cast<int>(static_cast<float>(maxHP()) * share)); }

void Enemy::SetRecoverShell(int hits)
{
    SetShellRemainCount(std::min(mShellRemainCount + hits, originalEnemyData->shell_HitCount));
}

// Any share brings back the whole shell; below 0 it takes away from it.
void Enemy::SetRecoverShell2(float share)
{
    const int whole = originalEnemyData->shell_HitCount;
    SetShellRemainCount(std::min(static_cast<int>((1 + share) * static_cast<float>(whole)), whole));
}

// --- Fire

static void Prolong(float& time, float by, eStatusEffect_Overlapping overlap)
{
    using enum eStatusEffect_Overlapping;
    time = overlap == MAX ? std::max(time, by) : overlap == MIN ? std::min(time, by) : overlap == ADD ? time + by : by;
}

void Enemy::AddStatusEffect(eStatusEffect status, float time, eStatusEffect_Overlapping overlap, bool shelled)
{
    using enum eStatusEffect;
    const OriginalGameData_PlayerData& tuning = GameProcess::playerData();
    if (status == NONE)
        return;
    if (status == FIRE)
    {
        if (Battle().wind())
            time += tuning.windWeather_AddTime;
        if (Battle().rain())
            time *= tuning.fireTimeMul_Rain;
        if (fireTime_LastMul() == 0 || (mShellRemainCount > 0 && originalEnemyData->shell_ignoreFire))
            return;
    }
    if (time == 0)
        return;
    if (status == RESET)
        return statusEffectList.clear();

    if (isStatusEffect(status))
    {
        for (PlayData_StatusEFfect& effect : statusEffectList)
            if (effect.type == status)
                Prolong(effect.remainTime, time, overlap);
    }
    else
        CatchFire(status, time * fireTime_LastMul(), shelled);
    if (status == FIRE)
    {
        LastFireEnemy = this;
        Battle().RequestCheckEnemyStatusEffect_Fire = true;
    }
}

void Enemy::CatchFire(eStatusEffect status, float time, bool shelled)
{
    const OriginalGameData_PlayerData& tuning = GameProcess::playerData();
    statusEffectList.push_back({.type = status,
                                .remainTime = time,
                                .remainDotDamageTime = tuning.statusEffect_Fire_DotDamageTime,
                                .damageAdd = tuning.statusEffect_Fire_DamageAdd,
                                .damageMul = tuning.statusEffect_Fire_DamageMul,
                                .dotDamage_period = tuning.statusEffect_Fire_DotDamageTime,
                                .dotDamage = tuning.statusEffect_Fire_DotDamage,
                                .ignoreStatusEffectDamage_Status = eStatusEffect::FIRE});
    if (status == eStatusEffect::FIRE)
        BreakOff(tuning.statusEffect_Fire_ResetEnemyRush, tuning.statusEffect_Fire_ResetEnemyShield && !shelled);
}

// The damage of a tick waits for its next step like any other.
void Enemy::AdvanceStatusEffects()
{
    if (isPaused)
        return;
    const float step = DeltaTime();
    std::erase_if(statusEffectList, [step](PlayData_StatusEFfect& effect) {
        effect.remainTime -= step;
        effect.remainDotDamageTime -= step;
        return effect.remainTime <= 0;
    });
    for (PlayData_StatusEFfect& effect : statusEffectList)
    {
        if (effect.remainDotDamageTime > 0 || effect.dotDamage < 1)
            continue;
        effect.remainDotDamageTime = effect.dotDamage_period;
        if (effect.type == eStatusEffect::FIRE && Battle().strongWind())
            SetDamage(Run().strongWind_DotDamage(), eStatusEffect::FIRE, false);
        else
            SetDamage(effect.dotDamage, effect.ignoreStatusEffectDamage_Status, false);
    }
}

bool Enemy::isStatusEffect(eStatusEffect status) const
{
    return std::ranges::any_of(statusEffectList, [=](const auto& effect) { return effect.type == status; });
}

bool Enemy::IsFireDamage(eStatusEffect ignoreStatusEffect) const
{
    return ignoreStatusEffect != eStatusEffect::FIRE && state != eEnemyState_Type::SHIELD &&
           isStatusEffect(eStatusEffect::FIRE);
}

bool Enemy::IsImmune_ParryingStun_Projectile(std::string_view projectileID) const
{
    return !projectileID.empty() &&
           std::ranges::count(originalEnemyData->immune_ParryingStun_ProjectileIDs, projectileID) > 0;
}

// --- Arrows that it swallows

void Enemy::AddAbsorb(bool fire, bool thunder)
{
    absorbArrow_ThunderCount += thunder && !enemyBuff_absorb_arrowthunder_counterProjectileID.empty();
    absorbArrow_Fire_Count += fire && !enemyBuff_absorb_arrowfire_counterProjectileID.empty();
    Battle().PlaySound("Absorb");
}

void Enemy::ViewAbsorbArrow()
{
    animAddAbsorb->object->SetActive(true);
    animAddAbsorb->Play();
    animAdd->object->SetActive(false);
}
