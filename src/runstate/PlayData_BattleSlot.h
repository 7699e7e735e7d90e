#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_BattleSlot;

struct Saved_PlayData_BattleSlot
{
    std::string originalDataID;
    int uniqueID = 0;
    int mUnitCount = 0;
    int callCount = 0; // calls left; 1 for a slot that gathers
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// A battle slot of the run. One kind gathers soldiers, who all take the field when a battle starts; the other brings
// maxCount new ones with each call.
struct PlayData_BattleSlot : Saved_PlayData_BattleSlot
{
    PlayData_BattleSlot(std::string_view battleSlotID, int unitCount, int callCount);

    int unitCount() const { return mUnitCount; }
    void SetUnitCount(int value); // from 0 to the row's maxCount
    float maxCoolTime() const;    // before the next call
    const std::string& key() const { return originalDataID; }
    const Saved_PlayData_BattleSlot& GetSavedData() const { return *this; }
    bool operator==(const PlayData_BattleSlot& other) const { return uniqueID == other.uniqueID; }

    TableRow<OriginalGameData_BattleSlot> originalGameData; // never null
    float waitCoolTime = 0;                                 // seconds until the next call
    int executeCount = 0;                                   // calls in this battle

    static inline int cnt = 0; // the next free id
    static void Reset() { cnt = 0; }
};
