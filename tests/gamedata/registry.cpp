/*
 * Checks how GameDataManager loads tables, links their rows and answers lookups. A test writes its
 * tables through TestTables, loads them, and asks the getters for rows or looks for misses in the
 * captured log. Where an answer depends on the running game, a TestGame registers itself as the
 * host, and the test changes its variables between lookups. Changes to a table or to the player's
 * table replacements show only after the next load.
 */
#include "TestTables.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

// A running game in a few variables.
struct TestGame : GameDataHost
{
    // The destructor of TestTables takes the host away again, so a TestGame is used together with
    // a TestTables.
    TestGame() { SetGameDataHost(this); }

    bool HasRunController() const override { return true; }
    // Names one stage as the last played, which the package tests use to have it left out.
    bool CheckLastPlayedStageSpawn(std::string_view id) const override { return id == lastStage; }
    // Compares only the first wanted label, and an empty list fits everywhere. The site isn't
    // read, which lets a test pass a pointer that is no real site.
    bool CheckLabel(const PlayData_SiteInArea&, const Texts& has, const Texts&) const override
    {
        return has.empty() || has.front() == label;
    }
    bool HasRunState() const override { return true; }
    int Chapter() const override { return chapter; }
    // Only the term "tag" has a count, so any other term counts as absent.
    int GetTagCount(const CountedTerm& term) const override { return term.term == "tag" ? tagCount : 0; }
    bool HasStoryWindow() const override { return true; }
    // Counts the calls, so that a test can tell a restart of the story from a plain reload.
    void InitInk() override { ++storyStarts; }

    std::string lastStage, label;
    int chapter = 3, tagCount = 0, storyStarts = 0;
};

TEST(Registry, AReloadSwapsTablesAndLeavesOldRowsToTheirHolders)
{
    TestTables tables;
    // The names in tableChange go in pairs, a table and its replacement. SkillTable.txt in "hard"
    // has no partner and is ignored, which leaves one entry in changeTableDict.
    tables.BuiltIn("PlayerDataTable", R"([{"id": "player"},
        {"id": "hard", "tableChange": ["UnitTable.txt", "UnitTable_Hard.txt", "SkillTable.txt"]},
        {"id": "outside", "tableChange": ["UnitTable.txt", "../UnitTable.txt"]},
        {"id": "selfish", "tableChange": ["PlayerDataTable.txt", "UnitTable_Hard.txt"]}])");
    tables.BuiltIn("UnitTable", R"([{"id": "Unit_Noel", "hp": 10}])");
    tables.Cached("UnitTable_Hard", R"([{"id": "Unit_Noel", "hp": 5}])");
    GameDataManager& data = tables.Load();
    // Kept across the reload on purpose: the holder must still read hp 10 after the registry has
    // moved on to the row with hp 5.
    auto held = data.GetUnitData("Unit_Noel", true);

    data.SetPlayerID("hard");
    EXPECT_EQ(data.changeTableDict.size(), 1u);
    tables.Load();
    EXPECT_EQ(data.GetUnitData("Unit_Noel", true)->hp, 5);
    EXPECT_EQ(held->hp, 10);

    // A replacement with a path in its name is refused, so GetTable gives back the table's own
    // name and the next load returns to hp 10.
    data.SetPlayerID("outside");
    EXPECT_EQ(data.GetTable("UnitTable.txt"), "UnitTable.txt");
    tables.Load();
    EXPECT_EQ(data.GetUnitData("Unit_Noel", true)->hp, 10);

    data.SetPlayerID("selfish"); // player data are never replaced
    EXPECT_TRUE(tables.Load().GetPlayerData("player", true));
}

TEST(Registry, ATableWithoutRowsTextKeepsItsRowsAndAnEmptyListEmptiesIt)
{
    TestTables tables;
    tables.Cached("UnitTable", R"([{"id": "a"}])");
    EXPECT_EQ(tables.Load().unitList.size(), 1u);
    // Text that breaks off isn't taken for an empty table, so the row of the load before stays.
    // Only a proper empty list removes it.
    tables.Cached("UnitTable", "[   ");
    EXPECT_EQ(tables.Load().unitList.size(), 1u);
    tables.Cached("UnitTable", "[]");
    EXPECT_EQ(tables.Load().unitList.size(), 0u);
}

