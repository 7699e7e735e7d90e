#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/Analytics.h"
#include "engine/services/CloudGames.h"
#include "engine/services/Database.h"

#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace {

class StandIns : public testing::Test
{
protected:
    StandIns()
    {
        std::error_code none;
        for (const char* file : {"ranking.json", "ranking.json.bak", "analytics.jsonl", "analytics.jsonl.old", "cloud"})
            fs::remove_all(GameFolders().data / file, none);
    }
    ~StandIns() override
    {
        // Assigning leaves the object where it is, so references to it stay good while its
        // contents and troubles start anew.
        RankingDatabase() = {};
        GameCloud() = {};
        GameAnalytics() = {};
    }

    // Makes a call and its later answer look like one. With onlyChildren the value's children
    // replace those of the same names and the others stay; otherwise the value replaces all that
    // was at the path.
    Outcome Set(std::string path, Data value, bool onlyChildren = false)
    {
        std::optional<Outcome> done;
        auto take = [&](Outcome outcome) { done = outcome; };
        onlyChildren ? database.Update(path, value, take) : database.Set(path, value, take);
        EXPECT_FALSE(done) << "never inside of the call";
        EXPECT_TRUE(host.StepUntil([&] { return done.has_value(); }));
        return done.value_or(Outcome::Failed);
    }
    DatabaseReply Read(DatabaseQuery query)
    {
        std::optional<DatabaseReply> reply;
        database.Read(query, [&](const DatabaseReply& read) { reply = read; });
        EXPECT_TRUE(host.StepUntil([&] { return reply.has_value(); }));
        return reply.value_or(DatabaseReply());
    }
    std::string Names(const DatabaseQuery& query)
    {
        std::string names;
        for (const auto& [name, child] : Read(query).children)
            names += name + " ";
        return names;
    }

    Host host;
    Database& database = RankingDatabase();
};

TEST_F(StandIns, TheDatabaseKeepsATree)
{
    EXPECT_EQ(Set("scores", Data::Children{{"ann", Data::Children{{"score", 5}, {"time", 1}}}}), Outcome::Done);
    // The update goes one level deep: ann is replaced as a whole and loses the time, while bo is
    // new beside it.
    EXPECT_EQ(Set("scores", Data::Children{{"ann", Data::Children{{"score", 9}}}, {"bo", 3}}, true), Outcome::Done);
    EXPECT_EQ(Set("scores/cid/name", "C\"id"), Outcome::Done);
    DatabaseReply reply = Read({.path = "scores"});
    EXPECT_EQ(reply.key, "scores");
    EXPECT_EQ(reply.value.ToJson(), R"({"ann":{"score":9},"bo":3,"cid":{"name":"C\"id"}})");
    // Setting no value deletes. cid had nothing but the name, so it goes as well.
    EXPECT_EQ(Set("scores/cid/name", Data()), Outcome::Done);
    EXPECT_EQ(Names({.path = "scores"}), "ann bo ");
    EXPECT_EQ(Read({.path = "nowhere/at/all"}).outcome, Outcome::Done);
    EXPECT_FALSE(Read({.path = "nowhere"}).value.Exists());
}

TEST_F(StandIns, TheDatabaseOrdersAndCuts)
{
    // The x keeps f in the tree, as a child without any value would not be stored.
    auto user = [](Data score) { return Data(Data::Children{{"score", std::move(score)}, {"x", 1}}); };
    Set("scores",
        Data::Children{
            {"a", user(7)}, {"b", user(5)}, {"c", user(7)}, {"d", user(6.5)}, {"e", user("7")}, {"f", user({})}});
    struct Case
    {
        DatabaseQuery query;
        const char* names;
    };
    // The full order is f b d a c e. A range is taken first and then cut: up to 7 leaves f b d a
    // c, whose last three are d a c. A range of the number 7 leaves out e, whose 7 is a text.
    const Case cases[] = {
        {{.path = "scores", .orderByChild = "score"}, "f b d a c e "}, // nothing, numbers, texts; equal ones by name
        {{.path = "scores", .orderByChild = "score", .last = 2}, "c e "},
        {{.path = "scores", .orderByChild = "score", .endAt = 7, .last = 3}, "d a c "},
        {{.path = "scores", .orderByChild = "score", .startAt = 6.5, .first = 2}, "d a "},
        {{.path = "scores", .orderByChild = "score", .startAt = 7, .endAt = 7}, "a c "},
        {{.path = "scores", .orderByChild = "score", .startAt = "7", .endAt = "7"}, "e "},
        {{.path = "scores", .orderByChild = "score", .startAt = 8, .endAt = 9}, ""},
    };
    for (const Case& test : cases)
        EXPECT_EQ(Names(test.query), test.names);
}

