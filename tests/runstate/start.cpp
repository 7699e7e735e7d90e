#include "TestRun.h"
#include "gamedata/OriginalGameData_PlayerData.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

static Texts Party(const UserDataManager& run)
{
    Texts ids;
    for (const auto& unit : run.unitList)
        ids.push_back(unit->originalUnitDataID);
    return ids;
}

TEST(Start, GameModesSetUpARunOfTheirOwn)
{
    TestRun game;
    game.tables.BuiltIn("PlayerDataTable", R"([
        {"id": "player", "militias": ["sword"], "battleSlots": ["guard", "2"], "tags": ["plain"], "gold": 99},
        {"id": "hunters", "skills": ["skill02"], "startChapter": 2, "archers": ["Bow", "Bow"], "gold": 5, "powder": 6,
         "fatigueMax": 50, "fatigue": 80, "tags": ["Hunt"], "battleSlots": ["guard", "1", "horn", "no"],
         "debug_allocDynamicEncounter": ["fox"]}])");
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "guard", "maxCount": 5}, {"id": "horn", "accumulate": false}])");
    game.tables.BuiltIn("GameModeTable", R"([
        {"id": "MODE_Hunt", "uid": 1, "setPlayerDataID": "hunters", "addTags": ["Hunt"], "gold": -20, "potion": 2},
        {"id": "MODE_Horn", "uid": 2, "powder": 4, "battleSlots": ["horn", "3", "guard", "4"]}])");
    game.tables.BuiltIn("AchievementTable", R"([{"id": "Crown", "logcode": 1}, {"id": "other", "logcode": 2}])");
    game.clearedAchievement = "Crown";

    UserDataManager& run = game.Start({"MODE_Hunt", "unknown", "MODE_Horn"});
    EXPECT_EQ(run.playerData->id, "hunters");
    EXPECT_EQ(UserDataManager::GetPlayerID({"MODE_Hunt"}), "hunters");
    EXPECT_EQ(UserDataManager::GetPlayerID({}), "player");
    EXPECT_EQ(run.modeList, (Texts{"MODE_Hunt", "unknown", "MODE_Horn"}));
    EXPECT_EQ(run.chapter, 2);
    EXPECT_EQ(Party(run), (Texts{"Bow", "Bow"}));
    EXPECT_EQ(run.hadUnitList, (Texts{"Bow"})) << "nobody of the run before";
    EXPECT_EQ(run.gold(), 0);
    EXPECT_EQ(run.powder(), 10);
    EXPECT_EQ(run.potion(), 5);
    EXPECT_EQ(run.fatigue(), 50);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("guard"), 1) << "the player data has the last word";
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("horn"), 3);
    EXPECT_EQ(run.GetTagCount("hunt"), 2);
    EXPECT_EQ(run.GetTagCount("plain"), 0);
    EXPECT_EQ(run.GetTagCount("#~Crown"), 1);
    EXPECT_EQ(run.GetTagCount("#~other"), 0);
    EXPECT_EQ(run.debug_allocDynamicEncounterList, (Texts{"fox"}));

    run.Reset();
    EXPECT_EQ(run.playerData->id, "player");
    EXPECT_EQ(Party(run), (Texts{"sword"}));
}
