/*
 * Checks the ranking from both ends: scores sent to a database and read back as a list or a rank,
 * and the best journey kept on the device with its details. The fixture starts a run with a small
 * score table; its helpers send a request, step the Host and hand back the answer. The last tests
 * cover a database that stays silent, the removal of a record and data that doesn't fit.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "persistence/HiScores.h"
#include "persistence/LeaderboardController.h"
#include "persistence/ScoreLines.h"
#include "runstate/TestRun.h"

#include <gtest/gtest.h>

// A run that can be scored, and a ranking that lives in a file.
class Ranking : public testing::Test
{
protected:
    Ranking()
    {
        // The uids are the keys under which the details of a score are stored; the last test uses
        // the 3 of "cheat".
        game.tables.BuiltIn("ScoreTable", R"([
            {"tag": "gold", "uid": 1, "score": 1, "score_text": "gold {0}", "score_0_text": "poor"},
            {"tag": "mercy", "uid": 2, "score": 5, "score_text": "mild", "score_0_text": "hard", "viewScoreWindowIdx": 2},
            {"tag": "cheat", "uid": 3, "skipTopRanking": true, "addRankingFrontText": "X"}])");
        game.Start({"none"});
    }

    // Turns a request with a callback into a plain return value. If no answer comes within the
    // steps, the result is a default Answer: false or an empty optional.
    template <class Answer, class Ask>
    Answer Get(Ask ask)
    {
        Answer got{};
        ask([&](const Answer& answer) { got = answer; });
        host.Step(20);
        return got;
    }
    // A score goes to two places, and both must accept it.
    void Register(const std::string& user, std::int64_t score, std::int64_t time = 0)
    {
        const UserScore entry{user, "N " + user, "1.0", score, time, {}};
        EXPECT_TRUE(Get<bool>([&](auto answer) { Leaderboard().AddScore(entry, answer); }));
        EXPECT_TRUE(Get<bool>([&](auto answer) { Leaderboard().AddScore2(entry, answer); }));
    }
    std::optional<MyRankInfo> RankOf(const std::string& user, std::optional<int> localBest)
    {
        return Get<std::optional<MyRankInfo>>([&](auto answer) { Leaderboard().GetMyRank(user, localBest, answer); });
    }

    TestRun game;
    Host host;
};

TEST_F(Ranking, ListsTheBestOfEachPlayer)
{
    Register("ann", 300);
    Register("bob", 500);
    Register("ann", 700);
    Register("ann", 100); // less than before
    Register("eve", 900, ScoreClock() + 1000000);
    // 2 to the power of 40 doesn't fit a 32-bit int, so it is missing from the list, yet it still
    // counts when ranks are worked out.
    Register("beyond", 1ll << 40);
    Leaderboard().SetScoresToRetrieve(50);
    const auto top =
        Get<std::optional<LeaderboardController::TopScores>>([&](auto answer) { Leaderboard().RefreshScores(answer); });
    ASSERT_TRUE(top);
    ASSERT_EQ(top->size(), 3u) << "numbers that this game can't hold are left out";
    EXPECT_EQ((*top)[0].UserID, "eve") << "her clock goes ahead, or this one goes after";
    EXPECT_EQ((*top)[1].UserID, "ann");
    EXPECT_EQ((*top)[1].Score, 700);

    const auto all = Get<DatabaseReply>([](auto answer) { RankingDatabase().Read({"all_scores2"}, answer); });
    // Six calls of Register make six records: a player's older scores stay, and the list picks the
    // best.
    EXPECT_EQ(all.children.size(), 6u) << "they lie where every game looks, unless a text names another place";

    const auto bob = RankOf("bob", 500);
    ASSERT_TRUE(bob);
    // The index counts those above him, so it begins at 0: three stand higher.
    EXPECT_EQ(bob->idx, 3) << "ann, eve and beyond stand above him; her later, lower score took nothing away";
    const auto stranger = RankOf("carl", 600);
    // Carl has no record, so his local best of 600 is ranked with an empty user id; without a
    // local best there is nothing to rank.
    ASSERT_TRUE(stranger);
    EXPECT_EQ(stranger->userid, "");
    EXPECT_FALSE(RankOf("carl", {}));
    EXPECT_FALSE(RankOf("../bob", 1)) << "an id is a name, no path";
}

TEST_F(Ranking, KeepsTheBestJourneyWithItsDetails)
{
    HiScores::ProcessHiScore(UserDataManager::kNoRankedScore);
    EXPECT_TRUE(HiScores::NoHasHiScore()) << "this run can't be ranked";
    // A score below 0 can be the best too, so "no score yet" can't be told by comparing with 0.
    HiScores::ProcessHiScore(-80);
    EXPECT_EQ(HiScores::GetHiScore(), -80);
    game.run->OnTag("gold");
    // 0 is better than -80, so it replaces it, and the tag "gold" is now among the details.
    HiScores::ProcessHiScore(0);
    EXPECT_EQ(HiScores::GetHiScore(), 0);
    EXPECT_TRUE(HiScores::HasUnregisteredHiScore());
    const auto kept = HiScores::GetCurrentHiscoreData();
    ASSERT_TRUE(kept);
    EXPECT_EQ(ScoreLines::GetScoreDesc1(*kept, ScoreLines::Column::Main), "gold 1");
    std::vector<bool> marks;
    // The run has no "mercy", so its text for 0 is shown and its mark is false. Its window index
    // of 2 puts it in this second description.
    EXPECT_EQ(ScoreLines::GetScoreDesc2(*kept, marks), "hard");
    EXPECT_EQ(marks, std::vector<bool>{false});

    HiScores::SetRegisterHiScore(true);
    HiScores::ProcessHiScore(0);
    EXPECT_TRUE(HiScores::GetRegisterHiScore()) << "as good isn't better";
}

TEST_F(Ranking, WaitsNotTooLongForAnUpload)
{
    const UserScore entry{"ann", "Ann", "1.0", 300, 0, {}};
    RankingDatabase().trouble.silent = true;
    // The plus turns each lambda into a plain function pointer; the list needs one common type.
    for (const auto upload : {+[](const UserScore&score, LeaderboardController::Added answer) {
                                  Leaderboard().AddScore(score, std::move(answer));
                              },
                              +[](const UserScore&score, LeaderboardController::Added answer) {
                                  Leaderboard().AddScore2(score, std::move(answer));
                              }})
    {
        // A list rather than a flag, so that a second answer would show.
        std::vector<bool> answers;
        const double began = RealTime();
        upload(entry, [&](bool isDone) { answers.push_back(isDone); });
        host.StepUntil([&] { return !answers.empty(); }, 30);
        EXPECT_NEAR(RealTime() - began, LeaderboardController::kLongestUpload, 0.1);
        // Waits on after the time limit, to catch an answer that comes twice.
        host.StepUntil([] { return false; }, 10);
        EXPECT_EQ(answers, std::vector<bool>{false}) << "told once";
    }
    // The database is shared, so its silence must not reach other tests.
    RankingDatabase() = {};
}

TEST_F(Ranking, TellsDevelopersWhereARecordLies)
{
    LogCapture log;
    Register("ann", 300);
    // This writes the place of the record to the log and deletes nothing, as the rank below shows.
    Leaderboard().RemoveScore("ann");
    host.Step(20);
    EXPECT_EQ(log.Count("RemoveScore GetPath - ann / "), 1);
    EXPECT_EQ(RankOf("ann", {})->score, 300) << "and leaves it there";
}

TEST_F(Ranking, ReadsRecordsOfStrangersWithCare)
{
    RankingData mine;
    // Units may repeat and their order matters, so both have to survive the way there and back.
    mine.unitUIDList = {12, 7, 7};
    mine.scoreDetailDict["3"] = 0;
    RankingData back;
    back.SetOtherData(mine.GetOtherData());
    EXPECT_EQ(back.unitUIDList, mine.unitUIDList);
    // For skipping the top list it is enough that the entry exists; the front text "X" needs a
    // count above 0.
    EXPECT_TRUE(back.skipTopRank()) << "a count of 0 keeps it out, too";
    EXPECT_EQ(back.GetAddText(), "");

    // What doesn't fit is dropped piece by piece: "x" goes while 4 and 9 stay, and details with a
    // number too large or a key that is no number are left out.
    back.SetOtherData({{"unit", "4,x,9"}, {"mode", true}, {"7", std::int64_t{1} << 40}, {"nonsense", "1"}});
    EXPECT_EQ(back.unitUIDList, (std::vector<int>{4, 9}));
    EXPECT_TRUE(back.scoreDetailDict.empty());
    EXPECT_FALSE(UserScore::CreateScoreFromRecord(Data("text")));
    // Broken JSON gives an empty record instead of an exception.
    EXPECT_TRUE(RankingData::FromJson("[").userID.empty());
}
