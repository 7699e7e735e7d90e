/*
 * Decides a reward's luck when it is made: amounts are rolled from the row's ranges and single
 * entries drawn from its lists, so later readers such as GetText see one fixed result. The run
 * isn't changed here; it is read to leave out units that can't join or aren't there to be taken.
 */
#include "runstate/PlayData_Reward.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "runstate/Pick.h"
#include "runstate/UserDataManager.h"

using Texts = std::vector<std::string>;

// Filters before drawing, so a unit that doesn't qualify can't use up the draw: from " a" and "b",
// where a fails the test, b is drawn. The trimmed id is what gets tested and returned.
template <class Holds>
static std::string PickUnit(const Texts& units, Holds holds)
{
    Texts able;
    for (const std::string& unit : units)
        if (std::string id(Trim(unit)); holds(id))
            able.push_back(id);
    return Pick(able);
}

PlayData_Reward::PlayData_Reward(std::string_view id)
    : originalGameDataID(id), originalGameData(OrEmptyRow(GameDataManager::Instance().GetRewardData(id, true)))
{
    const UserDataManager& run = *UserDataManager::sInstance;
    const OriginalGameData_Reward& row = *originalGameData;
    gold = row.value_Gold_Range.GetValueI();
    powder = row.value_Powder_Range.GetValueI();
    potion = row.value_Potion_Range.GetValueI();
    arrow_fire = row.value_Arrow_Fire_Range.GetValueI();
    arrow_thunder = row.value_Arrow_Thunder_Range.GetValueI();
    fatigue = row.value_Fatigue_Range.GetValueI();
    hpMulAllUnit = row.HpMulAllUnit;
    allUnitRevival = row.allUnitRevival;
    upgrades = row.Upgrades;
    relics = row.Relics;
    nextEncounter = Pick(row.nextEncounters);
    nextBattleEncounterSuccessReward = Pick(row.nextBattleRewards);
    nextBattleEncounterRunawyReward = Pick(row.nextRunawayBattleReward);
    AddRandomUnit = PickUnit(row.AddRandomUnit, [&](const std::string& unit) { return run.AbleGetUnit(unit); });
    RemoveRandomUnit = PickUnit(row.RemoveRandomUnit, [&](const std::string& unit) { return run.HasUnit(unit); });
    AddStaticSite = Pick(row.AddStaticSite);
    goChapter = Pick(row.goChapter);
    goNextChapter = Pick(row.goNextChapter);
}
