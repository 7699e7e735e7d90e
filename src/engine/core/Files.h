#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A name from data or from outside: letters, digits, '_', '-', '.', no leading dot. Never a path.
bool IsPlainName(std::string_view name);

std::optional<std::string> ReadFile(const std::filesystem::path& path);

// Written beside its place, flushed and renamed: after a power loss the old or the new content is there.
// With keepPrevious the old content stays under the same name with ".bak". False, with a log line, if it failed.
bool WriteFileAtomically(const std::filesystem::path& path, std::string_view content, bool keepPrevious = false);

// For data of the player alone: closed to other users of the machine. What exists stays as it is.
void MakePrivateFolder(const std::filesystem::path& folder);

// Told of a file that the game can't be played without, and that is missing or damaged. Without it only what stands in
// the file is missing, as tools and authors want it.
inline std::function<void(const std::filesystem::path& file)> onDamagedGame;

// Folders of this process. Tests and tools set their own.
struct Folders
{
    std::filesystem::path content;  // what the game is given, read only
    std::filesystem::path data;     // settings, saves, downloaded tables
    std::filesystem::path cache;    // may be deleted at any time
    std::filesystem::path packed{}; // tables and stories as the game reads them; empty: they are read as written
};
Folders& GameFolders();
// The folders of an installed or freshly built game: content beside the program or in the source tree, data in
// the user's own place ($XDG_DATA_HOME), all overridden by LANTERN_CONTENT and LANTERN_DATA.
Folders FindFolders(const char* programPath);
// For tools: data of their own, which ends with them. So they see what was built, and leave a player's things alone.
Folders FindToolFolders(const char* programPath); // ends the program, with a word, where no tables are
