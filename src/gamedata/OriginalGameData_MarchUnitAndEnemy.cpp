/*
 * Ties the columns of a march figure row to its members, then makes a lower-case spine name and
 * the key. The key holds the kind of figure too, so a soldier and an enemy can have the same
 * linkID without a clash.
 */
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"

#include "engine/core/Text.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_MarchUnitAndEnemy::columns()
{
    using Row = OriginalGameData_MarchUnitAndEnemy;
    static const Columns all = {TRIMMED(linkID, atlasName, glowAtlasName, spineName, spineName_Upgrade, skinName,
                                        idleAnimName, moveAnimName, animNamePrefix_Idle, animNamePrefix_Move,
                                        animNamePrefix_Rush, animNamePrefix_Shield),
                                AS_WRITTEN(enemy, scale, defaultFlip, shieldAnimName, idleAnim_timeScale,
                                           moveAnim_timeScale, shieldAnim_timeScale, pivot_Idle, pivot_Move, pivot_Rush,
                                           pivot_Shield, fps_Idle, fps_Move, fps_Rush, fps_Shield)};
    return all;
}

void OriginalGameData_MarchUnitAndEnemy::Init()
{
    spineName_lower = ToLower(spineName);
    mKey = GetKey(enemy, linkID);
}

std::string OriginalGameData_MarchUnitAndEnemy::GetKey(bool enemy, std::string_view linkID)
{
    // linkID "12" gives "enemy_12" or "unit_12". The std::string is needed, as a literal and a
    // string_view cannot simply be added.
    return (enemy ? "enemy_" : "unit_") + std::string(linkID);
}
