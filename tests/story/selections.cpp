/*
 * Checks how stories select units and relics under a name and what later tags do with that
 * selection. Passages act as soon as Show handles them, while a choice waits for SelectChoice. The
 * selections stay in the commands between calls, so later steps in a test rely on earlier ones.
 */
#include "StoryRun.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

static Texts Names(const Selections::Units& units)
{
    Texts names;
    for (const auto& unit : units)
        names.push_back(unit->originalUnitDataID);
    return names;
}

TEST(StorySelections, OfAPassageCountAtOnceAndOfAChoiceWhenItIsClicked)
{
    StoryRun game;
    UserDataManager& run = game.Start();
    run.unitList.clear();
    const auto sword = game.Add("sword", 100);
    game.Add("Bow", 0);
    const auto& selected = game.commands.selections.selectUnitDict;

    // The tags act from left to right: the second finds the sword under "a" and takes 0.3 of its
    // 100 health, leaving 70.
    EXPECT_EQ(game.Show("<SelectAliveUnit=\"a,1\"><SelectUnit_Damage=\"a,0.3\">"), "");
    EXPECT_EQ(Names(*selected.Get("a")), Texts{"sword"});
    EXPECT_EQ(sword->hp(), 70);

    const ChoiceData choice = game.Offer("<SelectDeadUnit=\"b,1\">");
    EXPECT_FALSE(selected.contains("b"));
    game.commands.SelectChoice(choice);
    EXPECT_EQ(Names(*selected.Get("b")), Texts{"Bow"});
    EXPECT_FALSE(game.Offer("<SelectDeadUnit=\"c,2\">").IsAble()) << "only one has fallen";

    game.Show("<UnSelectUnit=\"a\">");
    EXPECT_FALSE(selected.contains("a"));
    // A count of 0 takes everyone, the fallen Bow included.
    game.Show("<SelectUnit=\"all,0\">");
    EXPECT_EQ(selected.Get("all")->size(), 2u);
}

TEST(StorySelections, TakeTheOneWhoIsMeantFromTheParty)
{
    StoryRun game;
    UserDataManager& run = game.Start();
    run.unitList.clear();
    // Both have the same ID, so removing by ID could take the wrong one. The selection holds the
    // second unit itself, and the first must remain.
    const auto first = game.Add("sword", 100), second = game.Add("sword", 50);
    game.commands.selections.selectUnitDict["a"] = {second};
    EXPECT_TRUE(game.commands.selections.UserHasSelectUnit("a"));

    game.Show("<SelectUnit_Delete=\"" + game.Key({std::string("a"), eRemoveAction::EXIT}) + "\">");
    EXPECT_EQ(run.unitList, (Selections::Units{first}));
    EXPECT_EQ(run.missingUnitList, Texts{"sword"});
    run.unitList.clear();
    EXPECT_FALSE(game.commands.selections.UserHasSelectUnit("a"));
    EXPECT_FALSE(game.commands.selections.UserHasSelectUnit("never"));
}

TEST(StorySelections, GainWhoIsNewAndWhatCanBeHad)
{
    StoryRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "ring", "onlyOne": true}, {"id": "coin"}])");
    UserDataManager& run = game.Start();
    run.unitList.clear();
    run.hadUnitList = {"Bow"};
    // Five are wanted, but the Bow was had before, which leaves sword and mage. The uneven spaces
    // around the names must not matter.
    game.Show("<AddAndSelectUnitList=\"" + game.Key({std::string("sword, Bow ,mage"), 5, std::string("new")}) + "\">");
    EXPECT_EQ(game.commands.selections.selectUnitDict["new"].size(), 2u);
    game.Show("<AddAndSelectUnit=\"" + game.Key({std::string("Bow"), std::string("old")}) + "\">");
    // A selection that exists but holds nobody counts as present, unlike a name that was never
    // selected.
    EXPECT_TRUE(game.commands.selections.UserHasSelectUnit("old")) << "nobody is missing of nobody";

    game.Show("<AddRelicList=\"" + game.Key({std::string("ring, coin"), 2}) + "\">");
    EXPECT_TRUE(run.hasRelic("ring") && run.hasRelic("coin"));
    // Asking for 5 relics when there are 2 selects both, and removing them empties the dictionary.
    game.Show("<SelectRelic=\"" + game.Key({std::string("r"), 5}) + "\"><SelectRelic_Remove=\"r\">");
    EXPECT_TRUE(run.relicDict.empty());
}
