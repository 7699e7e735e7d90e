/*
 * Checks that a run survives being written as JSON and read back, also when tables have changed,
 * values are damaged or the save has an older form. Save() gathers the run and its party into a
 * SavedRun, Read() turns text into one, and Restore() puts it into the current run of a TestRun.
 * Some tests go through real JSON text, others change the SavedRun in between to get values that a
 * run wouldn't write itself.
 */
#include "SavedFields.h"
#include "TestRun.h"
#include "engine/services/Records.h"
#include "runstate/Saved_UserDataManager.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

// A save as its file holds it.
struct SavedRun
{
    Saved_UserDataManager run;
    std::vector<Saved_PlayData_Unit> units;

    // The member names are the keys in the JSON, as the texts below use them, so renaming one here
    // makes those texts unreadable.
    void ListFields(Fields& fields) { KEEP(fields, run, units); }
};

static std::string Save(TestRun& game)
{
    SavedRun saved;
    saved.run = game.run->GetSavedData();
    // The run's own record doesn't carry the soldiers; they are stored beside it in the order of
    // unitList.
    for (const auto& unit : game.run->unitList)
        saved.units.push_back(unit->GetSavedData());
    return WriteRecord(saved);
}

static bool Restore(TestRun& game, const SavedRun& saved)
{
    // Tags come second, and only after success: a refused save must not leave its tags in the run
    // that stays.
    bool done = game.run->SetSavedData(saved.run, saved.units);
    if (done)
        game.run->SetSavedData_Tag(saved.run);
    return done;
}

static SavedRun Read(const std::string& json)
{
    SavedRun saved;
    EXPECT_TRUE(ReadRecord(json, saved));
    return saved;
}

TEST(Saving, ARunComesBackOverChangedTables)
{
    TestRun game;
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "guard", "maxCount": 5}, {"id": "gone", "maxCount": 5}])");
    game.tables.BuiltIn("AppellationTable", R"([{"id": "Friend", "name": "n", "score_Tag": "x", "msgText": "+",
        "condition_HasTags": ["kind"]}])");
    game.tables.BuiltIn("DynamicCallStoryEncounterTable",
                        R"([{"encounterID": "fox"}, {"encounterID": "inn"}, {"encounterID": "inn"}])");
    UserDataManager& run = game.Start();
    // Nine soldiers in all, five of them in one row. Loading must bring back each of them and not
    // send the extra one to discardUnit.
    for (int i = 0; i < 5; ++i)
        game.Add("mage", 10 + i); // more than a row of four
    for (int i = 0; i < 4; ++i)
        game.Add("Bow", i);
    // The second mage, known by his 11 hp, gets a number above the others. The next soldier made
    // after loading must therefore get 41, or numbers could be given twice.
    run.unitList[1]->uniqueID = 40;
    run.SetPotion(1);
    run.SetArrow_fire(8);
    // Zero is a value of its own: it must not come back as the amount a run starts with.
    run.SetArrow_thunder(0);
    run.OnTag("kind");
    run.AddBattleSlotUnitAndCallCount("guard", 3);
    run.AddBattleSlotUnitAndCallCount("gone", 3);
    run.RegisterEncounter("mill", "ghost");
    run.Add_StartAreaAndLabelCheck_AddLabel("e", "need", "not", "add", 1, 2);
    // This is the second of two rows called "inn". The id alone doesn't tell them apart, so the 7
    // must not end up at the first one.
    run.dynamcCallStoryEncounterList[2]->executeCount = 7;
    run.chapter10BattleClear_NoDeadUnit = true;
    run.chapter = 3;
    std::string json = Save(game);

    // From here on the tables differ from those of the save: guard holds fewer, so 3 becomes 2,
    // and "gone" no longer exists, so its soldiers are dropped.
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "guard", "maxCount": 2}])");
    game.tables.BuiltIn("DynamicCallStoryEncounterTable",
                        R"([{"encounterID": "new"}, {"encounterID": "inn"}, {"encounterID": "inn"}])");
    // The saved party has mages and would meet this condition as soon as they are in. The mode
    // must still not be earned while the run is being put together.
    game.tables.BuiltIn("GameModeTable", R"([{"id": "MODE_Mages", "condition_tags": ["$unit:mage"]}])");
    UserDataManager& back = game.Start();
    ASSERT_TRUE(Restore(game, Read(json)));
    EXPECT_FALSE(GameModes::HasMode("MODE_Mages")) << "half a run must earn nothing";
    EXPECT_EQ(back.unitList.size(), 9u);
    EXPECT_TRUE(back.discardUnit.empty());
    EXPECT_EQ(back.GetUnitData(40)->hp(), 11);
    EXPECT_EQ(back.CreateUnit("sword")->uniqueID, 41);
    EXPECT_EQ(back.potion(), 1);
    EXPECT_EQ(back.arrow_fire(), 8);
    EXPECT_EQ(back.arrow_thunder(), 0);
    // Just "kind" is stored; the tag for the top title is worked out when asked for.
    EXPECT_EQ(back.tagDict.size(), 1u);
    EXPECT_EQ(back.GetTagCount("$topappellation:Friend"), 1);
    EXPECT_TRUE(back.addAppellationNoticeList.empty()) << "titles are told once";
    EXPECT_EQ(back.battleSlotDict.size(), 1u);
    EXPECT_EQ(back.GetBattleSlotUnitAndCallCount("guard"), 2);
    EXPECT_EQ(back.GetRegisterEncounter("mill"), "ghost");
    EXPECT_EQ(back.startAreaAndLabelCheck_AddLabelList.at(0).count_max, 2);
    EXPECT_EQ(back.dynamcCallStoryEncounterList[1]->executeCount, 0);
    EXPECT_EQ(back.dynamcCallStoryEncounterList[2]->executeCount, 7);
    EXPECT_TRUE(back.chapter10BattleClear_NoDeadUnit);
    EXPECT_EQ(back.chapter, 3);
}

