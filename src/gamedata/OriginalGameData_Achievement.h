#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eAchievementCheckType, LOBBY, CAMPING, ENEMYTAGKILL, GAMECLEAR, BATTLEAFTER, UPGRADEAFTER, STORYENCOUNTER)

// An achievement, when it is checked and how it is told.
struct OriginalGameData_Achievement : iOriginalGameData
{
    std::string id;
    int logcode = 0;
    bool viewAchievementWindow = true;

    // Texts (keys) and pictures
    std::string title, icon, conditionText, nextTimePlayDesc, successText, successAlertIcon, successAlertText;

    // When it is checked
    eAchievementCheckType check_type{};
    std::vector<std::string> check_value; // for ENEMYTAGKILL: tag, count
    std::vector<std::string> condition_HasTags, condition_HasNotTags;

    // The detail view
    std::string info_image_lock, info_image_unlock, info_title, info_group, info_desc, info_desc_unlock;
    std::string info_desc_meet;

    // The main list
    std::vector<std::string> sameGroupID;
    std::string linkTag;
    int checkLinkTag_limitChapter = 0;
    std::string failTag;
    int clear_LimitChpater = 0;

    // Made by Init.
    TermCounts condition_HasTagDict, condition_HasNotTagDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
