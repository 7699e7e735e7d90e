/*
 * Builds one story with a knot for each registered function, runs the knots one after the other
 * and checks that the printed tags are used up. The arguments come from Example, and the whole
 * source must be compiled and bound before the first knot is entered. A second test calls
 * functions directly to see that they hold still while a knot is only checked.
 */
#include "StoryRun.h"
#include "engine/core/Text.h"
#include "story/StoryFunctions.h"

#include <gtest/gtest.h>

// Gives the argument as it is written in a story, so texts bring their own quotation marks. The
// relic and the slot named here must be in the tables that the test sets up.
static std::string Example(StoryArgument argument)
{
    switch (argument)
    {
    case StoryArgument::Int:
        return "1";
    case StoryArgument::Float:
        return "0.5";
    case StoryArgument::Bool:
        return "true";
    case StoryArgument::Relic:
        return "\"ring\"";
    case StoryArgument::BattleSlot:
        return "\"people\"";
    default:
        return "\"sword\"";
    }
}

// Each function is called by a story, where it belongs. Whatever it prints is carried out, and nobody reads it.
TEST(StoryFunctions, AllCanBeCalled)
{
    StoryRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "ring"}])");
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "people", "accumulate": true, "maxCount": 9}])");
    game.Start();

    std::string source = "== InitKnot\n-> END\n";
    for (const StoryFunction& function : StoryFunctions())
    {
        std::string call = std::string(function.name) + "(";
        for (const StoryArgument argument : function.arguments)
            call += (call.ends_with('(') ? "" : ", ") + Example(argument);
        const StoryTag* tag = FindStoryTag(function.tag);
        EXPECT_EQ(tag != nullptr, !function.tag.empty()) << function.name;
        // A function goes into a choice only if its tag has no moment in a shown passage. One
        // without a tag is told as a passage.
        const bool isForChoices = tag && !(tag->moments & StoryTag::PassageShown);
        // The doubled braces print single ones, and the call gets its closing bracket here. An Int
        // function F becomes |{F(1)}| in its knot.
        source += Format("== {0}\n{1}|{{{2})}}|\n", function.name, isForChoices ? "* " : "", call);
        // Compares addresses: if two entries shared a name, the search could find only one of
        // them.
        EXPECT_EQ(FindStoryFunction(function.name), &function) << "there are two of this name";
    }
    const StorySource compiled(source, "test");
    ASSERT_EQ(compiled.Errors(), std::vector<std::string>());
    const std::unique_ptr<Story> story = Story::Load(compiled.Compile(), "test");
    game.commands.InkBindingFunc(*story);
    EXPECT_TRUE(story->MissingFunctions().empty());

    for (const StoryFunction& function : StoryFunctions())
    {
        const std::string name(function.name);
        game.commands.knot = name;
        ASSERT_TRUE(story->GoToKnot(name));
        std::string text;
        while (story->CanContinue())
            text += story->Continue();
        if (story->Choices().empty())
            text = game.Show(text);
        else
            game.commands.SelectChoice(game.Offer(story->Choices()[0].text, &text));
        // A bracket left over means a tag was not carried out. Both bars must survive, which shows
        // that no text around the call was eaten.
        EXPECT_EQ(text.find('<'), text.npos) << name << ": " << text;
        EXPECT_EQ(std::count(text.begin(), text.end(), '|'), 2) << name << ": " << text;
    }
    EXPECT_EQ(game.tables.log.Count("does nothing here"), 0) << game.tables.log.Text();
}

TEST(StoryFunctions, DoNothingWhileAKnotIsOnlyLookedInto)
{
    StoryRun game;
    game.Start();
    // Filled beforehand, so that a pick that went through would show as a changed list.
    game.commands.pickUnitList = {"Bow"};
    game.commands.onlyCheckInk = true;
    (*FindStoryFunction("RequestNextEncounter"))(game.commands, {std::string("mill")});
    (*FindStoryFunction("PickGetAbleUnitList"))(game.commands, {std::string("mage"), 1});
    (*FindStoryFunction("RequestResetInkVar"))(game.commands, {});
    EXPECT_EQ(game.commands.next.nextEncounter, "");
    EXPECT_EQ(game.commands.pickUnitList, std::vector<std::string>{"Bow"});
    EXPECT_FALSE(game.commands.next.resetInkVar);
}
