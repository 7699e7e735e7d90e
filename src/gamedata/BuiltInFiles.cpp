/*
 * Finds the tables and stories that come with the game, by name. If there is a packed folder, they
 * are encrypted .bytes files; otherwise tables are read as JSON and stories are compiled from
 * their scripts at each call. The names, the stamps and the damage checks depend on the same
 * choice, and nothing is kept between calls.
 */
#include "gamedata/BuiltInFiles.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameTables.h"
#include "gamedata/StoryFiles.h"

#include <algorithm>

namespace fs = std::filesystem;

static std::vector<std::string> NamesIn(const fs::path& folder, std::string_view ending)
{
    std::vector<std::string> names;
    // With the error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    std::error_code fault;
    for (const fs::directory_entry& file : fs::directory_iterator(folder, fault))
        if (file.path().extension() == ending)
            names.push_back(file.path().stem());
    return names;
}

static std::optional<std::string> ReadPacked(std::string_view name)
{
    // The name becomes part of a path, so one that isn't plain is treated like a missing file.
    return IsPlainName(name) ? ReadFile(GameFolders().packed / (std::string(name) + ".bytes")) : std::nullopt;
}

static std::optional<std::string> ReadTable(std::string_view name)
{
    return IsPlainName(name) ? ReadFile(GameFolders().content / "tables" / (std::string(name) + ".json"))
                             : std::nullopt;
}

static std::optional<std::string> CompileStories(std::string_view script)
{
    const std::vector<StorySource::File> files = ReadStoryFiles(script);
    if (files.empty())
        return {};
    const StorySource source(files);
    // All errors are logged, not just the first, and a single one is enough to give no result.
    for (const std::string& error : source.Errors())
        LogError(error);
    return source.Errors().empty() ? std::optional(source.Compile()) : std::nullopt;
}

std::vector<std::string> BuiltInFileNames()
{
    std::vector<std::string> names;
    if (!GameFolders().packed.empty())
        names = NamesIn(GameFolders().packed, ".bytes");
    else
    {
        names = NamesIn(GameFolders().content / "tables", ".json");
        for (const StoryScript& script : StoryScripts)
            if (!ReadStoryFiles(script.name).empty())
                names.emplace_back(script.name);
    }
    // A folder is listed in no particular order.
    std::ranges::sort(names);
    return names;
}

std::optional<std::string> ReadBuiltInFile(std::string_view name)
{
    if (!GameFolders().packed.empty())
    {
        const std::optional<std::string> data = ReadPacked(name);
        std::optional<std::string> text = data ? FileHelper::DecryptStr(*data) : std::nullopt;
        // A missing packed file ends the search here. Only one that is there but can't be
        // decrypted goes on to the sources below.
        if (text || !data)
            return text;
        LogError("The game's own " + std::string(name) +
                 " is damaged; what it was packed from is read, if it is there");
    }
    const std::optional<std::string> table = ReadTable(name);
    // A table comes before a story of the same name.
    return table ? table : CompileStories(name);
}

// Who reads the files as they are written is told their faults in the log.
bool IsBuiltInFileDamaged(std::string_view name)
{
    // Unpacked, a stamp of 0 means that there is nothing to read. Packed, a file that can't be
    // decrypted still passes if its source can be read instead.
    return GameFolders().packed.empty() ? StampOfBuiltInFile(name) == 0 : !ReadBuiltInFile(name);
}

std::string FindDamagedFile(std::string_view script)
{
    for (const GameTable& table : GameTables())
        if (IsBuiltInFileDamaged(table.name))
            return std::string(table.name);
    return IsBuiltInFileDamaged(script) ? std::string(script) : "";
}

std::optional<std::string> ReadPackedFile(std::string_view name)
{
    return GameFolders().packed.empty() ? std::nullopt : ReadPacked(name);
}

std::size_t StampOfBuiltInFile(std::string_view name)
{
    const bool isPacked = !GameFolders().packed.empty();
    // Stamped as stored: packed data stays encrypted, and unpacked a table's text is joined by
    // that of all story files of this name, so a change in any of them counts.
    std::string data = (isPacked ? ReadPacked(name) : ReadTable(name)).value_or("");
    if (!isPacked)
        for (const StorySource::File& file : ReadStoryFiles(name))
            data += file.text;
    return data.empty() ? 0 : FileHelper::StampOf(data);
}
