#pragma once

#include <cstdint>
#include <map>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

// A value of the ranking database: a flag, a number, a text, named children, or nothing.
class Data
{
public:
    using Children = std::map<std::string, Data, std::less<>>; // in the order of their names

    Data() = default;
    Data(bool value) : value(value) {}
    Data(int value) : value(std::int64_t{value}) {}
    Data(std::int64_t value) : value(value) {}
    Data(double value) : value(value) {}
    Data(std::string value) : value(std::move(value)) {}
    Data(const char* value) : value(std::string(value)) {}
    Data(Children children);

    bool Exists() const { return value.index() != 0; }
    std::string Text() const;                             // of a flag, a number or a text; else empty
    std::optional<std::int64_t> Integer() const;          // a whole number, also out of a text
    const Children& GetChildren() const;                  // none if it has no children
    const Data& operator[](std::string_view child) const; // nothing if there is no such child
    void Set(std::string_view path, Data child);          // nothing removes it; "a/b" goes down

    // Nothing before flags, flags before numbers, numbers before texts, texts before children.
    static int Compare(const Data& a, const Data& b);

    std::string ToJson() const;
    static std::optional<Data> FromJson(std::string_view json);

private:
    void Write(nlohmann::json& json) const;

    std::variant<std::monostate, bool, std::int64_t, double, std::string, Children> value;
};
