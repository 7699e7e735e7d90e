#pragma once

#include "engine/core/Random.h"

#include <string>
#include <vector>

// One of the list, each with the same chance; of an empty one nothing.
template <class T>
T Pick(const std::vector<T>& list)
{
    return list.empty() ? T{} : list[static_cast<std::size_t>(RandomInt(0, static_cast<int>(list.size())))];
}
