#pragma once

#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/StartAreaAndLabelCheck.h"

#include <optional>

// The run state as it is saved. The soldiers themselves are in a list beside it.
struct Saved_UserDataManager
{
    std::string playerDataID = "player";
    int mGold = 0, mFood = 0, mPowder = 0, potion = 0, mFatigue = 0;
    int dischargeUnitCount = 0, winningstreak_max = 0, winningstreak_count = 0, failcount = 0, reviveUnitCnt = 0;
    bool noExitBattleslot_fatigue = true, noDamageUnit_fatigue = true;
    bool chapter10battle_NoDeadNattleslot = false, chapter10battle_NoDeadUnit = false;
    bool chapter10battle_1waveclear = false, chapter10BattleClear_8battleunit = false;
    bool chapter10BattleClear_8nobattleunit = false;
    std::vector<std::string> playedAreaList;
    std::vector<int> unitList; // the party's ids, for whoever reads a save by eye
    OrderedMap<std::string, int> UpgradeLvDict;
    OrderedMap<std::string, Saved_PlayData_BattleSlot> battleSlotDict;
    OrderedMap<std::string, Saved_PlayData_Relic> relicDict;
    std::vector<Saved_PlayData_Appellation> appellationList;
    std::vector<int> newAchievementList;
    int getRelicCount = 0;
    OrderedMap<std::string, int> tagDict;
    std::vector<Saved_PlayData_DynamicCallStoryEncounter> dynamcCallStoryEncounterList;
    std::vector<std::string> ReserveGetUnitList, hadUnitList, missingUnitList, spiritUnitList;
    OrderedMap<std::string, int> killBattleSlotUnitCountDict, killEnemyTagCountDict;
    std::vector<std::string> ReserveGetRelicList, hadAndHasRelicList;
    int chapter = 0, visitSite = 0, day = -1;
    std::string unitUpgradeHashCode;
    std::vector<std::string> modeList;
    OrderedMap<std::string, std::string> RegisterEncounterDict;
    std::vector<StartAreaAndLabelCheck_ChangeSiteData> startAreaAndLabelCheck_ChangeSiteDataList;
    std::vector<StartAreaAndLabelCheck_AddLabel> startAreaAndLabelCheck_AddLabelList;
    OrderedMap<std::string, int> upgradeUnitLvDict;

    // Absent in the saves of the first versions
    std::optional<int> arrow_fire, arrow_thunder;
    std::optional<std::vector<std::string>> topAppellationHistoryList;

    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
