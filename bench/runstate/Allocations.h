#pragma once

#include <cstddef>

extern std::size_t allocations; // by this program so far
