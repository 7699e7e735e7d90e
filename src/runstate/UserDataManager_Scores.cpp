/*
 * Works out the score of a run from the score table. A row counts if its tag count is above
 * minTagCount and its tag conditions hold; it then gives points and an addition to one common
 * factor.
 */
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Score.h"
#include "runstate/Counting.h"
#include "runstate/UserDataManager.h"

// How far the row's term is above what earns nothing.
static int Excess(const UserDataManager& run, const OriginalGameData_Score& row)
{
    return Bounded(std::int64_t{run.GetTagCount(row.tag)} - row.minTagCount);
}

bool UserDataManager::AbleGetScore_OnlyConditionTag(const OriginalGameData_Score& row) const
{
    return TagCheck(row.condition_HasTagDict, row.condition_HasNotTagDict);
}

bool UserDataManager::AbleGetScore(const OriginalGameData_Score& row, std::optional<int> knownCount,
                                   bool skipCheckTag) const
{
    // A known count decides alone; the tag conditions are not looked at.
    if (knownCount)
        return *knownCount > row.minTagCount;
    return (skipCheckTag || AbleGetScore_OnlyConditionTag(row)) && Excess(*this, row) > 0;
}

int UserDataManager::GetCalcScoreAdd(const OriginalGameData_Score& row) const
{
    if (!AbleGetScore(row))
        return 0;
    // With startScore 10, score 2, a tag count of 7 and a minTagCount of 4, the excess is 3 and
    // the row gives 10 + 6 = 16.
    return Bounded(std::int64_t{row.startScore} + Truncated(row.score * static_cast<float>(Excess(*this, row))));
}

float UserDataManager::GetCalcScoreMul(const OriginalGameData_Score& row) const
{
    return AbleGetScore(row) ? row.scoreMul : 0;
}

int UserDataManager::GetScore() const
{
    int sum = 0;
    float factor = 1;
    bool isRanked = true;
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        sum = Bounded(std::int64_t{sum} + GetCalcScoreAdd(*row));
        factor += GetCalcScoreMul(*row);
        // One such row above its minimum is enough, even if its tag conditions fail.
        isRanked = isRanked && !(row->skipTopRanking && Excess(*this, *row) > 0);
    }
    // Multipliers are added to 1, not multiplied together: 0.5 and 0.25 on 200 points give 1.75 *
    // 200 = 350.
    return isRanked ? Truncated(factor * static_cast<float>(sum)) : kNoRankedScore;
}
