#include "screens/GainColours.h"

#include <string_view>
#include <utility>

std::string InNightColours(std::string text)
{
    constexpr std::pair<std::string_view, std::string_view> kInks[] = {{"[44ff44ff]", "[a9c27aff]"},
                                                                       {"[FF4444ff]", "[d98a6aff]"}};
    for (const auto& [glaring, soft] : kInks)
        for (std::size_t at = 0; (at = text.find(glaring, at)) != text.npos; at += soft.size())
            text.replace(at, glaring.size(), soft);
    return text;
}
