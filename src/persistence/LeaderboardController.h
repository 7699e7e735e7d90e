#pragma once

#include "engine/services/Database.h"
#include "persistence/RankingData.h"

#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <vector>

// One record of the online ranking. Anybody may have written it.
struct UserScore
{
    std::string UserID, Username, BuildVer;
    std::int64_t Score = 0, Timestamp = 0;
    Data::Children OtherData;

    static UserScore Of(const RankingData& data);
    static std::optional<UserScore> CreateScoreFromRecord(const Data& record);
    Data ToRecord() const;
    RankingData ToRankingData() const;
    std::int64_t Hash() const; // tells that the time was left alone
    bool FitsHere() const;     // this game counts in whole numbers of 32 bits
};

// Where a player stands: so many have a better score. An empty id: the ranking doesn't know him yet.
struct MyRankInfo
{
    std::string userid;
    int score = 0, idx = 0;
};

// The client of the online ranking. It knows two lists: every score that was registered, and the best of each player.
// Each request is answered once, in a later frame, at the latest after its time-out.
class LeaderboardController
{
public:
    using Added = std::function<void(bool done)>;
    static constexpr float kLongestUpload = 5;            // seconds, for each of the two steps
    void AddScore(UserScore score, Added answer);         // to all scores; a time below 1 is now
    void AddScore2(const UserScore& score, Added answer); // as the player's best, if it is better

    using TopScores = std::vector<UserScore>;
    void RefreshScores(std::function<void(std::optional<TopScores>)> answer); // the best, one for each player
    void GetMyRank(const std::string& userID, std::optional<int> localBest,
                   std::function<void(std::optional<MyRankInfo>)> answer);
    void GetMyScoreDetail(const std::string& userID, int score, std::function<void(std::optional<UserScore>)> answer);

    void SetScoresToRetrieve(int count) { scoresToRetrieve = std::clamp(count, 0, 100); }
    bool LowestFirst = false;

    // For developers
    void RemoveScore(const std::string& userID); // finds his first record and tells where it lies; it stays there
    void AddTestRank();                          // in the stand-in only

private:
    void CountBetter(MyRankInfo info, std::function<void(std::optional<MyRankInfo>)> answer);
    TopScores BestOfEach(const DatabaseReply& reply) const;

    int scoresToRetrieve = 3;
    std::string tmpUserPath; // found by RemoveScore
};

LeaderboardController& Leaderboard();
