#pragma once

#include "engine/core/OrderedMap.h"
#include "runstate/StartAreaAndLabelCheck.h"

#include <string>
#include <vector>

// What a run and its saved form share: one assignment saves it, and one restores it. Ids are those of the tables. A new
// value needs its line here and its name in ListFields (SavedRun.cpp).
struct RunValues
{
    std::vector<std::string> modeList; // the game modes chosen for this run

    // Where it has come to
    int chapter = 1, visitSite = 0, day = -1;
    std::vector<std::string> playedAreaList;

    // Resources. Potions and arrows are the uses left of their skills.
    int mGold = 0, mFood = 0, mPowder = 0, mFatigue = 0;

    // Soldiers
    std::vector<std::string> hadUnitList, missingUnitList, spiritUnitList; // who ever joined, went away, fell
    std::vector<std::string> ReserveGetUnitList;                           // promised by a story
    OrderedMap<std::string, int> upgradeUnitLvDict;                        // soldier → level of new ones
    int dischargeUnitCount = 0, reviveUnitCnt = 0;
    std::vector<std::string> dischargedUnitList; // who went with a goodbye, and hasn't come back
    std::string unitUpgradeHashCode;             // what the upgrade screen showed last
    OrderedMap<std::string, int> killBattleSlotUnitCountDict;
    OrderedMap<std::string, int> killBattleSlotUnitCountDict_lastBattle; // who died in it
    OrderedMap<std::string, int> UpgradeLvDict;

    // Relics
    std::vector<std::string> hadAndHasRelicList, ReserveGetRelicList;
    int getRelicCount = 0; // those of the start don't count

    // Tags and deeds
    OrderedMap<std::string, int> tagDict;
    std::vector<int> newAchievementList;

    // Battles
    OrderedMap<std::string, int> killEnemyTagCountDict;
    int winningstreak_max = 0, winningstreak_count = 0, failcount = 0;
    bool noExitBattleslot_fatigue = true, noDamageUnit_fatigue = true;
    bool chapter10BattleClear_NoDeadNattleslot = false, chapter10BattleClear_NoDeadUnit = false;
    bool chapter10BattleClear_1waveclear = false, chapter10BattleClear_8battleunit = false;
    bool chapter10BattleClear_8nobattleunit = false;

    // Encounters to come
    OrderedMap<std::string, std::string> RegisterEncounterDict; // location → encounter
    std::vector<StartAreaAndLabelCheck_ChangeSiteData> startAreaAndLabelCheck_ChangeSiteDataList;
    std::vector<StartAreaAndLabelCheck_AddLabel> startAreaAndLabelCheck_AddLabelList;

    void ListFields(Fields& fields);
};
