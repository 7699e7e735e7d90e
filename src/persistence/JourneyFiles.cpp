#include "persistence/JourneyFiles.h"

#include "framework/ConsoleManager.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"
#include "persistence/SaveLoadHelper.h"

static void ReadCopies(bool areNew)
{
    FileHelper::linkOtherFiles = ConsoleManager::noLinkRecentData;
    if (FileHelper::linkOtherFiles)
        FileHelper::MakeOtherFiles(BuiltInFileNames(), areNew);
}

void JourneyFiles::Begin()
{
    ReadNewest();
    areCopiesDue = true;
    if (!SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot))
        KeepCopies();
}

void JourneyFiles::Continue()
{
    areCopiesDue = false;
    ReadCopies(false);
}

void JourneyFiles::KeepCopies()
{
    if (std::exchange(areCopiesDue, false))
        ReadCopies(true);
}

void JourneyFiles::ReadNewest()
{
    areCopiesDue = false;
    FileHelper::linkOtherFiles = false;
}
