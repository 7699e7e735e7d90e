#pragma once

#include "gamedata/RowModel.h"

// A pattern text with up to six placeholders.
struct OriginalGameData_Text : iOriginalGameData
{
    std::string id, text;

    // Made by Init.
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
