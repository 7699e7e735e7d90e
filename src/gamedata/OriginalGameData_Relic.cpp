/*
 * Maps a relic's table columns to its fields. The row type has no Init of its own, so there are no
 * derived ranges to keep in step with the lists.
 */
#include "gamedata/OriginalGameData_Relic.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Relic::columns()
{
    using Row = OriginalGameData_Relic;
    // skillTargetGroups is optional: an absent list and an empty one are different states, and
    // reading the column has to keep them apart.
    static const Columns all = {TRIMMED(id, icon, icon2, condition_ModeID, movebefore_msg, name, desc, desc_mapscreen,
                                        desc_mapscreen2, textInBattle, callBattleSlotID, callEncounter, unitBuffs,
                                        skills, skillTargetGroups, sound),
                                AS_WRITTEN(logCode, onlyOne, inBattle, allowGetInGameMode, keepWeatherCount, fatigue,
                                           retreat, addMagicArrow, unitBufftimes, skillTarget_ignoreDefenceState,
                                           skillTargetMaxCount, skillTaragetExeucteProb, skillTarget_Enemy),
                                MEMBERS(recommand, condition_use, condition_movebefore_msg, setWeather)};
    return all;
}
