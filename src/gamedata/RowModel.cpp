/*
 * Builds ranges from the lists in table cells, draws random numbers from them, and counts repeated
 * terms. Both kinds of range draw whole numbers through DrawBetween.
 */
#include "gamedata/RowModel.h"

#include "engine/core/Random.h"

#include <algorithm>

// Both ends included, also where the upper one is the largest integer.
static int DrawBetween(int from, int to)
{
    // A range written backwards, such as [5, 2], draws from 2 to 5.
    if (to < from)
        std::swap(from, to);
    // to + 1 would overflow at the largest integer, so that case is computed below in 64 bits.
    if (to < kNoLimit)
        return RandomInt(from, to + 1);
    std::uint64_t count = static_cast<std::uint64_t>(std::int64_t{to} - from + 1);
    // Multiplying by count and dropping 32 bits maps a draw below 2^32 onto 0 to count - 1.
    return static_cast<int>(from + static_cast<std::int64_t>(RuleRandom().Next() * count >> 32));
}

static int CutToInt(float value)
{
    // A double, because a float would round this limit up to 2147483648, which no int holds.
    constexpr double limit = kNoLimit;
    return static_cast<int>(std::clamp<double>(value, -limit, limit));
}

MinMax::MinMax(float min, float max) : min(min), max(max), iMin(CutToInt(min)), iMax(CutToInt(max)) {}

MinMax::MinMax(const std::vector<int>& list)
{
    if (list.empty())
        return;
    iMin = list[0];
    iMax = list.size() > 1 ? list[1] : list[0];
    min = static_cast<float>(iMin);
    max = static_cast<float>(iMax);
}

MinMax::MinMax(const std::vector<float>& list)
{
    if (!list.empty())
        *this = MinMax(list[0], list.size() > 1 ? list[1] : list[0]);
}

float MinMax::GetValue() const { return RandomFloat(min, max); }
int MinMax::GetValueI() const { return DrawBetween(CutToInt(min), CutToInt(max)); }

FromTo::FromTo(const std::vector<int>& list)
{
    if (list.empty())
        return;
    from = list[0];
    to = list.size() > 1 ? list[1] : list[0];
    // [5, 0] becomes 5 and above, while [0, 0] stays exactly 0.
    if (list.size() > 1 && to == 0 && from > 0)
        to = kNoLimit;
}

int FromTo::GetRandomValue() const { return DrawBetween(from, to); }

TermCounts CountTerms(const std::vector<std::string>& terms)
{
    TermCounts counts;
    for (const std::string& term : terms)
    {
        auto known = std::find_if(counts.begin(), counts.end(), [&](const CountedTerm& c) { return c.term == term; });
        if (known == counts.end())
            counts.push_back({.term = term, .count = 1, .compiled = {}});
        else
            ++known->count;
    }
    return counts;
}
