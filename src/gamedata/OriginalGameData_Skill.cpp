/*
 * Maps the columns of a skill row and derives a splash colour and a lightning range from its
 * cells. Init reads splashRangeColor and callLightingCount, so it follows the filling of the row.
 */
#include "gamedata/OriginalGameData_Skill.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_Skill::columns()
{
    using Row = OriginalGameData_Skill;
    static const Columns all = {
        TRIMMED(id, name, viewEffect, sprite, sprite_Icon1, sprite_Icon2, sprite_Icon3, projectilePrefab,
                splashRangeColor, sound_starts, sound_hits),
        AS_WRITTEN(range, attackProjectileSpeed, guidedProjectile, guidedProjectile_nochangeTargetPos, enemyTarget,
                   startCoolTime, coolTime, costPowder, start_count, nextstage_resetcount, nextstage_addcount, damage,
                   knockBack, knockbackSufferResist, resetRush, resetShield, stunTime, splashDamage, splashRadius,
                   splashKnockback, splashKnockbackSufferResist, splashResetRush, splashResetShield, splashStunTime,
                   ignoreArmor, heal, heal2, statusEffect_Time, splashStatusEffect_Time, callLightingCount,
                   callDirectLighting, addTrail_Condition_Upgrade, TextLv2_Condition_Upgrade,
                   TextLv3_Condition_Upgrade),
        MEMBERS(casterUnitType, ignoreStatusEffectDamage_Status, statusEffect, statusEffect_overlapping,
                splashIgnoreStatusEffectDamage_Status, splashStatusEffect, splashStatusEffect_overlapping)};
    return all;
}

void OriginalGameData_Skill::Init()
{
    // An empty cell skips the parsing and leaves the colour as it is, which in a new row is
    // Colour{0, 0, 0, 0}. Running Init again after the text was emptied would therefore keep the
    // earlier colour.
    if (!splashRangeColor.empty())
        value_splashRangeColor = ColourCell("splashRangeColor", splashRangeColor);
    value_callLighting = MinMax(callLightingCount);
}
