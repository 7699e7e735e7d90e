#pragma once

#include "gamedata/RowModel.h"

// A name for a group of encounters, and the places where it may stand for them.
struct OriginalGameData_Package : iOriginalGameData
{
    std::string id;
    bool checkBattle_AllChapter = false, useStoryEncounter = false, use_Reward_NextCounter = false;
    bool use_Reward_BattleReward = false, use_Site_encounterIDs = false;
    bool use_StaticSite_BeforeAndAfter = false, use_Area_DynamicSite = false;
    std::vector<std::string> encounters;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
