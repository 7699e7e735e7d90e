#include "persistence/ScoreLines.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Score.h"
#include "persistence/RankingData.h"
#include "runstate/UserDataManager.h"

using Row = OriginalGameData_Score;

namespace {

// Lines under each other; a text that is empty makes none.
class Lines
{
public:
    bool Add(const std::string& pattern, int count)
    {
        const std::string text = GameDataManager::Instance().CheckAndSetLanguageStr(pattern);
        if (text.empty())
            return false;
        all += (all.empty() ? "" : "\n") + Format(text, count);
        return true;
    }
    std::string all;
};

bool IsLine(const Row& row) { return row.viewScoreWindowIdx == 0 || row.viewScoreWindowIdx == 1; }
bool IsInCheckList(const Row& row) { return row.viewScoreWindowIdx == 2; }

bool StandsIn(const Row& row, ScoreLines::Column column)
{
    using enum ScoreLines::Column;
    const int place = row.viewScoreWindowIdx2;
    const bool hasOwnColumn = place >= 0 && place <= 2;
    return column == All || !hasOwnColumn || place == (column == Main ? 0 : column == A ? 1 : 2);
}

void Keep(ScoreLines::Details* details, const Row& row, int count)
{
    if (details)
        (*details)[ToText(row.uid)] = count;
}

int ChapterReached() { return Run().GetTagCount("GAMECLEAR") >= 1 ? Run().maxChapter() : Run().chapter - 1; }

} // namespace

std::string ScoreLines::GetCurrentHistory_Desc1(Column column, Details* details)
{
    Lines lines;
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        if (!IsLine(*row) || !StandsIn(*row, column))
            continue;
        const bool tellsChapter = row->tag == "GAMECLEAR", counts = tellsChapter || Run().AbleGetScore(*row);
        if (!counts && row->score_0_text.empty())
            continue;
        const int count = tellsChapter ? ChapterReached() : counts ? Run().GetTagCount(row->tag) : 0;
        lines.Add(counts ? row->score_text : row->score_0_text, count);
        Keep(details, *row, count);
    }
    return lines.all;
}

std::string ScoreLines::GetCurrentHistory_Desc2(std::vector<bool>* marks, Details* details)
{
    Lines lines;
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        if (!IsInCheckList(*row) || !UserDataManager::TagCheck(row->condition_HasTagDict, row->condition_HasNotTagDict))
            continue;
        const bool counts = Run().AbleGetScore(*row);
        if (!counts && row->score_0_text.empty())
            continue;
        const int count = counts ? Run().GetTagCount(row->tag) : 0;
        if (lines.Add(counts ? row->score_text : row->score_0_text, count) && marks)
            marks->push_back(counts);
        Keep(details, *row, count);
    }
    return lines.all;
}

std::string ScoreLines::GetScoreDesc1(const RankingData& data, Column column)
{
    Lines lines;
    for (const auto& row : GameDataManager::Instance().scoreList)
        if (const int* count = data.CountOf(row->uid); count && IsLine(*row) && StandsIn(*row, column))
            lines.Add(row->tag == "GAMECLEAR" || *count > row->minTagCount ? row->score_text : row->score_0_text,
                      *count);
    return lines.all;
}

std::string ScoreLines::GetScoreDesc2(const RankingData& data, std::vector<bool>& marks)
{
    Lines lines;
    for (const auto& row : GameDataManager::Instance().scoreList)
        if (const int* count = data.CountOf(row->uid); count && IsInCheckList(*row))
        {
            const bool counts = *count > row->minTagCount;
            if (lines.Add(counts ? row->score_text : row->score_0_text, *count))
                marks.push_back(counts);
        }
    return lines.all;
}
