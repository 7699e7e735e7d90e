#include "TestFolder.h"

#include "engine/draw/Atlas.h"
#include "engine/services/Analytics.h"

#include <cstdlib>

static std::filesystem::path MakeFolder()
{
    std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
    return mkdtemp(name.data());
}

TestFolder::TestFolder() : path(MakeFolder()), before(GameFolders()) { GameFolders().data = path; }

TestFolder::~TestFolder()
{
    GameAnalytics() = {};
    TheAtlas().StopWorkers();
    GameFolders() = before;
    std::filesystem::remove_all(path);
}
