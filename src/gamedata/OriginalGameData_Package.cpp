/*
 * Ties the columns of a package row to its members: the id, the encounters and seven switches.
 * Nothing is derived from them, so the row has no Init() of its own.
 */
#include "gamedata/OriginalGameData_Package.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Package::columns()
{
    using Row = OriginalGameData_Package;
    static const Columns all = {TRIMMED(id, encounters),
                                AS_WRITTEN(checkBattle_AllChapter, useStoryEncounter, use_Reward_NextCounter,
                                           use_Reward_BattleReward, use_Site_encounterIDs,
                                           use_StaticSite_BeforeAndAfter, use_Area_DynamicSite)};
    return all;
}
