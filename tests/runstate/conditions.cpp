#include "TestRun.h"
#include "runstate/PlayData_Appellation.h"

#include <gtest/gtest.h>

struct Answer
{
    const char* term;
    int value;
};

static void Expect(const UserDataManager& run, const std::vector<Answer>& answers)
{
    for (const Answer& answer : answers)
        EXPECT_EQ(run.GetTagCount(answer.term), answer.value) << "term '" << answer.term << "'";
}

TEST(Conditions, TermsAskTheRun)
{
    TestRun game;
    UserDataManager& run = game.Start();
    GameModes::ModeList = {"MODE_Old"};
    game.clearedAchievement = "First";
    game.Add("sword", 100);
    game.Add("sword", 0);
    game.Add("Bow", 10);
    run.CreateUnit("mage");
    run.RemoveUnit("mage");
    run.dischargeUnitCount = 1;
    run.chapter = 4;
    run.winningstreak_max = 1;
    run.failcount = 2;
    run.SetGold(30);
    run.AddTagCount(" Kind ", 2);
    run.AddTagCount("debt", -2);
    run.EnemyTagKillCount("Named_Wolf", 2);
    run.killBattleSlotUnitCountDict["Slot"] = 5;
    run.ReserveGetUnitList = {"Ghost"};
    run.RegisterEncounter("Bridge", "encounter");
    run.UpgradeLvDict["long_bow"] = 2;
    Explore().weather = eWeather::RAIN;
    Explore().playedEncounterDict["Met"] = 3;

    Expect(run, {
                    // tags
                    {"KIND ", 2},
                    {"debt", -2},
                    {"none", 0},
                    {"", 0},
                    {" $gold", 0}, // a tag: its first character is a blank
                                   // achievements and modes of the player
                    {"#First", 1},
                    {"#first", 0},
                    {"#", 0},
                    {"&MODE_Old", 1},
                    {"&MODE_New", 0},
                    // numbers
                    {"$gold", 30},
                    {"$Gold and more", 30},
                    {"$checkgold: 30 ", 1},
                    {"$checkgold:31", 0},
                    {"$checkgold:much", 0},
                    {"$checkpotion:+3", 1},
                    {"$potion", 3},
                    {"$chapter:4", 1},
                    {"$clearchater:3", 1},
                    {"$clearchater:4", 0},
                    {"$winningstreak_max", 0}, // one win is no streak
                    {"$winningstreak_maxs:1", 1},
                    {"$fail", 2},
                    {"$nofail", 0},
                    // soldiers
                    {"$unit", 3},
                    {"$unit:SWORD", 2},
                    {"$unit_alive:sword", 1},
                    {"$unit_alive", 2},
                    {"$unit_hp0", 1},
                    {"$archerunit", 1},
                    {"$militiaunit", 2},
                    {"$hadunit:sword", 3}, // two now, and its name among those had
                    {"$hadunit", 3},       // each name once, also of the one who was sent away
                    {"$hasunit_group2:battle", 2},
                    {"$getableunit:mage", 0},
                    {"$getableunit:ghost", 0},
                    {"$getableunit:wolf", 1},
                    // deeds
                    {"$killenemytag:Named_Wolf/2", 1},
                    {"$killenemytag:named_wolf/2", 0},
                    {"$killenemytag:Named_Wolf/3", 0},
                    {"$killenemytag:Named_Wolf/0", 0},
                    {"$killenemytag:Named_Wolf", 0},
                    {"$killbattleslot:Slot", 5},
                    {"$playedencounter:met", 3},
                    {"$recheck:bridge", 1},
                    // upgrades: the level stands behind the last "_"
                    {"$upgrade:long_bow_2", 1},
                    {"$upgrade:long_bow_3", 0},
                    {"$upgrade:long_bow", 0},
                    {"$upgrade:_2", 0},
                    // the world
                    {"$weather:rain", 1},
                    {"$weather:wind", 0},
                    {"$language:Korean ", 1},
                    {"$language:english", 0},
                    {"$nothing", 0},
                    // several together
                    {"$and(kind;$unit)", 1},
                    {"$and(kind;none)", 0},
                    {"$or(none;$unit)", 1},
                    {"$or2(none;$unit)", 0},
                    {"$or2(kind;$unit;none)", 1},
                    {"$and()", 0},
                    {"$and(", 0},
                    {"$and(kind;none", 0}, // the last letter stands for the bracket: "non"
                    {"$and(kindly", 0},
                    {"$and($or(kind);$unit)", 1},
                    {"$and(#First;&MODE_Old;$killenemytag:Named_Wolf/2) ", 1}, // with their capitals
                });
}

