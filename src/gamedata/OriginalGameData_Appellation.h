#pragma once

#include "gamedata/RowModel.h"

// A title earned within a run.
struct OriginalGameData_Appellation : iOriginalGameData
{
    std::string id, logCode, icon;

    // Texts (keys)
    std::string name;
    bool noOff = false;
    std::string top_longName, normal_longName, topAppllationMsgText, deprivedMsgText, msgText;

    // Conditions
    std::vector<std::string> autoTags, condition_HasTags, condition_HasNotTags;
    std::vector<int> condition_ChapterRange;

    // Which title is the top one
    std::string prev_TopAppellation, score_Tag;
    int score_TagBaseCount = 0, defaultScore = 0;

    // Made by Init.
    FromTo value_conditionRange_ChapterRange;
    TermCounts condition_HasTagDict, condition_HasNotTagDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
