#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

// Lets maps keyed by text be asked with a string_view, without building a string.
struct TextHash
{
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
};

template <class Key>
struct HashOf : std::hash<Key>
{};
template <>
struct HashOf<std::string> : TextHash
{};

// A hash map that is walked in the order in which its keys were added. Removing keeps the order of the others.
template <class Key, class Value>
class OrderedMap
{
public:
    using Entry = std::pair<Key, Value>;
    using iterator = typename std::vector<Entry>::iterator;
    using const_iterator = typename std::vector<Entry>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> list)
    {
        for (const Entry& entry : list)
            (*this)[entry.first] = entry.second;
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    template <class K>
    iterator find(const K& key)
    {
        auto found = index.find(key);
        return found == index.end() ? entries.end() : entries.begin() + found->second;
    }
    template <class K>
    const_iterator find(const K& key) const
    {
        auto found = index.find(key);
        return found == index.end() ? entries.end() : entries.begin() + found->second;
    }
    template <class K>
    bool contains(const K& key) const
    {
        return index.find(key) != index.end();
    }

    // The value of the key, or null.
    template <class K>
    Value* Get(const K& key)
    {
        auto found = find(key);
        return found == end() ? nullptr : &found->second;
    }
    template <class K>
    const Value* Get(const K& key) const
    {
        auto found = find(key);
        return found == end() ? nullptr : &found->second;
    }

    Value& operator[](const Key& key)
    {
        auto found = find(key);
        if (found != end())
            return found->second;
        index.emplace(key, entries.size());
        entries.emplace_back(key, Value{});
        return entries.back().second;
    }

    template <class K>
    bool erase(const K& key)
    {
        auto found = index.find(key);
        if (found == index.end())
            return false;
        std::size_t place = found->second;
        index.erase(found);
        entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(place));
        for (auto& [other, at] : index)
            if (at > place)
                --at;
        return true;
    }

    void clear()
    {
        entries.clear();
        index.clear();
    }
    void reserve(std::size_t count)
    {
        entries.reserve(count);
        index.reserve(count);
    }

private:
    std::vector<Entry> entries; // keys here are never changed by callers
    std::unordered_map<Key, std::size_t, HashOf<Key>, std::equal_to<>> index;
};
