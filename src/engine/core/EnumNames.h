/*
 * Turns enumeration values into the names that content writes, and back. ParseEnum and NameOf walk
 * the same list of pairs from the front, so the first match wins where a name or a value stands
 * twice. NAMED_ENUM makes that list during compilation, by turning its arguments into text and
 * cutting it at the commas.
 */
#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string_view>
#include <utility>

// The names by which content writes the values of an enumeration. Specialise it beside the enumeration:
//
//     template <>
//     struct EnumNames<eWeather>
//     {
//         static constexpr std::pair<std::string_view, eWeather> list[] = {{"NORMAL", eWeather::NORMAL}, …};
//     };
//
// or declare both at once, with values counted from 0:
//
//     NAMED_ENUM(eWeather, NORMAL, RAIN, WIND, EVIL, RANDOM)
template <class E>
struct EnumNames;

// Takes bare names only: with "A = 5" the whole text would become the name, and the listed value
// would still be the position.
#define NAMED_ENUM(E, ...)                                                                                             \
    enum class E : int { __VA_ARGS__ };                                                                                \
    template <>                                                                                                        \
    struct EnumNames<E>                                                                                                \
    {                                                                                                                  \
        static constexpr auto list = NamesInList<E, CountInList(#__VA_ARGS__)>(#__VA_ARGS__);                          \
    };

consteval std::size_t CountInList(std::string_view names)
{
    // Commas stand between names, so "RAIN, WIND, EVIL" has two and counts 3.
    std::size_t count = 1;
    for (char c : names)
        count += c == ',';
    return count;
}

template <class E, std::size_t Count>
consteval std::array<std::pair<std::string_view, E>, Count> NamesInList(std::string_view names)
{
    std::array<std::pair<std::string_view, E>, Count> list;
    for (std::size_t i = 0; i < Count; ++i)
    {
        // After the last name this is npos, and substr then takes all that is left.
        std::size_t end = names.find(',');
        list[i] = {names.substr(0, end), static_cast<E>(i)};
        names.remove_prefix(end == names.npos ? names.size() : end + 1);
        // The text keeps a blank after each comma written with one; left in, " RAIN" would never
        // equal "RAIN".
        while (!names.empty() && names.front() == ' ')
            names.remove_prefix(1);
    }
    return list;
}

template <class E>
constexpr std::optional<E> ParseEnum(std::string_view name)
{
    for (const auto& [known, value] : EnumNames<E>::list)
        if (known == name)
            return value;
    return {};
}

template <class E>
constexpr std::string_view NameOf(E value)
{
    for (const auto& [name, known] : EnumNames<E>::list)
        if (known == value)
            return name;
    return "?";
}