TEST(Registry, ASpoiltFileOfTheCacheCountsAsMissing)
{
    // The last text has 16 bytes, exactly one AES block, so its length alone doesn't give it away.
    for (const char* spoilt : {"", "no cipher at all", "0123456789abcdef"})
    {
        TestTables tables;
        tables.BuiltIn("UnitTable", R"([{"id": "built-in"}])");
        GameDataManager& data = GameDataManager::Instance();
        data.SaveGameDataTable("UnitTable", "2024-01-01", R"([{"id": "downloaded"}])");
        EXPECT_TRUE(tables.Load().GetUnitData("downloaded", false));

        // Written past FileHelper, because Cached would encrypt the text and make it a valid file.
        WriteFileAtomically(FileHelper::pathForDocumentsGamedataFile("UnitTable.txt"), spoilt);
        // The downloaded row was preferred while its file could be read. Now the built-in table
        // takes its place.
        EXPECT_TRUE(tables.Load().GetUnitData("built-in", false));
        data.RefreshGameDataTableList();
        EXPECT_TRUE(data.gameDataTableList.empty()); // so the next update fetches it
    }
}

TEST(Registry, StancesHangInTheirActors)
{
    TestTables tables;
    tables.BuiltIn("UnitTable", R"([{"id": "Unit_Noel"}])");
    // The state is matched whatever its case: "rush" is found as RUSH. A row for an unknown unit
    // stays in unitStateDict under its unit and state.
    tables.BuiltIn("UnitStateTable", R"([{"unitID": "Unit_Noel", "enum_state": "rush", "attackMul": 2},
        {"unitID": "nobody", "enum_state": "RUSH"}])");
    GameDataManager& data = tables.Load();
    EXPECT_EQ(data.GetUnitStateData("Unit_Noel", eUnitState_Type::RUSH, true)->attackMul, 2);
    EXPECT_TRUE(data.unitStateDict.contains("nobody_RUSH"));
    EXPECT_FALSE(data.GetUnitStateData("Unit_Noel", eUnitState_Type::SHIELD, true));
    EXPECT_EQ(tables.log.Count("unitstate data를 찾을 수 없음 - Unit_Noel_SHIELD"), 1);
    // The flag is false, yet the unknown unit is logged, unlike a missing stance of a known unit,
    // which the tests ask for with true when they want the line.
    EXPECT_FALSE(data.GetUnitStateData("Unit_X", eUnitState_Type::RUSH, false));
    EXPECT_EQ(tables.log.Count("unit data를 찾을 수 없음 - Unit_X"), 1);
}

// One row for a kind of soldiers, or for all; who has his own keeps that one, and everybody his skin.
TEST(Registry, StancesAreSharedByAKindOfSoldiers)
{
    TestTables tables;
    tables.BuiltIn("UnitTable", R"([{"id": "bow", "enum_type": "ARCHER"}, {"id": "crossbow", "enum_type": "ARCHER"},
                                    {"id": "sword", "enum_type": "MILITIA"}])");
    // The nearest row wins. For BACK, sword gets 1 from ALL, bow gets 2 from ARCHER, and crossbow
    // keeps its own 3. The skin of bow comes from its own DEFAULT row, though its BACK row is
    // shared.
    tables.BuiltIn("UnitStateTable", R"([{"unitID": "ALL", "enum_state": "BACK", "attackAdd": 1},
        {"unitID": "ARCHER", "enum_state": "BACK", "attackAdd": 2},
        {"unitID": "ARCHER", "enum_state": "SHIELD"},
        {"unitID": "bow", "enum_state": "DEFAULT", "animSkinName": "green"},
        {"unitID": "crossbow", "enum_state": "BACK", "attackAdd": 3}])");
    GameDataManager& data = tables.Load();
    const auto back = [&](const char* unit) { return data.GetUnitStateData(unit, eUnitState_Type::BACK, true); };
    EXPECT_EQ(back("sword")->attackAdd, 1);
    EXPECT_EQ(back("bow")->attackAdd, 2);
    EXPECT_EQ(back("bow")->animSkinName, "green");
    EXPECT_EQ(back("crossbow")->attackAdd, 3);
    // SHIELD exists only for ARCHER, and sword is MILITIA, so there is nothing to fall back on.
    EXPECT_FALSE(data.GetUnitStateData("sword", eUnitState_Type::SHIELD, false));
}

