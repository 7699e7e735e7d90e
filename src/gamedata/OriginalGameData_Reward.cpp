/*
 * Maps the columns of a reward row and turns its six resource lists into ranges. Init reads the
 * raw lists, so it belongs after the filling of the row; until then the derived fields hold no
 * amounts from the table.
 */
#include "gamedata/OriginalGameData_Reward.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Reward::columns()
{
    using Row = OriginalGameData_Reward;
    static const Columns all = {
        TRIMMED(id, nextEncounters, nextBattleRewards, nextRunawayBattleReward, text, AddTags, SubTags, OnTags, OffTags,
                AddUnits, RemoveUnits, AddRandomUnit, RemoveRandomUnit, AddStaticSite, BattleSlots, Upgrades, Relics,
                goChapter, goNextChapter, ChangePlaceButton1, ChangePlaceButton2, ChangePlaceButton3,
                ChangePlaceButton4, SupportBattle_Arrow),
        AS_WRITTEN(Fatigue_Range, Gold_Range, Powder_Range, Potion_Range, Arrow_Fire, Arrow_Thunder, DeadRandomUnit,
                   SelectUnitCount, HpMulAllUnit, allUnitRevival),
        MEMBERS(rewardWindowType)};
    return all;
}

void OriginalGameData_Reward::Init()
{
    value_Fatigue_Range = MinMax(Fatigue_Range);
    value_Gold_Range = MinMax(Gold_Range);
    value_Powder_Range = MinMax(Powder_Range);
    value_Potion_Range = MinMax(Potion_Range);
    // These two source lists lack the _Range suffix that their results carry, unlike the four
    // above.
    value_Arrow_Fire_Range = MinMax(Arrow_Fire);
    value_Arrow_Thunder_Range = MinMax(Arrow_Thunder);
}
