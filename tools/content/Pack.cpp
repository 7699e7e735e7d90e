/*
 * Turns a content folder into the data files that the game reads, and such files back into text.
 * PackContent reads each built-in file, refuses what is no JSON, and encrypts the rest; Unpack
 * decrypts and lays out lists with Write.
 */
#include "Pack.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/FileHelper.h"

#include <nlohmann/json.hpp>

using nlohmann::ordered_json;
namespace fs = std::filesystem;

bool PackContent(const fs::path& content, const fs::path& into)
{
    // Has to come first, since the files below are read by name alone. The folder stays set
    // afterwards.
    GameFolders().content = content;
    bool allPacked = true;
    for (const std::string& name : BuiltInFileNames())
    {
        std::optional<std::string> text = ReadBuiltInFile(name);
        fs::path file = into / (name + ".bytes");
        std::optional<std::string> before = ReadFile(file);
        // Only the form of the JSON is looked at, not what it says. A packed file from before
        // stays as it was.
        if (!text || !ordered_json::accept(*text))
        {
            LogError(name + " is not packed: it has faults");
            allPacked = false;
        }
        else if (!before || FileHelper::DecryptStr(*before) != text)
            allPacked &= WriteFileAtomically(file, FileHelper::EncryptStr(*text));
        // Written files are a player's own, but these are for everybody who plays here.
        std::error_code fault;
        // The fault is taken and dropped, so a file that isn't there doesn't end the packing.
        fs::permissions(file, fs::perms::group_read | fs::perms::others_read, fs::perm_options::add, fault);
    }
    return allPacked;
}

// On one line, as a person would write it.
static void Write(const ordered_json& value, std::string& text)
{
    if (!value.is_structured())
    {
        text += value.dump(-1, ' ', false, ordered_json::error_handler_t::replace);
        return;
    }
    text += value.is_array() ? '[' : '{';
    const char* separator = "";
    // For a list the keys are just indices, and are left out below.
    for (const auto& [key, element] : value.items())
    {
        text += std::exchange(separator, ", ");
        if (value.is_object())
            text += ordered_json(key).dump() + ": ";
        Write(element, text);
    }
    text += value.is_array() ? ']' : '}';
}

std::optional<std::string> Unpack(std::string_view data)
{
    std::optional<std::string> text = FileHelper::DecryptStr(data);
    // A text that is no JSON gives a discarded value instead of an exception, and so is returned
    // as it is.
    ordered_json rows = text ? ordered_json::parse(*text, nullptr, false) : ordered_json();
    if (!rows.is_array())
        return text;
    std::string written = "[";
    // Gives way to the one with a comma after the first row. An empty list has no rows, and
    // becomes two lines with a bracket each.
    const char* separator = "\n  ";
    for (const ordered_json& row : rows)
    {
        written += std::exchange(separator, ",\n  ");
        Write(row, written);
    }
    return written + "\n]\n";
}
