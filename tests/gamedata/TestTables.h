#pragma once

#include "TestFolder.h"
#include "engine/core/Log.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataHost.h"
#include "gamedata/GameDataManager.h"

// A game folder with just the tables that a test writes, a registry that knows nothing yet, and the log.
class TestTables
{
public:
    TestTables()
    {
        GameFolders() = {folder / "content", folder / "data", folder / "cache"};
        GameDataManager::Dispose();
    }
    ~TestTables()
    {
        GameDataManager::Dispose();
        SetGameDataHost(nullptr);
        FileHelper::linkOtherFiles = false;
    }

    // A table that the game brings along, and one in the data cache.
    void BuiltIn(const std::string& table, std::string_view json)
    {
        WriteFileAtomically(folder / "content" / "tables" / (table + ".json"), json);
    }
    void Cached(const std::string& table, std::string_view json)
    {
        FileHelper::writeStringToGamedataFile(json, table + ".txt");
    }

    GameDataManager& Load()
    {
        GameDataManager::Instance().AllLoadGameDataTable(true);
        return GameDataManager::Instance();
    }

    TestFolder own;
    const std::filesystem::path& folder = own.path;
    LogCapture log;
};
