/*
 * Plays an enemy's action pattern step by step and compares the skills it picks, written as one
 * string. Steps() puts a single wolf row into the table, and each test line gives only the fields
 * that matter.
 */
#include "TestRun.h"
#include "runstate/PlayData_EnemyActionPattern.h"

#include <gtest/gtest.h>

static std::string Steps(const std::string& row, int count)
{
    TestRun game;
    game.tables.BuiltIn("EnemyActionPatternTable", R"([{"EnemyID": "wolf", )" + row + "}]");
    game.Start();
    PlayData_EnemyActionPattern pattern(GameDataManager::Instance().GetEnemyActionPatterns("wolf").at(0));
    std::string steps;
    for (int i = 0; i < count; ++i)
    {
        // The pattern must be moved on before currentSkill is read; null means that this step has
        // no skill.
        pattern.NextActionPattern();
        steps += pattern.currentSkill ? pattern.currentSkill->skillID : "-";
    }
    return steps;
}

TEST(ActionPatterns, GoThroughTheirSteps)
{
    std::string first = R"("executeFirstSkill": ["F", "1", "1"])";
    EXPECT_EQ(Steps(first + R"(, "executeSkillList_Order": ["A", "1", "0", "B", "1", "0"])", 6), "FABABA");
    // The third value of A is 1, so it is used up in the first round and only B and C repeat.
    EXPECT_EQ(Steps(R"("executeSkillList_Order": ["A", "1", "1", "B", "1", "0", "C", "1", "0"])", 5), "ABCBC");
    EXPECT_EQ(Steps(first, 3), "F--");
    EXPECT_EQ(Steps(R"("hp": [0, 1])", 1), "-");
    EXPECT_EQ(Steps(R"("executeSkillList_RandomPick": ["A", "1", "1"])", 3), "AAA"); // never used up
    // The order is drawn once and then repeated, for example BCABCA, so the two halves must match
    // whatever was drawn.
    std::string once = Steps(R"("executeSkillList_RandomOnce": ["A", "1", "0", "B", "1", "0", "C", "1", "0"])", 6);
    EXPECT_EQ(once.substr(0, 3), once.substr(3));
    EXPECT_NE(once[0], once[1]);
}
