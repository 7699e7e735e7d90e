/*
 * Checks what tags do to the text, to the run and to a choice's button. In a passage they act
 * while Show strips them; in a choice Offer only tests whether the price can be met, and
 * SelectChoice pays it. Expected amounts start from what the run holds, so cases measure
 * differences or set the amount first.
 */
#include "StoryRun.h"

#include <gtest/gtest.h>

TEST(StoryTags, ActAndLeaveOnlyWhatIsToBeRead)
{
    struct Case
    {
        std::string text, shown;
        // Left at 0 where a case names neither, which then demands that no gold moves and no
        // warning is logged.
        int gold = 0, warnings = 0;
    };
    const Case cases[] = {
        {"<AddGold=\"15\">They find a purse.", "They find a purse.", 15},
        {"<AddGold=\"1\"><AddGold=\"2\">", "", 3},
        {"A <AddGold=\" 7 \">coin.", "A coin.", 7},
        {"<AddGold=\"abc\">Nothing.", "Nothing."},
        {"<AddGold=\"15\" Bread.", "15\" Bread.", 0, 1},
        {"<SaveBG>Night.", "Night."},
        {"<AddFood=\"3\">Soup.", "Soup."},
        {"<SelectUnitName=\"nobody\"> waits.", " waits."},
        {"<b>Two</b> <color=\"ff0000ff\">red</color> < 3 <br>", "<b>Two</b> <color=\"ff0000ff\">red</color> < 3 <br>"},
        {"<Misspelt=\"3\">Rain.", "Rain.", 0, 1},
        {"<NeedGold=\"3\">A price in a passage.", "A price in a passage.", 0, 1},
    };
    // A fresh game for each text keeps gold and log lines of one case out of the next. Formatting
    // tags and a lone bracket have to come through unchanged.
    for (const Case& test : cases)
    {
        StoryRun game;
        game.Start();
        const int before = game.run->gold();
        EXPECT_EQ(game.Show(test.text), test.shown) << test.text;
        EXPECT_EQ(game.run->gold() - before, test.gold) << test.text;
        // Warnings are counted by the word "in" within the log line, so any other message that has
        // it would count too.
        EXPECT_EQ(game.tables.log.Count(" in "), test.warnings) << test.text << game.tables.log.Text();
    }
}

TEST(StoryTags, OfAChoiceActOnceAtTheClick)
{
    StoryRun game;
    UserDataManager& run = game.Start();
    run.SetGold(12);
    std::string label;
    const std::string text = "Buy both <NeedGold=\"10\"><NeedGold=\"5\">(15)<AddPowder=\"4\"><SaveBG>";
    // Prices of one kind add up: 12 gold covers 10 or 5 alone, but not the 15 they make together.
    EXPECT_FALSE(game.Offer(text).IsAble());
    run.SetGold(15);
    const ChoiceData choice = game.Offer(text, &label);
    EXPECT_EQ(label, "Buy both (15)");
    EXPECT_TRUE(choice.IsAble());
    EXPECT_EQ(run.powder(), 20) << "nobody has clicked";
    game.commands.SelectChoice(choice);
    EXPECT_EQ(run.gold(), 0);
    EXPECT_EQ(run.powder(), 24);
}

TEST(StoryTags, CloseChoicesThatCantBeTaken)
{
    StoryRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "ring"}])");
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "people", "accumulate": true, "maxCount": 9},
        {"id": "dogs", "accumulate": true, "maxCount": 9}])");
    UserDataManager& run = game.Start();
    run.AddBattleSlotUnitAndCallCount("people", 3);
    run.AddBattleSlotUnitAndCallCount("dogs", 1);
    run.SetFatigue(99);
    auto slot = [&](const char* id, int count) { return game.Key({std::string(id), count, eRemoveAction::KILL}); };
    // Only builds the button and never clicks it, so the checks below leave the run as it was.
    const auto isAble = [&](std::string tag, std::string value) {
        return game.Offer("<" + tag + "=\"" + value + "\">").IsAble();
    };
    EXPECT_TRUE(isAble("CheckArrow", "6"));
    EXPECT_FALSE(isAble("CheckArrow", "7"));
    EXPECT_FALSE(isAble("NeedRelic", "ring"));
    EXPECT_FALSE(isAble("IsAbleRevivalSpiritUnit", ""));
    EXPECT_FALSE(isAble("SelectAliveUnit", "a,1"));
    EXPECT_FALSE(isAble("buttonstyle", "disable"));
    EXPECT_TRUE(isAble("buttonstyle", "blue"));
    EXPECT_TRUE(isAble("NeedFatigue", "50")) << "who isn't worn out yet may wear himself out";
    // At 99 even 50 more was allowed, but at 100 a single point is refused.
    run.SetFatigue(100);
    EXPECT_FALSE(isAble("NeedFatigue", "1"));

    // Each slot pays its own price.
    const std::string both = "<NeedBattleSlot=\"" + slot("people", 2) + "\"><NeedBattleSlot=\"" + slot("dogs", 1);
    // The shared text stops before its last closing mark, so each use adds it. Asking for 2 people
    // twice makes 4, and there are only 3.
    EXPECT_FALSE(game.Offer(both + "\"><NeedBattleSlot=\"" + slot("people", 2) + "\">").IsAble());
    const ChoiceData choice = game.Offer(both + "\">");
    EXPECT_TRUE(choice.IsAble());
    // Without the repeated price, 3 people less 2 leave 1, and the only dog goes.
    game.commands.SelectChoice(choice);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("people"), 1);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("dogs"), 0);
}
