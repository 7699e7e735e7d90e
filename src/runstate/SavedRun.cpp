#include "engine/services/Records.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_UserDataManager.h"
#include "runstate/Saved_Window_StoryEncounter.h"

// The form of a saved run. Names are never changed; what is added must be able to be absent.

void RunValues::ListFields(Fields& fields)
{
    KEEP(fields, mGold, mFood, mPowder, mFatigue, dischargeUnitCount, winningstreak_max, winningstreak_count, failcount,
         reviveUnitCnt, noExitBattleslot_fatigue, noDamageUnit_fatigue);
    fields("chapter10battle_NoDeadNattleslot", chapter10BattleClear_NoDeadNattleslot);
    fields("chapter10battle_NoDeadUnit", chapter10BattleClear_NoDeadUnit);
    fields("chapter10battle_1waveclear", chapter10BattleClear_1waveclear);
    KEEP(fields, chapter10BattleClear_8battleunit, chapter10BattleClear_8nobattleunit, playedAreaList, UpgradeLvDict,
         newAchievementList, getRelicCount, tagDict, ReserveGetUnitList, hadUnitList, missingUnitList, spiritUnitList,
         killBattleSlotUnitCountDict, killBattleSlotUnitCountDict_lastBattle, killEnemyTagCountDict,
         ReserveGetRelicList, hadAndHasRelicList, chapter, visitSite, day, unitUpgradeHashCode, modeList,
         RegisterEncounterDict, startAreaAndLabelCheck_ChangeSiteDataList, startAreaAndLabelCheck_AddLabelList,
         upgradeUnitLvDict, dischargedUnitList);
}

void Saved_UserDataManager::ListFields(Fields& fields)
{
    RunValues::ListFields(fields);
    KEEP(fields, playerDataID, potion, unitList, discardUnit, battleSlotDict, relicDict, appellationList,
         dynamcCallStoryEncounterList, arrow_fire, arrow_thunder, topAppellationHistoryList, DevCreateDate);
}

void StartAreaAndLabelCheck_ChangeSiteData::ListFields(Fields& fields)
{
    KEEP(fields, encounter, needLabels, prohibitedLabels, siteID);
}

void StartAreaAndLabelCheck_AddLabel::ListFields(Fields& fields)
{
    KEEP(fields, encounter, needLabels, prohibitedLabels, addLabels, count_min, count_max);
}

void Saved_PlayData_Unit::ListFields(Fields& fields)
{
    KEEP(fields, uniqueID, originalUnitDataID)("militiaPios", militiaPos)("hp", mHP);
    KEEP(fields, upgradeLv, cnt, noAdd, DevCreateDate);
}

void Saved_PlayData_BattleSlot::ListFields(Fields& fields)
{
    KEEP(fields, originalDataID, uniqueID, mUnitCount, callCount, DevCreateDate);
}

void Saved_PlayData_Relic::ListFields(Fields& fields)
{
    KEEP(fields, originalGameDataID, count, newMark, DevCreateDate);
}

void Saved_PlayData_Appellation::ListFields(Fields& fields) { KEEP(fields, originalGameDataID, count, DevCreateDate); }

void Saved_PlayData_DynamicCallStoryEncounter::ListFields(Fields& fields)
{
    KEEP(fields, key, executeCount, encounterID, wait_BeforeProbCheck, wait_MoveCount, DevCreateDate);
}

void Saved_PlayData_Store::ListFields(Fields& fields)
{
    KEEP(fields, BG, originalGameDataID, productList, battleSlotProductList, buyUnit_CostMulRange, buyUnitList,
         DevCreateDate);
}

void Saved_PlayData_StoreProduct::ListFields(Fields& fields)
{
    KEEP(fields, battleSlotProduct, product, product_buycount, product_cost, product_sellcost, DevCreateDate);
}

void Saved_PlayData_Place::ListFields(Fields& fields)
{
    KEEP(fields, originalGameDataID, button1Text, button2Text, button3Text, button4Text, button1Image, button2Image,
         button3Image, button4Image, button1EncounterID, button2EncounterID, button3EncounterID, button4EncounterID,
         button1_beforeEncounterList, button2_beforeEncounterList, button3_beforeEncounterList,
         button4_beforeEncounterList, DevCreateDate);
}

void BattleNotes::SlotLoss::ListFields(Fields& fields) { KEEP(fields, battleSlotID, text, wounded, dead); }

void Saved_Window_StoryEncounter::ListFields(Fields& fields)
{
    KEEP(fields, selectRelicDict, selectUnitDict, selectSpiritUnitDict, pickUnitList, selectSiteList, DevCreateDate,
         killedUnits, battleSlotBadDetails, fallenUnits);
}
