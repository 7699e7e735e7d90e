#include "gamedata/BuiltInFiles.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/story/StorySource.h"
#include "gamedata/FileHelper.h"

#include <algorithm>
#include <utility>

namespace fs = std::filesystem;

static std::optional<std::string> AsItIs(const std::string& text, const std::string&) { return text; }

static std::optional<std::string> Unpacked(const std::string& data, const std::string&)
{
    return FileHelper::DecryptStr(data);
}

static std::optional<std::string> Compiled(const std::string& text, const std::string& file)
{
    StorySource source(text, file);
    for (const std::string& error : source.Errors())
        LogError(error);
    return source.Errors().empty() ? std::optional(source.Compile()) : std::nullopt;
}

// Where data files lie, and how their texts are made of what is stored.
struct Place
{
    fs::path folder;
    const char* ending;
    std::optional<std::string> (*textOf)(const std::string& stored, const std::string& file);
};

static std::vector<Place> Places()
{
    const Folders& folders = GameFolders();
    if (!folders.packed.empty())
        return {{folders.packed, ".bytes", Unpacked}};
    return {{folders.content / "tables", ".json", AsItIs}, {folders.content / "stories", ".story", Compiled}};
}

std::vector<std::string> BuiltInFileNames()
{
    std::vector<std::string> names;
    std::error_code fault;
    for (const Place& place : Places())
        for (const fs::directory_entry& file : fs::directory_iterator(place.folder, fault))
            if (file.path().extension() == place.ending)
                names.push_back(file.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

static std::optional<std::pair<Place, std::string>> Stored(std::string_view name)
{
    for (const Place& place : Places())
        if (auto data = IsPlainName(name) ? ReadFile(place.folder / (std::string(name) + place.ending)) : std::nullopt)
            return std::pair(place, std::move(*data));
    return {};
}

std::optional<std::string> ReadBuiltInFile(std::string_view name)
{
    auto stored = Stored(name);
    return stored ? stored->first.textOf(stored->second, std::string(name) + stored->first.ending) : std::nullopt;
}

std::size_t StampOfBuiltInFile(std::string_view name)
{
    auto stored = Stored(name);
    return stored ? FileHelper::StampOf(stored->second) : 0;
}
