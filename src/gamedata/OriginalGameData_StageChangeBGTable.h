#pragma once

#include "gamedata/RowModel.h"

// Looks that replace those of a stage. The first row whose conditions hold counts.
struct OriginalGameData_StageChangeBGTable : iOriginalGameData
{
    std::string id; // "@" for every stage
    std::vector<std::string> condition_HasLabels_InSite, condition_HasNotLabels_InSite, condition_HasTags;
    std::vector<std::string> condition_HasNotTags;

    // Looks
    std::vector<std::string> battleBG;
    std::string unitDefaultOverlayColor = "00000000", battleBG_LightenBGOverlayColor = "FFFFFFFF";
    std::string battleBG_DarkenBGOverlayColor = "FFFFFF80";
    float battleBG_FogAlpha = 0.588f, battleBG_LandFogAlpha = 1, battleBG_FogAlpha2 = 0.588f;
    float battleBG_LandFogAlpha2 = 1;
    std::string battleBG_UnitShadowColor = "000000FF";

    // Made by Init.
    std::vector<std::string> condition_HasLabelList, condition_HasNotLabelList;
    TermCounts condition_HasTagDict, condition_HasNotTagDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
