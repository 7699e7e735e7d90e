/*
 * Chooses which set of copied tables and stories a journey reads and when the copies are written.
 * Begin picks the set, KeepCopies writes it before a save, and Continue only opens it again.
 */
#include "persistence/JourneyFiles.h"

#include "framework/ConsoleManager.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"

static bool ReadCopies(bool areNew)
{
    const bool areWanted = ConsoleManager::noLinkRecentData;
    FileHelper::linkOtherFiles =
        areWanted && FileHelper::MakeOtherFiles(BuiltInFileNames(), areNew, JourneyFiles::isSecondSet);
    return FileHelper::linkOtherFiles == areWanted;
}

void JourneyFiles::Begin()
{
    ReadNewest();
    areCopiesDue = true;
    const bool isOtherSaved = SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot);
    SavedAllData other;
    if (isOtherSaved)
        SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, other);
    // The new journey takes the set that the saved one doesn't use, so that save keeps its copies
    // until it is replaced.
    isSecondSet = isOtherSaved && !other.isSecondSet;
    if (!isOtherSaved)
        KeepCopies();
}

void JourneyFiles::Continue(bool itsSet)
{
    areCopiesDue = false;
    isSecondSet = itsSet;
    ReadCopies(false);
}

bool JourneyFiles::KeepCopies()
{
    // A failure leaves the copies due, so the next call tries again; once written they aren't made
    // twice.
    areCopiesDue = areCopiesDue && !ReadCopies(true);
    return !areCopiesDue;
}

void JourneyFiles::ReadNewest()
{
    areCopiesDue = false;
    FileHelper::linkOtherFiles = false;
}
