#pragma once

#include "gamedata/RowModel.h"

// One enemy of a spawn group. Waves name the groups.
struct OriginalGameData_StageSpawnInfo : iOriginalGameData
{
    std::string id; // the group; waves name it
    std::string enemyID;
    float x = 0, y = 0;
    std::vector<std::string> startState;
    float firstAttackTime = 0;

    // Made by Init.
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