TEST_F(StandIns, TheDatabaseAnswersWhateverHappens)
{
    LogCapture log;
    for (const char* path : {"", "/", "a//b", "a/", "a.b", "a#", "a[0]", "$a", "a\n"})
    {
        EXPECT_EQ(Set(path, 1), Outcome::Failed) << path;
        EXPECT_EQ(Read({.path = path}).outcome, Outcome::Failed) << path;
    }
    database.trouble.fails = true;
    EXPECT_EQ(Set("a", 1), Outcome::Failed);
    database.trouble = {.silent = true};
    EXPECT_EQ(Read({.path = "a"}).outcome, Outcome::TimedOut);
    database.trouble = {};
    EXPECT_FALSE(Read({.path = "a"}).value.Exists()) << "what failed changed nothing";

    // Half an object, as a write that broke off would leave it. The next Set has to work all the
    // same, and the two calls after the damage log it once between them.
    ASSERT_TRUE(WriteFileAtomically(GameFolders().data / "ranking.json", "{\"a\": 1"));
    EXPECT_EQ(Set("b", 2), Outcome::Done);
    EXPECT_EQ(Read({.path = "b"}).value.Integer(), 2);
    EXPECT_EQ(ReadFile(GameFolders().data / "ranking.json.bak"), "{\"a\": 1") << "the damaged file is kept";
    EXPECT_EQ(log.Count("can't be read"), 1);
}

TEST(DatabaseData, IsReadOutOfAnything)
{
    // The last text is well-formed and refused for its depth alone: 1000 lists in one another.
    for (const std::string& text : {std::string(), std::string("{\"a\":"), std::string("nul"), std::string(100000, '['),
                                    std::string(1000, '[') + std::string(1000, ']')})
        EXPECT_FALSE(Data::FromJson(text)) << text.substr(0, 10);
    // List entries become children named by their index. The null at 0 is no child, so just 1 is
    // left.
    EXPECT_EQ(Data::FromJson(R"([null,{"score":"12"}])")->ToJson(), R"({"1":{"score":"12"}})") << "a list of children";
    EXPECT_EQ((*Data::FromJson(R"({"score":" 12"})"))["score"].Integer(), std::nullopt);
    // This is 2^64 - 1, which no signed 64-bit number holds.
    EXPECT_EQ(Data::FromJson("18446744073709551615")->Integer(), std::nullopt);
}

TEST(DatabaseKeys, SortInTheOrderInWhichTheyWereMade)
{
    std::string last;
    for (int i = 0; i < 1000; ++i)
    {
        std::string key = Database::NewKey();
        // Strictly less, so keys made within the same moment must differ and still ascend.
        EXPECT_LT(last, key);
        last = key;
    }
}

// Open and Commit leave the game they were answered with in game; ReadBack passes that on and
// leaves what it read in bytes. A test therefore has to open or commit before it reads.
class Cloud : public StandIns
{
protected:
    Cloud() { GameSettings().SetText("CloudFolder", (GameFolders().data / "cloud").string()); }

    SignInResult SignIn()
    {
        std::optional<SignInResult> result;
        cloud.SignIn(true, [&](SignInResult answer) { result = answer; });
        EXPECT_TRUE(host.StepUntil([&] { return result.has_value(); }));
        return result.value_or(SignInResult::Canceled);
    }
    SavedGameStatus Open(const std::string& name = "progress")
    {
        return Wait([&](auto answer) { cloud.Open(name, answer); });
    }
    SavedGameStatus Commit(std::string bytes)
    {
        return Wait([&](auto answer) { cloud.Commit({"progress", 12.5, "late"}, bytes, answer); });
    }
    SavedGameStatus ReadBack()
    {
        std::optional<SavedGameStatus> status;
        cloud.Read(game, [&](SavedGameStatus answer, const std::string& read) {
            status = answer;
            bytes = read;
        });
        EXPECT_TRUE(host.StepUntil([&] { return status.has_value(); }));
        return status.value_or(SavedGameStatus::InternalError);
    }
    // Runs call with the callback that it must pass on. This way Open and Commit share the waiting
    // although their arguments differ.
    template <class Call>
    SavedGameStatus Wait(Call call)
    {
        std::optional<SavedGameStatus> status;
        call([&](SavedGameStatus answer, const CloudGame& opened) {
            status = answer;
            game = opened;
        });
        EXPECT_FALSE(status) << "never inside of the call";
        EXPECT_TRUE(host.StepUntil([&] { return status.has_value(); }));
        return status.value_or(SavedGameStatus::InternalError);
    }

