#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct StringHelper
{
    // Replaces each key by its value, one pair after the other; then "\n" in two characters becomes a line break.
    static std::string Text(std::string_view text, const std::vector<std::pair<std::string, std::string>>& pairs);

    static std::string GetTimeSpanString(double seconds); // "mm:ss", from an hour on "hh:mm:ss"
    static std::string GetMoneyText(std::int64_t money);  // 1500 is "1.5B": A for ones, B for thousands, and so on
    static int GetWordCount(std::string_view text);       // roughly
};
