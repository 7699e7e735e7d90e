#include "SourceFolder.h"

std::filesystem::path SourceFolder() { return LANTERN_SOURCE; }
