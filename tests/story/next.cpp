/*
 * Asks for encounters by name or by package and looks at which one is put next. The fixture has
 * two packages, roads with two encounters and inns with one, and requests within a test build on
 * each other.
 */
#include "StoryRun.h"

#include <gtest/gtest.h>

#include <set>

using Texts = std::vector<std::string>;

class NextEncounterTest : public testing::Test
{
public:
    NextEncounterTest()
    {
        game.tables.BuiltIn("PackageTable",
                            R"([{"id": "roads", "encounters": ["mill", "ford"], "useStoryEncounter": true},
            {"id": "inns", "encounters": ["bed"], "useStoryEncounter": true}])");
        game.Start();
    }
    std::string Ask(std::string_view request, bool once = false)
    {
        game.commands.next.RequestNextEncounter(request, once);
        return game.commands.next.nextEncounter;
    }

    StoryRun game;
};

TEST_F(NextEncounterTest, ComesOnceBeforeItComesAgain)
{
    EXPECT_EQ(Ask("bridge"), "bridge") << "what is no package stands for itself";
    // Compared as a set, since either may come first; a repeat would leave only one name.
    EXPECT_EQ((std::set<std::string>{Ask("roads"), Ask("roads")}), (std::set<std::string>{"mill", "ford"}));
    EXPECT_NE(Ask("roads"), "") << "all were played: any will do";
}

TEST_F(NextEncounterTest, OfAListIsNeverTheListItself)
{
    std::set<std::string> seen;
    // Three requests for three encounters, so each must come exactly once.
    for (int i = 0; i < 3; ++i)
        seen.insert(Ask("roads,inns"));
    EXPECT_EQ(seen, (std::set<std::string>{"mill", "ford", "bed"}));
    EXPECT_TRUE(seen.contains(Ask("roads,inns")));
}

TEST_F(NextEncounterTest, ThatComesOnceOnlyEndsTheSiteInstead)
{
    // Marks the bridge as played, so a request for once only yields nothing, while a plain one
    // still gets it.
    Explore().playedEncounterDict["bridge"] = 1;
    EXPECT_EQ(Ask("bridge", true), "");
    EXPECT_EQ(Ask("bridge"), "bridge");
    game.commands.next.Begin();
    EXPECT_EQ(game.commands.next.nextEncounter, "") << "a new knot asks anew";
}
