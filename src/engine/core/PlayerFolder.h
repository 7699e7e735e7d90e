#pragma once

#include <filesystem>
#include <optional>
#include <string>

// Two games would overwrite each other's progress: the first one holds the player's folder until its process ends.
// False if another game holds it. What a killed game has left half written there is removed.
bool HoldPlayerFolder(const std::filesystem::path& folder);

// Nothing if the file can't be read, not even after a moment. If it is there, nobody may write in its place then.
std::optional<std::string> ReadPatiently(const std::filesystem::path& file);