TEST(Conditions, ATitleCountsAsItsTagsWhereATagOrQueryStands)
{
    TestRun game;
    game.tables.BuiltIn("AppellationTable", R"([{"id": "Friend", "noOff": true, "autoTags": [" Welcome", "$unit"]}])");
    UserDataManager& run = game.Start();
    run.OnTag("any"); // the title has no conditions
    Expect(run, {{"welcome", 0}, {"$unit", 1}, {"$appellation:friend", 1}});
    run.AddTagCount("welcome", 1);
    run.SubTagCount("welcome", 0);
    EXPECT_EQ(run.GetTagCount("welcome"), 2);
    EXPECT_EQ(run.GetTagCount("welcome", true), 1);
}

TEST(Conditions, TheFallenAreThoseWhoJoinedAndAreGoneWithoutAGoodbye)
{
    TestRun game;
    UserDataManager& run = game.Start();
    const auto first = run.CreateUnit("sword"), second = run.CreateUnit("Bow"), third = run.CreateUnit("mage");
    Expect(run, {{"$hadunit", 3}, {"$killhero", 0}});
    run.RemoveUnit(first->uniqueID, true);
    run.RemoveUnit(second->uniqueID, false); // a story takes him
    run.DischargeUnit(third->uniqueID);
    Expect(run, {{"$hadunit", 3}, {"$killhero", 2}});
    run.CreateUnit("sword"); // he comes back
    Expect(run, {{"$hadunit", 3}, {"$killhero", 1}});
}

TEST(Conditions, ListedTermsNeedTheirCount)
{
    TestRun game;
    UserDataManager& run = game.Start();
    run.AddTagCount("kind", 2);
    auto check = [](std::vector<std::string> has, std::vector<std::string> hasNot) {
        return UserDataManager::TagCheck(CountTerms(has), CountTerms(hasNot));
    };
    EXPECT_TRUE(check({"kind", "kind"}, {"kind", "kind", "kind"}));
    EXPECT_FALSE(check({"kind", "kind", "kind"}, {}));
    EXPECT_FALSE(check({}, {"kind", "kind"}));
    game.run.reset();
    EXPECT_TRUE(check({"kind"}, {}));
}

TEST(Tags, ChangeByTheirRules)
{
    TestRun game;
    UserDataManager& run = game.Start();
    EXPECT_EQ(run.AddTagCount("Toll ", 5), 5);
    run.OnTag("toll");
    EXPECT_EQ(run.GetTagCount("toll"), 5);
    EXPECT_EQ(run.SubTagCount("toll", 2), 3);
    EXPECT_EQ(run.SubTagCount("toll", 9), 0);
    EXPECT_FALSE(run.tagDict.contains("toll"));
    EXPECT_EQ(run.SubTagCount("toll", -4), 0);
    run.AddTagCount("low", -3);
    run.OnTag("low");
    EXPECT_EQ(run.GetTagCount("low"), 1);

    run.OnTag("@here");
    run.OnTag("not@here");
    run.ResetLocalTag();
    EXPECT_EQ(run.GetTagCount("@here"), 0);
    EXPECT_EQ(run.GetTagCount("not@here"), 1);

    Explore().battleViewMode = true; // a preview counts nothing
    run.EnemyTagKillCount("wolf", 1);
    EXPECT_TRUE(run.killEnemyTagCountDict.empty());
}
