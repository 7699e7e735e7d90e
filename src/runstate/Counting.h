#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/core/Text.h"
#include "gamedata/RowModel.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Counts stop at the ends of their range, whatever a save or a story asks for.
inline int Bounded(std::int64_t value, int least = -kNoLimit, int most = kNoLimit)
{
    return static_cast<int>(std::clamp<std::int64_t>(value, least, most));
}

// Toward zero.
inline int Truncated(float value) { return static_cast<int>(std::clamp<double>(value, -kNoLimit, kNoLimit)); }

// Letters of the Latin alphabet count the same in both cases.
inline bool IsSameID(std::string_view a, std::string_view b)
{
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

// Names of tags and places, however they are written
inline std::string NameKey(std::string_view name) { return std::string(Trim(ToLower(name))); }

// Those of the map that end with the chapter: they begin with "@".
template <class Value>
std::vector<std::string> LocalNames(const OrderedMap<std::string, Value>& map)
{
    std::vector<std::string> local;
    for (const auto& [name, value] : map)
        if (name.starts_with('@'))
            local.push_back(name);
    return local;
}

template <class List, class Value>
bool Contains(const List& list, const Value& value)
{
    return std::find(list.begin(), list.end(), value) != list.end();
}