TEST(Registry, MissesAreLoggedWithTheirKey)
{
    TestTables tables;
    tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "bow", "level": 1}, {"upgradeName": "bow", "level": 5}])");
    GameDataManager& data = tables.Load();
    // The highest level counts, not the number of rows: two rows with levels 1 and 5 give 5.
    EXPECT_EQ(data.GetUpgradeMaxLevel("bow", true), 5);
    // An empty id finds nothing but isn't logged, even with the flag set. With the flag false, as
    // for the store below, a real id stays silent too.
    data.GetStageData("", true);
    EXPECT_EQ(tables.log.Count("stage data"), 0);
    data.GetStageData("s9", true);
    data.GetStoreData("s9", false);
    // Two different lines tell the cases apart: a known upgrade without that level, and an upgrade
    // that isn't known at all.
    data.GetUpgradeData("bow", 9, true);
    data.GetUpgradeData("axe", 1, true);
    // The first argument chooses the side, and it shows in the logged key as enemy_7. A lookup by
    // number is logged with uid: in front.
    data.GetMarchUnitAndEnemy(true, "7", true);
    data.GetUnitData(12, true);
    for (const char* line : {"stage data를 찾을 수 없음 - s9", "upgrade data를 찾을 수 없음2 - bow 9",
                             "upgrade data를 찾을 수 없음1 - axe 1", "marchUnitAndEnemy data를 찾을 수 없음 - enemy_7",
                             "unit data를 찾을 수 없음 - uid:12"})
        EXPECT_EQ(tables.log.Count(line), 1) << line;
    EXPECT_EQ(tables.log.Count("store data"), 0);
}

TEST(Registry, SitesTakeOverTheEncountersOfOthers)
{
    TestTables tables;
    // Copies are followed through other sites and matched whatever their case. Site a keeps
    // "first", goes through b to c, and gets "x" and then the contents of pack without the empty
    // entry: first, x, y, z.
    tables.BuiltIn("SiteTable", R"([
        {"id": "a", "encounterIDs": ["first", "$CopyOtherSite:b"]},
        {"id": "b", "encounterIDs": ["$copyothersite:c"]},
        {"id": "c", "encounterIDs": ["x", "pack"]},
        {"id": "loop", "encounterIDs": ["$copyothersite:loop", "y"]},
        {"id": "lost", "encounterIDs": ["$copyothersite:nowhere"]},
        {"id": "packed", "encounterIDs": ["copies"]}])");
    tables.BuiltIn("PackageTable", R"([{"id": "pack", "use_Site_encounterIDs": true, "encounters": ["y", "", "z"]},
        {"id": "copies", "use_Site_encounterIDs": true, "encounters": ["$copyothersite:c"]}])");
    GameDataManager& data = tables.Load();
    EXPECT_EQ(data.GetSiteData("a", true)->encounterIDs, (Texts{"first", "x", "y", "z"}));
    // A copy may also come out of a package, so packages and copies have to be resolved together
    // and not in one fixed order.
    EXPECT_EQ(data.GetSiteData("packed", true)->encounterIDs, (Texts{"x", "y", "z"}));
    // A site that copies itself must not recurse forever. The copy adds nothing and only "y" is
    // left.
    EXPECT_EQ(data.GetSiteData("loop", true)->encounterIDs, Texts{"y"});
    EXPECT_TRUE(data.GetSiteData("lost", true)->encounterIDs.empty());
    EXPECT_EQ(tables.log.Count("can't copy the site nowhere"), 1);
}

