#pragma once

#include "gamedata/RowModel.h"

// One line of the score: how often a condition term holds, times its points.
struct OriginalGameData_Score : iOriginalGameData
{
    std::string tag;     // any condition term
    int minTagCount = 0; // only what is above it counts
    int startScore = 0;
    std::vector<std::string> condition_HasTags, condition_HasNotTags;
    int uid = 0;
    float score = 0, scoreMul = 0;
    std::string score_text, score_0_text;

    // How it shows
    int viewScoreWindowIdx = 0, viewScoreWindowIdx2 = 0;
    std::string addRankingFrontText;
    bool skipTopRanking = false, firstGroup = false;
    std::string gameClearMessage;
    std::vector<int> onlyGamePlaying_cancelViewCondition_NotChapterRange;

    // Made by Init.
    TermCounts condition_HasTagDict, condition_HasNotTagDict;
    FromTo value_onlyGamePlaying_cancelViewCondition_NotChapterRange;

    void Init() override;
    std::string_view key() const override { return tag; }
    static const Columns& columns();
};
