#pragma once

#include <filesystem>

// The folder of the project that the tests were built from.
std::filesystem::path SourceFolder();
