/*
 * Checks that story scripts written as plain text compile into stories that play as written, and
 * that their faults are named by file and line. A source reads its text and collects errors; if
 * there are none, its compiled form is loaded as a Story and played line by line and choice by
 * choice. Play takes that path and gathers the outcome in one string, so a case is just a script,
 * the choices to take and the text expected. Other tests stop at the error list, damage a script
 * at each character or compare two languages of one story.
 */
#include "SourceFolder.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/story/Story.h"
#include "engine/story/StorySource.h"

#include <gtest/gtest.h>

namespace {
// Gives back the lines played, with the choices on offer in brackets between them. The numbers in
// chosen are indexes from 0 into the choices at each halt; one that isn't on offer fails the test.
std::string Play(const std::string& text, const std::vector<int>& chosen)
{
    const StorySource source(text, "test.story");
    EXPECT_EQ(source.Errors(), std::vector<std::string>());
    if (!source.Errors().empty())
        return "";
    auto story = Story::Load(source.Compile(), "test");
    story->Bind("HasTag", [](std::string tag) { return tag.starts_with("miller"); });
    // Gives back a text so that the call shows in the outcome: AddGold(1) leaves "<1>".
    story->Bind("AddGold", [](int gold) { return Format("<{0}>", gold); });
    std::string said;
    for (std::size_t i = 0;; ++i)
    {
        while (story->CanContinue())
            said += story->Continue();
        for (const StoryChoice& choice : story->Choices())
            said += "[" + choice.text + "]";
        // Comes after the listing, so the choices at the last halt are in the outcome although
        // none is taken there.
        if (i == chosen.size())
            return said;
        EXPECT_TRUE(story->Choose(chosen[i])) << said;
    }
}

std::string ManualExample()
{
    const std::string manual = ReadFile(SourceFolder() / "tools/stories/README.md").value();
    // The opening mark is skipped: three backticks, "story" and the line break are 9 characters.
    const std::size_t start = manual.find("```story\n") + 9;
    return manual.substr(start, manual.find("```", start) - start);
}

TEST(StorySource, PlaysTheExampleOfItsManual)
{
    EXPECT_EQ(Play(ManualExample(), {0, 0}),
              "A pedlar waits at the edge of the light.\n"
              "[Buy bread][Ask about the road][Walk on]\"Fresh from this morning,\" he lies.\n"
              "[Call him a liar][Thank him]He spits into the fire.\n"
              "You have 3 gold left.\n"
              "<1>The mill creaks.\n"
              "The miller nods to you.\n");
}

TEST(StorySource, MeansWhatItSays)
{
    struct Case
    {
        std::string text;
        std::vector<int> chosen;
        std::string said;
    };
    const auto bread = [](int gold) {
        return Format("var gold = {0}\n== k\nif gold > 2:\n    + Buy bread\n        You eat.\nelse:\n"
                      "    The baker ignores you.\nYou walk on.\n",
                      gold);
    };
    // The usual precedence holds: 5 % 3 * 2 and 2 + 4 / 2 are both 4. A choice behind * is gone
    // once taken, so "again" comes the second time without [A], while one behind + is offered
    // anew. An escaped blank at the start of an option stays; the plain one before the bar is
    // dropped.
    const Case cases[] = {
        // Choices in an if stand with the others; a text behind them comes after any of them.
        {"var a = 1\n== k\n* A\n    a\nif a == 1:\n    * B\n        b\nelse:\n    * C\n+ D\nafter\n",
         {1},
         "[A][B][D]b\nafter\n"},
        // A text in the if does not: the story stops before it.
        {"== k\n* A\nif 1 < 2:\n    then\n    * B\n", {0}, "[A]then\n[B]"},
        // What one way offers is not for the others.
        {bread(3), {0}, "[Buy bread]You eat.\nYou walk on.\n"},
        {bread(1), {}, "The baker ignores you.\nYou walk on.\n"},
        {"== k\ncycle:\n    - * A\n        a\n    - b\nafter -> l\n== l\nl -> m\n== m\n+ B -> k\n",
         {0, 0},
         "[A]a\nafter\nl\n[B]b\nafter\nl\n[B]"},
        // Where no choice can be offered, the story goes on.
        {"== k\n* if false: A\n* if 2 < 1: B\nafter -> l\n== l\nl\n", {}, "after\nl\n"},
        {"== k\nagain\n* A -> k\n", {0}, "again\n[A]again\n"},
        {"== k\n* A\n    * B\n        * C\n    b\n", {0, 0, 0}, "[A][B][C]b\n"},
        {"== k\none -> END\n== l\ntwo\n", {}, "one\n"},
        {"== k\n{if 1 == 2:x|{if not 1 > 1 and 5 % 3 * 2 == 2 + 4 / 2:y}}{cycle:\\ a |b}\\{\\|\n", {}, "y a{|\n"},
        {"== k\n  if HasTag(\"miller\") or AddGold(1) == \"x\":\n    {-(1 + 2) * -2}\n", {}, "6\n"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(Play(each.text, each.chosen), each.said) << each.text;
}

TEST(StorySource, NamesFileLineAndWhatItExpected)
{
    // An empty list stands for exactly one error of whatever wording: 5000 open brackets must end
    // in one message, not in thousands or an overrun stack. Elsewhere the whole list is compared,
    // so reading has to go on behind a fault, and errors come in the order of lines.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {"", {"t:1: expected a knot, '== name'"}},
        {"text\n== k\n", {"t:1: expected 'var' or '== name' before \"text\""}},
        {"var a = b\n== k\n", {"t:1: expected a number before \"b\""}},
        {"== k\n-> l\ntext\n== k\n",
         {"t:2: expected a knot: there is no l", "t:3: expected nothing behind '-> l'",
          "t:4: there is a knot k already"}},
        {"== k\nif a > 1\n    text\nelse:\n    text\n* if (1: x\n~ a + 1\n",
         {"t:2: expected ':' at the end of the line", "t:2: expected a variable: nothing declares a",
          "t:6: expected ')' before \": x\"", "t:7: expected '=' or '(' before \"+ 1\""}},
        {"== k\n{F(1}\n{random: a}\n*\n  too far\n",
         {"t:2: expected ')' before \"}\"", "t:3: expected '|' and another text before \"}\"",
          "t:4: expected the text of the choice at the end of the line"}},
        {"== k\nrandom:\n    - a\n    b\ncycle:\n    - a\n\ttab\n",
         {"t:4: expected options below, each behind '- '", "t:5: expected two or more options below, each behind '- '",
          "t:7: expected blanks instead of tabs at the start"}},
        {"== k\n" + std::string(5000, '{'), {}},
        {"== k\n~ F(" + std::string(5000, '('), {}},
    };
    for (const auto& [text, errors] : cases)
    {
        const std::vector<std::string> found = StorySource(text, "t").Errors();
        if (errors.empty())
            EXPECT_EQ(found.size(), 1u);
        else
            EXPECT_EQ(found, errors) << text;
    }
}

TEST(StorySource, AnErrorInPlayNamesTheLineOfItsCondition)
{
    const StorySource source("== k\nif 1 > 2:\n    a\nelse if 1 / 0 == 1:\n    b\n", "t");
    auto story = Story::Load(source.Compile(), "test");
    LogCapture log;
    while (story->CanContinue())
        story->Continue();
    EXPECT_EQ(log.Count("line4"), 1) << log.Text();
}

TEST(StorySource, ReadsSeveralFilesAsOne)
{
    const StorySource::File shared{"var gold = 1\n== start\n-> mill\n", "shared"};
    // Both the jump to mill and the sum 1 + 2 reach across the two files.
    const StorySource story({shared, {"// The mill.\n\nvar flour = 2\n== mill\n{gold + flour} sacks.\n", "mill"}});
    EXPECT_EQ(story.Errors(), std::vector<std::string>());
    EXPECT_EQ(Story::Load(story.Compile(), "test")->Continue(), "3 sacks.\n");

    // Each file counts its own lines from 1, but a knot declared in one is taken for the others
    // too.
    const StorySource faulty({shared, {"== mill\n{flour}\n", "mill"}, {"== start\n-> bakery\n", "bakery"}});
    EXPECT_EQ(faulty.Errors(), (std::vector<std::string>{"mill:2: expected a variable: nothing declares flour",
                                                         "bakery:1: there is a knot start already",
                                                         "bakery:2: expected a knot: there is no bakery"}));
}

TEST(StorySource, CompilesOnlyWhatCanBePlayed)
{
    const std::string whole = ManualExample();
    // Each position gives two damaged scripts: what stands before it, and the whole without that
    // one character.
    for (std::size_t at = 0; at < whole.size(); ++at)
        for (const std::string& damaged : {whole.substr(0, at), whole.substr(0, at) + whole.substr(at + 1)})
        {
            const StorySource source(damaged, "test.story");
            EXPECT_TRUE(!source.Errors().empty() || Story::Load(source.Compile(), "test")) << damaged;
        }
}

TEST(StorySource, FindsWhereALanguageDiffers)
{
    const std::string english = "var a = 1\n== k\nYou see {F(1)}\nand {a}.\n* if a > 1: Go {F(2)}\n    -> k\n== l\n~ a "
                                "= 2\nrandom:\n    - x\n    - y\n";
    const auto differences = [&](std::string_view what, std::string_view with) {
        // The second is the translation: its lines lead the messages, and those of the first
        // follow behind "as in".
        const StorySource first(english, "en"), second(ReplaceAll(english, what, with), "ko");
        EXPECT_EQ(second.Errors(), std::vector<std::string>());
        return first.DifferencesOf(second);
    };
    using Differences = std::vector<std::string>;
    // Words, line breaks, blanks inside a call and the order of the inserts in a text don't count
    // as differences.
    EXPECT_EQ(differences("You see {F(1)}\nand {a}.", "{a}, {F( 1 )}"), Differences());
    EXPECT_EQ(
        differences("a > 1", "a > 2"),
        Differences{"ko:5: expected \"* choice {F(2)} if a > 1\" as in en:5, found \"* choice {F(2)} if a > 2\""});
    EXPECT_EQ(differences("{F(1)}", ""),
              Differences{"ko:3: expected \"text {F(1)} {a}\" as in en:3, found \"text {a}\""});
    EXPECT_EQ(differences("    - y\n", "    - y\n    - z\n"),
              Differences{"ko:12: expected nothing more, found \"random: -\""});
    // Knots are paired by name and not by place, so a new name gives two differences: l is missing
    // and m is one too many.
    EXPECT_EQ(differences("== l", "== m"), (Differences{"ko:1: expected \"== l\" as in en:7, found the end",
                                                        "ko:7: expected nothing more, found \"== m\""}));
}
} // namespace
