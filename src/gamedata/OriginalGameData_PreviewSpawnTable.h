#pragma once

#include "gamedata/RowModel.h"

// How the march view lays out a stage's enemies.
struct OriginalGameData_PreviewSpawnTable : iOriginalGameData
{
    std::string id;
    float previewAddXPerSameYUnit = 50, previewAddXPerSameYGroup = 0, previewMinGapXPerSameYGroup = 0;
    float previewAddX = 0, previewMulPosX = 1, previewCountMul = 1;

    // The same by group
    std::vector<float> group_previewAddXPerSameYUnit, group_previewAddX, group_previewMulPosX;
    std::vector<float> group_previewCountMul;
    bool preview_viewScreenOutEnemy = true, preview_AutoStartX = true, edited_dev = false;

    static std::string FloatArrayToString(const std::vector<float>& list);
    static std::vector<float> StringFloatArray(std::string_view text);
    std::string ToStr() const; // its line in the developer export
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
