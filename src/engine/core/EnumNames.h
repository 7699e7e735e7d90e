#pragma once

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
template <class E>
struct EnumNames;

template <class E>
std::optional<E> ParseEnum(std::string_view name)
{
    for (const auto& [known, value] : EnumNames<E>::list)
        if (known == name)
            return value;
    return {};
}

template <class E>
std::string_view NameOf(E value)
{
    for (const auto& [name, known] : EnumNames<E>::list)
        if (known == value)
            return name;
    return "?";
}
