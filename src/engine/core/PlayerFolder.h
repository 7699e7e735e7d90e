#pragma once

#include <filesystem>

// Two games would overwrite each other's progress: the first one holds the player's folder until its process ends.
// False if another game holds it. What a killed game has left half written there is removed.
bool HoldPlayerFolder(const std::filesystem::path& folder);

// False if the file is there but can't be read, not even after a moment: then nobody may write in its place.
bool IsReadableOrNew(const std::filesystem::path& file);
