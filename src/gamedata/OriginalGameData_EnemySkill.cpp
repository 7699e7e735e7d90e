/*
 * Ties the columns of an enemy skill row to its members and makes Colour values from its two
 * colour texts. Init() has to come after the columns are filled, because it reads those texts.
 */
#include "gamedata/OriginalGameData_EnemySkill.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_EnemySkill::columns()
{
    using Row = OriginalGameData_EnemySkill;
    static const Columns all = {
        TRIMMED(id, name, prevViewText, targetTag, addAnim, firstTargetTag, targetLimitRangeThis_ColorRange,
                targetEffect, projectileID, splashColor, buffs, sound_start, sound_start2, sound_start_hasTarget,
                sound_projectile_hits),
        AS_WRITTEN(delayExecuteSkill, addAnimScale, onlyNewTarget, firstNewTarget, targetMaxCount, targetLimitRangeThis,
                   casterEffect, projectile_ContinuityCount, projectile_ContinuityTerm, heal, heal2, recovery_shell,
                   recovery_shell2, nextWave, damage, knockBack, knockbackSufferResist, resetRush, resetShield,
                   stunTime, splashDamage, splashRadius, splashKnockback, splashKnockbackSufferResist, splashStunTime,
                   splashResetRush, splashResetShield, ignoreArmor, bufftimes, condition_noShield,
                   sound_projectile_selectShieldSound),
        MEMBERS(targetType, sound_projectile_attackSoundOption)};
    return all;
}

void OriginalGameData_EnemySkill::Init()
{
    // An empty text is not handed to ColourCell; the value then stays at Colour{0, 0, 0, 0}.
    if (!splashColor.empty())
        value_splashColor = ColourCell("splashColor", splashColor);
    // This text is empty by default, unlike splashColor, so a row that sets nothing here keeps the
    // zero colour.
    if (!targetLimitRangeThis_ColorRange.empty())
        value_targetLimitRangeThis_ColorRange =
            ColourCell("targetLimitRangeThis_ColorRange", targetLimitRangeThis_ColorRange);
}
