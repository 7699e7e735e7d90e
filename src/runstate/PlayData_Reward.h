#pragma once

#include "gamedata/OriginalGameData_Reward.h"
#include "runstate/RowValues.h"

// A reward with its luck decided. Whoever applies it notes the soldiers it touched, for the text.
struct PlayData_Reward
{
    explicit PlayData_Reward(std::string_view id);

    std::string GetText(std::string_view text2 = {}) const; // empty: the row's own text

    ROW_VALUES(originalGameData, AddTags, SubTags, OnTags, OffTags, AddUnits, RemoveUnits, DeadRandomUnit, BattleSlots,
               ChangePlaceButton1, ChangePlaceButton2, ChangePlaceButton3, ChangePlaceButton4, SupportBattle_Arrow,
               rewardWindowType)

    std::string originalGameDataID;
    TableRow<OriginalGameData_Reward> originalGameData; // never null

    // Losses are below 0; for fatigue the other way round
    int gold = 0, powder = 0, potion = 0, fatigue = 0, arrow_fire = 0, arrow_thunder = 0;
    float hpMulAllUnit = 0;
    bool allUnitRevival = false;
    std::vector<std::string> upgrades, relics;

    // Drawn from the row's lists; empty: none
    std::string AddRandomUnit, RemoveRandomUnit, AddStaticSite;
    std::string nextEncounter, nextBattleEncounterSuccessReward, nextBattleEncounterRunawyReward;
    std::string goChapter, goNextChapter;

    std::vector<std::string> unitTagIDList; // the soldiers it touched, in that order
};
