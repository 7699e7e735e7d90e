#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_Appellation;

struct Saved_PlayData_Appellation
{
    std::string originalGameDataID;
    int count = 1;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// A title that the run holds.
struct PlayData_Appellation : Saved_PlayData_Appellation
{
    explicit PlayData_Appellation(std::string_view id);
    const Saved_PlayData_Appellation& GetSavedData() const { return *this; }

    TableRow<OriginalGameData_Appellation> originalGameData; // never null
};
