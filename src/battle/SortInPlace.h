#pragma once

#include <algorithm>
#include <vector>

// For short lists that are sorted in every step: equals keep their order, and no memory is taken.
template <class T, class Before>
void SortInPlace(std::vector<T>& list, Before before)
{
    for (auto next = list.begin(); next != list.end(); ++next)
        std::rotate(std::upper_bound(list.begin(), next, *next, before), next, next + 1);
}
