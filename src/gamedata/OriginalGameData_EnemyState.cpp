/*
 * Ties the columns of an enemy state row to its members and completes the row in Init(). There a
 * state that may not have a row is refused, the attack range colour is made from its text, and the
 * key is joined from the enemy and the state. GetKey() needs no row, so a lookup can build the
 * same key.
 */
#include "gamedata/OriginalGameData_EnemyState.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_EnemyState::columns()
{
    using Row = OriginalGameData_EnemyState;
    static const Columns all = {
        TRIMMED(enemyID, sprite, animSkeleton, animSkinName, attackRangeColor, attackReadyText, successAttackEffect,
                sound_attackReadys, sound_attacks, sound_shields, sound_shields2, sound_shields3, sound_shields4,
                kamikazeEffect, kamikazeSound),
        AS_WRITTEN(condition_noShield, flipX, animsacle, armorAdd, armorDamageMulAdd, armorMul, minDamageAdd,
                   minDamageMul, attackAdd, attackMul, attackSpeedAdd, attackSpeedMul, meetWaitTime, rangeAdd, rangeMul,
                   range2Add, range2Mul, attackAngle, attackAngleRange, moveSpeedAdd, moveSpeedMul,
                   sufferKnockbackWeight, knockbackDistance, knockbackSufferResist, resetRush, resetShield, stunTime,
                   attackAngle_attackAdd, attackAngle_attackMul, attackAngle_Knockback,
                   attackAngle_KnockbackSufferResist, attackAngle_StunTime, attackAngle_splashResetRush,
                   attackAngle_splashResetShield, successAttackKnockback, sound_attackReadys_timing_beforeAttack,
                   inPrefab_Sound_attackReadys_timing_beforeAttack, selectShieldSound, kamikaze),
        MEMBERS(state, attackSoundOption), MEMBER_LIST(attackDenyState, value_attackDenyStateList)};
    return all;
}

void OriginalGameData_EnemyState::Init()
{
    // The test goes by the order of the enum: every value after NONE is refused. The throw comes
    // before the key is made, so a refused row gets none.
    if (state > eEnemyState_Type::NONE)
        throw CellError{"enum_state", std::string(NameOf(state)) + " is no state of its own"};
    if (!attackRangeColor.empty())
        value_attackRangeColor = ColourCell("attackRangeColor", attackRangeColor);
    mKey = GetKey(enemyID, state);
}

// Enemy "orc" in state NONE gives "orc_NONE". Rows and lookups must both use this method, or their
// keys will not meet.
std::string OriginalGameData_EnemyState::GetKey(std::string_view enemyID, eEnemyState_Type state)
{
    return std::string(enemyID) + "_" + std::string(NameOf(state));
}
