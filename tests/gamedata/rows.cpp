/*
 * Checks how table cells turn into game data: first ranges and dice, then ability and text cells,
 * then whole rows. The row tests hand a JSON array to TestTables under a table's name, call Load,
 * and look at the records through the GameDataManager it returns. BuiltIn comes before Load, since
 * the rows have to be there when the tables are read. What goes wrong while reading ends up in the
 * log of the same TestTables, so a test can check the records and the complaints together.
 */
#include "TestTables.h"
#include "engine/core/Random.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyActionPattern.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "gamedata/OriginalGameData_UnitState.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "gamedata/ScriptRows.h"

#include <clocale>
#include <gtest/gtest.h>
#include <set>

using Texts = std::vector<std::string>;

// A second number of 0 leaves the range open when the first is above 0: {5, 0} takes 5 and more.
// After 0 or a negative number it is a real end, so {0, 0} takes 0 alone and {-3, 0} refuses 1.
TEST(FromTo, TellsOpenAndExactRangesApart)
{
    auto accepts = [](const std::vector<int>& cell, int value) { return FromTo(cell).CheckFromToValue(value); };
    // An empty cell sets no limit, so even the largest value passes.
    EXPECT_TRUE(accepts({}, kNoLimit));
    EXPECT_TRUE(accepts({5, 0}, 5));
    EXPECT_TRUE(accepts({5, 0}, kNoLimit));
    EXPECT_FALSE(accepts({5, 0}, 4));
    EXPECT_TRUE(accepts({0, 0}, 0));
    EXPECT_FALSE(accepts({0, 0}, 1));
    EXPECT_TRUE(accepts({-3, 0}, -3));
    EXPECT_FALSE(accepts({-3, 0}, 1));
    // A lone number is an exact value, not the start of an open range.
    EXPECT_FALSE(accepts({7}, 8));
    // The draw is random, so it is repeated; an open range must not take its 0 for an upper end
    // and draw below 5.
    for (int i = 0; i < 100; ++i)
        EXPECT_GE(FromTo(std::vector<int>{5, 0}).GetRandomValue(), 5);
    EXPECT_EQ(FromTo(kNoLimit, kNoLimit).GetRandomValue(), kNoLimit);
}

TEST(MinMax, RollsBothEnds)
{
    // A set drops repeated rolls, so what is left shows which values can come up at all. With 200
    // rolls over three values, missing one by chance is next to impossible.
    std::set<int> rolled;
    for (int i = 0; i < 200; ++i)
        rolled.insert(MinMax(1.9f, 3.7f).GetValueI());
    // Both ends are cut to whole numbers and both can be rolled: 1.9 to 3.7 becomes 1 to 3.
    EXPECT_EQ(rolled, (std::set<int>{1, 2, 3}));
    // Cutting goes towards zero: -1.5 gives -1, where rounding down would give -2.
    EXPECT_EQ(MinMax(-1.5f, 2).iMin, -1);
    // One number serves as both ends, and an empty cell rolls 0.
    EXPECT_EQ(MinMax(std::vector<int>{7}).GetValue(), 7);
    EXPECT_EQ(MinMax(std::vector<int>{}).GetValueI(), 0);
}

