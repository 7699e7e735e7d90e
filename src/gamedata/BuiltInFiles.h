#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The data files that the game brings along: the tables and the story scripts, packed by the build. Tests and tools
// take them as they are written, from content/tables and content/stories.
std::vector<std::string> BuiltInFileNames(); // without endings, sorted
std::optional<std::string> ReadBuiltInFile(std::string_view name);
std::optional<std::string> ReadPackedFile(std::string_view name); // in the form of the data cache, if it is packed
std::size_t StampOfBuiltInFile(std::string_view name);            // like those of FileHelper
bool IsBuiltInFileDamaged(std::string_view name);                 // or missing
std::string FindDamagedFile(std::string_view script);             // this one or a table; empty if all is well
