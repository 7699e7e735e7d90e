#pragma once

#include <filesystem>

// Two games would overwrite each other's progress: the first one holds the player's folder until its process ends.
// False if another game holds it. What a killed game has left half written there is removed.
bool HoldPlayerFolder(const std::filesystem::path& folder);
