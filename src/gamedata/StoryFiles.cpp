/*
 * Collects the files of one script's language from the family folders, in a fixed order.
 */
#include "gamedata/StoryFiles.h"

#include "engine/core/Files.h"

#include <algorithm>

namespace fs = std::filesystem;

std::vector<StorySource::File> ReadStoryFiles(std::string_view script)
{
    const StoryScript* wanted = std::ranges::find(StoryScripts, script, &StoryScript::name);
    if (wanted == std::end(StoryScripts))
        return {};
    std::vector<std::string> families;
    std::error_code fault;
    // With the error code, a folder that can't be opened gives no families instead of an
    // exception.
    for (const fs::directory_entry& entry : fs::directory_iterator(GameFolders().content / "stories", fault))
        families.push_back(entry.path().filename());
    // false sorts before true, so "common" leads and the others follow by name; the directory
    // itself promises no order.
    std::ranges::sort(families, {}, [](const std::string& family) { return std::pair(family != "common", family); });

    std::vector<StorySource::File> files;
    for (const std::string& family : families)
    {
        const std::string name = family + "/" + std::string(wanted->language) + ".story";
        // A family without a file in this language is left out.
        if (std::optional<std::string> text = ReadFile(GameFolders().content / "stories" / name))
            files.push_back({std::move(*text), name});
    }
    return files;
}
