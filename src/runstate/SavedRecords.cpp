#include "engine/services/Records.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_UserDataManager.h"
#include "runstate/Saved_Window_StoryEncounter.h"

// The form of a saved run. Names are never changed; what is added must be able to be absent.

void Saved_UserDataManager::ListFields(Fields& fields)
{
    fields("playerDataID", playerDataID)("mGold", mGold)("mFood", mFood)("mPowder", mPowder)("potion", potion);
    fields("mFatigue", mFatigue)("dischargeUnitCount", dischargeUnitCount)("winningstreak_max", winningstreak_max);
    fields("winningstreak_count", winningstreak_count)("failcount", failcount)("reviveUnitCnt", reviveUnitCnt);
    fields("noExitBattleslot_fatigue", noExitBattleslot_fatigue)("noDamageUnit_fatigue", noDamageUnit_fatigue);
    fields("chapter10battle_NoDeadNattleslot", chapter10battle_NoDeadNattleslot);
    fields("chapter10battle_NoDeadUnit", chapter10battle_NoDeadUnit);
    fields("chapter10battle_1waveclear", chapter10battle_1waveclear);
    fields("chapter10BattleClear_8battleunit", chapter10BattleClear_8battleunit);
    fields("chapter10BattleClear_8nobattleunit", chapter10BattleClear_8nobattleunit);
    fields("playedAreaList", playedAreaList)("unitList", unitList)("UpgradeLvDict", UpgradeLvDict);
    fields("battleSlotDict", battleSlotDict)("relicDict", relicDict)("appellationList", appellationList);
    fields("newAchievementList", newAchievementList)("getRelicCount", getRelicCount)("tagDict", tagDict);
    fields("dynamcCallStoryEncounterList", dynamcCallStoryEncounterList);
    fields("ReserveGetUnitList", ReserveGetUnitList)("hadUnitList", hadUnitList);
    fields("missingUnitList", missingUnitList)("spiritUnitList", spiritUnitList);
    fields("killBattleSlotUnitCountDict", killBattleSlotUnitCountDict);
    fields("killEnemyTagCountDict", killEnemyTagCountDict)("ReserveGetRelicList", ReserveGetRelicList);
    fields("hadAndHasRelicList", hadAndHasRelicList)("chapter", chapter)("visitSite", visitSite)("day", day);
    fields("unitUpgradeHashCode", unitUpgradeHashCode)("modeList", modeList);
    fields("RegisterEncounterDict", RegisterEncounterDict);
    fields("startAreaAndLabelCheck_ChangeSiteDataList", startAreaAndLabelCheck_ChangeSiteDataList);
    fields("startAreaAndLabelCheck_AddLabelList", startAreaAndLabelCheck_AddLabelList);
    fields("upgradeUnitLvDict", upgradeUnitLvDict)("arrow_fire", arrow_fire)("arrow_thunder", arrow_thunder);
    fields("topAppellationHistoryList", topAppellationHistoryList)("DevCreateDate", DevCreateDate);
}

void StartAreaAndLabelCheck_ChangeSiteData::ListFields(Fields& fields)
{
    fields("encounter", encounter)("needLabels", needLabels)("prohibitedLabels", prohibitedLabels)("siteID", siteID);
}

void StartAreaAndLabelCheck_AddLabel::ListFields(Fields& fields)
{
    fields("encounter", encounter)("needLabels", needLabels)("prohibitedLabels", prohibitedLabels);
    fields("addLabels", addLabels)("count_min", count_min)("count_max", count_max);
}

void Saved_PlayData_Unit::ListFields(Fields& fields)
{
    fields("uniqueID", uniqueID)("originalUnitDataID", originalUnitDataID)("militiaPios", militiaPios)("hp", hp);
    fields("upgradeLv", upgradeLv)("cnt", cnt)("noAdd", noAdd)("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_BattleSlot::ListFields(Fields& fields)
{
    fields("originalDataID", originalDataID)("uniqueID", uniqueID)("mUnitCount", mUnitCount)("callCount", callCount);
    fields("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_Relic::ListFields(Fields& fields)
{
    fields("originalGameDataID", originalGameDataID)("count", count)("newMark", newMark);
    fields("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_Appellation::ListFields(Fields& fields)
{
    fields("originalGameDataID", originalGameDataID)("count", count)("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_DynamicCallStoryEncounter::ListFields(Fields& fields)
{
    fields("key", key)("executeCount", executeCount)("encounterID", encounterID);
    fields("wait_BeforeProbCheck", wait_BeforeProbCheck)("wait_MoveCount", wait_MoveCount);
    fields("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_Store::ListFields(Fields& fields)
{
    fields("BG", BG)("originalGameDataID", originalGameDataID)("productList", productList);
    fields("battleSlotProductList", battleSlotProductList)("buyUnit_CostMulRange", buyUnit_CostMulRange);
    fields("buyUnitList", buyUnitList)("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_StoreProduct::ListFields(Fields& fields)
{
    fields("battleSlotProduct", battleSlotProduct)("product", product)("product_buycount", product_buycount);
    fields("product_cost", product_cost)("product_sellcost", product_sellcost)("DevCreateDate", DevCreateDate);
}

void Saved_PlayData_Place::ListFields(Fields& fields)
{
    fields("originalGameDataID", originalGameDataID);
    fields("button1Text", button1Text)("button2Text", button2Text)("button3Text", button3Text);
    fields("button4Text", button4Text)("button1Image", button1Image)("button2Image", button2Image);
    fields("button3Image", button3Image)("button4Image", button4Image)("button1EncounterID", button1EncounterID);
    fields("button2EncounterID", button2EncounterID)("button3EncounterID", button3EncounterID);
    fields("button4EncounterID", button4EncounterID);
    fields("button1_beforeEncounterList", button1_beforeEncounterList);
    fields("button2_beforeEncounterList", button2_beforeEncounterList);
    fields("button3_beforeEncounterList", button3_beforeEncounterList);
    fields("button4_beforeEncounterList", button4_beforeEncounterList)("DevCreateDate", DevCreateDate);
}

void Saved_Window_StoryEncounter::ListFields(Fields& fields)
{
    fields("selectRelicDict", selectRelicDict)("selectUnitDict", selectUnitDict);
    fields("selectSpiritUnitDict", selectSpiritUnitDict)("pickUnitList", pickUnitList);
    fields("selectSiteList", selectSiteList)("DevCreateDate", DevCreateDate);
}