TEST(ScriptRows, AreWrittenAsJsonOrAsIds)
{
    using Ability = GamedataElementScriptAbility;
    // The text may be a JSON object or a plain list of ids with commas; what comes back can be
    // empty, so it is tested before use or dereferenced where a list is certain.
    const auto read = [](const char* text) {
        return GamedataBaseScript::StringToConditionGameDataScript<Ability>(text);
    };
    // Blanks alone give no list at all, rather than a list with one empty entry.
    EXPECT_FALSE(read("  "));
    // Each id between the commas becomes an ability of its own and loses its blanks, so the last
    // one holds "bear" alone.
    EXPECT_EQ(read("wolf, bear")->back().IDs, Texts{"bear"});
    // A single object without brackets around it still gives a list, here of one. The record is
    // copied out, so it doesn't hang on the temporary list.
    auto one = read(R"( {"id": " heal ", "Value_Range": [2, 5], "Day_Count_FromTo": [3, 0],
                         "Has_TagCounts": [{"ID": " night ", "FromTo": [1, 2]}]})")
                   ->front();
    EXPECT_EQ(one.id, "heal");
    EXPECT_EQ(one.value_Range.iMax, 5);
    // [3, 0] means 3 days or more, so day 2 is too early.
    EXPECT_FALSE(one.day_Count_FromTo.CheckFromToValue(2));
    EXPECT_EQ(one.Has_TagCounts.front().ID, "night");
    EXPECT_FALSE(one.Has_TagCounts.front().fromTo().CheckFromToValue(3));

    const auto said = GamedataInfoText::StringToGameDataScript(R"({"Text1": "{who} sleeps", "Button": "Wake {who}"})");
    // Placeholders are filled in the button as well as in the main text.
    EXPECT_EQ(said->Text({{"{who}", "Noel"}}).Button, "Wake Noel");
    // Text that is no JSON becomes Text1 as it stands, with its leading blank, unlike the ids
    // above.
    EXPECT_EQ(GamedataInfoText::StringToGameDataScript(" plain")->Text1, " plain");
    EXPECT_TRUE(GamedataInfoText().IsNull());
}

TEST(Rows, CellsFillTheirFieldsAndTheRestKeepsItsDefaults)
{
    TestTables tables;
    // In this locale the C functions expect a decimal comma and would stop at the point, reading
    // 0.5 as 0. It has to be set before Load, where the cells are read.
    std::setlocale(LC_ALL, "de_DE.UTF-8"); // numbers have a point everywhere
    tables.BuiltIn("UnitTable",
                   R"([{"id": " Unit_Noel ", "enum_type": "archer", "hp": 40, "range": 0.5, "prefab": " a ",
        "showAttachmentsSlot": ["UPPER", " Hand ", "Bow", "Lower", "Foot", "Boot"], "viewHPBar": false,
        "skills": null, "nobody knows": {"this": ["column"]}}])");
    // The second row probes the upper bounds: 2147483647 is the largest 32-bit int, and 999999999
    // is beyond what a count may reach.
    tables.BuiltIn("SkillTable", R"([{"id": "skill01", "callLightingCount": [2, 4]},
                                     {"id": "skill02", "start_count": 2147483647, "callLightingCount": [50, 999999999]}])");
    GameDataManager& data = tables.Load();
    // The locale belongs to the whole process, so it is put back before it can reach other tests.
    std::setlocale(LC_ALL, "C");

    auto unit = data.GetUnitData("Unit_Noel", true);
    ASSERT_TRUE(unit);
    EXPECT_EQ(unit->type, eUnit_Type::ARCHER);
    EXPECT_EQ(unit->hp, 40);
    EXPECT_EQ(unit->range, 0.5f);
    EXPECT_EQ(unit->prefab, " a "); // only the columns that say so are trimmed
    // "upper" and "lower" are put in small letters, while the other slots lose their blanks and
    // keep their capitals: " Hand " becomes "Hand".
    EXPECT_EQ(unit->showAttachmentsSlot, (Texts{"upper", "Hand", "Bow", "lower", "Foot", "Boot"}));
    EXPECT_FALSE(unit->viewHPBar);
    // The row has no column for these three, so they show the defaults.
    EXPECT_EQ(unit->anim_Rush, "Rush");
    EXPECT_EQ(unit->deadEffect, "@");
    EXPECT_EQ(unit->hpBarWidth, 48);

    auto skill = data.GetSkillData("skill01", true);
    EXPECT_EQ(skill->casterUnitType, eUnit_Type::ALL);
    EXPECT_EQ(skill->range, kFarthest);
    EXPECT_EQ(skill->start_count, kNoLimit);
    EXPECT_EQ(skill->value_callLighting.iMax, 4);
    auto endless = data.GetSkillData("skill02", true);
    ASSERT_TRUE(endless);
    // The largest int reads as no limit, the same value that skill01 has without the column.
    EXPECT_EQ(endless->start_count, kNoLimit);
    EXPECT_EQ(endless->value_callLighting.iMax, 100'000'000) << "more than any rule counts";
    // Neither the null in skills nor the unknown column is worth a complaint: null counts as a
    // cell that isn't there, and unknown columns are passed over.
    EXPECT_EQ(tables.log.Count("Table"), 0) << tables.log.Text();
}

