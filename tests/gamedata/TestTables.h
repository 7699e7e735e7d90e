#pragma once

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataHost.h"
#include "gamedata/GameDataManager.h"

#include <cstdlib>

// A game folder with just the tables that a test writes, a registry that knows nothing yet, and the log.
class TestTables
{
public:
    TestTables()
    {
        std::string name = std::filesystem::temp_directory_path() / "tables-XXXXXX";
        folder = mkdtemp(name.data());
        GameFolders() = {folder / "content", folder / "data", folder / "cache"};
        GameDataManager::Dispose();
    }
    ~TestTables()
    {
        GameDataManager::Dispose();
        SetGameDataHost(nullptr);
        FileHelper::linkOtherFiles = false;
        GameFolders() = before;
        std::filesystem::remove_all(folder);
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

    std::filesystem::path folder;
    LogCapture log;

private:
    Folders before = GameFolders();
};