TEST(Saving, EveryValueOfARunComesBack)
{
    // Numbers and letters vary, so that a value which lands in another field shows up in the
    // comparison at the end.
    const std::string values = R"({"mGold": 1, "mFood": 2, "mPowder": 3, "mFatigue": 4, "dischargeUnitCount": 5,
        "winningstreak_max": 6, "winningstreak_count": 7, "failcount": 8, "reviveUnitCnt": 9,
        "noExitBattleslot_fatigue": false, "noDamageUnit_fatigue": false, "chapter10battle_NoDeadNattleslot": true,
        "chapter10battle_NoDeadUnit": true, "chapter10battle_1waveclear": true,
        "chapter10BattleClear_8battleunit": true, "chapter10BattleClear_8nobattleunit": true,
        "playedAreaList": ["a"], "UpgradeLvDict": {"drill": 1}, "newAchievementList": [10], "getRelicCount": 11,
        "tagDict": {"b": 12}, "ReserveGetUnitList": ["c"], "hadUnitList": ["d"], "missingUnitList": ["e"],
        "dischargedUnitList": ["x"],
        "spiritUnitList": ["f"], "killBattleSlotUnitCountDict": {"g": 13}, "killEnemyTagCountDict": {"h": 14},
        "killBattleSlotUnitCountDict_lastBattle": {"g": 2},
        "ReserveGetRelicList": ["i"], "hadAndHasRelicList": ["j"], "chapter": 15, "visitSite": 16, "day": 17,
        "unitUpgradeHashCode": "k", "modeList": ["l"], "RegisterEncounterDict": {"m": "n"},
        "startAreaAndLabelCheck_ChangeSiteDataList":
            [{"encounter": "o", "needLabels": "p", "prohibitedLabels": "q", "siteID": "r"}],
        "startAreaAndLabelCheck_AddLabelList": [{"encounter": "s", "needLabels": "t", "prohibitedLabels": "u",
            "addLabels": "v", "count_min": 18, "count_max": 19}],
        "upgradeUnitLvDict": {"w": 1}})";
    // A field left at its default would compare equal even if it were never saved, so the text has
    // to set each one to something else. A field added to RunValues needs an entry above.
    ExpectEveryFieldOffDefault<RunValues>(values);

    TestRun game;
    // Loading drops upgrades that the table doesn't know, so "drill" needs a row to come back.
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "drill", "level": 1}])");
    game.Start();
    ASSERT_TRUE(Restore(game, Read(R"({"run": )" + values + "}")));
    RunValues back = game.run->GetSavedData();
    // Compared as parsed JSON, since the order of keys and the spacing mean nothing.
    EXPECT_EQ(nlohmann::json::parse(WriteRecord(back)), nlohmann::json::parse(values));
}