// What follows from the cells of one row, for each kind of inner structure.
TEST(Rows, AnEmptyListIsNoMissingOne)
{
    TestTables tables;
    tables.BuiltIn("RelicTable", R"([{"id": "forAll"}, {"id": "forNobody", "skillTargetGroups": []},
                                     {"id": "forArchers", "skillTargetGroups": [" bow "]}])");
    GameDataManager& data = tables.Load();
    // Without the column the optional stays empty; with [] it holds an empty list. Code that
    // treats the two alike would give forNobody to everyone.
    EXPECT_EQ(data.GetRelic("forAll", true)->skillTargetGroups, std::nullopt);
    EXPECT_EQ(data.GetRelic("forNobody", true)->skillTargetGroups, Texts());
    EXPECT_EQ(data.GetRelic("forArchers", true)->skillTargetGroups, Texts{"bow"});
}

// Several columns hold flat lists that are cut into groups of a fixed size, and some are parallel
// lists read by position. This test covers both, along with keys made from the row's place.
TEST(Rows, GroupsOfTextsBecomeRecords)
{
    TestTables tables;
    tables.BuiltIn("AreaTable", R"([{"id": "wood", "staticSiteGroups": ["g1", "1", "2"],
        "staticSiteGroups2": ["g2", "0", "1", "3", "5"]}])");
    tables.BuiltIn("SiteTable", R"([{"id": "s1", "conditionRange_BattleSlots": ["guard", "x", "3"],
        "condition_HasTags": ["a", " a", "b"]}])");
    tables.BuiltIn("StaticSiteTable", R"([{"groupID": "a"}, {"groupID": "a"}, {"groupID": "b"}])");
    tables.BuiltIn("EnemyTable", R"([{"id": "wolf", "shell_viewSlot": ["0", "0.5", "Upper", "body", "@"]}])");
    tables.BuiltIn("EncounterDirectionTable", R"([{"id": "d", "viewBattleIDs": ["x", "y"], "battlePos": ["LEFT"],
        "battleMulScaleX": [2]}])");
    tables.BuiltIn("UnitBuffTable", R"([{"id": "b", "changeValueNames": ["ATTACKMUL", "moveSpeed"]}])");
    GameDataManager& data = tables.Load();

    auto area = data.GetAreaData("wood", true);
    // The first column has groups of 3 (a name and a count range), the second groups of 5 with a
    // range of positions added. Both end up in one list, the groups of 3 first.
    ASSERT_EQ(area->staticSiteGroupList.size(), 2u);
    EXPECT_EQ(area->staticSiteGroupList[0].countRange.to, 2);
    // A group of 3 says nothing of positions, so that range stays at 0.
    EXPECT_EQ(area->staticSiteGroupList[0].posRange.to, 0);
    EXPECT_EQ(area->staticSiteGroupList[1].posRange.from, 3);
    // The two colours differ in their default alpha: 1 for the unit colour, 0 for the light.
    EXPECT_EQ(area->value_default_unitColor.a, 1);
    EXPECT_EQ(area->value_default_unitLightColor.a, 0);

    auto site = data.GetSiteData("s1", true);
    // Here a text that is no number counts as 0, so "x" to "3" gives 0 to 3. In the site groups of
    // an area the same "x" costs the row.
    EXPECT_EQ(site->condition_BattleSlotDict.Get("guard")->from, 0);
    EXPECT_EQ(site->condition_BattleSlotDict.Get("guard")->to, 3);
    // Repeated tags are counted after trimming: "a" and " a" are one entry with a count of 2, and
    // "b" is the other.
    ASSERT_EQ(site->condition_HasTagDict.size(), 2u);
    EXPECT_EQ(site->condition_HasTagDict[0].count, 2);

    // The key is the group with the row's place in the whole table, counted from 1. The count
    // doesn't start again for a new group, so the third row is b3 and not b1.
    EXPECT_EQ(data.staticSiteList[1]->mKey, "a2");
    EXPECT_TRUE(data.GetStaticSite("b3"));

    const auto& slot = data.GetEnemyData("wolf", true)->value_shell_viewSlot.at(0);
    EXPECT_EQ(slot.max, 0.5f);
    EXPECT_EQ(slot.animtype, "upper");
    // "@" in the cell stands for no attachment.
    EXPECT_EQ(slot.attachmentname, "");

    // The length of viewBattleIDs decides how many battles there are. The other columns may be
    // shorter: battle 1 has no entry in them and takes the defaults, RIGHTMOST and a scale of 1.
    const auto& battles = data.GetEncounterDirectionData("d", true)->battleDataList;
    EXPECT_EQ(battles[0].battlePos, eArrivalPos::LEFT);
    EXPECT_EQ(battles[1].battlePos, eArrivalPos::RIGHTMOST);
    EXPECT_EQ(battles[1].battleMulScaleX, 1);

    // Names of enum values are matched without regard to capitals, so ATTACKMUL finds attackMul.
    EXPECT_EQ(data.GetUnitBuffData("b", true)->value_ChangeValueNameList,
              (std::vector{eUnitBuff_changeValueName::attackMul, eUnitBuff_changeValueName::moveSpeed}));
}

