#pragma once

#include "engine/core/Random.h"

#include <string>
#include <vector>

// One of the list, each with the same chance; of an empty one nothing.
template <class T>
T Pick(const std::vector<T>& list, Random& random = RuleRandom())
{
    return list.empty() ? T{} : list[static_cast<std::size_t>(random.Int(0, static_cast<int>(list.size())))];
}

// The index of one of the list, drawn by what each weighs; of an empty one -1.
template <class T, class Weight>
int PickByWeight(const std::vector<T>& list, Weight weightOf)
{
    float total = 0, reached = 0;
    for (const T& each : list)
        total += weightOf(each);
    const float drawn = RandomFloat(0, total);
    for (std::size_t i = 0; i < list.size(); ++i)
        if ((reached += weightOf(list[i])) >= drawn)
            return static_cast<int>(i);
    return static_cast<int>(list.size()) - 1;
}
