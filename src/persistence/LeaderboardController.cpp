/*
 * Sends scores to an online database and reads rankings back, turning records into UserScore and
 * checking their form on the way. One list gets a new entry for each AddScore, the other holds a
 * single entry under each user id, which AddScore2 raises. RefreshScores and GetMyScoreDetail read
 * the first list, GetMyRank the second. Requests are answered through callbacks; uploads pass
 * theirs through InTime, so that a timer can answer in place of a slow database.
 */
#include "persistence/LeaderboardController.h"

#include "engine/core/Engine.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>
#include <set>

// Names of places in the database. They come from texts and settings: what could lead elsewhere is refused.
static bool IsSafeName(std::string_view name)
{
    // The parameter is unsigned char because std::isalnum is undefined for negative values, such
    // as a plain char can hold in UTF-8 text.
    return !name.empty() &&
           std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-'; });
}

static std::string PathOf(const char* textKey, const char* byDefault)
{
    const GameDataManager& tables = GameDataManager::Instance();
    const std::string path = tables.GetLanguageText(tables.selectLanguage, textKey, false); // mostly there is none
    return IsSafeName(path) ? path : byDefault;
}
static std::string AllScoreDataPath() { return PathOf("rankingurl1", "all_scores2"); }
static std::string ScoreListPath() { return PathOf("rankingurl2", "scorelist2"); }

LeaderboardController& Leaderboard()
{
    static LeaderboardController leaderboard;
    return leaderboard;
}

// ---- records -----------------------------------------------------------------------------------------------------

UserScore UserScore::Of(const RankingData& data)
{
    return {data.userID, data.name, data.buildver, data.score, data.timestamp, data.GetOtherData()};
}

RankingData UserScore::ToRankingData() const
{
    RankingData data;
    data.userID = UserID;
    data.name = Username;
    data.buildver = BuildVer;
    data.score = Score;
    data.timestamp = Timestamp;
    data.SetOtherData(OtherData);
    return data;
}

// Worked for a Timestamp of 100000: the remainders are 9 and 51, so the result is 9 * 31 + 51 =
// 330.
std::int64_t UserScore::Hash() const { return (Timestamp % 99991) * 31 + Timestamp % 127; }

bool UserScore::FitsHere() const
{
    // The lowest int is left out because HiScores uses it for having no score.
    return Score > std::numeric_limits<int>::min() && Score <= std::numeric_limits<int>::max();
}

Data UserScore::ToRecord() const
{
    return Data(Data::Children{{"user_id", UserID},
                               {"username", Username},
                               {"score", Score},
                               {"timestamp", Timestamp},
                               {"hash", Hash()},
                               {"buildver", BuildVer},
                               {"data", Data(OtherData)}});
}

// Names come from strangers, and stand in one line.
static std::string OneLine(const Data& text, int longest)
{
    std::string line = Utf16Cut(text.Text(), 0, longest);
    std::ranges::replace_if(
        line, [](unsigned char c) { return std::iscntrl(c) != 0; }, ' ');
    return line;
}

std::optional<UserScore> UserScore::CreateScoreFromRecord(const Data& record)
{
    constexpr int kLongestName = 12, kLongestVersion = 20;
    const auto score = record["score"].Integer(), timestamp = record["timestamp"].Integer();
    // Score and timestamp are tested for being there, not for their value: a score of 0 passes. A
    // missing name or version isn't refused.
    if (!record["user_id"].Exists() || !score || !timestamp)
    {
        LogWarning("Invalid record format in UserScore.CreateScoreFromRecord.");
        return {};
    }
    return UserScore{record["user_id"].Text(),
                     OneLine(record["username"], kLongestName),
                     OneLine(record["buildver"], kLongestVersion),
                     *score,
                     *timestamp,
                     record["data"].GetChildren()};
}

// ---- up ----------------------------------------------------------------------------------------------------------

// What comes too late isn't told any more, but for the record that may stand there then.
static LeaderboardController::Added InTime(LeaderboardController::Added answer)
{
    // The timer and the returned function share this one pointer. Whoever comes first takes the
    // callback out and leaves it empty, so the other finds nothing to call.
    const auto waiting = std::make_shared<LeaderboardController::Added>(std::move(answer));
    auto tell = [waiting](bool isDone) {
        if (const auto once = std::exchange(*waiting, {}))
            once(isDone);
    };
    constexpr float kLongest = LeaderboardController::kLongestUpload;
    AnswerLater({.delay = kLongest}, kLongest, [tell](Outcome) { tell(false); });
    return tell;
}

void LeaderboardController::AddScore(UserScore score, Added answer)
{
    answer = InTime(std::move(answer));
    if (score.Timestamp < 1)
        score.Timestamp = ScoreClock();
    // NewKey gives each upload its own place, so a player's earlier records stay.
    RankingDatabase().Set(AllScoreDataPath() + "/" + Database::NewKey(), score.ToRecord(),
                          [answer = std::move(answer)](Outcome outcome) { answer(outcome == Outcome::Done); });
}

void LeaderboardController::AddScore2(const UserScore& score, Added answer)
{
    // UserID becomes part of a path, so one with a slash, for example, is turned down before any
    // request.
    if (!IsSafeName(score.UserID))
        return OnMainThread([answer = std::move(answer)] { answer(false); });
    // One timer covers the read and the write together: after a read of 4 seconds the write has 1
    // left.
    answer = InTime(std::move(answer));
    const std::string place = ScoreListPath() + "/" + score.UserID;
    const Data best(Data::Children{{"score", score.Score}, {"timestamp", score.Timestamp}});
    RankingDatabase().Read({place}, [=, mine = score.Score](const DatabaseReply& there) {
        if (there.outcome != Outcome::Done)
            return answer(false);
        // An equal or better score there counts as done and nothing is written. If there is no
        // number, the write goes ahead.
        if (const auto known = there.value["score"].Integer(); known && *known >= mine)
            return answer(true);
        RankingDatabase().Set(place, best, [answer](Outcome outcome) { answer(outcome == Outcome::Done); });
    });
}