// The stat columns are read side by side, entry by entry. The word in stat_types decides what the
// target means: a unit type, a skill's id or, if it is neither, the name of a unit group.
TEST(Rows, UpgradeStatsAimAtIdsTypesAndGroups)
{
    TestTables tables;
    tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "bow", "level": 1,
        "stat_types": ["archer", "skill", "magician"], "stat_targets": ["SHIELD", "skill03", "ALL"],
        "stat_statnames": ["armor_add", "cooltime_add", "hp"], "stat_values": ["2", "x", "10"]}])");
    auto upgrade = tables.Load().GetUpgradeData("bow", 1, true);
    ASSERT_TRUE(upgrade);
    const auto& stats = upgrade->upgradeDataList;
    EXPECT_EQ(stats[0].type, eUpgrade_Type::UNITTYPE);
    EXPECT_EQ(stats[0].unitType, eUnit_Type::ARCHER);
    // For a unit type the target names a stance, so SHIELD lands in unitState.
    EXPECT_EQ(stats[0].unitState, eUnitState_Type::SHIELD);
    EXPECT_EQ(stats[0].value, 2);
    EXPECT_EQ(stats[1].type, eUpgrade_Type::SKILL);
    EXPECT_EQ(stats[1].targetID, "skill03");
    EXPECT_EQ(stats[1].statName, eUpgradeStatName::coolTime_add);
    // A value that is no number is kept as text, so a stat can carry more than numbers.
    EXPECT_EQ(stats[1].valueStr, "x");
    EXPECT_EQ(stats[2].type, eUpgrade_Type::UNITGROUP);
    EXPECT_EQ(stats[2].unitGroup, "magician");
}

