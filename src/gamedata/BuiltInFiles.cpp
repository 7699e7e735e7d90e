#include "gamedata/BuiltInFiles.h"

#include "engine/core/Files.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameTables.h"

#include <algorithm>
#include <utility>

namespace fs = std::filesystem;

std::vector<std::string> BuiltInFileNames()
{
    std::vector<std::string> names;
    std::error_code fault;
    for (const fs::directory_entry& file : fs::directory_iterator(GameFolders().packed, fault))
        if (file.path().extension() == ".bytes")
            names.push_back(file.path().stem());
    std::sort(names.begin(), names.end());
    if (GameFolders().packed.empty())
        for (const GameTable& table : GameTables())
            names.emplace_back(table.name);
    return names;
}

// As it is stored, and whether that is the packed form.
static std::pair<std::optional<std::string>, bool> Stored(std::string_view name)
{
    if (!IsPlainName(name))
        return {};
    std::string file(name);
    if (!GameFolders().packed.empty())
        return {ReadFile(GameFolders().packed / (file + ".bytes")), true};
    return {ReadFile(GameFolders().content / "tables" / (file + ".json")), false};
}

std::optional<std::string> ReadBuiltInFile(std::string_view name)
{
    auto [data, isPacked] = Stored(name);
    return data && isPacked ? FileHelper::DecryptStr(*data) : data;
}

std::size_t StampOfBuiltInFile(std::string_view name)
{
    std::optional<std::string> data = Stored(name).first;
    return data ? FileHelper::StampOf(*data) : 0;
}
