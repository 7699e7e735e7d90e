/*
 * Checks how tags give and take titles, which title is on top, and how the score is added up.
 * Changing a tag makes the run look through its titles again; a title can bring tags of its own,
 * which may give further titles within the same call. What changed is queued in
 * addAppellationNoticeList until TakeNotices() empties it. The score tests go the same way from
 * tags and gold to a number.
 */
#include "TestRun.h"
#include "gamedata/OriginalGameData_Score.h"
#include "runstate/PlayData_Appellation.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

static Texts Titles(const UserDataManager& run)
{
    // In the order in which the titles were gained, which the tests rely on.
    Texts ids;
    for (const auto& title : run.appellationList)
        ids.push_back(title->originalGameDataID);
    return ids;
}

// What was queued to be told; "!" marks a change of the top title.
static Texts TakeNotices(UserDataManager& run)
{
    Texts notices;
    for (const AppellationNoticeText& notice : run.addAppellationNoticeList)
        notices.push_back(notice.text + (notice.topAppellation ? "!" : ""));
    // Emptied here, so the next call returns just what was queued since.
    run.addAppellationNoticeList.clear();
    return notices;
}

TEST(Titles, ComeAndGoWithTheTags)
{
    TestRun game;
    // The delimiter json is needed because "$and(loved)" contains a bracket followed by a quote,
    // which would end a plain raw string. "kind" listed twice asks for a count of two.
    game.tables.BuiltIn("AppellationTable", R"json([
        {"id": "Friend", "name": "n", "score_Tag": "kind", "msgText": "+Friend", "deprivedMsgText": "-Friend",
         "topAppllationMsgText": "top Friend", "condition_HasTags": ["kind", "kind"], "autoTags": ["loved"]},
        {"id": "Loved", "noOff": true, "msgText": "+Loved", "condition_HasTags": ["$and(loved)"]},
        {"id": "Late", "msgText": "+Late", "condition_ChapterRange": [2, 0]},
        {"id": "Sure", "msgText": "+Sure", "condition_HasTags": ["loved", "kind"]}])json");
    UserDataManager& run = game.Start();
    run.AddTagCount("kind", 1);
    EXPECT_EQ(Titles(run), Texts{});
    // Adding 0 must not count as having the tag, or Loved would be gained here already.
    run.AddTagCount("loved", 0);
    run.AddTagCount("kind", 1); // the second title follows from what the first one counts as
    EXPECT_EQ(Titles(run), (Texts{"Friend", "Loved", "Sure"}));
    EXPECT_EQ(TakeNotices(run), (Texts{"+Friend!", "+Loved!", "+Sure!", "top Friend!"}));

    // Friend goes and takes its tag "loved" along, so Sure goes too. Loved has noOff and stays
    // although its condition no longer holds. Sure has no text for being lost, so one notice is
    // queued.
    run.SubTagCount("kind", 1);
    EXPECT_EQ(Titles(run), (Texts{"Loved"}));
    EXPECT_EQ(TakeNotices(run), (Texts{"-Friend"}));
    EXPECT_FALSE(run.topAppellation);
    EXPECT_TRUE(run.topAppellationHistoryList.empty());

    // Setting the chapter doesn't look through the titles. The next tag call does, even for a tag
    // that nobody has. The 0 in Late's range sets no upper end.
    run.chapter = 2;
    run.OffTag("nothing");
    EXPECT_EQ(Titles(run), (Texts{"Loved", "Late"}));
}

TEST(Titles, TheTopOneIsFollowedByItsSuccessor)
{
    TestRun game;
    // Nobody gets the tag "x", so the first three titles have equal scores and other rules must
    // choose between them.
    game.tables.BuiltIn("AppellationTable", R"([
        {"id": "Squire", "name": "n", "score_Tag": "x", "condition_HasTags": ["squire"]},
        {"id": "Knight", "name": "n", "score_Tag": "x", "condition_HasTags": ["knight"], "prev_TopAppellation": "Squire"},
        {"id": "Thief", "name": "n", "score_Tag": "x", "condition_HasTags": ["thief"]},
        {"id": "Lord", "name": "n", "score_Tag": "gold", "defaultScore": 1, "score_TagBaseCount": 2,
         "condition_HasTags": ["lord"]}])");
    UserDataManager& run = game.Start();
    auto top = [&] { return run.topAppellation ? run.topAppellation->originalGameDataID : "none"; };
    run.OnTag("squire");
    EXPECT_EQ(top(), "Squire");
    run.OnTag("thief"); // equal scores: who came by the tag
    EXPECT_EQ(top(), "Thief");
    run.OffTag("thief");
    EXPECT_EQ(top(), "Squire");
    run.OnTag("knight");
    EXPECT_EQ(top(), "Knight");
    run.OffTag("nothing"); // the top title stays while it is among the best
    EXPECT_EQ(top(), "Knight");
    run.EnemyTagKillCount("wolf", 1); // without a tag the last one counts
    EXPECT_EQ(top(), "Knight");
    // With its defaultScore of 1 Lord is ahead of the others, so neither the last tag nor the
    // present top title matters.
    run.OnTag("lord");
    EXPECT_EQ(top(), "Lord");
}

TEST(Scores, AddPointsAndFactors)
{
    TestRun game;
    game.tables.BuiltIn("ScoreTable", R"([
        {"tag": "$gold", "uid": 1, "minTagCount": 10, "startScore": 5, "score": 0.5},
        {"tag": "lost", "uid": 2, "score": -2.5},
        {"tag": "brave", "uid": 3, "scoreMul": 0.5, "condition_HasTags": ["alone"]},
        {"tag": "cheat", "uid": 4, "skipTopRanking": true, "condition_HasTags": ["never"]}])");
    UserDataManager& run = game.Start();
    EXPECT_EQ(run.GetScore(), 0);
    // Three more than the minimum of 10, at 0.5 each, on top of the 5 for reaching it.
    run.SetGold(13);
    EXPECT_EQ(run.GetScore(), 6); // 5 and 1.5, cut
    run.OnTag("lost");
    EXPECT_EQ(run.GetScore(), 4); // -2.5, cut toward zero
    run.OnTag("brave");
    EXPECT_EQ(run.GetScore(), 4);
    // Now the condition of "brave" holds and its factor adds half: 4 becomes 6.
    run.OnTag("alone");
    EXPECT_EQ(run.GetScore(), 6);
    // The condition "never" isn't met, but skipTopRanking works without it: holding the tag is
    // enough.
    run.OnTag("cheat");
    EXPECT_EQ(run.GetScore(), UserDataManager::kNoRankedScore);

    // Index 2 is the third row of the table, "brave".
    const OriginalGameData_Score& brave = *GameDataManager::Instance().scoreList[2];
    run.OffTag("alone");
    EXPECT_FALSE(run.AbleGetScore(brave));
    // The last argument leaves the conditions out, so the missing "alone" doesn't matter.
    EXPECT_TRUE(run.AbleGetScore(brave, {}, true));
    // A count that is handed in replaces the run's own and isn't held back by the missing "alone"
    // either: 1 is enough, 0 is not.
    EXPECT_TRUE(run.AbleGetScore(brave, 1));
    EXPECT_FALSE(run.AbleGetScore(brave, 0));
}
