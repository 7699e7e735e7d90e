#pragma once

#include "gamedata/RowModel.h"

// A slot from which soldiers are called into a battle.
struct OriginalGameData_BattleSlot : iOriginalGameData
{
    std::string id;
    bool accumulate = true;
    std::string unitID, icon, icon2, text, desc;
    std::vector<int> posList;
    int maxCount = 99;
    bool fastAttack = false, autoRange = false, limitBoundaryY = false;
    eBattleSlotPosStandard standardPosX{};
    bool stopSpawnDirection_arriveProjectile = false, stopSpawnDirection_noRush = false;
    bool stopSpawnDirection_attack = false;
    float stopSpawnDirection_Time = 0, stopSpawnDirection_MeetUnitX = kNotSet;
    bool stopSpawnDirection_AllDead = false;
    float direcitonAnimTimeScale = 1, direcitonMoveScale = 1;
    bool rushAnim_spawn = false;
    std::vector<int> deadCountInBattles, exitCountInBattles;
    float coolTime = 0, startCoolTime = -1;
    int warningCount = 0;
    std::string warningCountText, sound;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