TEST(Rows, AnActionPatternUsesItsFirstListWithTheAnimationsThatAreWhole)
{
    TestTables tables;
    tables.BuiltIn("EnemyActionPatternTable", R"([
        {"EnemyID": "wolf", "executeSkillList_RandomPick": ["bite", "2.5", "3", "howl", "1", "1"],
         "executeSkillList_Order": ["run", "1", "1"], "executeSkill_anim": ["p", "a", "b", "0.1", "c", "0.2", "rest"]},
        {"EnemyID": "bear", "hp": []}, {"EnemyID": "wolf", "hp": [0, 0.5]}])");
    GameDataManager& data = tables.Load();
    // Patterns are gathered by enemy in the order of the rows, even when another enemy's row
    // stands between them.
    const auto& wolf = data.GetEnemyActionPatterns("wolf");
    ASSERT_EQ(wolf.size(), 2u);
    // Without an hp cell the range reaches up to 1, but an empty list, as the bear has, gives 0.
    EXPECT_EQ(wolf[0]->value_hp.max, 1);
    EXPECT_EQ(wolf[1]->value_hp.max, 0.5f);
    EXPECT_EQ(data.GetEnemyActionPatterns("bear")[0]->value_hp.max, 0);
    const auto& parts = wolf[0]->value_executeSkillList_RandomPick;
    ASSERT_EQ(parts.size(), 2u);
    EXPECT_EQ(parts[0].time, 2.5f);
    // The seven texts of executeSkill_anim hold one whole set, which goes to the first skill.
    // "rest" is too little for a second, so the next skill has no animation.
    EXPECT_EQ(parts[0].setAnim_End, "c");
    EXPECT_EQ(parts[1].setAnim, "");
    // The row fills both lists; the random one comes first, so "run" is dropped.
    EXPECT_TRUE(wolf[0]->value_executeSkillList_Order.empty());
}

// Each case puts one bad row between two good ones and expects one complaint that names the place,
// with both good rows kept.
TEST(Rows, ABadCellCostsItsRowAndIsNamed)
{
    struct Case
    {
        // The fault is a piece of the log line, not all of it, so most cases leave out the table
        // and row.
        const char *table, *badRow, *fault;
    };
    const Case cases[] = {
        {"UnitTable", R"({"id": "bad", "hp": "many"})", "UnitTable row 2 (bad), column hp: needs a whole number"},
        {"UnitTable", R"({"id": "bad", "hp": 2.5})", "column hp: needs a whole number"},
        {"UnitTable", R"({"id": "bad", "skills": "one"})", "column skills: needs a list of texts"},
        {"UnitTable", R"({"id": "bad", "enum_type": "KNIGHT"})", "column enum_type: unknown name \"KNIGHT\""},
        {"UnitTable", R"({"id": "good"})", "its key is that of row 1"},
        {"AreaTable", R"({"id": "bad", "default_unitColor": ""})", "column default_unitColor: needs a colour"},
        {"AreaTable", R"({"id": "bad", "staticSiteGroups": ["g", "1"]})", "staticSiteGroups: needs groups of 3"},
        {"AreaTable", R"({"id": "bad", "staticSiteGroups": ["g", "1", "x"]})",
         "needs a whole number in place of \"x\""},
        {"UpgradeTable", R"({"upgradeName": "bad", "stat_types": ["ALL"]})", "column stat_targets: needs an entry 1"},
        {"UnitStateTable", R"({"unitID": "bad", "enum_state": "MAX"})", "column enum_state: MAX is no stance"},
    };
    for (const Case& test : cases)
    {
        // New tables for each case keep the log and the counts from mixing.
        TestTables tables;
        // The good rows carry the key columns of all four tables, so one text serves each of them;
        // columns a table doesn't know do no harm.
        std::string rows = R"([{"id": "good", "upgradeName": "good", "unitID": "good"}, )" + std::string(test.badRow) +
                           R"(, {"id": "last", "upgradeName": "last", "unitID": "last"}])";
        tables.BuiltIn(test.table, rows);
        GameDataManager& data = tables.Load();
        EXPECT_EQ(tables.log.Count(test.fault), 1) << test.fault << "\n" << tables.log.Text();
        // One table is filled per case and the other dictionaries are empty, so the sum is the
        // number of rows that survived. For the repeated key these are the first "good" and
        // "last".
        EXPECT_EQ(data.unitDict.size() + data.areaDict.size() + data.upgradeDict.size() + data.unitStateDict.size(), 2u)
            << test.badRow;
    }
}
