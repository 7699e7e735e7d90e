/*
 * Maps the columns of a score line and prepares its conditions. Init turns the chapter list into a
 * range and both tag lists into term counts, so it has to run after the row is filled and before
 * those derived fields are read.
 */
#include "gamedata/OriginalGameData_Score.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Score::columns()
{
    using Row = OriginalGameData_Score;
    static const Columns all = {TRIMMED(tag, score_text, score_0_text, addRankingFrontText, gameClearMessage),
                                AS_WRITTEN(minTagCount, startScore, condition_HasTags, condition_HasNotTags, uid, score,
                                           scoreMul, viewScoreWindowIdx, viewScoreWindowIdx2, skipTopRanking,
                                           firstGroup, onlyGamePlaying_cancelViewCondition_NotChapterRange)};
    return all;
}

void OriginalGameData_Score::Init()
{
    value_onlyGamePlaying_cancelViewCondition_NotChapterRange =
        FromTo(onlyGamePlaying_cancelViewCondition_NotChapterRange);
    // The two lists are counted separately, so a term in one does not change the counts of the
    // other.
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
}
