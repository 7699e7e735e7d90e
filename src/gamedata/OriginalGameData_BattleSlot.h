#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eBattleSlotPosStandard, NONE, X_LEFTX, X_RIGHT, X_ZERO, X_AUTO, X_ENEMYLEFTX)

// A slot from which soldiers are called into a battle.
struct OriginalGameData_BattleSlot : iOriginalGameData
{
    std::string id;
    bool accumulate = true; // gathers soldiers; else each call brings maxCount new ones
    std::string unitID, icon, icon2, text, desc;
    int maxCount = 99;
    bool fastAttack = false;

    // Where the soldiers appear
    std::vector<int> posList; // pairs of x and y
    bool autoRange = false, limitBoundaryY = false;
    eBattleSlotPosStandard standardPosX{};

    // What ends the arrival scene, and its pace
    bool stopSpawnDirection_arriveProjectile = false, stopSpawnDirection_noRush = false;
    bool stopSpawnDirection_attack = false;
    float stopSpawnDirection_Time = 0, stopSpawnDirection_MeetUnitX = kNotSet;
    bool stopSpawnDirection_AllDead = false;
    float direcitonAnimTimeScale = 1, direcitonMoveScale = 1;
    bool rushAnim_spawn = false;

    // Losses: groups of (wounded from, to, fewest, most)
    std::vector<int> deadCountInBattles, exitCountInBattles;

    // Seconds between calls
    float coolTime = 0;
    float startCoolTime = -1; // below 0 like coolTime

    std::string sound;
    int warningCount = 0; // what the story window says about the slot
    std::string warningCountText;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
