/*
 * Ties the fields of a projectile row to its table columns and derives two ranges from its list
 * cells. The columns are one shared table, while Init works on a single row: it reads what the
 * cells left in waitTime and callLightingCount, so it has to follow the filling of the row.
 */
#include "gamedata/OriginalGameData_Projectile.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Projectile::columns()
{
    using Row = OriginalGameData_Projectile;
    // Built on the first call and shared by later ones, so callers may keep the reference while
    // the program runs. The enum fields are grouped under MEMBERS, while the durations that go
    // with them, such as splashStatusEffect_Time, stand among the plain values.
    static const Columns all = {
        TRIMMED(id, prefab, sound_starts, sound_hits, sound_parrying_hits, sound_hits_others, hitTarget_Buff_Normal,
                hitTarget_Buff_Rush, hitTarget_Buff_Shield),
        AS_WRITTEN(waitTime, speed, guidedProjectile, guidedProjectile_nochangeTargetPos, casterAttackMul,
                   condition_noShield, damageAdd, ignoreArmor, knockBack_NewCalc, knockBack, knockbackSufferResist,
                   resetRush, resetShield, stunTime, statusEffect_Time, splashCasterAttackMul, splashDamageAdd,
                   splashRadius, splashKnockback, splashKnockbackSufferResist, splashStunTime, splashResetRush,
                   splashResetShield, splashStatusEffect_Time, callLightingCount, callLightingCount_onlyRain,
                   callLightingCount_onlyRange, throwObject, waitShotMotion, parrying_AddCheckTime,
                   parrying_OnlyLandHit, parryingMoveSpeed, parryingMaxDistance, parryingCasterAttackMul,
                   parryingDamageAdd, parryingIgnoreArmor, parryingRadius, parryingKnockback,
                   parryingKnockbackSufferResist, parryingStunTime, parryingResetRush, parryingResetShield,
                   parryingStatusEffect_Time, vals, hitTarget_Buff_Normal_Time, hitTarget_Buff_Rush_Time,
                   hitTarget_Buff_Shield_Time, selectShieldSound, addTrail_Condition_Upgrade),
        MEMBERS(ignoreStatusEffectDamage_Status, statusEffect, statusEffect_overlapping,
                splashIgnoreStatusEffectDamage_Status, splashStatusEffect, splashStatusEffect_overlapping,
                moveTypeAfterParrying, parryingIgnoreStatusEffectDamage_Status, parryingStatusEffect,
                parryingStatusEffect_overlapping, attackSoundOption)};
    return all;
}

void OriginalGameData_Projectile::Init()
{
    // The raw lists stay as they are; a later change to one of them does not reach its range until
    // Init runs again.
    value_waitTime = MinMax(waitTime);
    value_callLighting = MinMax(callLightingCount);
}
