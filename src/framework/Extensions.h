#pragma once

#include <algorithm>

namespace Extensions {
inline constexpr auto ForEach = std::ranges::for_each; // what to do with each of a list, in its order
}
