#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_Relic;

struct Saved_PlayData_Relic
{
    std::string originalGameDataID;
    int count = 1;
    bool newMark = false; // gained and not yet seen
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// A kind of relic that the run holds.
struct PlayData_Relic : Saved_PlayData_Relic
{
    explicit PlayData_Relic(std::string_view id);

    bool IsRecommand() const; // a good moment to use it
    bool IsAble() const;      // it can be used now
    const Saved_PlayData_Relic& GetSavedData() const { return *this; }
    bool operator==(const PlayData_Relic& other) const { return originalGameDataID == other.originalGameDataID; }

    TableRow<OriginalGameData_Relic> originalGameData; // never null
    bool useInBattle = false;                          // in this battle
};