TEST(Registry, ASiteWithoutInfoIsReportedAndEverythingLoads)
{
    TestTables tables;
    tables.BuiltIn("SiteTable", R"([{"id": "s1"}, {"id": "s2"}])");
    tables.BuiltIn("SiteInfoTable", R"([{"id": "s1"}])");
    tables.BuiltIn("RelicTable", R"([{"id": "r"}])");
    // The report names the site without info, but loading goes on: the relic is still found.
    EXPECT_EQ(GameDataManager::Instance().AllLoadGameDataTable(true), "id:s2 / File:SiteTable.txt\n");
    EXPECT_TRUE(GameDataManager::Instance().GetRelic("r", true));
    // With false the report is empty, although s2 still has no info.
    EXPECT_EQ(GameDataManager::Instance().AllLoadGameDataTable(false), "");
}

TEST(Registry, SiteInfoIsChosenByLabelsAndTags)
{
    TestTables tables;
    TestGame game;
    // Naming "tag" twice asks for a count of two: with one the row is passed over, with two it
    // fits. The row with the id "@" serves any site for which no other row fits.
    tables.BuiltIn("SiteInfoTable", R"([{"id": "s1", "condition_HasLabels_InSite": ["boss"], "text": "boss"},
        {"id": "s1", "condition_HasTags": ["tag", "tag"], "text": "tagged"}, {"id": "@", "text": "any"}])");
    GameDataManager& data = tables.Load();
    auto* node = reinterpret_cast<const PlayData_SiteInArea*>(&game); // only handed through
    auto text = [&](std::string_view id) { return data.GetSiteInfoData(id, node, true)->text; };
    game.tagCount = 1;
    EXPECT_EQ(text("s1"), "any");
    game.tagCount = 2;
    EXPECT_EQ(text("s1"), "tagged");
    game.label = "boss";
    // The tag count is still 2, so both rows of s1 fit, and the one with the label wins.
    EXPECT_EQ(text("s1"), "boss");
    EXPECT_EQ(text("s2"), "any");
}

TEST(Registry, TheStoryStartsAnewWhenItsScriptChanges)
{
    TestTables tables;
    TestGame game;
    tables.Cached("StoryEncounterScript", R"({"korean": 1})");
    tables.Cached("StoryEncounterScript_English", R"({"english": 1})");
    GameDataManager& data = tables.Load();
    // A second load of the same script must not start the story again.
    tables.Load();
    EXPECT_EQ(game.storyStarts, 1);
    data.selectLanguage = eLanguages::ENGLISH;
    tables.Load();
    EXPECT_EQ(game.storyStarts, 2);
    EXPECT_EQ(data.storyEncounterScript, R"({"english": 1})");
    // After ResetRead even an unchanged script counts as new, so the third start comes without
    // another change of language.
    data.ResetRead();
    tables.Load();
    EXPECT_EQ(game.storyStarts, 3);
}

class Packages : public testing::Test
{
protected:
    // Members are built before this body runs, tables first and then game, so the folder and the
    // host are ready for the load. In pack, "x" has no row in StageTable and the empty entry must
    // vanish. The stage "late" asks for chapter 7, while the game begins in chapter 3.
    Packages()
    {
        tables.BuiltIn("PackageTable", R"([
            {"id": "pack", "useStoryEncounter": true, "use_Reward_BattleReward": true, "encounters": ["A", "B", "", "x"]},
            {"id": "late", "useStoryEncounter": true, "encounters": ["late"]}])");
        tables.BuiltIn("StageTable", R"([{"id": "A", "wave1List": ["waveA"]}, {"id": "B", "wave1List": ["waveB"]},
            {"id": "late", "storyEncounterPackageCondition_Chapter": [7, 0]}])");
        tables.BuiltIn("RewardTable", R"([{"id": "r", "nextBattleRewards": ["pack"], "nextEncounters": ["pack"]}])");
        game.lastStage = "A"; // must not change what is loaded
        tables.Load();
        game.lastStage.clear();
    }
    GameDataManager& Data() { return GameDataManager::Instance(); }

    TestTables tables;
    TestGame game;
};

