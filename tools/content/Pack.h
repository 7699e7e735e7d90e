#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Writes every table and story of a content folder in the game's own form into another folder. False, with log lines,
// if some have faults; the others are written all the same.
bool PackContent(const std::filesystem::path& content, const std::filesystem::path& into);

// The text of a data file: JSON lists with a row to each line, anything else as it is. Nothing if it is no data file.
std::optional<std::string> Unpack(std::string_view data);