    CloudGames& cloud = GameCloud();
    CloudGame game;
    std::string bytes;
};

TEST_F(Cloud, KeepsGamesOfThoseWhoAreSignedIn)
{
    EXPECT_EQ(Open(), SavedGameStatus::AuthenticationError);
    EXPECT_EQ(SignIn(), SignInResult::Success);
    EXPECT_TRUE(cloud.IsSignedIn());
    EXPECT_EQ(Open(), SavedGameStatus::Success);
    EXPECT_EQ(ReadBack(), SavedGameStatus::Success);
    EXPECT_EQ(bytes, "");
    // The length is given because the text begins with a zero byte, at which a plain literal would
    // end.
    const std::string sent("\0\n\xFF{}", 5);
    EXPECT_EQ(Commit(sent), SavedGameStatus::Success);
    EXPECT_EQ(Open(), SavedGameStatus::Success);
    EXPECT_EQ(game.playedTime, 12.5);
    EXPECT_EQ(game.description, "late");
    EXPECT_EQ(ReadBack(), SavedGameStatus::Success);
    EXPECT_EQ(bytes, sent);
    EXPECT_EQ(Open("../settings"), SavedGameStatus::BadInputError);
    GameSettings().Delete("CloudFolder");
    EXPECT_EQ(SignIn(), SignInResult::InternalError);
    EXPECT_FALSE(cloud.IsSignedIn());
}

TEST_F(Cloud, AnswersWhateverHappens)
{
    SignIn();
    cloud.trouble.silent = true;
    EXPECT_EQ(Commit("x"), SavedGameStatus::TimeoutError);
    cloud.trouble = {.fails = true};
    EXPECT_EQ(Open(), SavedGameStatus::InternalError);
    cloud.trouble = {};
    LogCapture log;
    const fs::path file = GameFolders().data / "cloud" / "progress.game";
    ASSERT_TRUE(WriteFileAtomically(file, "damaged"));
    // Nothing was kept before this file, so there is nothing to fall back on. The two commits
    // below then leave first behind second.
    EXPECT_EQ(Open(), SavedGameStatus::InternalError);
    EXPECT_EQ(Commit("first"), SavedGameStatus::Success);
    EXPECT_EQ(Commit("second"), SavedGameStatus::Success);
    const std::string good = ReadFile(file).value_or("");
    for (std::size_t i = 0; i < good.size(); ++i)
    {
        ASSERT_TRUE(WriteFileAtomically(file, good.substr(0, i)));
        EXPECT_EQ(ReadBack(), SavedGameStatus::Success);
        EXPECT_EQ(bytes, "first") << "the one before serves";
    }
    // Two lines for the whole test, though the loop reads a cut file as often as good has bytes.
    EXPECT_EQ(log.Count("can't be read"), 2);
}

TEST_F(StandIns, AnalyticsKeepsEventsAsLines)
{
    Analytics& analytics = GameAnalytics();
    std::optional<bool> available;
    analytics.CheckDependencies([&](bool answer) { available = answer; });
    EXPECT_FALSE(available);
    host.Step(2);
    EXPECT_EQ(available, true);

    analytics.SetUserId("me");
    // 1 << 40 is 1099511627776, too large for 32 bits, and 0.1f widened to a double is
    // 0.10000000149011612. Both must arrive in full.
    analytics.LogEvent("Achievement",
                       {{"id", "first \"light\""}, {"replayCount", std::int64_t{1} << 40}, {"zeit", 0.1f}, {"a", 2}});
    GameSettings().SetInt("Analytics", 0);
    analytics.LogEvent("Hidden");
    GameSettings().SetInt("Analytics", 1);
    analytics.LogEvent("Achievement");
    analytics.Flush();

    // Two lines that each end in a break split into three pieces, the last one empty. The event
    // logged while Analytics was 0 isn't among them.
    std::vector<std::string> lines = Split(ReadFile(GameFolders().data / "analytics.jsonl").value_or(""), "\n");
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_NE(
        lines[0].find(
            R"("event":"Achievement","user":"me","session":1,"parameters":{"id":"first \"light\"","replayCount":1099511627776,"zeit":0.10000000149011612,"a":2}})"),
        std::string::npos)
        << lines[0];
    EXPECT_NE(lines[1].find(R"("parameters":{}})"), std::string::npos);
}

} // namespace