void LeaderboardController::RemoveScore(const std::string& userID)
{
    LogInfo("RemoveScore Start - " + userID + " / " + tmpUserPath);
    DatabaseQuery query{AllScoreDataPath(), "user_id", Data(userID), Data(userID)};
    RankingDatabase().Read(std::move(query), [this, userID](const DatabaseReply& reply) {
        if (reply.outcome != Outcome::Done)
            return LogWarning("RemoveScore - timeout");
        if (reply.children.empty())
            return;
        tmpUserPath = reply.children.front().first;
        LogInfo("RemoveScore GetPath - " + userID + " / " + tmpUserPath);
    });
}

void LeaderboardController::AddTestRank()
{
    // Goes on only in a debug build with no RankingDatabaseAddress set, because the update below
    // puts ten thousand made-up players into the score list.
    if (!IsDebugBuild() || !GameSettings().GetText("RankingDatabaseAddress").empty())
        return;
    Data::Children players;
    for (int i = 0; i < 10000; ++i)
        players[ToText(i)] = Data(Data::Children{{"score", LookRandom().Int(0, 40000)}, {"timestamp", 1234}});
    RankingDatabase().Update(ScoreListPath(), Data(std::move(players)));
}

// ---- down --------------------------------------------------------------------------------------------------------

void LeaderboardController::RefreshScores(std::function<void(std::optional<TopScores>)> answer)
{
    DatabaseQuery query{AllScoreDataPath(), "score"};
    (LowestFirst ? query.first : query.last) = scoresToRetrieve;
    RankingDatabase().Read(std::move(query), [this, answer = std::move(answer)](const DatabaseReply& reply) {
        answer(reply.outcome == Outcome::Done ? std::optional(BestOfEach(reply)) : std::nullopt);
    });
}

// Of equal scores the later upload stands first.
LeaderboardController::TopScores LeaderboardController::BestOfEach(const DatabaseReply& reply) const
{
    TopScores scores;
    std::set<std::string> players;
    // Reading from the back reverses the reply, and the stable sort leaves equal scores in that
    // reversed order.
    for (auto child = reply.children.rbegin(); child != reply.children.rend(); ++child)
    {
        auto score = UserScore::CreateScoreFromRecord(child->second);
        if (score && score->FitsHere() && score->Timestamp > 0) // whose clock goes wrong isn't asked
            scores.push_back(std::move(*score));
    }
    std::ranges::stable_sort(scores, [this](const UserScore& a, const UserScore& b) {
        return LowestFirst ? a.Score < b.Score : a.Score > b.Score;
    });
    // This must follow the sort: the first record of a user id stays and later ones go. From A
    // 900, B 800, A 700 remain A 900 and B 800.
    std::erase_if(scores, [&](const UserScore& score) { return !players.insert(score.UserID).second; });
    return scores;
}

void LeaderboardController::GetMyRank(const std::string& userID, std::optional<int> localBest,
                                      std::function<void(std::optional<MyRankInfo>)> answer)
{
    if (!IsSafeName(userID))
        return OnMainThread([answer = std::move(answer)] { answer({}); });
    RankingDatabase().Read({ScoreListPath() + "/" + userID}, [=, this](const DatabaseReply& reply) {
        if (reply.outcome != Outcome::Done)
            return answer({});
        const auto score = reply.value["score"].Integer();
        // A number outside the int range is treated as if the ranking had none, so the cast below
        // keeps its value.
        const bool isKnown = score && std::abs(*score) <= std::numeric_limits<int>::max();
        const int there = isKnown ? static_cast<int>(*score) : 0;
        // The ranking lags behind this device here, so the answer comes without counting and idx
        // stays 0.
        if (isKnown && localBest && there < *localBest)
            return answer(MyRankInfo{userID, there}); // its place doesn't matter any more
        if (!isKnown && !localBest)
            return answer({});
        // A known player is counted with the ranking's score, an unknown one with localBest and an
        // empty id.
        CountBetter(isKnown ? MyRankInfo{userID, there} : MyRankInfo{"", *localBest}, answer);
    });
}

void LeaderboardController::CountBetter(MyRankInfo info, std::function<void(std::optional<MyRankInfo>)> answer)
{
    // Scores are whole, so starting at half a point more leaves out equal ones: for 700 the range
    // begins at 700.5 and 701 is the first that counts. Players with equal scores thus share a
    // place, and idx 0 is the top.
    DatabaseQuery query{ScoreListPath(), "score", Data(info.score + 0.5)};
    RankingDatabase().Read(std::move(query), [=](const DatabaseReply& better) mutable {
        if (better.outcome != Outcome::Done)
            return answer({});
        info.idx = static_cast<int>(better.children.size());
        answer(info);
    });
}

void LeaderboardController::GetMyScoreDetail(const std::string& userID, int score,
                                             std::function<void(std::optional<UserScore>)> answer)
{
    RankingDatabase().Read(
        {AllScoreDataPath(), "user_id", Data(userID), Data(userID)}, [=](const DatabaseReply& reply) {
            // A player can have several records in this list, so the one with the asked score is
            // looked for.
            for (const auto& [key, record] : reply.children)
                if (auto found = UserScore::CreateScoreFromRecord(record); found && found->Score == score)
                    return answer(found);
            answer({});
        });
}
