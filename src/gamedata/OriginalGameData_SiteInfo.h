#pragma once

#include "gamedata/RowModel.h"

// How a site shows on the map. The first row whose conditions hold counts.
struct OriginalGameData_SiteInfo : iOriginalGameData
{
    std::string id; // "@" for every site
    std::vector<std::string> condition_HasLabels_InSite, condition_HasNotLabels_InSite, condition_HasTags;
    std::vector<std::string> condition_HasNotTags;

    // The name on the map
    std::string text;
    bool text_questMark = false, text_questMark_onlyEnglish = false;
    int test_posy = 37;

    // Icons and texts (keys) by what the player knows of the site
    std::string desc_short;
    bool familiarMark = false, namedandbossMark = false;
    std::string previewIcon, beforeIcon, icon, successIcon, failIcon, skipBeforeIcon, skipPreviewIcon;
    std::string desc_icon, desc_preview, desc_skipPreview, desc_before, desc_skipBefore, desc_success;
    std::string desc_fail;

    // Made by Init.
    std::vector<std::string> condition_HasLabelList, condition_HasNotLabelList;
    TermCounts condition_HasTagDict, condition_HasNotTagDict;
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
