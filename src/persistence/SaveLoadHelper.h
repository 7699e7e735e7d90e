#pragma once

#include "engine/services/SaveFile.h"

#include <future>
#include <memory>
#include <string>
#include <string_view>

struct SavedAllData;

// The saved run. A snapshot goes to disk as soon as it is made, while the game goes on; it stays pending until somebody
// wants to be sure of it. The player is told when the disk refuses one: then the run before it is still there.
class SaveLoadHelper
{
public:
    static constexpr std::string_view kSlot = "autosave3"; // there is only this one

    static bool IsSaved(std::string_view slot);
    static void SettleAtStart(std::string_view slot);     // finds one whose settings were lost, and ends what was over
    static bool Save(bool direct, std::string_view slot); // direct: true once it is on the disk
    static bool ProcessSave();                            // makes sure of the pending snapshot, if there is one
    static eSaveState LoadData(std::string_view slot, SavedAllData& data);
    static void DeleteSave(std::string_view slot); // and forgets what is pending
    static void HeedSettings(bool areWritten);     // what outlasts the run lies on the same disk

    // For developers: deciphered, under a new name among the data files.
    static void SaveToTmpSaveFile(std::string_view slot);

private:
    static void StartWriting();
    static void Settle();
    static void Forget();
    static void Heed(bool isDone, bool& isTold, std::string_view text);

    static inline std::string requestSaveFileName; // the slot of the pending snapshot; empty: there is none
    static inline std::shared_ptr<const SavedAllData> savedData;
    static inline bool isOnDisk = false;
    static inline std::future<bool> writing;
    static inline int writes = 0; // the number of the last one
    // Once for both, until the disk takes it again
    static inline bool toldOfRun = false, toldOfSettings = false;
};
