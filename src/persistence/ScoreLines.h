#pragma once

#include "engine/core/OrderedMap.h"

#include <string>
#include <vector>

class RankingData;

// What a run is scored for, in lines: of the run that goes on, or of a record.
struct ScoreLines
{
    enum class Column { Main, A, B, All };
    using Details = OrderedMap<std::string, int>; // uid of a row of the score table → count

    static std::string GetCurrentHistory_Desc1(Column column, Details* details = nullptr);
    static std::string GetCurrentHistory_Desc2(std::vector<bool>* marks, Details* details = nullptr); // the check list
    static std::string GetScoreDesc1(const RankingData& data, Column column);
    static std::string GetScoreDesc2(const RankingData& data, std::vector<bool>& marks);
};
