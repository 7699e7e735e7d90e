#pragma once

#include "engine/services/Records.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

// For values that live on both sides of a save: a text with each of them off its default shows what gets lost.

// How many fields a plain struct has.
struct AnyField
{
    template <class T>
    operator T() const;
};
template <class T, class... Fields>
consteval std::size_t CountFields()
{
    if constexpr (requires { T{Fields{}..., AnyField{}}; })
        return CountFields<T, Fields..., AnyField>();
    else
        return sizeof...(Fields);
}

// The struct lists all its fields, and the text has something else for each of them.
template <class T>
void ExpectEveryFieldOffDefault(const std::string& text)
{
    T made;
    const auto defaults = nlohmann::json::parse(WriteRecord(made)), given = nlohmann::json::parse(text);
    EXPECT_EQ(defaults.size(), CountFields<T>()) << "a field isn't listed, or listed twice";
    for (const auto& [name, value] : defaults.items())
        EXPECT_TRUE(given.contains(name) && given[name] != value) << "the test says nothing about " << name;
}
