/*
 * Developer buttons that fill the ranking with made-up scores, remove this player's own score and
 * empty object pools. The score buttons read their numbers through NumberIn, gather a list and
 * leave the sending to Upload, which starts the next score only when both steps of the one before
 * have succeeded. The emptying can also repeat by itself, in a routine that runs outside the
 * lobby.
 */
#include "frontend/LobbyTests.h"

#include "engine/core/Engine.h"
#include "engine/ui/TextInput.h"
#include "frontend/Lobby.h"
#include "frontend/Window_RankingInputName.h"
#include "persistence/HiScores.h"
#include "persistence/LeaderboardController.h"
#include "persistence/SaveLoadHelper.h"

#include <limits>

static std::string RandomName() { return ToText(LookRandom().Int(0, std::numeric_limits<int>::max())); }

// One after another, each in the two steps of a player's registration. The first that fails ends it.
static void Upload(std::vector<int> scores, const std::string& name)
{
    if (scores.empty())
        return;
    UserScore score;
    score.UserID = score.Username = name;
    score.BuildVer = ApplicationVersion();
    score.Score = scores.front();
    score.Timestamp = ScoreClock();
    scores.erase(scores.begin());
    // Counted after the erase, so it tells what is still to come: if the third of ten fails, the
    // log says 7.
    const std::string left = " - 남은갯수 : " + ToText(scores.size());
    // The callbacks hold copies of the score and of the rest of the list, so these last however
    // late the answer comes.
    Leaderboard().AddScore(score, [=](bool isAdded) {
        if (!isAdded)
            return LogError("dev_스코어등록에러" + left);
        Leaderboard().AddScore2(score, [=](bool isBest) {
            if (!isBest)
                return LogError("dev_스코어등록에러" + left);
            LogInfo("dev_스코어등록" + left);
            Upload(scores, RandomName());
        });
    });
}

static std::optional<int> NumberIn(const TextInput& field)
{
    const std::optional<std::int64_t> number = Data(field.Value()).Integer();
    // Without the range check a large number would be cut down by the cast: 4294967297 would
    // become 1. Text that is no whole number gives nothing, and the buttons then send nothing.
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

void LobbyTests::OnClick_Dev_AddScore()
{
    if (const std::optional<int> score = NumberIn(*dev_input_Score))
        Upload({*score}, dev_input_ID->Value());
}

void LobbyTests::OnClick_Dev_AddRandomIDScore()
{
    // The name goes through the input field because OnClick_Dev_AddScore reads it there.
    dev_input_ID->SetValue(RandomName());
    OnClick_Dev_AddScore();
}

LobbyTests::Range LobbyTests::ReadRange() const
{
    const auto first = NumberIn(*dev_input_Score), last = NumberIn(*dev_input_Score2),
               count = NumberIn(*dev_input_Count);
    // A missing number gives a count of 0, so the loops of the callers don't run and Upload
    // returns at once. Otherwise last is raised to at least first: 500 and 200 become 500 and 500.
    if (!first || !last || !count)
        return {};
    return {*first, std::max(*first, *last), std::clamp(*count, 0, 10000)};
}

void LobbyTests::OnClick_Dev_AddScore2()
{
    const Range range = ReadRange();
    std::vector<int> scores;
    for (int i = 0; i < range.count; ++i)
        scores.push_back(LookRandom().Int(range.first, range.last + 1));
    Upload(std::move(scores), RandomName());
}

void LobbyTests::OnClick_Dev_AddScore2b()
{
    const Range range = ReadRange();
    std::vector<int> scores;
    // Whole-number steps from first, without last itself: 100 to 200 with a count of 10 gives 100,
    // 110 and so on up to 190. A span smaller than the count gives a step of 0 and equal scores.
    // The count can't be 0 inside the loop, so the division holds.
    for (int i = 0; i < range.count; ++i)
        scores.push_back(range.first + i * ((range.last - range.first) / range.count));
    Upload(std::move(scores), RandomName());
}

void LobbyTests::OnClickTest() { Leaderboard().AddTestRank(); }
void LobbyTests::CheckAndRegsiterRanking() { Window_RankingInputName::CheckAndRegsiterRanking(); }
void LobbyTests::OnClick_SaveFileCopytoTmp() { SaveLoadHelper::SaveToTmpSaveFile(SaveLoadHelper::kSlot); }
void LobbyTests::LoadSafeModeScene() { LoadScene("SafeMode"); }

void LobbyTests::OnClick_RemoveHiScore()
{
    Leaderboard().RemoveScore(HiScores::GetUserID());
    HiScores::ClearHiScore();
    Lobby::Instance->RefreshRanking();
}

static void EmptyPools()
{
    for (const char* pool : {"Effect", "Pool", "BattleMask", "LightUpperMask"})
        DropIdle(pool);
}

static Routine coCull()
{
    constexpr float kBetween = 300; // seconds
    for (;;)
    {
        // It waits first, so the first emptying comes five minutes after the touch. The loop has
        // no end of its own: TestPoolManagerCull or OnDestroy has to stop it.
        co_await RealSeconds(kBetween);
        EmptyPools();
    }
}

void LobbyTests::CullPoolObject() { EmptyPools(); }

void LobbyTests::TestPoolManagerCull()
{
    if (culling.IsDone())
        culling = AlwaysActive().StartRoutine(coCull()); // in journeys, too
    else
        culling.Stop();
}

void LobbyTests::Describe(TypeBuilder<LobbyTests>& type)
{
    FIELDS(type, dev_input_ID, dev_input_Score, dev_input_Score2, dev_input_Count);
    HANDLERS(type, OnClick_RemoveHiScore, OnClick_Dev_AddScore, OnClick_Dev_AddRandomIDScore, OnClick_Dev_AddScore2,
             OnClick_Dev_AddScore2b, OnClickTest, CheckAndRegsiterRanking, OnClick_SaveFileCopytoTmp, CullPoolObject,
             TestPoolManagerCull, LoadSafeModeScene);
}