TEST_F(Packages, OpenOnlyWhereTheyMayWhenTablesLoad)
{
    // pack allows its use for battle rewards, so the load replaces its name with its contents. A
    // is among them although it was the last played stage during the load.
    EXPECT_EQ(Data().GetRewardData("r", true)->nextBattleRewards, (Texts{"A", "B", "x"}));
    // Here the name stays: useStoryEncounter doesn't open a package while tables load, and
    // ProcessPackage does that later.
    EXPECT_EQ(Data().GetRewardData("r", true)->nextEncounters, Texts{"pack"});
}

TEST_F(Packages, ProcessPackageLeavesOutWhatWasPlayed)
{
    auto process = [&](PackageFilter filter) {
        return Data().ProcessPackage({"pack", "y"}, PackageUse::StoryEncounter, filter);
    };
    const Texts denied = {"x"}, played = {"waveB"}, nothing;
    EXPECT_EQ(process({}), (Texts{"A", "B", "x", "y"}));
    // B goes because its wave1List holds waveB. Entries without a stage, like x and the plain y,
    // have no waves to compare and stay.
    EXPECT_EQ(process({.playedWaveList = &played}), (Texts{"A", "x", "y"}));
    // A list of denied encounters takes the place of the played waves.
    EXPECT_EQ(process({.denieEncounterList = &denied, .playedWaveList = &played}), (Texts{"A", "B", "y"}));
    // An empty list of denied encounters counts as none, so the played waves apply again.
    EXPECT_EQ(process({.denieEncounterList = &nothing, .playedWaveList = &played}), (Texts{"A", "x", "y"}));
    game.lastStage = "A";
    EXPECT_EQ(process({}), (Texts{"B", "x", "y"}));
    EXPECT_EQ(Data().ProcessPackage({"A"}, PackageUse::StoryEncounter), Texts{"A"}); // the only one stays

    Data().ReservePackageInStoryEncounter("pack", "B");
    // The reservation gives B alone, even for a use that pack doesn't list.
    EXPECT_EQ(Data().ProcessPackage({"pack"}, PackageUse::AreaDynamicSite), Texts{"B"});
    SetGameDataHost(nullptr);
    // Without a host the package stays closed and its name comes back.
    EXPECT_EQ(Data().ProcessPackage({"pack"}, PackageUse::StoryEncounter), Texts{"pack"});
}

TEST_F(Packages, SelectInPackageFallsBackOnWhatWasPlayed)
{
    auto select = [&](PackageFilter filter) {
        return Data().SelectInPackage("pack", PackageUse::StoryEncounter, filter);
    };
    const Texts denied = {"B", "x"}, played = {"waveA", "waveB"}, x = {"x"};
    game.lastStage = "A";
    EXPECT_EQ(select({}), (Texts{"B", "x"}));
    // B and x are denied and A was played last, so nothing would be left. The last played stage is
    // let in again, but the denied ones are not.
    EXPECT_EQ(select({.denieEncounterList = &denied}), Texts{"A"});
    game.lastStage.clear();
    // Both stages come back although their waves were played, while the denied x stays out.
    EXPECT_EQ(select({.denieEncounterList = &x, .playedWaveList = &played}), (Texts{"A", "B"}));
    // Unlike ProcessPackage, which keeps the name, this gives an empty list when the package may
    // not be used this way or its chapter hasn't come.
    EXPECT_EQ(Data().SelectInPackage("pack", PackageUse::SiteEncounterIDs), Texts{});
    EXPECT_EQ(Data().SelectInPackage("late", PackageUse::StoryEncounter), Texts{});
    game.chapter = 7;
    EXPECT_EQ(Data().SelectInPackage("late", PackageUse::StoryEncounter), Texts{"late"});
    Data().ReservePackageInStoryEncounter("pack", "B");
    // The reservation outranks the use that was refused above. Once it is reset, A, B and x are
    // all offered again.
    EXPECT_EQ(Data().SelectInPackage("pack", PackageUse::SiteEncounterIDs), Texts{"B"});
    Data().ResetReservePackageInStoryEncounter();
    EXPECT_EQ(select({}).size(), 3u);
}
