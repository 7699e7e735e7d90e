/*
 * Maps the columns of a skill row and prepares it after loading. Init rewrites two lists in place
 * and derives the lightning range from its raw list; the other members stay as the columns left
 * them.
 */
#include "gamedata/OriginalGameData_UnitSkill.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_UnitSkill::columns()
{
    using Row = OriginalGameData_UnitSkill;
    static const Columns all = {
        TRIMMED(id, name, floatingText, projectilePrefab, splashColor, buffs, viewbufftime, showAttachmentsSlot,
                attachBoneAndEffect, viewEffect_ExecuteUnitSkill, changeAnimations_AbleSkill, sound_start,
                sound_start2),
        AS_WRITTEN(waitCoolTime, coditionVal, targetMaxCount, attackProjectileSpeed, guidedProjectile, heal, heal2,
                   damage, knockBack, knockbackSufferResist, resetRush, resetShield, stunTime, statusEffect_Time,
                   splashDamage, splashAngle, splashRadius, splashKnockback, splashKnockbackSufferResist,
                   splashStunTime, splashResetRush, splashResetShield, ignoreArmor, splashStatusEffect_Time,
                   delayTime_Process, delayTime1, delayTime2, bufftimes, sound_projectile_hits,
                   sound_projectile_selectShieldSound, callLightingCount, callLightingCount_onlyRain,
                   callLightingCount_onlyRange),
        MEMBERS(executeTiming, coditionType, targetType, targetType2, ignoreStatusEffectDamage_Status, statusEffect,
                statusEffect_overlapping, splashIgnoreStatusEffectDamage_Status, splashStatusEffect,
                splashStatusEffect_overlapping, sound_projectile_attackSoundOption)};
    return all;
}

void OriginalGameData_UnitSkill::Init()
{
    // The step follows the group size: three for (layers, slot, attachment), two for (animation
    // type, animation), so four entries of changeAnimations_AbleSkill are two pairs.
    LowerEvery(3, showAttachmentsSlot);
    LowerEvery(2, changeAnimations_AbleSkill);
    // A raw list of [2, 4] stands for at least 2 and at most 4.
    value_callLighting = MinMax(callLightingCount);
}