TEST(Saving, SoldiersOfAStoryWaitBesideTheParty)
{
    TestRun game;
    UserDataManager& run = game.Start();
    auto left = game.Add("Bow", 5);
    run.RemoveUnit(left->uniqueID, false);
    Saved_PlayData_Unit saved = left->GetSavedData();
    // He was saved while outside the party. The mark makes loading put him into
    // tmpUnitList_ForSaveData instead of unitList.
    EXPECT_TRUE(saved.noAdd);
    ASSERT_TRUE(run.SetSavedData({}, {saved}));
    EXPECT_TRUE(run.unitList.empty());
    EXPECT_EQ(run.tmpUnitList_ForSaveData.at(0)->hp(), 5);
}

TEST(Saving, DamagedSavesLoseOnlyWhatIsWrong)
{
    TestRun game;
    game.tables.BuiltIn("UpgradeTable",
                        R"([{"upgradeName": "drill", "level": 1}, {"upgradeName": "drill", "level": 2}])");
    UserDataManager& run = game.Start();
    game.Add("sword", 50);
    SavedRun saved = Read(Save(game));
    // Without a known player no run can be built, so this has to be found out before anything is
    // changed.
    saved.run.playerDataID = "nobody";
    EXPECT_FALSE(Restore(game, saved));
    EXPECT_EQ(run.unitList.size(), 1u) << "a run that can't be restored leaves this one as it is";

    saved.run.playerDataID = "player";
    saved.run.mGold = -5;
    // At the limit the next addition would overflow, so the loaded value must lie below it.
    saved.run.getRelicCount = kNoLimit; // nothing could be added to it
    saved.run.UpgradeLvDict = {{"drill", 5}, {"gone", 1}};
    saved.run.relicDict["gone"].originalGameDataID = "gone";
    saved.run.appellationList.resize(1);
    saved.run.appellationList[0].originalGameDataID = "gone";
    // Four units in the end: the first is good, the second repeats its number, the third has no
    // row in the table, and the fourth has a number that leaves no higher one. Only the first may
    // stay.
    saved.units.push_back(saved.units[0]); // the same number
    saved.units.push_back(saved.units[0]);
    saved.units[2].originalUnitDataID = "gone";
    saved.units[2].uniqueID = 7;
    saved.units.push_back(saved.units[0]);
    saved.units[3].uniqueID = kNoLimit;
    // Set after the copies were made; it is cut to the sword's 100.
    saved.units[0].mHP = 5000;
    EXPECT_TRUE(Restore(game, saved));
    ASSERT_EQ(run.unitList.size(), 1u);
    EXPECT_EQ(run.unitList[0]->hp(), 100);
    EXPECT_EQ(run.gold(), 0);
    EXPECT_LT(run.getRelicCount, kNoLimit);
    EXPECT_EQ(run.GetUpgradeLv("drill"), 2) << "the highest that there is now";
    EXPECT_EQ(run.UpgradeLvDict.size(), 1u);
    EXPECT_TRUE(run.relicDict.empty());
    EXPECT_TRUE(run.appellationList.empty());
    // Numbering goes on from the soldiers that were kept; had the dropped kNoLimit been counted,
    // the next number would overflow.
    EXPECT_GT(run.CreateUnit("Bow")->uniqueID, 0);
}

TEST(Saving, SavesOfTheFirstVersionsStillLoad)
{
    TestRun game;
    game.tables.BuiltIn("DynamicCallStoryEncounterTable", R"([{"encounterID": "fox"}, {"encounterID": "inn"}])");
    UserDataManager& run = game.Start();
    // Older keys: "potion" and "hp" stand directly in the record, "key" counts the encounters from
    // 1, so "2" is index 1, and "cnt" is the number that the next soldier gets. A playerDataID
    // that is absent is accepted, unlike one that is unknown.
    SavedRun saved = Read(R"({"run": {"mGold": 7, "potion": 2, "tagDict": {"@a": 2, "b": -1},
        "dynamcCallStoryEncounterList": [{"key": "2", "executeCount": 3}]},
        "units": [{"uniqueID": 12, "originalUnitDataID": "Bow", "hp": 3, "cnt": 15}]})");
    ASSERT_TRUE(Restore(game, saved));
    EXPECT_EQ(run.gold(), 7);
    EXPECT_EQ(run.arrow_fire(), 4) << "what a run starts with";
    // Tag counts may be negative and must not be raised to 0.
    EXPECT_EQ(run.GetTagCount("b"), -1);
    EXPECT_EQ(run.dynamcCallStoryEncounterList[1]->executeCount, 3);
    EXPECT_EQ(run.GetUnitData(12)->hp(), 3);
    EXPECT_EQ(run.CreateUnit("Bow")->uniqueID, 15);
}
