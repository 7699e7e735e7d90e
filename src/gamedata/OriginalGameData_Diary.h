#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eDiaryType, NONE, TOSTATICSITE, TOENCOUNT, TOSITE, TOSITEMARK)

// A line of the march diary. Several rows may share a situation; one is drawn.
struct OriginalGameData_Diary : iOriginalGameData
{
    std::string situation;
    eDiaryType Type{};
    int slot = 1;
    float moreViewTime = 0;
    std::string text;

    // Made by Init.
    std::string mKey;

    static std::string GetKey(std::string_view situation, eDiaryType type);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
