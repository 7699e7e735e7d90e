/*
 * Checks what a new run holds when it starts, with and without game modes. Start() takes the names
 * of the modes; one of them may choose another row of PlayerDataTable, and then the gifts and
 * costs of the modes are added to what that row gives. The tests set up small tables and read the
 * finished run.
 */
#include "TestRun.h"
#include "gamedata/OriginalGameData_PlayerData.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

static Texts Party(const UserDataManager& run)
{
    // Ids in the order of unitList, with repeats, so that a test can compare the whole party at
    // once.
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

    // "unknown" has no row: it stays in modeList but changes nothing and doesn't keep the modes
    // around it from working.
    UserDataManager& run = game.Start({"MODE_Hunt", "unknown", "MODE_Horn"});
    EXPECT_EQ(run.playerData->id, "hunters");
    EXPECT_EQ(UserDataManager::GetPlayerID({"MODE_Hunt"}), "hunters");
    EXPECT_EQ(UserDataManager::GetPlayerID({}), "player");
    EXPECT_EQ(run.modeList, (Texts{"MODE_Hunt", "unknown", "MODE_Horn"}));
    EXPECT_EQ(run.chapter, 2);
    EXPECT_EQ(Party(run), (Texts{"Bow", "Bow"}));
    EXPECT_EQ(run.hadUnitList, (Texts{"Bow"})) << "nobody of the run before";
    // 5 of the band less 20 of the mode would be -15, so it stops at 0.
    EXPECT_EQ(run.gold(), 0);
    EXPECT_EQ(run.powder(), 10);
    EXPECT_EQ(run.potion(), 5);
    // The row asks for 80 but allows 50 at most.
    EXPECT_EQ(run.fatigue(), 50);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("guard"), 5) << "one of the band, four of the mode";
    // The band's amount "no" isn't a number and adds nothing; the 3 come from the mode.
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("horn"), 3);
    // One from the band's tags and one from the mode's; "Hunt" and "hunt" are the same tag.
    EXPECT_EQ(run.GetTagCount("hunt"), 2);
    EXPECT_EQ(run.GetTagCount("plain"), 0);
    EXPECT_EQ(run.GetTagCount("#~Crown"), 1);
    EXPECT_EQ(run.GetTagCount("#~other"), 0);
    EXPECT_EQ(run.debug_allocDynamicEncounterList, (Texts{"fox"}));

    // Reset() goes back to the run without modes, so the chosen band goes too.
    run.Reset();
    EXPECT_EQ(run.playerData->id, "player");
    EXPECT_EQ(Party(run), (Texts{"sword"}));
}

TEST(Start, GameModesGiveAndTakeTogether)
{
    TestRun game;
    game.tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "skills": ["skill02"], "gold": 10, "powder": 10,
        "upgrades": ["blade", "1"], "relics": ["crown"]}])");
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "blade", "level": 1}, {"upgradeName": "blade", "level": 2},
        {"upgradeName": "flask", "level": 1, "stat_types": ["SKILL"], "stat_targets": ["skill02"],
         "stat_statnames": ["start_count_add"], "stat_values": ["1"]}])");
    // The band already has the crown and both relics exist once, so "@", which draws one, can only
    // give the map.
    game.tables.BuiltIn("RelicTable", R"([{"id": "crown", "onlyOne": true, "allowGetInGameMode": true},
        {"id": "map", "onlyOne": true, "allowGetInGameMode": true}])");
    game.tables.BuiltIn("GameModeTable", R"([
        {"id": "MODE_Poor", "uid": 1, "gold": -30, "powder": -30, "potion": -5, "Upgrades": ["blade"]},
        {"id": "MODE_Kind", "uid": 2, "gold": 25, "powder": 15, "potion": 1, "Upgrades": ["flask"]},
        {"id": "MODE_Smith", "uid": 3, "Upgrades": ["blade", "blade"], "relics": ["@"]}])");
    struct Case
    {
        Texts modes;
        int gold, powder, potions, blade;
    };
    // The modes are summed before anything is cut at 0, so their order doesn't matter: 10 - 30 +
    // 25 is 5 gold either way. Cut after each mode, Poor before Kind would leave 25. Powder comes
    // to 10 - 30 + 15, below zero, so it is 0.
    for (const Case& each : {
             // Poor raises the blade from the band's level 1 to 2 instead of setting it to 1.
             Case{{"MODE_Poor"}, 0, 0, 0, 2}, Case{{"MODE_Poor", "MODE_Kind"}, 5, 0, 0, 2},
             Case{{"MODE_Kind", "MODE_Poor"}, 5, 0, 0, 2},
             Case{{"MODE_Smith"}, 10, 10, 3, 2}, // there is no third level
         })
    {
        const UserDataManager& run = game.Start(each.modes);
        const std::string what = each.modes.front();
        EXPECT_EQ(run.gold(), each.gold) << what;
        EXPECT_EQ(run.powder(), each.powder) << what;
        EXPECT_EQ(run.potion(), each.potions) << what;
        EXPECT_EQ(run.GetUpgradeLv("blade"), each.blade) << what;
    }
    // Looks at the run of the last case, so MODE_Smith, which has the relic, must stay at the end
    // of the list.
    EXPECT_TRUE(game.run->hasRelic("map")) << "nothing is drawn that the band has";
}
